// The machine as a fixture, and a run from its fee to its score.
#include "game/arcade/ArcadeMachineAsset.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/arcade/ArcadeControls.h"
#include "game/arcade/ArcadeGame.h"
#include "game/arcade/ArcadePanel.h"
#include "game/arcade/arcade_scene.h"
#include "game/economy/Purse.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/HighScoreKey.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/Panels.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/Hands.h"
#include "game/models/arcade/ToyModels.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"

namespace Marrowby
{
using Engine::Tween;

namespace
{
// Shared by the coin's fall and the wait in StartGame, so the machine becomes ready as the coin
// lands. The coin's turn ends a little earlier, after 0.85 * 0.42 = 0.357 s.
constexpr float kCoinSeconds = 0.42f;
// One name for each delayed change of state, so that SetState can cancel whichever is waiting.
constexpr const char* kNextState = "next state";
}

void ArcadeMachineAsset::Awake()
{
    using Self = ArcadeMachineAsset;
    const Engine::Object* body = Owner()->FindChild("Body");
    _coinSlot = body->FindChild("Slot");

    auto screen = std::make_unique<Engine::Object>("Screen");
    screen->SetActive(false);
    screen->SetLocalScale(0);
    _invitation = screen->Attach(Thing("Invitation", {}));
    _game = AddArcadeGame(*screen, arcadeMachineType);
    _game->onScored.Add(this, &Self::UpdateScore);
    _game->onDied.Add(this, &Self::DiePlayer);
    body->FindChild("Field")->Attach(std::move(screen));

    _controls = ArcadeControls::AddTo(*Owner());
    _controls->onPress.Add(this, &Self::Press);
    _controls->onTouch.Add(this, &Self::Touch);
    _controls->onSteer.Add(this, &Self::Steer);
}

void ArcadeMachineAsset::Update()
{
    if (_state == ArcadeState::Dark) return;
    if (IsActivated())
    {
        // Runs in each frame in which a panel is open. The first call pauses a run; later ones
        // only make sure that the store's clock isn't stopped.
        if (Panels::IsAnyPanelActive()) Interrupt();
        else if (!Panels::FullScreenVisible()) CoverTheStore(); // a closing panel has just uncovered it
    }
    // The state is read after the interruption above, so a run paused in this frame is neither
    // played nor animated. A game that dies inside Play is in Dying by the next line and is still
    // animated.
    if (_state == ArcadeState::Playing) _game->Play(Engine::Time::Delta());
    if (_state != ArcadeState::Paused) _game->Animate(Engine::Time::Delta());
}

// The flag is ignored: leaving the application and coming back both interrupt a run.
void ArcadeMachineAsset::OnApplicationPause(bool)
{
    if (_state == ArcadeState::Lit) PlayMusic(false);
    Interrupt();
}

/// The clock and the music outlive the scene.
void ArcadeMachineAsset::OnDestroy()
{
    StopTheStore(false);
    // The sound manager may already be gone when the scene is torn down, so it is looked up before
    // the music is stopped.
    if (_state != ArcadeState::Dark && SoundManager::Instance()) PlayMusic(false);
}

// The fixture

LocalizationType ArcadeMachineAsset::Hint() const
{
    return Hands::Get().interactionPicked ? LocalizationType::None : LocalizationType::TapToPlay;
}

Box* ArcadeMachineAsset::CancelAsset(bool isNewAsset, const glm::vec3& startPos, const glm::vec3& startRot)
{
    if (!isNewAsset) return nullptr;
    return TakePlaceBy(BoxDataManager::Get().CreateAndReturnImmediateBox(arcadeMachineType, startPos, startRot));
}

void ArcadeMachineAsset::AddData() { ShopAssetManager::Get().AddArcadeMachine(this); }

void ArcadeMachineAsset::OnPointerClick(const Engine::Pointer& pointer)
{
    if (IsTap(pointer)) Hands::Get().Tapped(*this);
}

// A run

void ArcadeMachineAsset::SetState(ArcadeState state)
{
    // A change that is still waiting must not later pull the machine out of its new state.
    CancelDelayed(kNextState);
    // Every change of state lets the store's clock run again. Whoever wants it stopped must do so
    // after SetState, as PauseGame does.
    StopTheStore(false);
    // Asked before the state changes: the panel is refreshed here only if the machine was
    // activated already, even when this change ends that.
    const bool wasActivated = IsActivated();
    _state = state;
    const bool isWatchedFromAfar = state == ArcadeState::Lit || state == ArcadeState::Arriving;
    _invitation->SetActive(isWatchedFromAfar);
    _controls->Owner()->SetActive(IsActivated());
    if (wasActivated) _panel->Show(*this);
}

void ArcadeMachineAsset::ResetRun()
{
    _score = 0;
    // Fixed for the whole run, while the stored best may rise at a pause. With a best of 50 and a
    // pause at 60 points, 60 is stored but 50 remains the score to beat.
    _highScoreToBeat = HighScore();
    _game->ResetGameSettings();
}

void ArcadeMachineAsset::StartGame()
{
    // Paying is not among these states, so a second tap while the coin falls isn't charged again.
    if (_state != ArcadeState::StartScreen && _state != ArcadeState::GameOver) return;
    if (!Purse::HasEnoughCash(playCost, true)) return;
    Purse::DeductCash(playCost, CashSinkType::ArcadeGameplay);
    Prefs::AddNonProductPurchased(playCost);
    DropCoin();
    ResetRun();
    _game->StartGame();
    SetState(ArcadeState::Paying);
    // Must follow SetState, which cancels whatever waits under this name.
    Delay(kNextState, kCoinSeconds, [this] { SetState(ArcadeState::Ready); });
}

void ArcadeMachineAsset::DropCoin()
{
    Engine::Object* coin = Place(*_coinSlot, BuildToyCoin(), {-0.03f, 0.13f, -0.06f});
    Tween::Turn(coin, {0, 360, 0}, 0.85f * kCoinSeconds);
    Tween::LocalPosition(coin, {0, -0.03f, 0}, kCoinSeconds, {.ease = Engine::Ease::InQuad}).Then([coin] {
        SoundManager::Get().PlaySound(SoundType::CurrencyCoinTap);
        coin->Destroy(); });
}

// Answers whether the input was used up by starting the run. Press and Touch then stop, but Steer
// goes on, so the first push of the stick both starts the run and steers.
bool ArcadeMachineAsset::TapToStartGame()
{
    if (_state != ArcadeState::Ready) return false;
    SetState(ArcadeState::Playing);
    _game->TapToStartGame();
    return true;
}

void ArcadeMachineAsset::Press()
{
    if (!TapToStartGame() && _state == ArcadeState::Playing) _game->Press();
}

void ArcadeMachineAsset::Touch(glm::vec2 point)
{
    if (!TapToStartGame() && _state == ArcadeState::Playing) _game->Touch(point);
}

void ArcadeMachineAsset::Steer(SwipeDirection direction)
{
    TapToStartGame();
    if (_state == ArcadeState::Playing || _state == ArcadeState::Paused) _game->Steer(direction);
}

// Pausing works only from Playing and resuming only from Paused. Resuming waits until the panel
// has closed; by then the machine may be gone or the player back at the start screen, so the
// callback checks both.
void ArcadeMachineAsset::PauseGame(bool pause)
{
    if (_state != (pause ? ArcadeState::Playing : ArcadeState::Paused)) return;
    if (pause)
    {
        Interrupt();
        // Interrupt has just let the clock run, so a game that stops the store does it here.
        StopTheStore(_game->manner.pauseStopsTheStore);
    }
    else _panel->ClosePause([self = Engine::Ref(this)] {
        if (self && self->_state == ArcadeState::Paused) self->SetState(ArcadeState::Playing); });
}

void ArcadeMachineAsset::OnHomeBtnClicked()
{
    if (_state != ArcadeState::Paused && _state != ArcadeState::GameOver) return;
    // The best score is safe to reset behind: Interrupt and DiePlayer have stored it before either
    // of these states is reached.
    ResetRun();
    SetState(ArcadeState::StartScreen);
}

/// A paid run isn't lost behind a panel or an advertisement. Those need the store's clock, so it keeps running.
void ArcadeMachineAsset::Interrupt()
{
    if (_state != ArcadeState::Playing) return StopTheStore(false);
    // Stored at the pause already, since the player may not come back to finish the run.
    UpdateHighScore();
    SetState(ArcadeState::Paused);
}

void ArcadeMachineAsset::StopTheStore(bool stop)
{
    // The time scale is touched only when this machine's own wish changes. Asking twice for false
    // leaves a scale set by others alone, while true followed by false sets it back to 1.
    if (std::exchange(_hasStoppedTheStore, stop) != stop) Engine::Time::SetScale(stop ? 0 : 1);
}

void ArcadeMachineAsset::DiePlayer(float seconds)
{
    // A second crash reported for the same run is ignored, so game over comes once.
    if (_state != ArcadeState::Playing) return;
    UpdateHighScore();
    SetState(ArcadeState::Dying);
    Tween::ShakePosition(_game->Owner(), {0.008f, 0.008f, 0}, 0.25f, {.frequency = 18});
    // Begun after SetState(Dying), which would otherwise cancel it.
    Delay(kNextState, seconds, [this] { GameOver(); });
}

void ArcadeMachineAsset::GameOver()
{
    SoundManager::Get().PlaySound(SoundType::Arcade_GameOver);
    SetState(ArcadeState::GameOver);
}

// Scores

void ArcadeMachineAsset::UpdateScore(int points)
{
    _score += points;
    _panel->ShowScore();
}

std::string ArcadeMachineAsset::ArcadeGameHighScorePref() const { return HighScoreKey(arcadeMachineType); }

int ArcadeMachineAsset::HighScore() const { return Engine::Preferences::GetInt(ArcadeGameHighScorePref()); }

void ArcadeMachineAsset::UpdateHighScore()
{
    // An equal score writes nothing, so this can be called at both a pause and the end of a run.
    if (_score > HighScore()) Engine::Preferences::SetInt(ArcadeGameHighScorePref(), _score);
}
}
