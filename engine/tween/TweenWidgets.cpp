/*
 * Provides the tweens of widgets and images, each by handing a getter and a setter to Tween::Of.
 * That reads the start value at once and leaves the writing to the runner.
 */
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Engine
{
namespace
{
// Plain functions serve as well as members, since Of goes through std::invoke. The setters read
// the other coordinate afresh, so a tween of X and one of Y can run side by side.
float OffsetX(const Widget* w) { return w->Offset().x; }
float OffsetY(const Widget* w) { return w->Offset().y; }
void SetOffsetX(Widget* w, float x) { w->SetOffset({x, w->Offset().y}); }
void SetOffsetY(Widget* w, float y) { w->SetOffset({w->Offset().x, y}); }
}

Tween Tween::Offset(Widget* target, const glm::vec2& to, float seconds, const TweenSettings& settings)
{
    return Of<&Widget::Offset, &Widget::SetOffset>(target, to, seconds, settings);
}
Tween Tween::Offset(Widget* target, Axis axis, float to, float seconds, const TweenSettings& settings)
{
    // The two branches are separate instances with their own property; whatever isn't X is taken
    // as Y.
    return axis == Axis::X ? Of<&OffsetX, &SetOffsetX>(target, to, seconds, settings) : Of<&OffsetY, &SetOffsetY>(target, to, seconds, settings);
}
Tween Tween::Size(Widget* target, const glm::vec2& to, float seconds, const TweenSettings& settings)
{
    return Of<&Widget::Size, &Widget::SetSize>(target, to, seconds, settings);
}
Tween Tween::Alpha(Widget* target, float to, float seconds, const TweenSettings& settings)
{
    return Of<&Widget::Alpha, &Widget::SetAlpha>(target, to, seconds, settings);
}
Tween Tween::Tint(Image* target, const Engine::Colour& to, float seconds, const TweenSettings& settings)
{
    return Of<&Image::Colour, &Image::SetColour>(target, to, seconds, settings);
}
Tween Tween::Fill(Image* target, float to, float seconds, const TweenSettings& settings)
{
    return Of<&Image::Fill, &Image::SetFill>(target, to, seconds, settings);
}
}
