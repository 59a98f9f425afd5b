// Tells the guided tutorial about the player's way through the store's computer.
#pragma once
#include "game/foundation/types/ShopPanelType.h"

namespace Engine
{
class Widget;
}

namespace Marrowby::ComputerTutorial
{
void MarkTab(Engine::Widget& button, ShopPanelType type); ///< for the tutorial's hand
void Opened();
void TabChosen(ShopPanelType type);
void HeaderChosen();
void EMSTutorialOnPanelClose(); ///< a tab is left
void MainMenuClosed();
}
