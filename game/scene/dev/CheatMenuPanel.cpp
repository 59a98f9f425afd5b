/*
 * Offers buttons for cash, energy and boxes of decorations. Layout() makes the fixed buttons and
 * an empty grid, which it ties to `_ordersParent`; Initialize() then fills that grid from the
 * shop's data, so it needs the layout to be in place.
 */
#include "game/scene/dev/CheatMenuPanel.h"
#include "engine/core/Numbers.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/scene/dev/DevParts.h"
#include "game/store/BoxDataManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
Node CheatButton(std::string term, std::string icon, Action cheat)
{
    return ToolButton(std::move(term), std::move(cheat), std::move(icon));
}

Node CashCheat(float count)
{
    return CheatButton("+$" + NumberText::Grouped(count), "💵", [count] { Purse::AddCash(count, CashSourceType::None); });
}

Node EnergyCheat(int count)
{
    return CheatButton(fmt::format("+{}", count), "⚡", [count] { Purse::AddEnergy(count, EnergySourceType::None); });
}
}

Node CheatMenuPanel::Layout()
{
    return ToolCard{.title = "Cheat Menu", .icon = "🎁", .close = {this, &CheatMenuPanel::CloseButtonClicked}}(
        Row{.gap = 12}(CashCheat(1000), CashCheat(10000), EnergyCheat(100), EnergyCheat(1000)),
        Divider{},
        ScrollGrid{.columns = 3, .gap = 12, .as = &_ordersParent});
}

void CheatMenuPanel::Initialize()
{
    BasePanel::Initialize();
    // The buttons are made once, from the decorations known at this moment. Each callback copies
    // the type instead of holding on to `decor`, because it runs long after this loop.
    _ordersParent->Put(Each(ShopDataManager::Get().mainShopDataSo.shop.decors, [](const Decor& decor) {
        return CheatButton(decor.name, decor.icon, [type = decor.decorType] { BoxDataManager::Get().SpawnDecorBox(type, 1); }); }));
}

void CheatMenuPanel::Update()
{
    if (!isActive && !animationCompleted) Owner()->SetActive(false); // it has slid out
}
}
