#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Darkens all but one widget, with round corners, and says beside it what to do. Put it on a canvas above the panels.
class Spotlight : public Engine::Widget
{
public:
    Spotlight();
    /// The hand may tap on a part of the target: on the button of a product's card.
    void Highlight(Engine::Widget* target, Engine::Widget* pressed, const std::string& term);
    void Hide();

protected:
    void Draw(Engine::DrawList& list) const override;

private:
    void PlaceCaption(const Engine::Rect& hole) const;

    Engine::Ref<Engine::Widget> _target, _pressed, _hand, _caption;
    Engine::Ref<Engine::Text> _text;
};
}
