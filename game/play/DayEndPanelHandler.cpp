/*
 * Sums up the finished day, offers extra cash for an advertisement or energy, and leads into the
 * next day. DayCompleted copies the day's figures into members, opens the panel and starts
 * AnimateNumbers, which counts the customers up first and the money after them. Every button ends
 * in Leave, directly or through PayExtraIncome. _isDecided lets only the first decision of a day
 * count.
 */
#include "game/play/DayEndPanelHandler.h"
#include "engine/core/Numbers.h"
#include "engine/time/Time.h"
#include "game/economy/Purse.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/OfferParts.h"
#include "game/kit/ScreenFade.h"
#include "game/kit/SoundManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/InGameAdPlacements.h"
#include "game/kit/hands/CameraManager.h"
#include "game/kit/hands/Hands.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/UIManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// Seconds
constexpr float _customerCountStartDelay = 0.3f, _customerCountDuration = 0.8f, _profitCountDelay = 0.15f, _profitCountDuration = 0.9f;
constexpr float _openCamTransitionDelay = Theme::kOpenSeconds, _closeCamTransitionDelay = Theme::kOpenSeconds; // behind the blurred panel

constexpr float kExtraShare = 1.1f; // of the day's income from customers

/// Whole while it counts up, exact at the end.
float PartOf(float value, float part) { return part < 1 ? float(RoundHalfToEven(double(part) * value)) : value; }

// The sign of the value is dropped, so callers have to pass the one they want shown.
std::string Cash(float value, const std::string& sign = "") { return "<sprite index=\"1\"> " + sign + Amount(std::abs(value)); }

/// An amount of cash has more digits than fit beside a large icon.
Node Money(const char* icon, const char* term, Tint tint, Ref<Text>* as)
{
    return Column{.look = Surface::Well, .height = 152, .gap = 2, .padX = 24, .align = Align::Start}(
        Row{.gap = 12}(Icon{.icon = icon, .size = 48}, Label{.term = term, .role = TextRole::Label}),
        Label{.term = "0", .role = TextRole::Figure, .tint = tint, .align = Align::Start, .as = as});
}
}

Node DayEndPanelHandler::Layout()
{
    // Without an offer there is nothing to decline.
    Node nextDay = PushButton{.term = "NextDay", .press = {this, &DayEndPanelHandler::NoThanksClicked}, .icon = "🌅", .leaves = true,
                              .as = &_nextDay};
    nextDay->Add<KeyShortcut>(Key::Enter, "Enter");
    return Card{.title = "DayCompleted", .icon = "🌙", .width = 1320, .titleAs = &_dayParam}(
        Grid{.columns = 3, .gap = 24}(
            Figure{.icon = "🛒", .term = "Customers", .as = &_totalCustomersTxt},
            Figure{.icon = "😊", .term = "Satisfied", .as = &_happyCustomersTxt},
            Figure{.icon = "😠", .term = "Unsatisfied", .as = &_angryCustomersTxt},
            Money("🧾", "Income", Tint::Good, &_incomeTxt),
            Money("📦", "Expense", Tint::Bad, &_expenseTxt),
            Money("💰", "Profit", Tint::Good, &_totalProfitTxt)),
        MoreCash{.term = "ExtraIncome", .watch = {this, &DayEndPanelHandler::MultiProfitRewardedVideoClicked},
                 .spend = {this, &DayEndPanelHandler::MultiProfitGemSpendClicked}, .energy = kEnergyPrice, .cash = &_extraIncomeTxt,
                 .as = &_profitPanel},
        PushButton{.term = "NoThanks", .press = {this, &DayEndPanelHandler::NoThanksClicked}, .look = Surface::Quiet,
                   .role = TextRole::Quiet, .height = 88, .forfeits = true, .as = &_noThanks},
        std::move(nextDay));
}

void DayEndPanelHandler::DayCompleted()
{
    // Opens the decision for the new day; until then the buttons of the last one do nothing.
    _isDecided = false;
    _satisfied = Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersSatisfied);
    _unsatisfied = Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersUnsatisfied);
    _dayIncome = Prefs::InDayCustomerIncome();
    _dayexpense = Prefs::NonProductPurchased() + Prefs::ProductPurchased();
    // The offer comes on top of what was earned: an income of 200 offers another 220. The rounded
    // value is stored so that exactly the sum shown is paid.
    _dayRewardedIncome = RoundOff(_dayIncome * kExtraShare, 2); // as it is shown

    // Cleared before the panel opens, or the last day's figures would stand there until the
    // counting starts.
    for (const auto& text : {_totalCustomersTxt, _happyCustomersTxt, _angryCustomersTxt}) text->SetText("0");
    for (const auto& text : {_incomeTxt, _expenseTxt, _totalProfitTxt}) text->SetText(Cash(0));
    _dayParam->SetParameter("VALUE", std::to_string(Prefs::DayCount()));
    _extraIncomeTxt->SetText(Cash(_dayRewardedIncome, "+"));
    // Without income the extra would be 0, so the offer and its refusal give way to the plain
    // button for the next day.
    const bool hasOffer = _dayIncome > 0;
    _profitPanel->SetActive(hasOffer);
    _noThanks->SetActive(hasOffer);
    _nextDay->SetActive(!hasOffer);

    SoundManager::Get().PlaySound(SoundType::DayEnd, hapticForce::Light);
    InGameAdPlacements::SetShown(false);
    CameraManager::Get().EnableShopViewCam(true, _openCamTransitionDelay);
    // Calls off a placement still under way, so that it doesn't go on behind the panel.
    Hands::Get().RackCancelPlaceClicked();
    OpenPanel();
    StartRoutine(AnimateNumbers());
}

