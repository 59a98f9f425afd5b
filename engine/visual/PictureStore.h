#pragma once
#include "engine/visual/FacePainter.h"
#include <functional>
#include <span>

namespace Engine
{
/// The rows of a layer that hold a picture, or one of the parts of a wide one. They go across the whole layer, so that a label can
/// be wound around a can twice.
struct PictureSlot
{
    static constexpr int kSide = 256;  ///< pixels of a layer
    static constexpr int kOverlap = 8; ///< pixels at each rim towards a neighbour that continue the picture, or a seam would show

    uint16_t layer = 0; ///< the first is see-through
    uint16_t top = 0, rows = kSide;

    int Rim() const { return rows < kSide ? kOverlap : 0; } ///< above and below
    /// From a share of the picture's height to one of the layer's.
    float ToLayer(float y) const { return (float(top + Rim()) + y * float(rows - 2 * Rim())) / kSide; }
    auto operator<=>(const PictureSlot&) const = default;
};

/// Where pictures live on the graphics device: in layers of one size, which flat ones like price tags share. Slots are given when a
/// picture is first seen and taken back when nobody keeps it.
class PictureStore
{
public:
    static constexpr int kMostLayers = 2048; ///< a store with all that can be bought needs less than half

    static std::span<const PictureSlot> SlotsOf(const Picture& picture); ///< from left to right; none while there is no room
    static bool IsPainted(const Picture& picture);                       ///< if it isn't, it will be soon
    static int LayerCount();                                             ///< all that were ever in use at once

    /// Takes the slot's pixels: red, green, blue and opacity, colours times opacity.
    using Upload = std::function<void(const PictureSlot& slot, std::span<const uint8_t> pixels)>;
    /// Paints what is new, or in another language now.
    static void PaintNew(const Upload& upload);

    /// A new picture that another thread paints.
    struct Order
    {
        uint64_t number;
        FacePainter face;
        std::vector<PictureSlot> slots;
        void Paint(const Upload& upload) const;
    };
    static std::vector<Order> TakeOrders(size_t most);
    /// Call it before the painted picture is shown. False when nobody wants it any more, or only in another language.
    static bool Finish(const Order& order);

    static void ShowGrounds(const Upload& upload); ///< of those that wait for their turn
    static void PaintAgain(); ///< all of them are new to another device

private:
    friend class Picture;
    struct Layers;
    static Layers& All();
    static std::shared_ptr<const Picture::Drawn> Find(Picture::Face&& face);
};
}
