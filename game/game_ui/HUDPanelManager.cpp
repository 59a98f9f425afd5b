/*
 * Builds the HUD and keeps what it shows in step with the balances, the experience and the level.
 * A change of cash or energy is applied first, then written into its counter, and then floated
 * beside it by Indicate if the HUD is visible. A gain of experience may wait for the collector
 * before its number appears, and the level's bar is left to the level-up handler, which reaches
 * back for the bar and the number. Layout and FadeLayout fill the references that the other
 * methods use unchecked, so they have to run first.
 */
#include "game/game_ui/HUDPanelManager.h"
#include "engine/core/Numbers.h"
#include "engine/tween/Sequence.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/SplashScreenManager.h"
#include "game/game_ui/Balances.h"
#include "game/game_ui/CurrencyCollector.h"
#include "game/game_ui/DayClock.h"
#include "game/game_ui/KeyShortcut.h"
#include "game/game_ui/LevelUpPanelHandler.h"
#include "game/game_ui/MoneyRules.h"
#include "game/game_ui/SettingsPanel.h"
#include "game/game_ui/SoundManager.h"
#include "game/game_ui/UIManager.h"
#include "game/live_ops/passes/MSPPanel.h"
#include "game/player/InteractionSystem.h"
#include "game/player/trolley/BatteryHand.h"
#include "game/store_computer/ShopExperienceManager.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr Colour _positiveGreenColor = 0x9BEA6E, _positiveYellowColor = 0xFFE066, _negativeColor = 0xFF8A7A, kXpColor = 0xFFFFFF;
constexpr glm::vec2 kBelowCounter{0, -76}, kBesideLevel{300, 0}; // the indicators, from the middle of what changes
constexpr float kFadeSeconds = 0.25f;

// The computer's manager may be absent; a balance then changes without a word to it.
void TellComputer()
{
    const UIManager& hub = UIManager::Get();
    if (hub.shopExperienceManager) hub.shopExperienceManager->ShowUpgradeIcon();
}

bool IsPlayingArcade() { return InteractionSystem::Get().isArcadeMachineActivated; }

// While the arcade machine is being played, a press on either button has no effect.
void OpenComputer(ShopPanelType type)
{
    const UIManager& hub = UIManager::Get();
    if (!IsPlayingArcade() && hub.shopExperienceManager) hub.shopExperienceManager->GetShopExperience().OpenShopPanel(type);
}

// The sign stands before the unit: -50 with "$" becomes "-$50", and 0 counts as positive. Indicate
// relies on that first character.
std::string Signed(float value, const char* unit) { return (value < 0 ? "-" : "+") + (unit + NumberText::Grouped(std::abs(value))); }

/// A gain goes into its counter and a loss away from it.
void Indicate(Text& indicator, Widget& counter, const glm::vec2& beside, std::string text, const Colour& colour)
{
    constexpr float kPop = 0.25f, kStay = 0.8f, kGo = 0.35f;
    // The text's first character tells a gain from a loss, so the text must not be empty.
    const bool isGain = text.front() == '+';
    // The counter has another parent than the indicator, so its centre is converted into the space
    // in which the indicator's offset is measured.
    const glm::vec2 at = indicator.ParentWidget()->ToLocal(counter.Centre());
    indicator.SetActive(true);
    indicator.SetText(std::move(text));
    indicator.SetColour(colour);
    indicator.SetAlpha(1);
    indicator.SetLocalScale(0.5f);
    indicator.SetOffset(at + beside);
    // An indication may still be running from the change before. Left alone, its fade would work
    // against this one and switch the text off too early.
    Tween::StopAll(&indicator);
    Tween::Scale(&indicator, 1, kPop, {.ease = Ease::OutBack});
    // Below a counter, at (0, -76), a gain drifts up to -22.8 and a loss down to -114. The drift
    // begins after 0.8 s and takes 0.35 s, so the text is gone after 1.15 s.
    Tween::Offset(&indicator, at + beside * (isGain ? 0.3f : 1.5f), kGo, {.delay = kStay, .ease = Ease::InQuad});
    Tween::Alpha(&indicator, 0, kGo, {.delay = kStay, .ease = Ease::InQuad}).Then([&indicator] { indicator.SetActive(false); });
    Tween::StopAll(&counter);
    Tween::PunchScale(&counter, glm::vec3(isGain ? 0.08f : -0.05f), kPop);
}

Node Indicator(Ref<Text>* as) { return Label{.term = "", .role = TextRole::Floating, .shown = false, .as = as}; }

