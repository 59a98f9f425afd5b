#pragma once
#include "engine/time/Deadline.h"
#include "engine/visual/Picture.h"
#include <cstdint>
#include <functional>
#include <span>

namespace Engine
{
/// Where pictures live on the graphics device: each takes one or more layers of one size. Layers are given when a picture is first
/// seen and taken back when nobody keeps it.
class PictureStore
{
public:
    static constexpr int kSide = 256;          ///< pixels
    static constexpr int kOverlap = 8;         ///< pixels at each side that a layer shares with its neighbour: else a seam shows
    static constexpr uint16_t kBlankLayer = 0; ///< see-through

    static std::span<const uint16_t> LayersOf(const Picture& picture); ///< from left to right
    static int LayerCount();                                           ///< all that were ever in use at once

    /// Takes kSide x kSide pixels of red, green, blue and opacity, colours times opacity.
    using Upload = std::function<void(uint16_t layer, std::span<const uint8_t> pixels)>;
    /// Paints what is new, as long as there is time.
    static void PaintNew(const Upload& upload, const Deadline& until = {});
    static void ShowGrounds(const Upload& upload); ///< of those that wait for their turn
    static void PaintAgain(); ///< all of them are new to another device

private:
    friend class Picture;
    struct Layers;
    static Layers& All();
    static std::shared_ptr<const Picture::Drawn> Find(Picture::Face&& face);
};

/// The face as pixels, from the top; for PictureStore.
std::vector<uint8_t> PaintFace(const Picture::Face& face, int width, int height);
}
