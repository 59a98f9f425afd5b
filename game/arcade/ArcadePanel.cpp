/*
 * Builds the arcade's interface once and then adapts it to the state of the machine in use. There
 * are two trees: the panel itself, with cash, exit and confetti, and a page pinned to the
 * machine's screen, which holds the scores, buttons and the start, ready, pause and result pages.
 * Show is the centre: it remembers the machine, pins the page to it and derives what is visible
 * from its state. Button presses go straight to that machine, which decides whether they apply.
 * ShowScore and ClosePause work on what Show has set up, so it must have run before them.
 */
#include "game/arcade/ArcadePanel.h"
#include "engine/core/Numbers.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"
#include "game/arcade/ArcadeGame.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/kit/Burst.h"
#include "game/kit/Confetti.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/kit/world/PanelManger.h"
#include "game/models/arcade/CabinetModel.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr glm::vec2 kScreenUnits{1210, 930};     // the machine's screen as the player sees it
constexpr float kOwnSizeAt = 0.91f;              // from this distance in metres
constexpr glm::vec3 kLowerEdge{0, -0.276f, 0};   // of the screen, from its middle
constexpr float kFrameUnits = 144;               // the dark frame on each side
constexpr float kFrameScoreUnits = 100;          // clear of the frame's bright line even in a narrow window
constexpr float kShadeAlpha = 0.4f;

/// Its parts pop up one after another.
Node ArcadePage(Ref<PanelManger>& as, Node column)
{
    as = column->Add<PanelManger>();
    as->_openDurationPerElement = as->_closeDurationPerElement = 0.1f;
    // Takes the children as they are now, so the column must be complete when it is passed in.
    as->_elements.assign(column->Children().begin(), column->Children().end());
    column->SetActive(false);
    return column;
}

/// Lets presses and swipes through to the game.
Node SeenOnly(Node part)
{
    part->SetTakesTouches(false);
    return part;
}

// The play, resume and play again buttons share this key. They don't compete, because Show
// activates at most one of their pages.
Node WithSpaceKey(Node button)
{
    button->Add<KeyShortcut>(Key::Space, "Space");
    return button;
}

Node Trophy(Ref<Text>* as) { return SeenOnly(Counter{.icon = "🏆", .as = as}); }
}

// Button handlers read _machine when they are pressed, not when they are built, so the layout can
// be made before there is a machine to play on.
Node ArcadePanel::Layout()
{
    auto confetti = std::make_unique<Confetti>();
    // The plain pointer must be taken before the confetti is moved into the tree below.
    _confetti = confetti.get();
    return Overlay{.width = kFill, .height = kFill}(
        At{kTopLeft}(SeenOnly(Counter{.icon = "💵", .as = &_cashTxt})),
        At{kTopRight}(PushButton{.term = "", .press = [this] { _machine->LeaveArcade(); }, .look = Surface::Danger, .icon = "cross",
                                 .width = 96, .height = 102, .name = "Leave", .leaves = true}),
        std::move(confetti));
}

