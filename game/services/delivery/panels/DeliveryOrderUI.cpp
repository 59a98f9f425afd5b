/*
 * Runs the order card, which lists what goes into the bag, and the pin that leads the player to
 * the next thing to do. InitializeUI is the centre: it reads the order, rebuilds the lines and
 * picks one target for the pin. It runs when the delivery data changes, when the bag is taken up
 * or put down, and twice a second while it is held. Update handles what depends on the moment:
 * whether the pin shows, and where pin and card sit.
 */
#include "game/services/delivery/panels/DeliveryOrderUI.h"
#include "engine/tween/Tween.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/kit/Burst.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/GuideParts.h"
#include "game/models/goods/BuildPreview.h"
#include "game/models/goods/RackPlan.h"
#include "game/models/people/BelowFigures.h"
#include "game/ordering/MarketGoods.h"
#include "game/ordering/NextDeliveryPopUp.h"
#include "game/ordering/OrderSystem.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/services/delivery/DeliveryOrderRules.h"
#include "game/services/delivery/DeliveryTutorial.h"
#include "game/services/delivery/OnlineDeliveryManager.h"
#include "game/services/delivery/courier/DeliveryBoyHandler.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kOrderCardTop = -238, kOrderCardBelowFoldedTruck = -336, kOrderCardBelowTruck = -420; // canvas units
constexpr std::string_view kLookAtShelves = "LookAtShelves";
constexpr double kLookAtShelvesEvery = 0.5; // seconds: others empty and fill them as well

/// The fullest, so that one walk is enough. The one that is already marked is kept until it is empty.
ProductShelf* ShelfToPackFrom(ItemType type, const Object* marked)
{
    ProductShelf* fullest = nullptr;
    for (const ProductRack* rack : ShopAssetManager::Get().GetProductionRacks())
        for (const Ref<ProductShelf>& shelf : rack->GetShelves())
        {
            // Shelves that refill themselves are passed over, even when they hold the item.
            if (shelf->itemType != type || !shelf->HaveItems() || shelf->isAutoRefill) continue;
            if (shelf->Owner() == marked) return shelf.Get();
            // On a tie the first one found stays: of shelves with 6, 9 and 9 items, the second is
            // chosen.
            if (!fullest || shelf->ItemCount() > fullest->ItemCount()) fullest = shelf.Get();
        }
    return fullest;
}

std::string_view WhyNotOnShelf(ItemType type)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    const auto& licences = economy.mainShopDataSo.shop.Licenses();
    const size_t licence = size_t(economy.GetItem(type).License());
    // The licence comes first, because without it the other reasons don't help the player. An item
    // whose licence number lies outside the list skips this check.
    if (licence < licences.size() && !licences[licence].purchased) return "CourierNeedsLicence";
    // This is asked when no shelf was found to pack from, so stock that exists still has to be put
    // on one.
    if (CountStock()[size_t(type)] > 0) return "CourierNotOnShelf";
    return OrderSystem::Get().GetOrderCountOfType(int(type), OrderType::Product) > 0 ? "StockComing" : "CourierNotInStock";
}

/// An order that is worth nothing leaves the last reward standing.
void PromiseRewardFor(const std::vector<DeliveryOrder>& order)
{
    float value = 0;
    // The ordered quantity counts, not what is packed, so the promise doesn't change as the bag
    // fills: 2 at 3 and 1 at 4 make a value of 10 from start to end.
    for (const DeliveryOrder& line : order) value += float(line.quantity) * ShopDataManager::Get().GetCurrentSalePrice(line.type);
    const OnlineDeliveryAbTest& rules = OnlineDeliveryManager::Get().Rules();
    if (const float reward = PromisedRewardFor(value, rules.bonusPercentage, float(rules.minRewardValue)); reward > 0)
        Prefs::SetCalculatedDeliveryReward(reward);
}
}

