/*
 * Keeps the figures for level, cash and energy up to date and opens the computer, the settings and
 * the pass from its buttons. Layout builds the widgets and binds the references, and Awake then
 * subscribes to the purse, whose events redraw the stored total and float the difference beside
 * it. Experience may take a longer way: stars fly first, and their arrival shows the gain and
 * starts the level filling. Update keeps the visibility of two menu icons in step with the
 * tutorial.
 */
#include "game/play/HUDPanelManager.h"
#include "engine/tween/Sequence.h"
#include "game/computer/ShopMainMenu.h"
#include "game/economy/MoneyRules.h"
#include "game/economy/Purse.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/CurrencyCollector.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/HudIcon.h"
#include "game/kit/IShopExperience.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/SoundManager.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/people/BelowFigures.h"
#include "game/play/DayClock.h"
#include "game/play/LevelUpPanelHandler.h"
#include "game/play/SettingsPanel.h"
#include "game/rewards/passes/MSPManager.h"
#include "game/rewards/passes/MSPPanel.h"
#include "game/store/trolley/BatteryHand.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr Colour _positiveGreenColor = 0x9BEA6E, _positiveYellowColor = 0xFFE066, _negativeColor = 0xFF8A7A, kXpColor = 0xFFFFFF;
constexpr glm::vec2 kBelowCounter{0, -76}, kOnLevelBar{140, 0}; // the indicators, from the middle of what changes
constexpr glm::vec2 kBesideBalances{130, 0}, kLowerBesideBalances{130, -70}; // from their end

void TellComputer()
{
    // Both balances call this after a change, so the computer can renew its upgrade icon; without
    // a computer nothing happens.
    if (IShopExperience* computer = IShopExperience::Instance()) computer->ShowUpgradeIcon();
}

bool IsPlayingArcade() { return Hands::Get().isArcadeMachineActivated; }

void OpenComputer(ShopPanelType type)
{
    IShopExperience* computer = IShopExperience::Instance();
    // The arcade machine blocks the buttons and their keys alike, since both end up here.
    if (!computer || IsPlayingArcade()) return;
    computer->OpenShopPanel(type);
    // Either way into the computer completes the tutorial step, whichever panel it opens.
    AlertSystem::Get().CompleteIfActive(AlertName::LaptopInteractToOpenShop);
}

// The formatter gets the absolute value, so the sign comes before anything it adds. Zero gets a
// plus. Indicate depends on this first character to tell a gain from a loss.
std::string Signed(float value, std::string (*text)(float)) { return (value < 0 ? "-" : "+") + text(std::abs(value)); }

/// A gain goes into its counter and a loss away from it.
void Indicate(Text& indicator, Widget& counter, const glm::vec2& from, glm::vec2 beside, std::string text, const Colour& colour)
{
    constexpr float kPop = 0.25f, kStay = 0.8f, kGo = 0.35f, kGap = 12;
    // The distance shrinks with the counter: one that is 200 wide but covers 150 turns 130 into
    // 97.5.
    beside *= counter.Area().Size().x / counter.Size().x; // the figures are smaller with keys
    // Read before the text is moved into the label below; afterwards its content is unspecified.
    const bool isGain = text.front() == '+';
    const glm::vec2 at = indicator.ParentWidget()->ToLocal(from);
    indicator.SetActive(true);
    indicator.SetText(std::move(text));
    // Needs the new text's width, so it follows SetText. A label 300 wide moves from 130 out to
    // 162. A distance of zero, as below a counter, stays centred.
    if (beside.x > 0) beside.x = std::max(beside.x, indicator.Size().x / 2 + kGap); // a long one would cover what it stands beside
    indicator.SetColour(colour);
    indicator.SetAlpha(1);
    indicator.SetLocalScale(0.5f);
    indicator.SetOffset(at + beside);
    // The label is reused: an earlier fade still running would move this figure and then hide it.
    Tween::StopAll(&indicator);
    Tween::Scale(&indicator, 1, kPop, {.ease = Ease::OutBack});
    // From a distance of 130, a gain drifts in to 39 and a loss out to 195.
    Tween::Offset(&indicator, at + beside * (isGain ? 0.3f : 1.5f), kGo, {.delay = kStay, .ease = Ease::InQuad});
    Tween::Alpha(&indicator, 0, kGo, {.delay = kStay, .ease = Ease::InQuad}).Then([&indicator] { indicator.SetActive(false); });
    Tween::StopAll(&counter);
    Tween::PunchScale(&counter, glm::vec3(isGain ? 0.08f : -0.05f), kPop);
}