// Fills the references that Show works with, the shade and the four pages among them. The order of
// the children matters: the shade comes first, so that it lies behind the texts and buttons.
Node ArcadePanel::ScreenLayout()
{
    Node pause = RoundButton{.name = "Pause", .icon = "⏸️", .press = [this] { _machine->PauseGame(true); }, .size = 96, .as = &_pauseBtn};
    pause->Add<KeyShortcut>(Key::P, "P");
    Node home = RoundButton{.name = "Home", .icon = "🏠", .press = [this] { _machine->OnHomeBtnClicked(); }, .size = 96, .as = &_homeBtn};
    home->Add<KeyShortcut>(Key::H, "H");
    Node resume = PushButton{.term = "ArcadeResume", .press = [this] { _machine->PauseGame(false); }, .width = 460, .height = 128};
    // Wider than the picture by the frame on both sides, 1210 + 2 * 144 = 1498 units, which leaves
    // room for a score on the frame itself.
    return Overlay{.width = kScreenUnits.x + 2 * kFrameUnits, .height = kScreenUnits.y}(
        SeenOnly(Column{.look = Surface::Shade, .width = kScreenUnits.x, .height = kScreenUnits.y, .as = &_shade}),
        At{kTop, {0, -34}}(Label{.term = "0", .role = TextRole::Logo, .shown = false, .as = &_skyScoreTxt}),
        SeenOnly(At{kTopLeft, {-16, -190}}(Column{.width = kFrameScoreUnits}( // below the cash
            Label{.term = "0", .role = TextRole::Logo, .shown = false, .as = &_frameScoreTxt}))),
        At{kTopRight, {0, -30}}(std::move(pause)),
        At{kBottomRight, {0, 30}}(std::move(home)),
        ArcadePage(_startPanel, Column{.gap = 50}(
            Label{.term = "", .role = TextRole::Logo, .as = &_titleTxt}, Trophy(&_startHighestScoreTxt), PayButton("ArcadePlay"))),
        At{kMiddle, {170, -170}}(ArcadePage(_tapToStartPanel, Column{.gap = 16}(
            Column{}(Floating(Icon{.icon = "👆", .size = 150}, 14)),
            SeenOnly(Row{.look = Surface::Pill, .height = 84, .padX = 34}(
                Label{.term = "", .role = TextRole::Hud, .as = &_howToPlayTxt}))))),
        ArcadePage(_pausePanel, Column{.gap = 90}(Label{.term = "ArcadePaused", .role = TextRole::Logo}, WithSpaceKey(std::move(resume)))),
        ArcadePage(_gameoverPanel, Column{.gap = 40}(
            Column{}(SeenOnly(Row{.look = Surface::Offer, .height = 92, .padX = 36, .as = &_newBest}(
                         Label{.term = "ArcadeNewBest", .role = TextRole::Heading})),
                     Label{.term = "0", .role = TextRole::Logo, .as = &_gameoverYourScoreTxt}),
            Trophy(&_gameoverHighestScoreTxt), PayButton("ArcadeAgain"))));
}

// Label and price check use the same playCost. The press merely asks the machine for a run; the
// machine takes the payment.
Node ArcadePanel::PayButton(const char* term)
{
    return WithSpaceKey(PriceCheck::On(PushButton{.term = term, .press = [this] { _machine->StartGame(); }, .icon = "🪙", .width = 500,
                                                  .height = 128, .value = NumberText::Grouped(ArcadeMachineAsset::playCost)},
                                       {.cash = ArcadeMachineAsset::playCost}));
}

// Both trees start hidden, and Show later switches them together. ScreenLayout is called on the
// finished panel, because its handlers and references belong to that instance.
void ArcadePanel::AddTo(Canvas& hud)
{
    auto* panel = AddHud<ArcadePanel>(hud);
    panel->Owner()->SetActive(false);
    hud.Put(Pinned{.to = nullptr, .shown = false, .as = &panel->_pin}(panel->ScreenLayout()));
    panel->Owner()->MoveToFront();
}

void ArcadePanel::Update()
{
    _cashTxt->SetText(Money(Prefs::UserCash()));
    // In a window narrower than kNarrowest the distance shrinks in proportion: at half that aspect
    // it is 0.91 * 0.5 = 0.455 m. Wider windows keep 0.91 m.
    _pin->SetFullSizeAt(kOwnSizeAt * std::min(1.0f, Screen::Aspect() / ArcadePlaces::kNarrowest));
}