Node DeliveryOrderUI::Layout()
{
    Node layout = Overlay{.width = kFill, .height = kFill}(At{kTopLeft, {0, kOrderCardTop}}(
        Column{.look = Surface::Speech, .width = 440, .gap = 12, .padX = 22, .padY = 20, .align = Align::Stretch, .shown = false,
               .as = &_panel}(
            Row{.gap = 12, .pack = Align::Start}(Icon{.icon = "🛵", .size = 50}, Label{.term = "CourierOrder", .role = TextRole::Heading}),
            Column{.gap = 10, .align = Align::Stretch, .as = &_list},
            Row{.look = Surface::Offer, .height = 74, .gap = 10, .padX = 20}(
                Label{.term = "CourierReward", .role = TextRole::Label, .tint = Tint::Ink}, Column{.width = kFill},
                Label{.term = "", .role = TextRole::Price, .as = &_rewardText}))));
    _panel->SetTakesTouches(false); // the thumb for walking rests there
    Node pin = Pinned{.to = nullptr, .fullSizeAt = 5, .shown = false, .as = &_pin}(
        Floating(GuideDrop{.turn = -90, .asIcon = &_pinIcon}));
    pin->SetTakesTouches(false);
    // The pin is put on this object's own widget and not into the card's layout, so it can show
    // while the card is hidden.
    WidgetOf(this)->Put(std::move(pin));
    return layout;
}

void DeliveryOrderUI::OnAwake() { DeliveryDataManager::onChanged.Add(this, &DeliveryOrderUI::InitializeUI); }

void DeliveryOrderUI::ActivateUI(bool status)
{
    _isBagHeld = status;
    _truck->KeepFolded(status && !IsPlayedWithKeys()); // otherwise the stick for walking would lie on the card
    // Without this, a second call with true would leave two repeats running.
    CancelDelayed(kLookAtShelves);
    if (status) Repeat(kLookAtShelves, kLookAtShelvesEvery, kLookAtShelvesEvery, [this] { InitializeUI(); });
    InitializeUI();
}

bool DeliveryOrderUI::IsBagAwaited() const
{
    const OnlineDeliveryManager& service = OnlineDeliveryManager::Get();
    // The handler is read last, after the check that the player is in front of the shop.
    return !_isBagHeld && service.IsPlayerInFrontOfShop() && !service.deliveryBoyHandler->IsDone();
}

DeliveryBag* DeliveryOrderUI::BagToFill() const { return IsBagAwaited() ? World::Current().Find<DeliveryBag>() : nullptr; }

void DeliveryOrderUI::PointToBag()
{
    DeliveryBag* bag = BagToFill();
    _pointsToBag = bag;
    // The arrow is touched when it gains or loses its target, not on repeated calls.
    if (bagArrow->HasTarget() != _pointsToBag) bagArrow->PointTowards(bag ? bag->Owner() : nullptr, "🛍️");
    InitializeUI();
}

void DeliveryOrderUI::Update()
{
    // When the bag is no longer awaited, PointToBag finds none, clears the arrow and the flag, and
    // so runs just once from here.
    if (_pointsToBag && !IsBagAwaited()) PointToBag();
    const Interactable* inView = Hands::Get().interactionInView.Get();
    // The pin has done its work once the player has the marked thing in view.
    const bool isFound = _marked && inView && _marked->IsIn(inView->Owner());
    const bool hasOtherPin = DeliveryTutorial::HasPin() || bagArrow->IsSeen(); // one is enough
    _pin->SetActive(_marked && !isFound && !hasOtherPin);
    _pin->SetOffset({0, MoveBelowFigures(*_pin)});
    const float belowTruck = _truck->IsFolded() ? kOrderCardBelowFoldedTruck : kOrderCardBelowTruck;
    _panel->SetOffset({0, OrderSystem::Get().Head() ? belowTruck : kOrderCardTop}); // the truck's timer stays in sight
}

