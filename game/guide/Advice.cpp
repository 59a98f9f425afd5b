#include "game/guide/Advice.h"
#include "game/computer/UpgradeRules.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/tips/TipJar.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/types/Places.h"
#include "game/guide/StoreFacts.h"
#include "game/kit/Panels.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertStep.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/MarketGoods.h"
#include "game/ordering/OrderSystem.h"
#include "game/services/cleaning/Spillage.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/services/delivery/courier/DeliveryBoyHandler.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
using namespace StoreFacts;

namespace
{
constexpr int kFewUnits = 4; // on the shelves: time to refill

// Marks

std::optional<GuideMark> MarkAt(const Engine::Component* thing, float height, float ring, std::string icon)
{
    if (!thing) return std::nullopt;
    const glm::vec3& at = thing->Owner()->Position();
    return GuideMark{{at.x, 0, at.z}, at.y + height, ring, std::move(icon)};
}

std::optional<GuideMark> BoxMark(const Box* box) { return MarkAt(box, 0.55f, 0.55f, "📦"); }
std::optional<GuideMark> TillMark() { return MarkAt(CashCounterManager::Get().CashCounters().front(), 1.35f, 0, "🧾"); }
/// The one that pays, where there is one.
GuideMark BinMark() { return {TrashManager::Get().IsRecyclingEnabled() ? Places::kRecycleBin : Places::kBin, 1.15f, 0.55f, "🗑️"}; }
GuideMark GateMark() { return {{Places::kDoorway.Centre().x, 0, Places::kDoorway.front + 0.2f}, 1.2f, 0.8f, "🏪"}; }
GuideMark LaptopMark() { return {Places::kLaptopTable, 1.25f, 1, "💻"}; }

const VipCustomer* VipInStore()
{
    return VipCustomerManager::Get().IsVipCustomerInShop() ? VipCustomerManager::Get().vipCustomer.Get() : nullptr;
}

bool IsAtTill() { return Hands::anyCounterActivatedByUser; }

// What has to come first

Advice Detour(std::string icon, std::string term, std::optional<GuideMark> mark = {})
{
    return {std::move(icon), std::move(term), std::move(mark), false};
}

Advice Stocking(const ProductBox& held)
{
    const std::optional<GuideMark> rack = MarkAt(RackWithRoomFor(held.GetItemType()), 1.3f, 1, "🧺");
    if (!rack) return Detour("📦", "AdviceNoRoom");
    return held.IsOpen() ? Detour("🧺", "AdviceStock", rack) : Detour("✂️", "AdviceOpenBox", rack);
}

/// Tags, gate, till and computer can't be used with a box in the hands.
std::optional<Advice> FreeingHands()
{
    const ProductBox* held = HeldProductBox();
    if (!held) return std::nullopt;
    return held->ItemsAvailable() ? Stocking(*held) : Detour("🗑️", "AdviceFreeHands", BinMark());
}

std::optional<Advice> Supplying(ItemType product)
{
    if (UnitsOnShelves(product) >= (product == ItemType::None ? kFewUnits : 1)) return std::nullopt;
    if (const ProductBox* held = HeldProductBox(); held && held->ItemsAvailable()) return Stocking(*held);
    if (const auto* spill = Engine::World::Current().Find<Spillage>()) return Detour("💦", "AdviceSpill", MarkAt(spill, 0.3f, 0, "💦"));
    if (const ProductBox* box = BoxWithGoods(product)) return Detour("📦", "AdviceRefill", BoxMark(box));
    if (IsAnythingOnOrder() || !AlertSystem::Get().CanUseLaptop()) return std::nullopt;
    const OrderItem box{int(product == ItemType::None ? ItemType::Apple : product), 1, OrderType::Product};
    if (!Purse::CanAfford(PriceOf(box))) return std::nullopt;
    return Detour("💻", product == ItemType::None ? "AdviceOrder" : "AdviceOrderProduct", LaptopMark());
}

/// What keeps customers coming and paying. `own` when all is well.
Advice Selling(Advice own, ItemType product)
{
    if (CashCounterManager::Get().AnyCustomerInAnyCounterQueue())
    {
        if (IsAtTill()) return own;
        if (!AlertSystem::Get().CanUseLaptop()) return FreeingHands().value_or(Detour("🧾", "AdviceTill", TillMark()));
        own.mark = TillMark();
        return own;
    }
    if (StoreDay::hasShopOpened && !StoreDay::shopOpen) return AdviceFor(LocalizationType::Onboarding30);
    return Supplying(product).value_or(std::move(own));
}

Advice Buying(Advice own, bool isOnOffer, float price)
{
    if (isOnOffer && Purse::CanAfford(price)) return own;
    return Selling({.icon = own.icon, .term = "AdviceSaveUp", .showsPresses = false, .takesLong = true}, ItemType::None);
}

// The steps' own ways

Advice Marked(Advice advice, std::optional<GuideMark> mark)
{
    advice.mark = std::move(mark);
    return advice;
}

Advice ToRack(Advice own)
{
    const ProductBox* held = HeldProductBox();
    if (!held) return Detour("📦", "AdviceTakeCrate", BoxMark(BoxWithGoods()));
    std::optional<GuideMark> rack = Stocking(*held).mark;
    if (rack) rack->icon = own.icon;
    return Marked(std::move(own), rack);
}

Advice ToBin(Advice own)
{
    if (Hands::Get().interactionPicked) return Marked(std::move(own), BinMark());
    return EmptyBox() ? Detour("📦", "AdviceTakeEmptyBox", BoxMark(EmptyBox())) : own;
}

Advice ToPriceTag(Advice own, const AlertStep& step)
{
    if (Panels::IsAnyPanelActive()) return own;
    const ProductShelf* shelf = StockedShelf();
    if (!shelf) return Supplying(ItemType::None).value_or(std::move(own));
    const std::optional<GuideMark> tag = MarkAt(shelf->GetPriceTag(), 0.03f, 0, "🏷️");
    return step.subSteps.empty() ? Marked(std::move(own), tag) : Detour("🏷️", "AdviceTag", tag);
}

Advice ToLaptop(Advice own, const AlertStep& step)
{
    if (IsComputerOpen()) return own;
    if (step.product == ItemType::None) return IsAtTill() ? Advice{own.icon, "AdviceLeaveTill"} : Marked(std::move(own), LaptopMark());
    return Buying(Detour("💻", "AdviceLaptop", LaptopMark()), true, PriceOf({int(step.product), 1, OrderType::Product}));
}

Advice ToFixture(Advice own, const AlertStep& step)
{
    const OrderItem rack{step.index, 1, OrderType::Furniture};
    const Hands& hands = Hands::Get();
    if (const Box* box = BoxWithRack(ShopDataManager::Get().GetRack(step.index).rackType))
        return hands.interactionPicked == box ? Detour("✂️", "AdviceUnpack") : Detour("📦", "AdviceFetchFixture", BoxMark(box));
    if (step.target == GuideTarget::RackPlace) return Marked(own, GuideMark{Places::kSecondRack, 0.4f, Places::kSecondRackRoom, own.icon});
    if (hands.isBuildAssetInHold) return Detour(own.icon, own.term);
    if (OrderSystem::Get().GetOrderCountOfType(step.index, OrderType::Furniture) > 0) return Detour("🚚", "StepDeliveryWaiting");
    return Buying(std::move(own), IsForSale(rack), PriceOf(rack));
}

Advice ToUpgrade(Advice own, UpgradeKind kind, int index)
{
    const PurchaseOffer offer = OfferOf({kind, index});
    return Buying(std::move(own), offer.IsAvailable(), offer.price);
}

Advice OwnAdvice(const AlertStep& step)
{
    const Advice own{.icon = step.icon, .term = step.localization, .takesLong = step.IsProgressTask()};
    const auto at = [&](const glm::vec3& ground, float height, float ring) {
        return Marked(own, GuideMark{ground, height, ring, own.icon}); };
    const auto above = [&](const Engine::Component* thing, float height) { return Marked(own, MarkAt(thing, height, 0, own.icon)); };
    const Engine::World& world = Engine::World::Current();
    switch (step.target)
    {
    case GuideTarget::None: break;
    case GuideTarget::Crate: return Marked(own, BoxMark(BoxWithGoods()));
    case GuideTarget::Rack: return ToRack(own);
    case GuideTarget::Bin: return ToBin(own);
    case GuideTarget::PriceTag: return ToPriceTag(own, step);
    case GuideTarget::Gate: return Marked(own, GateMark());
    case GuideTarget::Till: return Marked(own, TillMark());
    case GuideTarget::Customers: return Selling(own, step.product);
    case GuideTarget::Laptop: return ToLaptop(own, step);
    case GuideTarget::Delivery: return at(Places::kDeliveryPlace.Centre(), 0.6f, 0);
    case GuideTarget::Licence: return ToUpgrade(own, UpgradeKind::License, step.index);
    case GuideTarget::Goods: return Buying(own, true, PriceOf({int(step.product), 1, OrderType::Product}));
    case GuideTarget::Furniture:
    case GuideTarget::RackPlace: return ToFixture(own, step);
    case GuideTarget::Expansion: return ToUpgrade(own, UpgradeKind::Expansion, step.index);
    case GuideTarget::Vip: return above(VipInStore(), 2.4f);
    case GuideTarget::TipJar: return above(world.Find<TipJar>(), 0.3f);
    case GuideTarget::RecycleBin: return at(Places::kRecycleBin, 1.15f, 0.55f);
    case GuideTarget::Spill: return Hands::Get().isMopInHold ? own : above(world.Find<Spillage>(), 0.3f);
    case GuideTarget::Bag: return above(world.Find<DeliveryBag>(), 0.55f);
    case GuideTarget::Courier: return above(world.Find<DeliveryBoyHandler>(), 2.1f);
    }
    const std::optional<glm::vec3> given = AlertSystem::Get().GivenPlace(step.name);
    return given ? at({given->x, 0, given->z}, 0.3f, 0.55f) : own;
}
}

