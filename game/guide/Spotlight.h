#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Darkens everything but one widget, with rounded corners, and says beside it what to do. Put it on a canvas above the panels.
class Spotlight : public Engine::Widget
{
public:
    Spotlight();
    void Highlight(Engine::Widget* target, const std::string& term, bool isHandAbove); ///< these two may be called in every frame
    void Hide();
    bool IsLit() const { return _isLit; }

protected:
    void Draw(Engine::DrawList& list) const override;

private:
    void PlaceCaption(const Engine::Rect& hole) const;

    Engine::Ref<Engine::Widget> _target, _caption;
    Engine::Ref<Engine::Text> _text;
    bool _isLit = false, _isHandAbove = false;
};
}
