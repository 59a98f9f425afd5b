#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/types/ShopPanelType.h"

namespace Marrowby
{
/// A tile of the computer's menu. It is grey until its tab can be used, and says what is missing: a level, or a service.
class UnlockAbleIcon : public Engine::Component
{
public:
    /// The staff's tile ignores `level` and goes by that of its service.
    UnlockAbleIcon(ShopPanelType type, int level, Engine::Call<ShopPanelType> open) : _type(type), _level(level), _open(std::move(open)) {}

    Engine::Node Layout();
    void Setup(); ///< each time the menu is shown

private:
    bool CheckConditions() const;
    void Pressed();

    const ShopPanelType _type;
    int _level;
    const Engine::Call<ShopPanelType> _open;
    Engine::Ref<Engine::Button> _iconButton;
    Engine::Ref<Engine::Image> _icon, _lockIcon;
    Engine::Ref<Engine::Text> _unlockText;
};
}
