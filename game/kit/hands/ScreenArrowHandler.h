#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// An arrow at the edge of the screen, beak outwards, while its target is out of sight. A part of the HUD.
class ScreenArrowHandler : public Engine::Component
{
public:
    Engine::Node Layout();

    /// The icon says what is there. Without a target, or once it is gone or switched off, there is no arrow until the next call.
    void PointTowards(Engine::Object* target, const std::string& icon = "👀");
    void SetEnableUIArrow(bool enable); ///< false forgets the target
    bool HasTarget() const { return bool(_currPointTowards); } ///< in sight or not
    bool IsSeen() const { return _screenPointingArrow->IsActive() && _screenArrowIsVisible; }

    float offset = 112;                        ///< from the screen's edge to the arrow's middle
    Engine::Ref<ScreenArrowHandler> mainArrow; ///< while that has a target, this one is hidden

protected:
    void LateUpdate() override;

private:
    void IndicateArrow();
    void GlideTo(const glm::vec2& place);
    void SetVisible(bool isVisible);

    Engine::Ref<Engine::Object> _currPointTowards;
    Engine::Ref<Engine::Widget> _screenPointingArrow;
    Engine::Ref<Engine::Image> _drop, _icon;
    std::vector<Engine::Rect> _taken; // by the rest of the HUD
    double _searchesAt = 0;           // when to look for them again
    bool _screenArrowIsVisible = false;
};
}