void DeliveryOrderUI::InitializeUI()
{
    // Without the bag the order counts as empty, which hides the card and clears its lines, while
    // the promised reward stays as it was.
    const std::vector<DeliveryOrder> order = _isBagHeld ? DeliveryDataManager::Order() : std::vector<DeliveryOrder>();
    // The card takes the place of the column of icons, whichever panel has brought that back since the last look.
    if (!order.empty() || _panel->IsActive()) HUDButtonHolder::Instance()->MoveVerticalHolderInsideCanvas(order.empty());
    _panel->SetActive(!order.empty());
    PromiseRewardFor(order);
    _rewardText->SetText(DeliveryRewardText(Prefs::CalculatedDeliveryReward()));

    std::vector<DeliveryUI> lines;
    ProductShelf* next = nullptr;
    for (const DeliveryOrder& line : order)
    {
        ProductShelf* shelf = line.IsFull() ? nullptr : ShelfToPackFrom(line.type, _marked.Get());
        // The first unfilled line that has a shelf is the next one. With a full line, one out of
        // stock and one on a shelf, the third is marked and the second shows its reason.
        lines.push_back({.line = line, .lack = line.IsFull() || shelf ? "" : WhyNotOnShelf(line.type), .isNext = shelf && !next});
        if (!next) next = shelf;
    }
    ShowLines(std::move(lines));

    const OnlineDeliveryManager& service = OnlineDeliveryManager::Get();
    // One target is chosen, in this order: the bag to fetch, the shelf to pack from, the courier
    // once the order is complete, or nothing.
    if (const DeliveryBag* bag = _pointsToBag ? BagToFill() : nullptr) Mark(bag->Owner(), "🛍️", nullptr);
    else if (next) Mark(next->Owner(), UnitIcon(next->itemType), Thing("Wanted", FreePlaces(next->Room(), {})));
    else if (IsComplete(order) && service.IsPlayerInFrontOfShop()) Mark(service.deliveryBoyHandler->focusPoint.Get(), "🛵", nullptr);
    else Mark(nullptr, "", nullptr);
}

void DeliveryOrderUI::ShowLines(std::vector<DeliveryUI> lines)
{
    // Refreshes come twice a second, and rebuilding equal lines would cut short the animation of a
    // row that has just grown.
    if (lines == _lines) return;
    _list->Clear();
    // Rows are compared by index with the previous lines, so those are replaced after the loop. On
    // a card that was empty no row counts as grown, and it appears without animation.
    for (size_t i = 0; i < lines.size(); ++i) AddLine(lines[i], i < _lines.size() && lines[i].line.purchased > _lines[i].line.purchased);
    _lines = std::move(lines);
}

void DeliveryOrderUI::AddLine(const DeliveryUI& shown, bool hasGrown)
{
    const DeliveryOrder& line = shown.line;
    // The packed count is red until the line is full, as in a red 1 before /3.
    const std::string count = line.IsFull() ? fmt::format("{0}/{1}", line.purchased, line.quantity)
                                            : fmt::format("<color=#FF5858>{0}</color>/{1}", line.purchased, line.quantity);
    Ref<Widget> tick;
    Widget* row = _list->Put(Row{.look = shown.isNext ? Surface::Inset : Surface::Well, .height = 96, .gap = 12, .padX = 14}(
        Overlay{.width = 70, .height = 70}(
            Icon{.icon = UnitIcon(line.type), .size = 70},
            At{kLeft, {-44, 0}}(Icon{.icon = "👉", .size = 48, .shown = shown.isNext}),
            At{kBottomRight, {10, -8}}(Row{.look = Surface::FillGood, .width = 44, .height = 44, .shown = line.IsFull(), .as = &tick}(
                Icon{.icon = "tick", .size = 26}))),
        Column{.width = kFill, .align = Align::Start}(
            Label{.term = ShopDataManager::Get().GetItemName(line.type), .align = Align::Start},
            Label{.term = std::string(shown.lack), .role = TextRole::Small, .tint = Tint::Bad, .align = Align::Start,
                  .shown = !shown.lack.empty()}),
        Label{.term = count, .role = TextRole::Price, .tint = line.IsFull() ? Tint::Good : Tint::Ink}));
    if (!hasGrown) return;
    row->SetLocalScale(1.07f);
    Tween::Scale(row, 1, 0.25f, {.ease = Ease::OutBack});
    // The tick is hidden unless the line is full, so its pop is seen when the last piece goes in,
    // while the row itself bounces at each one.
    tick->SetLocalScale(0);
    Tween::Scale(tick.Get(), 1, 0.35f, {.delay = 0.1f, .ease = Ease::OutBack});
}

void DeliveryOrderUI::Mark(Object* target, const std::string& icon, Tree sign)
{
    constexpr glm::vec3 kAboveMarked{0, 0.15f, 0};
    // A repeated call for the same target leaves pin, picture and sign as they are; a sign that
    // was passed in is dropped.
    if (std::exchange(_marked, target) == target) return;
    if (_sign) _sign->Destroy();
    // The pin needs no change here, since Update hides it while nothing is marked. The old sign is
    // already gone by now.
    if (!target) return;
    _pin->PinTo(target, kAboveMarked);
    _pinIcon->SetPicture(icon);
    if (sign) _sign = target->Attach(std::move(sign));
}
}
