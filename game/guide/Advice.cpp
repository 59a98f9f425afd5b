#include "game/guide/Advice.h"
#include "engine/physics/Physics.h"
#include "game/computer/ShopMarketCart.h"
#include "game/computer/UpgradeRules.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/tips/TipJar.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/foundation/types/Places.h"
#include "game/guide/StoreFacts.h"
#include "game/kit/Panels.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/goods/RackPlan.h"
#include "game/ordering/MarketGoods.h"
#include "game/services/cleaning/Spillage.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/services/delivery/courier/DeliveryBoyHandler.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
using namespace StoreFacts;

namespace
{
/// When to act, in units that can be sold.
struct StockLevels
{
    int refill; ///< on the shelves
    int order;  ///< including those in boxes
};
constexpr StockLevels kByDay{6, 12}, kBeforeOpening{24, 24}; // in the morning nobody is waiting yet
constexpr StockLevels kBare{1, 1};

// Marks

std::optional<GuideMark> MarkAt(const Engine::Component* thing, float height, float ring, std::string icon)
{
    if (!thing) return std::nullopt;
    const glm::vec3& at = thing->Owner()->Position();
    return GuideMark{{at.x, 0, at.z}, at.y + height, ring, std::move(icon)};
}

/// A thrown box may lie on its side: its position is then far from its middle.
std::optional<GuideMark> BoxMark(const Box* box)
{
    if (!box) return std::nullopt;
    const Engine::Bounds bounds = box->Collider()->WorldBounds();
    const glm::vec3 middle = bounds.Centre();
    return GuideMark{{middle.x, 0, middle.z}, bounds.low.y + 0.55f, 0.55f, "📦"};
}

GuideMark DeliveryMark() { return {Places::kDeliveryPlace.Centre(), 0.6f, 0, "🚚"}; }

GuideMark TillMark(const CashCounterBase& till = *CashCounterManager::Get().CashCounters().front())
{
    constexpr glm::vec3 kCashiersSide{0.3f, 0, -0.2f}; // the tip jar doesn't block the view to this side
    const glm::vec3 at = till.Owner()->ToWorld(kCashiersSide);
    return {{at.x, 0, at.z}, 1, 0, "🧾"}; // on the desk, where the view comes to rest
}

/// The one that pays, if there is one. Its pin shows the sign on the bin, because the bins stand side by side.
GuideMark BinMark()
{
    const bool pays = TrashManager::Get().IsRecyclingEnabled();
    return {pays ? Places::kRecycleBin : Places::kBin, 1.15f, 0.55f, pays ? "♻️" : "🗑️"};
}

/// The ring is right below the closed gate: from there, players see its sign by looking up. A finger on the pin's point just reaches the
/// gate; any higher, the pin would hide the sign.
GuideMark GateMark()
{
    constexpr float kShutter = 0.28f, kSign = 2.3f; // metres behind the front, and up
    GuideMark mark({Places::kDoorway.Centre().x, 0, Places::kDoorway.front + kShutter}, 1.27f, 0.8f, "🏪");
    mark.sight = mark.ground + glm::vec3(0, kSign, 0);
    return mark;
}

GuideMark LaptopMark() { return {Places::kLaptopTable, 1.25f, 1, "💻"}; }

const VipCustomer* VipInStore()
{
    return VipCustomerManager::Get().IsVipCustomerInShop() ? VipCustomerManager::Get().vipCustomer.Get() : nullptr;
}

bool IsAtTill() { return Hands::anyCounterActivatedByUser; }

/// Across the street, or busy with a ball or an arcade game.
bool IsPlayingAround()
{
    constexpr float kMiddleOfStreet = (Places::kKerb + Places::kFarKerb) / 2; // deliveries are collected on this side of it
    const Hands& hands = Hands::Get();
    const bool isAcross = !hands.interactionPicked && hands.PlayerTransform()->Position().z < kMiddleOfStreet;
    return hands.IsBallInHold() || hands.isArcadeMachineActivated || isAcross;
}

// What has to come first

Advice Detour(std::string icon, std::string term, std::optional<GuideMark> mark = {})
{
    return {std::move(icon), std::move(term), std::move(mark), false};
}

Advice Binning(std::string term) { return Detour(BinMark().icon, std::move(term), BinMark()); }

/// For a player whose shelves are full, or who has none for such goods and is told what to buy.
Advice HoldingTooMuch(ItemType product)
{
    const std::vector<RackType> missing = MissingRacks(product);
    if (missing.empty()) return Detour("📦", "AdviceNoRoom");
    const std::vector<Furniture>& racks = ShopDataManager::Get().mainShopDataSo.shop.furnitures;
    const auto simplest = std::ranges::find_if(racks, [&](const Furniture& rack) {
        return rack.rackType == missing.front() && !rack.name.empty(); });
    Advice advice = Detour("📦", "AdviceNoRack");
    if (simplest != racks.end()) advice.valueTerm = simplest->name;
    return advice;
}

/// Where the player has to look to put goods from that box on this shelf; none from behind it, for example.
std::optional<glm::vec3> PartInView(const ProductShelf& shelf, const ProductBox& held)
{
    constexpr uint32_t kFixtures = Engine::LayerMask(Engine::kLayerShelf, Engine::kLayerPlaced);
    constexpr glm::vec3 kMargin{0.08f, 0, 0}; // metres from the shelf beside it
    const Engine::Object& space = *shelf.Owner();
    const auto& [low, high] = shelf.Room().aim;
    const glm::vec3 eye = SceneRef<FirstPersonController>()->CameraTarget->Position(), middle = (low + high) / 2.0f;
    const glm::vec3 near = glm::clamp(space.ToLocal(eye), low + kMargin, high - kMargin);
    // The middle of the side that faces the player, its near end for those who stand beside the rack, and what is seen over other crates.
    for (const glm::vec3& place : {glm::vec3(middle.x, middle.y, near.z), {near.x, low.y, near.z}, {middle.x, high.y, middle.z}})
    {
        const glm::vec3 part = space.ToWorld(place);
        const Engine::Hit hit = Engine::Physics::Raycast(eye, part - eye, Engine::Physics::kFar, kFixtures);
        const auto* met = hit ? hit.collider->Owner()->GetInParents<Interactable>() : nullptr;
        if (const auto* rack = dynamic_cast<const Rack*>(met)) met = rack->ShelfFor(held, hit.point);
        if (met == &shelf) return part;
    }
    return std::nullopt;
}

/// A rack with several sides may have one as good where the player stands.
const ProductShelf& OnPlayersSide(const ProductShelf& best, const ProductBox& held)
{
    if (PartInView(best, held)) return best;
    const std::vector<ProductShelf*> shelves = best.GetRack()->MainTransform()->GetAllInChildren<ProductShelf>();
    const auto seen = std::ranges::find_if(shelves, [&](const ProductShelf* one) {
        return one->GetRack() != best.GetRack() && one->itemType == best.itemType && one->IsRightFor(held) && PartInView(*one, held); });
    return seen == shelves.end() ? best : **seen;
}

Advice Stocking(const ProductBox& held)
{
    const ProductShelf* best = BestShelfFor(held.GetItemType());
    if (!best) return HoldingTooMuch(held.GetItemType());
    const ProductShelf& shelf = OnPlayersSide(*best, held);
    const float height = shelf.Owner()->GetInChildren<Engine::Collider>()->WorldBounds().Centre().y; // the shelves above refuse the goods
    std::optional<GuideMark> mark = MarkAt(shelf.ParentRack(), height, 1, "🧺");
    mark->sight = PartInView(shelf, held);
    return held.IsOpen() ? Detour("🧺", "AdviceStock", mark) : Detour("✂️", "AdviceOpenBox", mark);
}

/// Tags, gate, till, computer and boxes can't be used with something in the hands.
std::optional<Advice> FreeingHands()
{
    const Hands& hands = Hands::Get();
    if (hands.IsLitterInHold()) return Binning("AdviceBinLitter");
    if (hands.IsMopInHold()) return Detour("🧽", "AdviceLeaveMop");
    if (hands.IsTrolleyInHold()) return Detour("🛒", "AdviceLeaveTrolley");
    if (!hands.interactionPicked) return std::nullopt;
    if (const ProductBox* held = HeldProductBox()) return held->ItemsAvailable() ? Stocking(*held) : Binning("AdviceFreeHands");
    if (hands.IsBuildAssetInHold()) return Detour("📐", "AdvicePlace");
    if (dynamic_cast<const FixtureBox*>(hands.interactionPicked.Get()) && HasFloorForRack()) return Detour("✂️", "AdviceUnpack");
    return Detour("📦", "AdviceDropIt");
}

// Shopping

/// Leads the hand through the market, for one kind of goods after the other, and to the cart's button for paying.
Advice Shopping(Advice first, AlertStep errand)
{
    if (AlertSystem::Get().CanStartShowingShopBtn()) errand.subSteps.insert(errand.subSteps.begin(), AlertSubStepName::ShopBtn);
    else first.mark = LaptopMark();
    first.errand = std::move(errand);
    if (!IsComputerOpen()) if (std::optional<Advice> hands = FreeingHands()) return *hands;
    return first;
}

/// Several kinds of goods one after the other, then the payment. None while nothing in the market would help.
std::optional<Advice> Ordering(ItemType product)
{
    using enum AlertSubStepName;
    const std::optional<ItemType> next = GoodsToOrder(product);
    if (!next && SceneRef<ShopMarketCart>()->GetCartCount() == 0) return std::nullopt;
    AlertStep errand{.subSteps = {Menu1, Market_Tab1, SelectProduct, CartBuyBtn}};
    if (next) errand.product = *next;
    else std::erase(errand.subSteps, SelectProduct);
    return Shopping(Detour("💻", product == ItemType::None ? "AdviceOrder" : "AdviceOrderProduct"), std::move(errand));
}

Advice OrderingRack(int index)
{
    using enum AlertSubStepName;
    const Furniture& rack = ShopDataManager::Get().GetRack(index);
    Advice advice = Shopping(Detour(rack.icon, "AdviceBuyRack"),
                             {.index = index, .subSteps = {Menu1, Market_Tab2, Select_Furniture1, CartBuyBtn}});
    if (advice.term == "AdviceBuyRack") advice.valueTerm = rack.name;
    return advice;
}

std::optional<Advice> MakingRoom()
{
    if (HasFloorForRack()) return std::nullopt;
    if (Hands::Get().IsBuildAssetInHold()) return Detour("📐", "AdviceNoFloor");
    if (std::optional<Advice> hands = FreeingHands()) return hands;
    return Detour("💰", "AdviceMakeRoom", MarkAt(EmptiestRack(), 1.3f, 1, "💰"));
}

/// From the order to the rack's place in the store; none while no such rack is on its way.
std::optional<Advice> Building(RackType type)
{
    const Hands& hands = Hands::Get();
    const Box* box = BoxWithRack(type);
    if (box || hands.IsBuildAssetInHold())
        if (std::optional<Advice> room = MakingRoom()) return room;
    if (box && hands.interactionPicked == box) return Detour("✂️", "AdviceUnpack");
    if (hands.IsBuildAssetInHold()) return Detour("📐", "AdvicePlace");
    if (box) return FreeingHands().value_or(Detour("📦", "AdviceFetchFixture", BoxMark(box)));
    return IsRackOnOrder(type) ? std::optional(Detour("🚚", "StepDeliveryWaiting", DeliveryMark())) : std::nullopt;
}

/// For goods that no rack in the store takes.
std::optional<Advice> GettingRack(ItemType product)
{
    for (const RackType type : MissingRacks(product))
        if (std::optional<Advice> building = Building(type)) return building;
    const std::optional<int> rack = RackToOrder(product);
    return rack ? std::optional(OrderingRack(*rack)) : std::nullopt;
}

/// The next step towards fuller shelves; none while they hold enough, or nothing can be done for now.
std::optional<Advice> Supplying(ItemType product, const StockLevels& levels)
{
    if (const ProductBox* held = HeldProductBox(); held && held->ItemsAvailable()) return Stocking(*held);
    const int units = UnitsOnShelves(product);
    const auto* spill = Engine::World::Current().Find<Spillage>();
    if (spill && units < std::min(levels.refill, kByDay.refill)) return Detour("💦", "AdviceSpill", MarkAt(spill, 0.3f, 0, "💦"));

    const ProductBox* box = BoxForShelf(product);
    const bool mayOrder = AlertSystem::Get().CanUseLaptop() && !AreGoodsOnOrder();
    const bool comesFirst = !StoreDay::shopOpen; // so that the order is on its way while the boxes are brought in
    if (mayOrder && (comesFirst || !box) && units + UnitsForShelves(product) < levels.order)
        if (std::optional<Advice> order = Ordering(product)) return order;
    if (units >= levels.refill) return std::nullopt;
    if (box) return FreeingHands().value_or(Detour("📦", "AdviceRefill", BoxMark(box)));
    if (AreGoodsOnOrder()) return units < kByDay.refill ? std::optional(Detour("🚚", "StepDeliveryWaiting", DeliveryMark())) : std::nullopt;
    return mayOrder && units < kByDay.refill ? GettingRack(product) : std::nullopt;
}

/// For a player without goods or the cash for a box. New players are given a crate: see FirstDay.
std::optional<Advice> GettingCash()
{
    using enum AlertSubStepName;
    if (!IsBroke()) return std::nullopt;
    if (!AlertSystem::Get().IsAllStepCompleted_FTUE() && RackWithRoomFor(ItemType::Apple)) return std::nullopt;
    if (Purse::ConvertCashFromEnergy(Prefs::UserEnergy(), 10, false) > 0 || Monetization::InternetAvailable())
        return Shopping(Detour("⚡", "AdviceGetCash"), {.subSteps = {Menu7}});
    const std::vector<ProductRack*> racks = ShopAssetManager::Get().GetProductionRacks();
    return racks.empty() ? std::nullopt : std::optional(Detour("💰", "AdviceSellRack", MarkAt(racks.back(), 1.3f, 1, "💰")));
}

/// Before the gate opens: order, bring the boxes in, and only then let customers in.
Advice OpeningUp()
{
    const bool isLearning = !AlertSystem::Get().IsAllStepCompleted_FTUE();
    if (std::optional<Advice> goods = Supplying(ItemType::None, isLearning ? kBeforeOpening : kBare)) return *goods;
    if (std::optional<Advice> cash = GettingCash()) return *cash;
    const std::string term(Engine::NameOf(LocalizationType::Onboarding30));
    return isLearning ? FreeingHands().value_or(Detour("🏪", term, GateMark())) : Detour("🏪", term);
}

/// What keeps customers coming and paying. `own` when all is well.
Advice Selling(Advice own, ItemType product)
{
    if (CashCounterManager::Get().AnyCustomerInAnyCounterQueue())
    {
        if (IsAtTill()) return own;
        if (std::optional<Advice> hands = FreeingHands()) return *hands;
        const bool onlyWaits = !own.showsPresses;
        if (onlyWaits || !AlertSystem::Get().CanUseLaptop()) return Detour("🧾", "AdviceTill", TillMark());
        own.mark = TillMark();
        return own;
    }
    if (StoreDay::hasShopOpened && !StoreDay::shopOpen) return OpeningUp();
    if (product != ItemType::None)
        if (std::optional<Advice> goods = Supplying(product, kBare)) return *goods;
    if (std::optional<Advice> goods = Supplying(ItemType::None, kByDay)) return *goods;
    return GettingCash().value_or(std::move(own));
}

/// Goods come first. Any other purchase must leave enough cash for a box of them, unless the shelves are full anyway. A player who has to
/// save up for it is told its name, perhaps for the first time.
Advice Buying(Advice own, const std::string& name, bool isOnOffer, float price)
{
    if (!CashCounterManager::Get().AnyCustomerInAnyCounterQueue())
        if (std::optional<Advice> goods = Supplying(ItemType::None, kByDay)) return *goods;
    const float reserve = UnitsOnShelves() >= kBeforeOpening.refill ? 0 : PriceOfCheapestBox();
    if (isOnOffer && Purse::CanAfford(price + reserve)) return own;
    return Selling({.icon = own.icon, .term = "AdviceSaveUp", .showsPresses = false, .valueTerm = name, .takesLong = true, .isForStep = true},
                   ItemType::None);
}

Advice BuyingGoods(Advice own, ItemType product)
{
    const float price = PriceOf({int(product), 1, OrderType::Product});
    if (Purse::CanAfford(price) && (RackWithRoomFor(product) || UnitsOnShelves() >= kByDay.refill)) return own;
    return Buying(std::move(own), ShopDataManager::Get().GetItemName(product), false, price);
}

/// Shows the way out to a player who is done at the computer or the till and needed elsewhere.
Advice ShowingWayOut(Advice advice, bool stepHasPresses)
{
    using enum AlertSubStepName;
    if (advice.errand || (advice.showsPresses && stepHasPresses)) return advice;
    const bool isSomebodyPaying = CashCounterManager::Get().AnyCustomerInAnyCounterQueue();
    if (IsComputerOpen())
    {
        const bool isShopping = SceneRef<ShopMarketCart>()->GetCartCount() > 0; // the player has other plans
        if (!isShopping && (advice.mark || isSomebodyPaying)) advice.errand = AlertStep{.subSteps = {ShopCloseBtn}};
    }
    else if (IsAtTill() && advice.mark && !isSomebodyPaying) advice.errand = AlertStep{.subSteps = {Close}};
    return advice;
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
    if (Hands::Get().interactionPicked) return Binning(std::move(own.term));
    return EmptyBox() ? Detour("📦", "AdviceTakeEmptyBox", BoxMark(EmptyBox())) : own;
}

Advice ToPriceTag(Advice own, const AlertStep& step)
{
    if (Panels::IsAnyPanelActive()) return own;
    const ProductShelf* shelf = StockedShelf();
    if (!shelf) return Supplying(ItemType::None, kBare).value_or(std::move(own));
    const std::optional<GuideMark> tag = MarkAt(shelf->GetPriceTag(), 0.03f, 0, "🏷️");
    return step.subSteps.empty() ? Marked(std::move(own), tag) : Detour("🏷️", "AdviceTag", tag);
}

Advice ToLaptop(Advice own, const AlertStep& step)
{
    if (step.product != ItemType::None)
        return BuyingGoods(IsComputerOpen() ? std::move(own) : Detour("💻", "AdviceLaptop", LaptopMark()), step.product);
    if (IsComputerOpen()) return own;
    if (IsAtTill()) return {own.icon, "AdviceLeaveTill"};
    if (const ProductBox* box = BoxForShelf()) return Detour("📦", "AdviceRefill", BoxMark(box));
    return Marked(std::move(own), LaptopMark());
}

Advice ToFixture(Advice own, const AlertStep& step)
{
    const OrderItem rack{step.index, 1, OrderType::Furniture};
    const Furniture& offered = ShopDataManager::Get().GetRack(step.index);
    const RackType type = offered.rackType;
    if (step.target == GuideTarget::RackPlace && !BoxWithRack(type))
        return Marked(own, GuideMark{Places::kSecondRack, 0.4f, Places::kSecondRackRoom, own.icon});
    if (std::optional<Advice> building = Building(type)) return *building;
    return Buying(std::move(own), offered.name, IsForSale(rack), PriceOf(rack));
}

Advice ToUpgrade(Advice own, UpgradeKind kind, int index)
{
    const PurchaseOffer offer = OfferOf({kind, index});
    const std::string name = kind == UpgradeKind::License ? ShopDataManager::Get().GetProductLicense(index).name : "TabExpansion";
    return Buying(std::move(own), name, offer.IsAvailable(), offer.price);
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
    case GuideTarget::Goods: return BuyingGoods(own, step.product);
    case GuideTarget::Furniture:
    case GuideTarget::RackPlace: return ToFixture(own, step);
    case GuideTarget::Expansion: return ToUpgrade(own, UpgradeKind::Expansion, step.index);
    case GuideTarget::Vip: return above(VipInStore(), 2.4f);
    case GuideTarget::TipJar: return above(world.Find<TipJar>(), 0.3f);
    case GuideTarget::RecycleBin: return at(Places::kRecycleBin, 1.15f, 0.55f);
    case GuideTarget::Spill:
        return Hands::Get().IsMopInHold() ? own : FreeingHands().value_or(above(world.Find<Spillage>(), 0.3f));
    case GuideTarget::Bag: return above(world.Find<DeliveryBag>(), 0.55f);
    case GuideTarget::Courier: return above(world.Find<DeliveryBoyHandler>(), 2.1f);
    }
    const std::optional<glm::vec3> given = AlertSystem::Get().GivenPlace(step.name);
    return given ? FreeingHands().value_or(at({given->x, 0, given->z}, 0.3f, 0.55f)) : own; // litter or a spill
}
}

