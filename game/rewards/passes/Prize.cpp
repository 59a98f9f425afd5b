/*
 * Hands out a prize and describes it for cards and panels. A prize can hold cash, energy and one
 * kind of thing; IsThing() decides whether the thing counts, and the other methods rely on its
 * answer. Give(), Picture() and Name() look for a rack first, then a product, then decor, and that
 * order has to stay the same in all three, or a card would show something other than what is
 * delivered.
 */
#include "game/rewards/passes/Prize.h"
#include "engine/text/Icons.h"
#include "engine/visual/ModelIcon.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/ItemType.h"
#include "game/models/goods/DecorModel.h"
#include "game/ordering/OrderSystem.h"
#include "game/store/BoxDataManager.h"

namespace Marrowby
{
namespace
{
std::string PrizeDecorIcon(DecorType type)
{
    constexpr float kYaw = 160; // degrees: its front and a little of a side
    const float pitch = type == DecorType::HeartCarpetLove25 ? 50 : 12;
    std::string name = fmt::format("prize {}", type);
    // The model icon is registered under its name on first use, and later calls find it there.
    if (!Engine::Icons::Find(name)) Engine::AddModelIcon(name, {"", [type] { return BuildDecor(type); }}, kYaw, pitch);
    return name;
}
}

// The rack is tested for being set, so place 0 in the catalogue is still a rack. With boxes at 0
// the prize counts as balances alone.
bool Prize::IsThing() const { return boxes > 0 && (product != ItemType::None || decor != DecorType::None || rack); }

void Prize::Give(CashSourceType cashSource, EnergySourceType energySource) const
{
    Purse::AddCash(float(cash), cashSource);
    Purse::AddEnergy(energy, energySource);
    if (!IsThing()) return;
    BoxDataManager& pavement = BoxDataManager::Get();
    if (rack) pavement.SpawnRackBox(*rack, boxes, -1);
    else if (product != ItemType::None) pavement.SpawnProductBox(product, boxes, -1);
    else if (decor == DecorType::MSP_Arcade_Machine) pavement.SpawnArcadeMachineBox(ArcadeMachineType::FlappyPlane, boxes);
    else OrderSystem::Get().OrderDecor(decor, boxes);
}

std::string Prize::Picture() const
{
    // Cash goes before energy: a prize with 40 cash and 5 energy shows the note.
    if (!IsThing()) return cash > 0 ? "💵" : energy > 0 ? "⚡" : "🎁";
    if (rack) return OrderIcon(OrderType::Furniture, *rack);
    return product != ItemType::None ? ShopDataManager::Get().GetItemIcon(product) : PrizeDecorIcon(decor);
}

std::string Prize::Name() const
{
    // Call it for things only. Without a rack or product it looks up the decor, even if that is
    // None, which is why the conversion to PrizeLook asks IsThing() first.
    const ShopDataManager& economy = ShopDataManager::Get();
    if (rack) return economy.GetRackName(*rack);
    return product != ItemType::None ? economy.GetItemName(product) : economy.GetDecor(decor).name;
}

std::string Prize::Amount() const
{
    if (cash > 0 && energy > 0) return fmt::format("{} <sprite index=\"0\">{}", Money(float(cash)), energy);
    if (cash > 0) return "+" + Money(float(cash));
    if (energy > 0) return fmt::format("+{}", energy);
    // A product shows its count even for one box, while a single rack or decor shows nothing.
    return product != ItemType::None ? fmt::format("📦×{}", boxes) : boxes > 1 ? fmt::format("×{}", boxes) : "";
}

Prize::operator PrizeLook() const
{
    return {.picture = Picture(), .name = IsThing() ? Name() : "", .amount = Amount(), .hasCash = cash > 0, .hasEnergy = energy > 0,
            .isThing = IsThing(), .hasMargin = IsThing() && product == ItemType::None, .isBoxed = IsThing()};
}
}