Node Indicator(Ref<Text>* as) { return Label{.term = "", .role = TextRole::Floating, .shown = false, .as = as}; }

/// Lets presses through to the button below.
Node Untouched(Node part)
{
    part->SetCatchesTouches(false);
    return part;
}
}

Node HUDPanelManager::Layout()
{
    auto level = std::make_unique<Button>(Action(this, &HUDPanelManager::LevelHolderClicked));
    level->name = "Level";
    level->SetCatchesTouches(true);
    level->SetArrangement({.flow = Flow::Overlay});
    level->SetKey(Key::P);
    level->Put(At{kRight}(Untouched(Row{.look = Surface::Pill, .width = 420, .height = 76, .padX = 24, .pack = Align::End, .as = &_level}(
        Bar{.width = 318, .as = &_levelFill}))));
    level->Put(At{kLeft, {-8, 2}}(Overlay{.width = 108, .height = 108, .as = &_star}(
        Icon{.icon = "⭐", .size = 108}, At{kTopLeft, {-8, 10}}(Icon{.icon = "✨", .size = 52, .as = &_starShineImage}), // off the number
        At{kMiddle, {0, -5}}(Label{.term = "1", .role = TextRole::Price, .tint = Tint::Ink, .as = &_levelNo}),
        Overlay{.width = kFill, .height = kFill, .shown = false, .as = &_notificationDot}(
            At{kTopRight, {2, 4}}(Untouched(Column{.look = Surface::Badge, .width = 34, .height = 34}))))));
    // The key's hint sits on the dot's overlay and so is hidden along with it, while the key
    // itself is bound to the button.
    _notificationDot->Add<KeyShortcut>(Key::P, "P", At{kBottomRight, {14, -6}});
    // Starts transparent rather than inactive, because SetEnableNotificationDot only fades its
    // alpha.
    _starShineImage->SetColour(Colour().WithAlpha(0));

    const auto icon = [](HudIcon::Setup setup, Ref<Widget>* as = nullptr) {
        Node made = Made<HudIcon>(std::move(setup));
        if (as) *as = made.get();
        return made; };
    // Built ahead of the row, because its button must be marked for the tutorial before the node
    // is moved away.
    Node computer = icon({"Computer", "💻", {this, &HUDPanelManager::OpenMarket}, Key::Tab, "Tab"}, &_computer);
    MarkForTutorial(computer->Get<HudIcon>()->Button(), AlertSubStepName::ShopBtn);
    Node menu = Row{.as = &_menu}(std::move(computer), icon({"TopUp", "💰", {this, &HUDPanelManager::OpenShopPanel}}, &_topUp),
                                  icon({"Settings", "⚙️", {this, &HUDPanelManager::OpenSettings}, Key::M, "M"}));
    menu->Add<HudIconGround>();
    Node figures = Column{.gap = 18, .align = Align::Start}(
        std::move(level),
        Row{.gap = 18, .as = &_balances}(
            Counter{.icon = "💵", .as = &_cashCountText, .whole = &_cash},
            Counter{.icon = "⚡", .as = &_energyCountText, .whole = &_energy}));
    // Scaling keeps the pivot in place, so smaller figures stay in the top left corner.
    figures->SetPivot(kTopLeft);
    figures->Add<SmallForKeys>();
    return Overlay{.width = kFill, .height = kFill}(
        At{kTopLeft}(std::move(figures)),
        At{kTopRight}(Overlay{}(std::move(menu),
                                At{kLeft}(BatteryHand(TrolleyBatteryTutStep::Shop)))), // on the first visible icon: both open the computer
        Indicator(&_cashAddDeductIndicationText), Indicator(&_energyAddDeductIndicationText), Indicator(&_xpAddIndicationText));
}