// Counting up

Routine DayEndPanelHandler::AnimateNumbers()
{
    co_await Seconds(_customerCountStartDelay);
    Routine customers = CountUp(_customerCountDuration, &DayEndPanelHandler::ShowCustomers);
    // Waiting here keeps the two counts apart. With the pauses the whole takes about 0.3 + 0.8 +
    // 0.15 + 0.9 = 2.15 seconds.
    co_await customers;
    co_await Seconds(_profitCountDelay);
    Routine money = CountUp(_profitCountDuration, &DayEndPanelHandler::ShowMoney);
    co_await money;
}

Routine DayEndPanelHandler::CountUp(float seconds, void (DayEndPanelHandler::*show)(float part))
{
    // The part stays below 1 inside the loop, whatever the frame rate; the call after it shows the
    // exact values.
    for (float elapsed = 0; elapsed < seconds; elapsed += Time::Delta())
    {
        (this->*show)(elapsed / seconds);
        co_await NextFrame();
    }
    (this->*show)(1);
}

void DayEndPanelHandler::ShowCustomers(float part)
{
    const auto show = [part](Text& text, int count) { text.SetText(NumberText::Short(PartOf(float(count), part))); };
    // Each number is rounded by itself, so they need not add up on the way: with 3 satisfied and 2
    // not, halfway shows 2 in total beside 2 and 1. At the end they agree.
    show(*_totalCustomersTxt, _satisfied + _unsatisfied);
    show(*_happyCustomersTxt, _satisfied);
    show(*_angryCustomersTxt, _unsatisfied);
}

void DayEndPanelHandler::ShowMoney(float part)
{
    // Tint and sign come from the final profit and so don't change during the count. With an
    // income of 50 and expenses of 80, halfway shows -15 in the bad tint; a profit of 0 counts as
    // good.
    const float profit = _dayIncome - _dayexpense;
    _incomeTxt->SetText(Cash(PartOf(_dayIncome, part)));
    _expenseTxt->SetText(Cash(PartOf(_dayexpense, part)));
    _totalProfitTxt->SetTint(profit >= 0 ? Tint::Good : Tint::Bad);
    _totalProfitTxt->SetText(Cash(PartOf(profit, part), profit >= 0 ? "+" : "-"));
}

// Buttons

void DayEndPanelHandler::MultiProfitRewardedVideoClicked()
{
    AdsManager::Get().PlayRewardedAd(AdCallLocation::DoubleIncome, {this, &DayEndPanelHandler::PayExtraIncome});
}

void DayEndPanelHandler::MultiProfitGemSpendClicked()
{
    // PayExtraIncome checks this too, but only after the energy would have been taken.
    if (_isDecided) return;
    if (Prefs::UserEnergy() >= kEnergyPrice)
    {
        Purse::DeductEnergy(kEnergyPrice, EnergySinkType::RewardExtraIncome);
        return PayExtraIncome(true);
    }
    Toasts::ShowToast(LocalizationType::NotEnoughEnergy, false);
}

void DayEndPanelHandler::PayExtraIncome(bool isEarned)
{
    // The advertisement's answer comes later, when the player may already have decided otherwise;
    // then nothing is paid and the day isn't left twice.
    if (!isEarned || _isDecided) return;
    Purse::AddCash(_dayRewardedIncome, CashSourceType::DoubleIncome);
    Leave();
}

void DayEndPanelHandler::NoThanksClicked() { if (!_isDecided) Leave(); }

/// The next day begins at once; the player sees it after the screen has been dark for a moment.
void DayEndPanelHandler::Leave()
{
    // Set first, because the buttons can still be pressed while the panel closes.
    _isDecided = true;
    // The panel shows its own copies of the figures, so resetting the day doesn't change them
    // while it is still in view.
    StoreDay::ResetNewDayProperties();
    SceneRef<ScreenFade>()->FadePanelIn();
    ClosePanel({this, &DayEndPanelHandler::OnPanelClosed});
    CameraManager::Get().EnableShopViewCam(false, _closeCamTransitionDelay);
}

// The new day is started from here rather than in Leave, so that it follows the closing of the
// panel.
void DayEndPanelHandler::OnPanelClosed() { UIManager::Get().StartNewDay(); }
}
