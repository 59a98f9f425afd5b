/*
 * Runs a sale from laying the goods out to sending the customer away. `ReadyToBeProcessed` turns
 * the purchases into items on the counter, `ScanItem` moves them one by one from the unscanned
 * list to the scanned one and adds their prices, and `ProcessCustomer` credits the bill, clears
 * the counter and moves the line up. `ProcessCustomer` doesn't reset the bill: `ActivatePanel`
 * with `ScannedDetails` does, so that has to come before the next customer's first scan. Changes
 * to the bill or panel only mark the screen as out of date, and `LateUpdate` paints it.
 */
#include "engine/core/Log.h"
#include "engine/text/Texts.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Parts.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerAnimationHandler.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/IntractableCheckoutItem.h"
#include "game/customers/counters/QueueManager.h"
#include "game/customers/counters/SaleCredit.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/kit/HapticsManager.h"
#include "game/kit/Panels.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/store/ShopAssetManager.h"

namespace Marrowby
{
namespace
{
constexpr float kCounterItemsScaleFactor = 0.9f;
constexpr float kItemCurveSpeed = 3.5f, kItemCurveHeight = 0.1f; // m/s; metres: higher up, goods cross the customer's face
constexpr float kBagSeconds = 0.3f, kPlacingSoundDelay = 0.5f, kBeamSeconds = 0.18f, kPriceSeconds = 0.45f;
constexpr float kLastBeepPitch = 1.335f; // a fourth up
constexpr Colour kBeamLit = 0x7DFF6A;

/// The price rides on the item for a moment.
void ShowPriceOn(Engine::Object* good, float price)
{
    using namespace Engine;
    Canvas* canvas = Panels::mainCanvas.Get();
    // Without a canvas the price isn't shown, and the sale goes on.
    if (!canvas) return;
    Widget* label = canvas->Put(Pinned{.to = good, .above = {0, 0.26f, 0}}(
        Label{.term = "+" + MoneyWithCents(price), .role = TextRole::Floating}));
    // `InQuad` starts slowly: halfway through the 0.45 s the label has lost only a quarter of its
    // opacity, so the price can be read before it goes.
    Tween::Alpha(label, 0, kPriceSeconds, {.ease = Ease::InQuad}).Then([label] { label->Destroy(); });
}

void SendAway(CustomerBase& customer)
{
    customer.Animation().SwitchWalkType(CustomerWalkType::WithBag);
    if (auto* vip = dynamic_cast<VipCustomer*>(&customer))
    {
        // Set before the change of state, so that whatever runs on entering `VipExitShop` already
        // finds it true.
        vip->isCheckoutCompleted = true;
        vip->ChangeState(CustomerStateType::VipExitShop);
        Prefs::AddDayBaseStatsInt(DayBasedStatsType::VipCheckoutComplete, 1);
        Prefs::AddLevelBaseStatsInt(LevelBasedStatsType::VipCheckoutComplete, 1);
    }
    else customer.ChangeState(CustomerStateType::ExitingShop);
    customer.Figure().ShowBag();
}

void CountCustomerForAds(bool doOthersWait)
{
    AdsCaller& ads = AdsCaller::Get();
    if (!ads.CustomerProcessed(doOthersWait)) return;
    // The rack is saved before an ad can start, and also when none is going to play.
    ShopAssetManager::Get().SaveRack();
    if (ads.PlaysAfterCustomers()) ads.CallTheActiveInterstitial(true);
}
}

// Laying out

void CashCounterBase::ReadyToBeProcessed()
{
    CustomerBase* customer = FirstCustomer();
    if (!customer) return;
    SetBagVisibility(true);
    GenerateInteractionItems(*customer);
    customer->Figure().HideBasket();
}

void CashCounterBase::GenerateInteractionItems(CustomerBase& customer)
{
    std::vector<PurchasedItem>& purchases = customer.ShoppingData().purchasedItems;
    for (int i = 0; i < int(purchases.size()); ++i)
    {
        Engine::Ref<Engine::Object>& good = purchases[size_t(i)].tempTransform;
        // An item that isn't there to be scanned would hold up the line for ever.
        if (!good) good = customer.Figure().cartArt->Attach(ShopDataManager::Get().GetItem(purchases[size_t(i)].itemType).model.Build());
        // Goods that already have the component are on the counter, so a second call doesn't lay
        // them out twice.
        if (good->Get<IntractableCheckoutItem>()) continue;
        auto* item = good->Add<IntractableCheckoutItem>();
        // `i` stays with the item as its index into `purchasedItems`, where `AddToBill` looks up
        // the price, so that list must keep its order during a sale. Places are used again when
        // they run out: if there were 8, the ninth item (i = 8) would lie on place 0.
        item->Initialize(i, ItemPoint(i % MaxItemsPurchasingLimit()), kCounterItemsScaleFactor, this);
        generatedIntractableItems.push_back(item);
        // One sound stands for the whole lot, so only the first item starts it.
        if (i == 0)
            Delay("placing", kPlacingSoundDelay, [this] {
                SoundManager::Get().PlaySoundAt(Owner()->Position(), SoundType::Items_Placed_Counter); });
    }
}

glm::vec3 CashCounterBase::ItemPoint(int index) const
{
    return cashCounterType == CashCounterType::Self ? SelfCheckoutPlaces::ItemPoint(index) : TillPlaces::ItemPoint(index);
}

Engine::Object* CashCounterBase::FirstItem() const { return HasItems() ? generatedIntractableItems.front()->Owner() : nullptr; }

void CashCounterBase::SetActivateItemsOutline(bool isActive)
{
    for (const auto& item : generatedIntractableItems) item->SetIsActive(isActive);
}

void CashCounterBase::SetBagVisibility(bool isVisible)
{
    // `ProcessCustomer` hides the bag, and the next customer may show it again within the same
    // call. Unless the shrinking is stopped first, both tweens would work on one scale.
    Engine::Tween::StopAll(bagArt.Get());
    Engine::Tween::Scale(bagArt.Get(), isVisible ? 1 : 0, kBagSeconds);
}

// Scanning

bool CashCounterBase::ScanItem(IntractableCheckoutItem* item, bool byUserTap)
{
    // A tap counts only while the player serves at this counter. Scans that don't come from a tap
    // skip this test.
    if (byUserTap && !IsActivatedByUser()) return false;
    // An item leaves this list when it is scanned, so a second tap on it is refused and its price
    // is added only once.
    if (std::ranges::find(generatedIntractableItems, Engine::Ref(item)) == generatedIntractableItems.end()) return false;
    // `_scannedItems` is empty only before the first scan of a sale, so an ad can't cut in between
    // two items.
    if (_scannedItems.empty() && IsActivatedByUser() && AdsCaller::Get().InterruptsCheckout()) return false;

    // This order matters to the lines below: the item has to be off the list for `HasItems` to
    // pick the higher beep for the last one, and `AddToBill` sets the price that is shown.
    MarkScanned(item);
    AddToBill(*item);
    if (IsActivatedByUser())
    {
        SoundManager::Get().PlaySound(SoundType::ItemScan, HasItems() ? 1 : kLastBeepPitch);
        ShowPriceOn(item->Owner(), _currentScannedItem.price);
    }
    item->CheckOutMove(bagArt.Get(), kItemCurveSpeed, kItemCurveHeight);
    return true;
}

bool CashCounterBase::IsLastItemScanned() const
{
    const CustomerBase* customer = FirstCustomer();
    // Scanning leaves `purchasedItems` whole, so with three purchases this turns true at a count
    // of 3. For a customer who bought nothing it is true at once, as 0 equals 0.
    return customer && currentCustomerScannedItemsCount == int(customer->ShoppingData().purchasedItems.size());
}

void CashCounterBase::MarkScanned(IntractableCheckoutItem* item)
{
    std::erase(generatedIntractableItems, Engine::Ref(item));
    _scannedItems.push_back(item->Owner());
}

void CashCounterBase::AddToBill(const IntractableCheckoutItem& item)
{
    // The index belongs to the first customer's list, so he must still be the owner of the goods
    // on the counter.
    _currentScannedItem = FirstCustomer()->ShoppingData().purchasedItems.at(size_t(item.Index()));
    SetTotalBillAmount(totalBillAmount + _currentScannedItem.price);
    auto* beam = Owner()->FindChild("Beam")->Get<Engine::Model>();
    beam->SetTint(kBeamLit);
    // Stops the earlier switch-off, so each scan gets its full flash: with scans at 0 s and 0.1 s
    // the beam goes dark at 0.28 s, not at 0.18 s.
    CancelDelayed("beam");
    Delay("beam", kBeamSeconds, [beam] { beam->SetTint(Engine::kNoTint); });
}

void CashCounterBase::SetTotalBillAmount(float amount)
{
    // Rounding after each added price keeps small float errors from piling up over a long bill.
    totalBillAmount = RoundOff(amount, 2);
    RefreshScreen();
}

// Paying

void CashCounterBase::TriggerProcessingCustomerReaction(CustomerCashCounterReactionType type, bool perfectCheckout)
{
    const CustomerBase* customer = FirstCustomer();
    _lastCashCounterReactionType = type;
    // A tip needs a perfect checkout and a satisfied customer, and VIPs don't leave one here. With
    // nobody in line this is false.
    canCollectTip = perfectCheckout && customer && customer->ShoppingData().isSatisfied && !dynamic_cast<const VipCustomer*>(customer);
}

void CashCounterBase::PlayReactionSoundAndHaptics()
{
    const CustomerBase* customer = FirstCustomer();
    if (!customer) return;
    SoundManager::Get().PlayCustomerReactionSound(customer->genderType, _lastCashCounterReactionType, customer->Owner()->Position());
    HapticsManager::Get().PlayHaptics(hapticForce::Light);
}

void CashCounterBase::ProcessCustomer()
{
    CustomerBase* customer = FirstCustomer();
    if (!customer) return Engine::Log::Error("No Customer To Process");
    const CustomerStateType state = customer->StateType();
    CustomerShoppingData& data = customer->ShoppingData();
    const bool isCheckingOut = state == CustomerStateType::Checkout || state == CustomerStateType::VipCheckOut;
    // True only if he bought something and both lists are empty. One item on either list is enough
    // to go on, and so is having bought nothing. Otherwise the line is only updated and no money
    // is credited.
    const bool isStillPacked = data.AnyProductPurchased() && !HasItems() && _scannedItems.empty(); // the bill is the previous customer's
    if (!isCheckingOut || isStillPacked) return Queue().UpdateQueue();

    // The goods leave the customer's record in the same frame as the money comes in, so both are saved or neither.
    CreditSale(totalBillAmount, data.purchasedItems, data.isSatisfied);
    SendAway(*customer);
    data.purchasedItems.clear();
    CustomerAIManager::Get().CustomersChanged();

    ClearScannedItemsList();
    SetBagVisibility(false);
    canCollectTip = false;
    currentCustomerScannedItemsCount = 0;
    Queue().Dequeue(); // once the counter is clear: the next one may already be there and unpack within the call
    // Asked after `Dequeue`, so the customer just served isn't counted among those waiting.
    if (IsActivatedByUser()) CountCustomerForAds(HasWaitingCustomersInQueue());
}

void CashCounterBase::ClearScannedItemsList()
{
    while (HasItems()) MarkScanned(generatedIntractableItems.back().Get());
    // Goods that were never scanned have just been moved to this list, so they are destroyed as
    // well. The member is emptied before the loop starts, and goods that are already gone are
    // skipped.
    for (const auto& good : std::exchange(_scannedItems, {}))
        if (good) good->Destroy();
}

// The screen

void CashCounterBase::ActivatePanel(CheckoutMonitorPanelType panelType)
{
    _panel = panelType;
    RefreshScreen();
    // The payment panels keep the total, since they show it. Clearing after `RefreshScreen` is
    // fine, because that only marks the screen and the painting comes later.
    if (panelType != CheckoutMonitorPanelType::ScannedDetails) return;
    totalBillAmount = 0;
    _currentScannedItem = {};
    _counterPosDisplayText.clear();
}

void CashCounterBase::SetCounterPosDisplayText(std::string text)
{
    _counterPosDisplayText = std::move(text);
    // The text is kept under the other panels too, and shows once `CardPayment` becomes active.
    if (_panel == CheckoutMonitorPanelType::CardPayment) RefreshScreen();
}

CashCounterBase::ScreenRows CashCounterBase::DescribeScreen() const
{
    using Engine::Texts::Get;
    const ScreenValue total{Get("ScreenTotal"), MoneyWithCents(totalBillAmount), kScreenGood}, welcome{"", Get("ScreenWelcome")};
    switch (_panel)
    {
    case CheckoutMonitorPanelType::ScannedDetails:
    {
        // Nothing has been scanned for this bill yet, so the welcome stands where the item would
        // be.
        if (_currentScannedItem.itemType == ItemType::None) return {{welcome}, {total}};
        const Item& item = ShopDataManager::Get().GetItem(_currentScannedItem.itemType);
        const float price = _currentScannedItem.price;
        return {{{item.icon + " " + Get(item.name), price == 0 ? "" : MoneyWithCents(price)}}, {total}};
    }
    case CheckoutMonitorPanelType::CashPayment: return {{{"", Get("ScreenCash")}}, {total}};
    case CheckoutMonitorPanelType::CardPayment:
        if (_counterPosDisplayText.empty()) return {{{"", Get("ScreenCard")}}, {total}};
        return {{{Get("ScreenCard"), MoneyText(_counterPosDisplayText)}}, {total}};
    case CheckoutMonitorPanelType::CouponPayment: return {{{"", Get("ScreenCoupon")}}, {total}};
    case CheckoutMonitorPanelType::None: break;
    }
    return {{welcome}, {{"", "🛒"}}};
}

/// Repaints once a frame, however often it has changed.
void CashCounterBase::LateUpdate()
{
    // `exchange` stores the current version and hands back the old one. With 3 stored and 3
    // current nothing is painted; a change of texts to 4 paints once. After `RefreshScreen` the
    // stored value is empty, which equals no version, so that paints too.
    if (std::exchange(_paintedTexts, Engine::Texts::Version()) == Engine::Texts::Version()) return;
    const ScreenRows rows = DescribeScreen();
    ShowOnScreen(*Owner(), rows.above, rows.below);
}
}