GuideMark::GuideMark(const glm::vec3& ground, float height, float ring, std::string icon)
    : ground(ground), height(height), ring(ring), icon(std::move(icon))
{
    constexpr float kHighest = 1.2f, kBelowPin = 0.4f; // metres: the view comes to rest on the thing, not on its pin
    sight = ground + glm::vec3(0, std::min(height - (ring > 0 ? kBelowPin : 0), kHighest), 0);
}

Advice AdviceFor(const AlertStep& step)
{
    using enum GuideTarget;
    constexpr GuideTarget kNeedFreeHands[] = {Crate, PriceTag, Gate, Till, Laptop, Vip, TipJar, Bag};
    if (std::ranges::count(kNeedFreeHands, step.target) > 0 && !IsComputerOpen())
        if (std::optional<Advice> first = FreeingHands()) return *first;
    return ShowingWayOut(OwnAdvice(step), !step.subSteps.empty());
}

std::optional<Advice> AdviceFor(LocalizationType urgentMessage)
{
    using enum LocalizationType;
    if (IsAboutClosedStore(urgentMessage) && IsPlayingAround()) return std::nullopt;
    const std::string term(Engine::NameOf(urgentMessage));
    if (urgentMessage == Onboarding30) return ShowingWayOut(OpeningUp(), false);
    if (urgentMessage == Onboarding31) return Detour("🌙", term);
    if (urgentMessage == Onboarding34 || urgentMessage == CustomerInteractionTutorial)
    {
        const bool isLearning = !AlertSystem::Get().IsAllStepCompleted_FTUE();
        if (isLearning && !IsAtTill()) return FreeingHands().value_or(Detour("🧾", term, TillMark()));
        // Later the player knows the till, but not which one is meant if there are several.
        const CashCounterManager& counters = CashCounterManager::Get();
        const CashCounterBase* meant = counters.CashCounters().size() > 1 ? counters.CounterThatNeedsPlayer() : nullptr;
        return meant && !meant->IsActivatedByUser() ? Detour("🧾", term, TillMark(*meant)) : Detour("🧾", term);
    }
    return Detour(urgentMessage == ShopeUncleand2 ? "🧹" : "❗", term);
}

std::optional<Advice> AdviceInNeed()
{
    const bool isHeldUp = AlertSystem::Get().WaitsForIcons() && IsAtTill() && !CashCounterManager::Get().AnyCustomerInAnyCounterQueue();
    if (isHeldUp) return Advice{.errand = AlertStep{.subSteps = {AlertSubStepName::Close}}}; // without words
    return GettingCash();
}
}
