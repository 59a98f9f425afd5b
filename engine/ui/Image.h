#pragma once
#include "engine/ui/Widget.h"

namespace Engine
{
/// From where an image fills when it shows only a part of itself.
enum class FillFrom : uint8_t { Left, Right, Bottom, Top, Clockwise };

/// A picture (an emoji or the name of a drawing, see Icons.h), or a surface alone, with a tint and a fill.
class Image : public Widget
{
public:
    explicit Image(std::string picture = {}, float size = 64);

    const std::string& PictureName() const { return _picture; }
    void SetPicture(std::string picture) { _picture = std::move(picture); }

    /// Multiplied with the picture or surface; its alpha is the image's own.
    const Engine::Colour& Colour() const { return _colour; }
    void SetColour(const Engine::Colour& colour) { _colour = colour; }
    void SetGrey(bool grey) { _grey = grey; }

    float Fill() const { return _fill; } ///< the part that is shown, 0 to 1
    void SetFill(float part) { _fill = part; }
    void SetFillFrom(FillFrom from) { _from = from; }

protected:
    void Draw(DrawList& list) const override;

private:
    void DrawSurface(DrawList& list, const Rect& whole, float part) const;
    Rect Filled(Rect whole, float part) const;

    std::string _picture;
    Engine::Colour _colour;
    float _fill = 1;
    FillFrom _from = FillFrom::Left;
    bool _grey = false;
};
}