// Balances

void HUDPanelManager::Awake()
{
    Purse::onCashChanged.Add(this, &HUDPanelManager::ShowCash);
    Purse::onEnergyChanged.Add(this, &HUDPanelManager::ShowEnergy);
    Purse::onXpGained.Add(this, &HUDPanelManager::XPsAdded);
    Purse::onPaidBefore.Add(this, &HUDPanelManager::PlayCashAddAnimation);
    MSPManager::onSomethingToClaim.Add(this, &HUDPanelManager::SetEnableNotificationDot);
    ShopMainMenu::onCoversCalendar.Add(this, &HUDPanelManager::HideCalendar);
    // This and the next line hand out widgets that Layout has bound, so Layout must have run
    // before.
    HUDButtonHolder::menu = _menu;
    lowestFigures = _balances;
}

void HUDPanelManager::ShowCash(float value, bool playCashAddAnimation)
{
    // The figure comes from the saved balance; the value passed in is only the difference to be
    // shown.
    _cashCountText->SetText(Money(Prefs::UserCash()));
    TellComputer();
    // A change without animation would otherwise leave an older amount floating beside the new
    // total.
    _cashAddDeductIndicationText->SetActive(false);
    if (value != 0 && playCashAddAnimation && IsShown()) PlayCashAddAnimation(value);
}

// Also answers onPaidBefore directly, where it floats the amount and leaves the figure itself to
// ShowCash.
void HUDPanelManager::PlayCashAddAnimation(float value)
{
    const Colour& colour = value < 0 ? _negativeColor : _positiveGreenColor;
    IndicateBalance(*_cashAddDeductIndicationText, *_cash, kBesideBalances, Signed(value, Money), colour);
}

void HUDPanelManager::ShowEnergy(int count)
{
    _energyCountText->SetText(Amount(float(Prefs::UserEnergy())));
    TellComputer();
    _energyAddDeductIndicationText->SetActive(false);
    // A count of zero just redraws the total; going on would float a zero with a plus, as if it
    // were a gain.
    if (count == 0 || !IsShown()) return;
    const Colour& colour = count < 0 ? _negativeColor : _positiveYellowColor;
    IndicateBalance(*_energyAddDeductIndicationText, *_energy, kLowerBesideBalances, Signed(float(count), Amount), colour);
}

/// Below its counter, or beside both where it would lie over the delivery that is on its way.
void HUDPanelManager::IndicateBalance(Text& indicator, Widget& counter, const glm::vec2& beside, std::string text, const Colour& colour)
{
    // Without an icon holder the place below counts as free.
    const HUDButtonHolder* icons = HUDButtonHolder::Instance();
    const bool isBelowTaken = icons && icons->HasRoomAboveVerticalGrid();
    // The right end of the whole row, halfway up. Cash and energy share this point, and their
    // different heights, 0 and -70, keep them from covering each other when both change.
    const glm::vec2 end(_balances->Area().high.x, _balances->Centre().y);
    Indicate(indicator, counter, isBelowTaken ? end : counter.Centre(), isBelowTaken ? beside : kBelowCounter, std::move(text), colour);
}

// Experience and level