Advice AdviceFor(const AlertStep& step)
{
    using enum GuideTarget;
    constexpr GuideTarget kNeedFreeHands[] = {Crate, PriceTag, Gate, Till, Laptop};
    if (std::ranges::count(kNeedFreeHands, step.target) > 0 && !IsComputerOpen())
        if (std::optional<Advice> first = FreeingHands()) return *first;
    return OwnAdvice(step);
}

Advice AdviceFor(LocalizationType urgentMessage)
{
    const std::string term(Engine::NameOf(urgentMessage));
    const bool needsPin = !AlertSystem::Get().IsAllStepCompleted_FTUE(); // afterwards gate and till are known
    if (urgentMessage == LocalizationType::Onboarding30)
        return needsPin ? FreeingHands().value_or(Detour("🏪", term, GateMark())) : Detour("🏪", term);
    if (urgentMessage == LocalizationType::Onboarding31) return Detour("🌙", term);
    if (urgentMessage == LocalizationType::Onboarding34 || urgentMessage == LocalizationType::CustomerInteractionTutorial)
        return Detour("🧾", term, needsPin && !IsAtTill() ? TillMark() : std::nullopt);
    return Detour(urgentMessage == LocalizationType::ShopeUncleand2 ? "🧹" : "❗", term);
}
}
