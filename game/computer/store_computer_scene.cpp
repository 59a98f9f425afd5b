#include "game/computer/store_computer_scene.h"
#include "game/computer/CustomizationApplyPanel.h"
#include "game/computer/CustomizationManagement.h"
#include "game/computer/ShopCustomization.h"
#include "game/computer/ShopMainMenu.h"
#include "game/computer/ShopSideMenu.h"
#include "game/ordering/NotEnoughCashPanel.h"
#include "game/store/ProductsSoldPanel.h"

namespace Marrowby
{
void AddStoreComputer(Engine::Widget& panels, ShopExperienceType style)
{
    ComputerCase* computer = nullptr;
    switch (style)
    {
    case ShopExperienceType::MainMenu: computer = Engine::AddPanel<ShopMainMenu>(panels); break;
    case ShopExperienceType::SideButton: computer = Engine::AddPanel<ShopSideMenu>(panels); break;
    }
    computer->Owner()->Add<ShopExperienceManager>(style);
    Engine::AddPanel<NotEnoughCashPanel>(panels);
    Engine::AddPanel<ProductsSoldPanel>(panels);
}

void AddStoreLooks(Engine::Object& store, Engine::Widget& panels)
{
    store.Add<ShopCustomization>();
    Engine::AddHud<CustomizationApplyPanel>(panels)->Owner()->SetActive(false); // a panel, but the store stays in sight
    Engine::AddPanel<CustomizationManagement>(panels);
}
}
