#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Stands at the screen's edge, beak outwards, while its target is out of sight.
class EdgeArrow : public Engine::Component
{
public:
    Engine::Node Layout();
    void PointTowards(Engine::Object* target, const std::string& icon);

protected:
    void LateUpdate() override;

private:
    void Show(bool shown);

    Engine::Ref<Engine::Object> _target;
    Engine::Ref<Engine::Widget> _whole;
    Engine::Ref<Engine::Image> _drop, _icon;
    bool _isShown = false;
};
}