void HUDPanelManager::XPsAdded(int count, bool playSound, bool playStarsAnimation)
{
    // During loading there is no sound, star or floating figure; the level is still brought up to
    // date below.
    if (!SplashScreenManager::isLoading)
    {
        if (count > 0 && playSound) SoundManager::Get().PlaySound(SoundType::XpGain);
        const int stars = playStarsAnimation ? StarsFor(count) : 0;
        if (CurrencyCollector* collector = stars > 0 ? CurrencyCollector::Instance() : nullptr)
        {
            // Returning here leaves the level update to the callback, otherwise the bar would fill
            // before the stars arrive. The panel may be gone by then, hence the checked reference.
            return collector->Collect(stars, [self = Ref(this), count] {
                if (!self) return;
                self->PlayXpAddAnimation(count);
                self->UpdateLevelAndUIContent(); });
        }
        // Reached without stars or without a collector, so the gain shows at once. Zero only
        // refreshes the level.
        if (count != 0) PlayXpAddAnimation(count);
    }
    UpdateLevelAndUIContent();
}

void HUDPanelManager::PlayXpAddAnimation(int value)
{
    // Indicate would take the added plus for a gain, so a negative value is logged and not shown.
    if (value < 0) return Log::Error("UserXp unexpectedly negative");
    Indicate(*_xpAddIndicationText, *_level, _level->Centre(), kOnLevelBar, "+" + std::to_string(value), kXpColor);
    Tween::StopAll(_levelNo.Get());
    Tween::PunchScale(_levelNo.Get(), glm::vec3(0.3f), 0.4f);
}

void HUDPanelManager::UpdateLevelAndUIContent()
{
    // The filling belongs to the level-up handler; as long as none is set, the request is dropped.
    if (_levelUpHandler) _levelUpHandler->StartLevelFilling(false);
}

void HUDPanelManager::LevelUp()
{
    if (_levelUpHandler) _levelUpHandler->StartLevelFilling(true);
}

LevelUpPanelHandler* HUDPanelManager::LevelUpHandler() const { return _levelUpHandler.Get(); }
void HUDPanelManager::SetLevelNo(std::string text) { _levelNo->SetText(std::move(text)); }

// Buttons

void HUDPanelManager::SetEnableNotificationDot(bool enabled)
{
    constexpr float kShine = 0.5f, kTurn = 10, kTurnSeconds = 0.6f;
    _notificationDot->SetActive(enabled);
    Tween::Tint(_starShineImage.Get(), Colour().WithAlpha(enabled ? 1 : 0), kShine, {.ease = Ease::Linear});
    // The swaying repeats forever, so it must be stopped before the star is set straight or the
    // swing starts anew.
    Tween::StopAll(_star.Get());
    // The swing begins at -10 degrees and runs to 10 and back, so it is even around the upright
    // position.
    _star->SetLocalEuler({0, 0, enabled ? -kTurn : 0});
    const TweenSettings swaying{.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true};
    if (enabled) Tween::LocalRotation(_star.Get(), glm::vec3(0, 0, kTurn), kTurnSeconds, swaying);
}

void HUDPanelManager::HideCalendar(bool hidden)
{
    if (_calendar) _calendar->Owner()->SetActive(!hidden);
}

void HUDPanelManager::LevelHolderClicked()
{
    // The P key presses the same button, so it is held back during the arcade game too.
    if (!IsPlayingArcade() && _managersPass) _managersPass->ShowMainPanelIfPassIsActive();
}

void HUDPanelManager::OpenShopPanel() { OpenComputer(ShopPanelType::Shop); }
void HUDPanelManager::OpenMarket() { OpenComputer(ShopPanelType::Market); }

void HUDPanelManager::Update()
{
    // Asked anew on each update, so the icons follow the tutorial without an event from it.
    _computer->SetActive(AlertSystem::Get().CanStartShowingShopBtn());
    _topUp->SetActive(AlertSystem::Get().CanUseLaptop()); // it also opens the computer
}

void HUDPanelManager::OpenSettings()
{
    if (!IsPlayingArcade()) SceneRef<SettingsPanel>()->OpenPanel();
}
}
