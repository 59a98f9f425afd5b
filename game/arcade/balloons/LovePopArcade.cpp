/*
 * Shows the balloon game and turns its rules into pictures, sounds and events. BalloonSpawner
 * decides what happens; this class keeps one toy per balloon in _toys, keyed by the balloon's
 * number, and brings the toys in line after each update. Time comes in through Play and presses
 * through Touch. Both can cost a heart, and the last one ends the run. Points and death leave the
 * class as onScored and onDied.
 */
#include "game/arcade/balloons/LovePopArcade.h"
#include "engine/core/Random.h"
#include "engine/tween/Tween.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/kit/SoundManager.h"
#include "game/models/arcade/BalloonModels.h"
#include "game/models/arcade/CabinetModel.h"
#include "game/models/services/Sparkles.h"
#include <span>

namespace Marrowby
{
using Engine::Tween;

namespace
{
constexpr float kBeforeBalloons = -0.045f; // z

SoundType PopSoundOf(BalloonKind kind)
{
    using enum SoundType;
    switch (kind)
    {
    case BalloonKind::Normal: return Engine::Random::Int(0, 2) == 0 ? Arcade_Balloon_Normal_Pop_1 : Arcade_Balloon_Normal_Pop_2;
    case BalloonKind::Bonus: return Arcade_Balloon_Bonus_Pop;
    case BalloonKind::Penalty: break;
    }
    return Arcade_Balloon_Penalty_Pop;
}
}

LovePopArcade::LovePopArcade() : ArcadeGame({.howToPlay = "ArcadeTapToPop", .howToPlayByKeys = "ArcadeClickToPop", .hasHomeBtn = true}) {}

void LovePopArcade::Awake()
{
    constexpr float kHeartSize = 0.04f, kHeartsApart = 0.048f;
    Owner()->Attach(BuildBackdrop(ArcadeMachineType::LovePop));
    Place(*Owner(), Thing("Spikes", BalloonSpikes()), {0, BalloonSpawner::kSpikes, 0});
    _ballonsParent = Owner()->AddChild("Balloons");
    _legend = Place(*Owner(), BuildBalloonLegend(), {0, -0.2f, 0});
    _redOverlay = Place(*Owner(), Thing("Red flash", RedFlash()), {0, 0, kBeforeBalloons});
    _redOverlay->SetActive(false);
    _livesBar = Place(*Owner(), std::make_unique<Engine::Object>("Lives"), {-0.29f, 0.19f, kBeforeBalloons});
    for (int i = 0; i < BalloonSpawner::kHearts; ++i)
    {
        const glm::vec3 place(kHeartsApart * float(i), 0, 0);
        // Each filled heart gets an empty one in the same place, which remains when the filled one
        // is hidden.
        Place(*_livesBar, Thing("Empty heart", EmptyHeart(kHeartSize)), place);
        _filledHearts.push_back(Place(*_livesBar, BuildHeart(kHeartSize), place));
    }
}

void LovePopArcade::ResetGameSettings()
{
    _balloonSpawner.ResetSettings();
    // Numbers start again from 0 in a new run, so a toy left in the map would be taken for a new
    // balloon's.
    for (const auto& [number, toy] : std::exchange(_toys, {})) toy->Destroy();
    for (const auto& heart : _filledHearts)
    {
        // The last heart's tween may still be running, and its final step would hide the heart
        // again after this reset.
        Tween::StopAll(heart.Get());
        heart->SetLocalScale(1);
        heart->SetActive(true);
    }
    _livesBar->SetActive(false);
    _legend->SetActive(true);
}

void LovePopArcade::TapToStartGame() { _legend->SetActive(false); }

void LovePopArcade::Play(float seconds)
{
    const std::vector<Balloon> burst = _balloonSpawner.CustomUpdate(seconds);
    // Must run before the bursts are handled. If the last heart goes, DiePlayer pops all balloons,
    // including one added in this very update, and PopAnim needs a toy for each.
    ShowBalloons();
    for (const Balloon& balloon : burst) PopAnim(balloon);
    // Called once however many burst together: the spawner has already taken the hearts, and this
    // merely shows the new count.
    if (!burst.empty()) OnBalloonExploded();
    // What remains here are penalties that drifted out of sight. Burst balloons have already been
    // taken out of the map by PopAnim, so their swelling isn't cut short.
    std::erase_if(_toys, [this](const auto& entry) {
        const bool hasLeft = std::ranges::count(_balloonSpawner.Balloons(), entry.first, &Balloon::number) == 0;
        if (hasLeft) entry.second->Destroy();
        return hasLeft; });
}

void LovePopArcade::ShowBalloons()
{
    constexpr float kSway = 7, kSwaysInAMetre = 4; // degrees
    for (const Balloon& balloon : _balloonSpawner.Balloons())
    {
        // The first access to a new number creates an empty reference, which the next line fills.
        Engine::Ref<Engine::Object>& toy = _toys[balloon.number];
        if (!toy) toy = _ballonsParent->Attach(BuildBalloon(balloon.kind, balloon.number));
        toy->SetLocalPosition({balloon.at, 0});
        // The tilt follows the height, one full sway per 0.25 m, so faster balloons also sway
        // faster. Adding the number keeps neighbours out of step.
        toy->SetLocalEuler({0, 0, kSway * std::sin(balloon.at.y * kSwaysInAMetre * kFullTurn + float(balloon.number))});
    }
}

void LovePopArcade::Touch(const glm::vec2& point)
{
    // The spawner has already removed the balloon and, for a penalty, taken the heart, so the rest
    // is display and events.
    const std::optional<Balloon> popped = _balloonSpawner.Pop(point);
    if (!popped) return;
    SoundManager::Get().PlaySound(PopSoundOf(popped->kind), hapticForce::Medium);
    PopAnim(*popped);
    if (popped->kind != BalloonKind::Penalty) return UpdateScore(*popped);
    PenaltyBalloonExplosionEffects();
    OnBalloonExploded();
}

/// It swells, and leaves stars of its colour.
void LovePopArcade::PopAnim(const Balloon& balloon)
{
    constexpr float kSwollen = 1.5f, kSeconds = 0.06f;
    // Copied before the entry is erased. The animation then owns the toy's end, and neither Play
    // nor a reset destroys it a second time.
    const Engine::Ref<Engine::Object> toy = _toys[balloon.number];
    _toys.erase(balloon.number);
    Sparkle(*Owner(), toy->Position(), toy->Get<Engine::Model>()->Solids().front().colour, 0.22f);
    Tween::Scale(toy.Get(), kSwollen, kSeconds).Then([toy] { toy->Destroy(); });
}

void LovePopArcade::UpdateScore(const Balloon& popped)
{
    constexpr float kRise = 0.04f, kSeconds = 0.45f;
    // Hung on the balloons' parent but not entered in _toys, so the number rises and disappears on
    // its own, even if its balloon is long gone.
    Engine::Object* points = Place(*_ballonsParent, Thing("Points", {BalloonPoints(popped.Points())}), {popped.at, kBeforeBalloons});
    Tween::LocalPosition(points, Engine::Axis::Y, popped.at.y + kRise, kSeconds).Then([points] { points->Destroy(); });
    onScored.Raise(popped.Points());
}

void LovePopArcade::PenaltyBalloonExplosionEffects()
{
    _redOverlay->SetActive(true);
    // Stops a shake still running from an earlier penalty, so that two don't pull at the parent at
    // once.
    Tween::StopAll(_ballonsParent.Get());
    Tween::ShakePosition(_ballonsParent.Get(), {0.008f, 0, 0}, 0.1f, {.repeat = 2}).Then([this] { _redOverlay->SetActive(false); });
}

void LovePopArcade::OnBalloonExploded()
{
    SoundManager::Get().PlaySound(SoundType::Arcade_Balloon_Penalty_Pop, hapticForce::Medium);
    // Covers the hearts beyond those left: with 2 left the third, with 0 all three. Hearts lost
    // earlier go through the same steps again and end hidden as before. The count stays between 0
    // and kHearts, so the span is never out of range.
    for (const auto& heart : std::span(_filledHearts).subspan(size_t(_balloonSpawner.Hearts())))
    {
        Tween::StopAll(heart.Get());
        Tween::Scale(heart.Get(), 1.2f, 0.1f).Then([heart] {
            Tween::Scale(heart.Get(), 1, 0.05f).Then([heart] { heart->SetActive(false); }); });
    }
    // Checked after the animation has begun, so that the last heart is also seen to go.
    if (_balloonSpawner.Hearts() == 0) DiePlayer();
}

/// All remaining balloons burst at once.
void LovePopArcade::DiePlayer()
{
    constexpr float kWatchedSeconds = 0.9f;
    // PopAnim changes _toys and not the spawner's list, so looping over that list here is sound.
    // The list itself is emptied by the next reset.
    for (const Balloon& balloon : _balloonSpawner.Balloons()) PopAnim(balloon);
    SoundManager::Get().PlaySound(SoundType::Arcade_LovePop_GameOver, hapticForce::Medium);
    // Raised last, with the time the player gets to watch the bursting balloons.
    onDied.Raise(kWatchedSeconds);
}
}
