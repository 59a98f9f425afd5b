#pragma once
#include "engine/core/Colour.h"
#include <glm/glm.hpp>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace Engine
{
/// What is painted on a solid: a package front, a price tag, a sign, tiles. Described, not loaded.
///
/// The same description gives the same picture, drawn once; it is dropped when nobody keeps it. A text that changes is simply
/// another picture: give the solid the new one.
///
///     Picture sign({.ground = 0x5BB04A, .width = 2.7f, .marks = {Picture::Text{.text = "🍎 Fruit", .size = {0.9f, 0.6f}}}});
class Picture
{
public:
    // Places and sizes are shares of the face: x from the left, y from the top. Later marks cover earlier ones.
    struct Text ///< as large as fits into its size; emoji keep their own colours
    {
        std::string text;
        glm::vec2 at{0.5f}, size{0.86f, 0.6f};
        Colour colour;
        bool operator==(const Text&) const = default;
    };
    struct Box
    {
        glm::vec2 at{0.5f}, size{1};
        Colour colour;
        float rounding = 0; ///< in heights of the face, like the radius of a disc
        bool operator==(const Box&) const = default;
    };
    struct Disc
    {
        glm::vec2 at{0.5f};
        float radius = 0.3f;
        Colour colour;
        bool operator==(const Disc&) const = default;
    };
    struct Wave ///< all below a wavy line
    {
        float y = 0.7f, height = 0.06f;
        Colour colour;
        bool operator==(const Wave&) const = default;
    };
    struct Tiles ///< each a little lighter or darker; `shift` moves every second row, as of bricks and planks
    {
        int columns = 4, rows = 4;
        Colour joint;
        float jointWidth = 0.009f, shift = 0, variation = 0.04f;
        bool operator==(const Tiles&) const = default;
    };
    using Mark = std::variant<Text, Box, Disc, Wave, Tiles>;

    struct Face
    {
        Colour ground;                ///< opacity 0 shows the solid's own colour
        Colour below = kLikeGround;   ///< at the lower edge, when the ground changes from top to bottom
        float width = 1;              ///< of the face it is put on, in heights: so texts aren't stretched
        int sharpness = 1;            ///< times 256 pixels across, at most 8 and no more than its shape needs; one for each metre will do
        std::vector<Mark> marks;
        bool operator==(const Face&) const = default;
    };
    static constexpr Colour kLikeGround{-1.0f, 0.0f, 0.0f, 0.0f};

    Picture() = default; ///< none
    explicit Picture(Face face);

    explicit operator bool() const { return bool(_drawn); }
    const Face* Description() const; ///< nullptr for none
    friend bool operator==(const Picture&, const Picture&) = default;

private:
    friend class PictureStore;
    struct Drawn;
    std::shared_ptr<const Drawn> _drawn;
};

// Faces that a store needs again and again.
/// The name takes that share of the width at most: less on something round, where the sides can't be read from the front. The width is that
/// of the painted face, in heights.
Picture PackageFront(std::string name, std::string emoji, Colour colour, Colour second, float nameWidth = 0.86f, float width = 1);
/// A strip of paper, 2.25 times as wide as high; the emoji says which product it belongs to.
Picture PriceTag(std::string price, Colour ink = 0x22702A, std::string emoji = {});
/// Whether its letters are sharp from close by, or only from a few metres away.
enum class SeenFrom : bool { Near, Afar };
Picture Sign(std::string text, std::string emoji, Colour colour, float width = 2.7f, SeenFrom from = SeenFrom::Near);
Picture Emblem(std::string emoji); ///< on a white disc, which lies on whatever is behind it
Picture FloorTiles(Colour colour, Colour joint, int perSide = 4);
}