void ArcadePanel::Show(ArcadeMachineAsset& machine)
{
    using enum ArcadeState;
    const ArcadeState state = machine.State();
    // Uses the order of ArcadeState: StartScreen up to GameOver are shown, while the ways there
    // and back are not.
    const bool isShown = state >= StartScreen && state < Leaving;
    // Set before the helpers below, which read the machine from this member.
    _machine = &machine;
    Owner()->SetActive(isShown);
    _pin->SetActive(isShown);
    _pin->PinTo(machine.Game().Owner()->Parent(), kLowerEdge);

    _titleTxt->SetTerm(fmt::to_string(machine.arcadeMachineType));
    for (Text* best : {_startHighestScoreTxt.Get(), _gameoverHighestScoreTxt.Get()}) best->SetText(std::to_string(machine.HighScore()));
    // Chosen before the loop, which hides the other text. ShowScore later relies on the same
    // choice.
    _scoreTxt = machine.Game().manner.isScoreOnFrame ? _frameScoreTxt : _skyScoreTxt;
    // Visible from Ready to Dying, so also during a pause. On GameOver the result page shows the
    // score instead.
    for (const Ref<Text>& score : {_skyScoreTxt, _frameScoreTxt})
        score->SetActive(score == _scoreTxt && state >= Ready && state <= Dying);
    _scoreTxt->SetText(std::to_string(machine.Score()));
    _pauseBtn->SetActive(state == Playing);
    _homeBtn->SetActive(machine.Game().manner.hasHomeBtn && (state == Paused || state == GameOver));
    if (state == Ready) ShowHowToPlay();
    if (state == GameOver) ShowResult();

    ShowPage(*_startPanel, state == StartScreen);
    ShowPage(*_tapToStartPanel, state == Ready);
    ShowPage(*_pausePanel, state == Paused);
    ShowPage(*_gameoverPanel, state == GameOver);
    const bool isShaded = state == StartScreen || state == Paused || state == GameOver;
    // A fade from the previous state may still be running and would pull the alpha towards its old
    // goal.
    Tween::StopAll(_shade.Get());
    if (state == StartScreen) _shade->SetAlpha(kShadeAlpha); // it takes over from the machine's own
    // Runs on real time, so that the shade still fades when game time stands still.
    Tween::Alpha(_shade.Get(), isShaded ? kShadeAlpha : 0, 0.2f, {.realTime = true});
}

/// Its button works only once it is visible, so that a player still hammering the key after a crash doesn't pay by mistake.
void ArcadePanel::ShowPage(PanelManger& page, bool isShown)
{
    page.Owner()->SetActive(isShown);
    if (!isShown) return;
    // Stays off until Open reports that the parts are there. The page is captured by reference,
    // which works because the pages belong to the panel's lasting tree.
    WidgetOf(&page)->SetTakesTouches(false);
    Interface::Current().pressGuard.PanelOpened(*WidgetOf(&page));
    page.ResetAll();
    page.Open([&page] { WidgetOf(&page)->SetTakesTouches(true); }, false);
}

void ArcadePanel::ShowHowToPlay()
{
    const ArcadeGame::Manner& manner = _machine->Game().manner;
    // Asked each time a run becomes ready, so a player who has changed from touch to keys gets the
    // matching words for the next run.
    _howToPlayTxt->SetTerm(IsPlayedWithKeys() ? manner.howToPlayByKeys : manner.howToPlay);
}

void ArcadePanel::ShowResult()
{
    _gameoverYourScoreTxt->SetText(std::to_string(_machine->Score()));
    // Equalling the old best is no record, as IsRecord asks for a strictly higher score. The badge
    // is also hidden here if the previous run had shown it.
    _newBest->SetActive(_machine->IsRecord());
    if (!_machine->IsRecord()) return;
    _confetti->Play();
    SoundManager::Get().PlaySound(SoundType::LevelUp);
}

void ArcadePanel::ShowScore()
{
    _scoreTxt->SetText(std::to_string(_machine->Score()));
    // Points can come faster than the punch's 0.25 seconds, so the old one ends before the next
    // begins.
    Tween::StopAll(_scoreTxt.Get());
    Tween::PunchScale(_scoreTxt.Get(), glm::vec3(0.25f), 0.25f, {.frequency = 3});
}

// The resume button goes dead at once, so that it can't be pressed again while the page folds up.
// What follows the pause belongs in onClosed.
void ArcadePanel::ClosePause(std::function<void()> onClosed)
{
    WidgetOf(_pausePanel.Get())->SetTakesTouches(false);
    _pausePanel->Close(std::move(onClosed), false);
}
}