/// What stands on it isn't pressed by itself.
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
    // The dot is no button, so the shortcut here only shows the key's name, and only while the dot
    // is active. The press itself comes from SetKey on the level's button above.
    _notificationDot->Add<KeyShortcut>(Key::P, "P", At{kBottomRight, {14, -6}});
    // The shine stays active and is hidden by its alpha alone, which SetEnableNotificationDot
    // fades in and out.
    _starShineImage->SetColour(Colour().WithAlpha(0));

    Node computer = RoundButton{.name = "Computer", .icon = "💻", .press = {this, &HUDPanelManager::OpenMarket}, .as = &_computer};
    computer->Add<KeyShortcut>(Key::Tab, "Tab");
    MarkForTutorial(*computer, AlertSubStepName::ShopBtn);
    Node topUp = RoundButton{.name = "TopUp", .icon = "💰", .press = {this, &HUDPanelManager::OpenShopPanel}, .as = &_topUp};
    Node settings = RoundButton{.name = "Settings", .icon = "⚙️", .press = {this, &HUDPanelManager::OpenSettings}};
    settings->Add<KeyShortcut>(Key::M, "M");
    return Overlay{.width = kFill, .height = kFill}(
        At{kTopLeft}(Column{.gap = 18, .align = Align::Start}(
            std::move(level),
            Row{.gap = 18, .as = &_balances}(
                Counter{.icon = "💵", .as = &_cashCountText, .whole = &_cash},
                Counter{.icon = "⚡", .as = &_energyCountText, .whole = &_energy}))),
        At{kTopRight}(Overlay{}(Row{.gap = 20}(std::move(computer), std::move(topUp), std::move(settings)),
                                At{kLeft}(BatteryHand(TrolleyBatteryTutStep::Shop)))), // on the first shown: both open the computer
        Indicator(&_cashAddDeductIndicationText), Indicator(&_energyAddDeductIndicationText), Indicator(&_xpAddIndicationText));
}

Node HUDPanelManager::FadeLayout()
{
    // The cover starts clear and inactive. Fade switches it on when it is needed and off again
    // once it is back at alpha 0.
    auto image = std::make_unique<Image>();
    image->SetLook(Surface::Cover);
    image->SetSize({kFill, kFill});
    image->SetColour(Colour().WithAlpha(0));
    image->SetCatchesTouches(false);
    image->SetActive(false);
    _fadeImage = image.get();
    return image;
}

// Balances

void HUDPanelManager::AddUpdate_CashCount(float value, bool playCashAddAnimation)
{
    // The counter shows what ChangeCashBalance returns, not a sum made here, so a deduction that
    // stops at 0 also reads as 0. A value of 0 just refreshes the text.
    _cashCountText->SetText("$" + NumberText::Grouped(ChangeCashBalance(value)));
    TellComputer();
    // Takes away the number of an earlier change, which would otherwise linger beside the new
    // balance when this one comes without an animation.
    _cashAddDeductIndicationText->SetActive(false);
    if (value != 0 && playCashAddAnimation && IsShown()) PlayCashAddAnimation(value);
}

void HUDPanelManager::PlayCashAddAnimation(float value)
{
    const Colour& colour = value < 0 ? _negativeColor : _positiveGreenColor;
    Indicate(*_cashAddDeductIndicationText, *_cash, kBelowCounter, Signed(value, "$"), colour);
}

void HUDPanelManager::AddUpdate_UserEnergy(int count)
{
    _energyCountText->SetText(NumberText::Grouped(float(ChangeEnergyBalance(count))));
    TellComputer();
    _energyAddDeductIndicationText->SetActive(false);
    // A count of 0 has refreshed the counter by now and needs no indication; neither does a HUD
    // that nobody sees.
    if (count == 0 || !IsShown()) return;
    const Colour& colour = count < 0 ? _negativeColor : _positiveYellowColor;
    Indicate(*_energyAddDeductIndicationText, *_energy, kBelowCounter, Signed(float(count), ""), colour);
}

// Experience and level

void HUDPanelManager::XPsAdded(int count, bool playSound, bool playStarsAnimation)
{
    // During the splash there is neither sound nor number; only the level's bar is brought up to
    // date.
    if (!SplashScreenManager::isLoading)
    {
        if (count > 0 && playSound) SoundManager::Get().PlaySound(SoundType::XpGain);
        const int stars = playStarsAnimation ? StarsFor(count) : 0;
        if (CurrencyCollector* collector = stars > 0 ? CurrencyCollector::Instance() : nullptr)
        {
            // The number and the bar wait until the collector calls back. This component may be
            // gone by then, hence the Ref that is checked first. The return keeps the lines below
            // from showing the same gain twice.
            return collector->Collect(stars, [self = Ref(this), count] {
                if (!self) return;
                self->PlayXpAddAnimation(count);
                self->UpdateLevelAndUIContent(); });
        }
        // A negative count gets this far, too; it is logged there instead of shown, and the level
        // is still updated.
        if (count != 0) PlayXpAddAnimation(count);
    }
    UpdateLevelAndUIContent();
}

