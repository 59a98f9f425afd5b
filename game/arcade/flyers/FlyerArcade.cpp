/*
 * Builds the scene once in Awake, then keeps it in step with a Flight, which alone decides on
 * heights, pipes, points and crashes. Play advances the flight and reports points, caught gems and
 * death. Animate only reads the flight to place scenery, pipes and craft, with poses of its own
 * for the time before the first tap and after a crash. A tap goes through Press, which makes the
 * flight jump and leaves the rest to the subclass in OnJump.
 */
#include "game/arcade/flyers/FlyerArcade.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/kit/SoundManager.h"
#include "game/models/arcade/CabinetModel.h"
#include "game/models/arcade/ScreenModels.h"
#include "game/models/arcade/ToyModels.h"
#include "game/models/services/Sparkles.h"

namespace Marrowby
{
using Engine::Object;
using Engine::Tween;

namespace
{
constexpr float _playerJumpAngle = 24, _playerFallAngle = -55, kCrashAngle = -440; // degrees; the last with a somersault
// From the jump angle to the crash angle is 464 degrees, about 0.53 seconds at kCrashTurn, so the
// tumble ends within kCrashSeconds.
constexpr float kJumpTurn = 600, kFallTurn = 105, kCrashTurn = 880;                 // degrees a second
constexpr float kFlashSeconds = 0.025f, kCrashSeconds = 1.025f;
constexpr float kSinkSpeed = 0.33f; // metres a second, after a crash

Engine::Tree BuildGem() { return Thing("Gem", {Emoji("💎", 0.04f)}); }

// Turns by no more than `most` and stops at `wanted` without overshooting; with zero, as in
// Animate(0), the angle stays.
float TurnedTowards(float angle, float wanted, float most) { return angle + std::clamp(wanted - angle, -most, most); }
}

FlyerArcade::FlyerArcade(Craft craft) : ArcadeGame({"ArcadeTapToFly", "ArcadeSpaceToFly"}), _craft(craft), _flight(craft) {}

void FlyerArcade::Awake()
{
    const bool isSleigh = _craft == Craft::Sleigh;
    Owner()->Attach(BuildBackdrop(isSleigh ? ArcadeMachineType::SantaFlight : ArcadeMachineType::FlappyPlane));
    Place(*Owner(), Thing("Soil", Soil(isSleigh)), {0, Flight::kGround, 0});
    AddStrip(7, 0.12f, {0, 0.075f, 0.05f}, Cloud);
    AddStrip(9, 0.2f, {0, -0.16f, 0.046f}, Hill);
    AddStrip(11, 0.4f, {0, -0.22f, 0.034f}, Hill);
    AddStrip(17, 1, {0, Flight::kGround - 0.009f, -0.036f}, Turf);
    // _obstacles[i] shows pipe i of the flight, so the two must keep the same order and number.
    for (size_t i = 0; i < Flight::kPipes; ++i) _obstacles.push_back(AddPipe(int(i)));
    _player = Owner()->Attach(isSleigh ? BuildToySleigh() : BuildToyPlane());
    _dizzyStars = AddDizzyStars(*Owner());
    _flash = Owner()->Attach(Thing("Flash", {Glowing(Block({0, 0, -0.05f}, {0.7f, 0.53f, 0.002f}, 0, Palette::kWhite), 1)}));
}

void FlyerArcade::AddStrip(int count, float speed, const glm::vec3& at, Solids (*look)(int seed, bool isWinter))
{
    // The tiles share out the same width by which MoveBackgrounds wraps them, so no gap opens when
    // one changes sides. Seven tiles stand at steps -3 to 3.
    const glm::vec3 step(2 * ArcadePlaces::kHidden / float(count), 0, 0);
    for (int i = 0; i < count; ++i)
    {
        Engine::Tree tile = Thing("Tile", look(int(_tiles.size()), _craft == Craft::Sleigh));
        _tiles.push_back({Place(*Owner(), std::move(tile), at + step * float(i - count / 2)), speed});
    }
}

FlyerArcade::PipeToys FlyerArcade::AddPipe(int seed)
{
    const bool isSleigh = _craft == Craft::Sleigh;
    Object* whole = Owner()->AddChild("Pipe");
    PipeToys toys{.whole = whole, .up = whole->Attach(BuildTower(seed, true, isSleigh)), .coin = whole->Attach(BuildGem()), .downs = {}};
    // A sleigh's pipe holds a lower tower for each variant and shows one at a time. The plane's
    // variant stays 0, so one tower is enough.
    for (int variant = 0; variant < (isSleigh ? kSleighObstacles : 1); ++variant)
        toys.downs.push_back(whole->Attach(BuildTower(isSleigh ? variant : seed, false, isSleigh)));
    return toys;
}

void FlyerArcade::ResetGameSettings()
{
    _flight.Reset();
    _isStarted = false;
    _tilt = 0;
    _flash->SetActive(false);
    // Zero seconds poses everything for the new run without moving it on. The call is virtual, so
    // it reaches the subclass too.
    Animate(0);
}

void FlyerArcade::TapToStartGame()
{
    _isStarted = true;
    Press();
}

void FlyerArcade::Press()
{
    _flight.Jump();
    // Ends the last punch, so that quick taps don't run two on the same scale.
    Tween::StopAll(_player.Get());
    Tween::PunchScale(_player.Get(), {-0.12f, 0.2f, 0}, 0.15f, {.frequency = 4});
    OnJump();
}

void FlyerArcade::Play(float seconds)
{
    // This has to be a copy, since Step changes the pipes and the coins are compared with it
    // afterwards.
    const std::array<Pipe, Flight::kPipes> before = _flight.Pipes();
    if (const int points = _flight.Step(seconds))
    {
        SoundManager::Get().PlaySound(SoundType::Arcade_Flappy_Collect);
        onScored.Raise(points);
    }
    // Recycling can take away a coin that nobody caught. That happens far out on the left, so the
    // place before the step tells it from a catch.
    for (size_t i = 0; i < Flight::kPipes; ++i)
        if (before[i].hasCoin && !_flight.Pipes()[i].hasCoin && before[i].x > -ArcadePlaces::kHidden / 2) CatchGem(before[i]);
    // HasCrashed stays true until Reset, so Play mustn't be called again after a crash, or sound,
    // flash and onDied would repeat.
    if (_flight.HasCrashed()) DiePlayer();
}

/// Only a gem that was caught flies to the craft: merely passing through a gap mustn't look like a catch.
void FlyerArcade::CatchGem(const Pipe& pipe) const
{
    constexpr float kSeconds = 0.22f, kSmall = 0.4f;
    Object* gem = _player->Attach(BuildGem());
    // As a child of the craft the gem follows it in flight, but it sets out from where it hung in
    // the pipe.
    gem->SetPosition(Owner()->ToWorld({pipe.x, pipe.CoinHeight(), -0.03f}));
    Tween::LocalPosition(gem, glm::vec3(0, 0, -0.03f), kSeconds);
    Tween::Scale(gem, kSmall, kSeconds).Then([screen = Owner(), gem] {
        Sparkle(*screen, gem->Position(), 0x7FE0FF, 0.25f);
        gem->Destroy(); });
}

void FlyerArcade::DiePlayer()
{
    SoundManager::Get().PlaySound(SoundType::Arcade_Flappy_Fail, hapticForce::Medium);
    _flash->SetActive(true);
    Delay("flash", kFlashSeconds, [this] { _flash->SetActive(false); });
    onDied.Raise(kCrashSeconds);
}

// Before the start this already goes by the initial speed, so the scenery passes while the pipes,
// which only Step moves, wait.
float FlyerArcade::Scrolled(float seconds) const { return _flight.HasCrashed() ? 0 : _flight.Speed() * seconds; }

void FlyerArcade::Animate(float seconds)
{
    MoveBackgrounds(seconds);
    for (size_t i = 0; i < Flight::kPipes; ++i) ShowPipe(_flight.Pipes()[i], _obstacles[i]);
    ShowPlayer(seconds);
}

void FlyerArcade::MoveBackgrounds(float seconds)
{
    for (const Tile& tile : _tiles)
    {
        glm::vec3 at = tile.object->LocalPosition();
        // Keeps x between -kHidden and kHidden: a tile that leaves on the left comes back on the
        // right, less by what it had overshot.
        at.x = std::remainder(at.x - Scrolled(seconds) * tile.speed, 2 * ArcadePlaces::kHidden);
        tile.object->SetLocalPosition(at);
    }
}

void FlyerArcade::ShowPipe(const Pipe& pipe, const PipeToys& toys) const
{
    toys.whole->SetActive(pipe.x < ArcadePlaces::kHidden);
    toys.whole->SetLocalPosition({pipe.x, 0, 0});
    toys.up->SetLocalPosition({0, pipe.Top(), 0});
    for (size_t variant = 0; variant < toys.downs.size(); ++variant) toys.downs[variant]->SetActive(int(variant) == pipe.variant);
    toys.downs[size_t(pipe.variant)]->SetLocalPosition({0, pipe.Bottom(), 0});
    toys.coin->SetActive(pipe.hasCoin);
    toys.coin->SetLocalPosition({0, pipe.CoinHeight(), 0});
}

void FlyerArcade::ShowPlayer(float seconds)
{
    glm::vec3 at(Flight::kCraftX, _flight.Height(), 0);
    if (_flight.HasCrashed())
    {
        // The flight's height is frozen after a crash, so the sinking goes on from the place shown
        // last, down to -0.191, where the craft rests on the ground.
        at.y = std::max(_player->LocalPosition().y - kSinkSpeed * seconds, Flight::kGround + Flight::kCraftRadius);
        at.z = -0.03f; // in front of the pipe that it hit
        _tilt = TurnedTowards(_tilt, kCrashAngle, kCrashTurn * seconds);
    }
    else if (!_isStarted) at.y += 0.008f * float(std::sin(Engine::Time::Now() * 4));
    else if (_flight.Rise() > 0) _tilt = TurnedTowards(_tilt, _playerJumpAngle, kJumpTurn * seconds);
    else _tilt = TurnedTowards(_tilt, _playerFallAngle, kFallTurn * seconds);
    _player->SetLocalPosition(at);
    _player->SetLocalEuler({0, 0, _tilt});
    _dizzyStars->SetActive(_flight.HasCrashed());
    _dizzyStars->SetLocalPosition(at + glm::vec3(0.015f, 0.06f, -0.018f));
}
}
