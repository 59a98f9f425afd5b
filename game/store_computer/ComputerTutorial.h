// What the guided tutorial hears of the player's way through the store's computer.
#pragma once
#include "game/store_computer/ShopExperienceManager.h"

namespace Marrowby::ComputerTutorial
{
void Opened(ShopExperienceType style);
void TabChosen(ShopExperienceType style, ShopPanelType type);
void HeaderChosen();
void EMSTutorialOnPanelClose(); ///< a tab is left
void MainMenuClosed();
}