void HUDPanelManager::PlayXpAddAnimation(int value)
{
    // A loss can't be shown here, since the text below puts a "+" before whatever number it gets.
    if (value < 0) return Log::Error("UserXp unexpectedly negative");
    Indicate(*_xpAddIndicationText, *_level, kBesideLevel, "+" + std::to_string(value), kXpColor);
    Tween::StopAll(_levelNo.Get());
    Tween::PunchScale(_levelNo.Get(), glm::vec3(0.3f), 0.4f);
}

void HUDPanelManager::UpdateLevelAndUIContent()
{
    if (_levelUpHandler) _levelUpHandler->StartLevelFilling(false);
}

void HUDPanelManager::LevelUp()
{
    if (_levelUpHandler) _levelUpHandler->StartLevelFilling(true);
}

LevelUpPanelHandler* HUDPanelManager::LevelUpHandler() const { return _levelUpHandler.Get(); }
void HUDPanelManager::SetLevelNo(std::string text) { _levelNo->SetText(std::move(text)); }

// Fades

void HUDPanelManager::Fade(float alpha, float seconds, std::function<void()> onComplete)
{
    // The new fade starts from the alpha that the old one has reached, so taking over makes no
    // jump. An earlier fade to 0, if left running, would switch the picture off in the middle of
    // this one.
    Tween::StopAll(_fadeImage.Get());
    _fadeImage->SetActive(true);
    _fadeImage->MoveToFront();
    const Tween fade = Tween::Tint(_fadeImage.Get(), _fadeImage->Colour().WithAlpha(alpha), seconds);
    if (alpha == 0) fade.Then([this] { _fadeImage->SetActive(false); });
    // Apart from the picture: what waits for the dark must happen also when another fade takes over.
    if (onComplete) Sequence(this).Wait(seconds).Then(std::move(onComplete));
}

void HUDPanelManager::FadePanel(float duration, std::function<void()> onFullFade)
{
    // With a duration of 1 the screen darkens for 0.5 s, onFullFade runs while it is covered, and
    // the view returns in another 0.5 s.
    Fade(1, duration / 2, [this, duration, onFullFade = std::move(onFullFade)] {
        if (onFullFade) onFullFade();
        Fade(0, duration / 2, {}); });
}

void HUDPanelManager::FadePanelIn(std::function<void()> onComplete) { Fade(1, kFadeSeconds, std::move(onComplete)); }
void HUDPanelManager::FadePanelOut(std::function<void()> onComplete) { Fade(0, kFadeSeconds, std::move(onComplete)); }

// Buttons

void HUDPanelManager::SetEnableNotificationDot(bool enabled)
{
    constexpr float kShine = 0.5f, kTurn = 10, kTurnSeconds = 0.6f;
    _notificationDot->SetActive(enabled);
    Tween::Tint(_starShineImage.Get(), Colour().WithAlpha(enabled ? 1 : 0), kShine, {.ease = Ease::Linear});
    Tween::StopAll(_star.Get());
    // The swaying starts from the angle set here: from -10 to 10 degrees and back, 0.6 s each way,
    // without end. That is why the old tween is stopped first, and why the star is set upright
    // when the dot goes.
    _star->SetLocalEuler({0, 0, enabled ? -kTurn : 0});
    const TweenSettings swaying{.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true};
    if (enabled) Tween::LocalRotation(_star.Get(), glm::vec3(0, 0, kTurn), kTurnSeconds, swaying);
}

void HUDPanelManager::SetCalendar(bool shown)
{
    // Switches the clock's whole object, not just the component.
    if (_calendar) _calendar->Owner()->SetActive(shown);
}

void HUDPanelManager::LevelHolderClicked()
{
    if (!IsPlayingArcade() && _managersPass) _managersPass->ShowMainPanelIfPassIsActive();
}

void HUDPanelManager::OpenShopPanel() { OpenComputer(ShopPanelType::Shop); }
void HUDPanelManager::OpenMarket() { OpenComputer(ShopPanelType::Market); }

void HUDPanelManager::Update()
{
    // Asked every frame, so both buttons appear as the tutorial advances without anyone having to
    // tell the HUD.
    _computer->SetActive(AlertSystem::Get().CanStartShowingShopBtn());
    _topUp->SetActive(AlertSystem::Get().CanUseLaptop()); // it opens the computer, too
}

void HUDPanelManager::OpenSettings()
{
    if (!IsPlayingArcade()) UIManager::Get().SettingsPanel->OpenPanel();
}
}
