#pragma once
#include "game/game_ui/UIPanelBaseHandler.h"

namespace Marrowby
{
/// The part of the sign-in panel that saves to the cloud copy and loads from it. That panel fills it and works its buttons.
class SaveAndLoadPanel : public UIPanelBaseHandler
{
};
}
