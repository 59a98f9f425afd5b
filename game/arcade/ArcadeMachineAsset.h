#pragma once
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/store/fixtures/ShopAsset.h"

namespace Marrowby
{
class ArcadeControls;
class ArcadeGame;
class ArcadePanel;
enum class ArcadeMachineType : int32_t;
enum class SwipeDirection : uint8_t;

/// From `Arriving` on, the player is at the machine and can't walk.
ENGINE_ENUM(ArcadeState, Dark, Lit, Arriving, StartScreen, Paying, Ready, Playing, Paused, Dying, GameOver, Leaving);

/// A machine that the player sets up and plays on. It has all that the games share: the screen that lights up when looked at, the way there
/// and back, the fee, the pause and the best score. Calls that the current state doesn't allow are ignored.
class ArcadeMachineAsset : public ShopAsset
{
public:
    explicit ArcadeMachineAsset(ArcadeMachineType type) : ShopAsset(InteractionType::ArcadeMachine), arcadeMachineType(type) {}

    static constexpr float playCost = 20;

    void Activate();  ///< the player steps up to it
    void StartGame(); ///< pays for a run: the first, or another one
    void PauseGame(bool pause);
    void OnHomeBtnClicked(); ///< abandons the run
    void LeaveArcade();

    ArcadeState State() const { return _state; }
    ArcadeGame& Game() const { return *_game; }
    int Score() const { return _score; }
    int HighScore() const;
    bool IsRecord() const { return _score > _highScoreToBeat; }

    using ShopAsset::BaseInteract;
    void BaseInteract(bool status) override;
    ActionVerb Verb() const override { return ActionVerb::Play; }
    std::optional<float> FrontYaw() const override { return 180; }
    Box* CancelAsset(bool isNewAsset, const glm::vec3& startPos, const glm::vec3& startRot) override;
    void AddData() override;

    const ArcadeMachineType arcadeMachineType;
    bool isMachineBuilding = false; ///< the press that set it down hasn't been released

protected:
    LocalizationType Hint() const override;
    void Awake() override;
    void Update() override;
    void OnApplicationPause(bool paused) override;
    void OnDestroy() override;
    void OnPointerClick(const Engine::Pointer& pointer) override;

private:
    void SetState(ArcadeState state);
    bool IsActivated() const { return _state >= ArcadeState::Arriving; }
    void SetupGame();
    void ResetRun();
    void DropCoin();
    bool TapToStartGame(); // false: no run was waiting for it
    void Press();
    void Touch(glm::vec2 point);
    void Steer(SwipeDirection direction);
    void UpdateScore(int points);
    void UpdateHighScore();
    std::string ArcadeGameHighScorePref() const;
    void DiePlayer(float seconds);
    void GameOver();
    void Interrupt();
    void StopTheStore(bool stop);

    // ArcadeMachineAssetView.cpp
    void ScreenOn();
    void ScreenOff();
    void PlayMusic(bool play) const;
    void PlaceCamera() const;
    void TransitionInCompleted();
    void TransitionOutCompleted();
    void CoverTheStore();

    ArcadeState _state = ArcadeState::Dark;
    int _score = 0, _highScoreToBeat = 0;
    bool _hasStoppedTheStore = false;

    Engine::Ref<ArcadeGame> _game;
    Engine::Ref<ArcadeControls> _controls;
    Engine::Ref<Engine::Object> _invitation, _coinSlot;
    SceneRef<ArcadePanel> _panel;
    Engine::Subscription _screenResized, _storeBlock; // while the player is there
};
}
