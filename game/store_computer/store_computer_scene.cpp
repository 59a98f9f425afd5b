/*
 * Puts menu and manager on one owner, where the manager looks for its menu.
 */
#include "game/store_computer/store_computer_scene.h"
#include "game/store_computer/ShopSideMenu.h"

namespace Marrowby
{
void AddStoreComputer(Engine::Widget& panels, ShopExperienceType style)
{
    Engine::AddPanel<ShopSideMenu>(panels)->Owner()->Add<ShopExperienceManager>(style);
}
}
