#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Tells what is new, once after an update. A new player isn't told of the version that they began with.
class ChangeLogPanel : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();

    void CheckToOpenPanel(); ///< when the game has loaded
    void CallOpenPanel();

private:
    Engine::Ref<Engine::ScrollView> _view;
};
}
