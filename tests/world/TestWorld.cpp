/*
 * Runs the whole game without a window, one frame of 1/60 second at a time, and steers its player
 * by move input, keys and touches. Begin() builds the application, loads the scene and runs a
 * first frame; Restart() tears that down and goes through Begin() again. The waits, walks and
 * presses below pass time through Frame(), so a hook in `afterEachFrame` sees them all. Walking is
 * planned on a walking ground of the test's own, then carried out corner by corner. A test calls
 * WaitForSplash() before it walks, since the controls aren't active until then.
 */
#include "tests/world/TestWorld.h"
#include "engine/physics/Physics.h"
#include "engine/services/Services.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Storage.h"
#include "engine/time/Time.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Camera.h"
#include "engine/walking/Footprint.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Static.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/Places.h"
#include "game/guide/FirstDay.h"
#include "game/kit/Panels.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/FirstPersonInputs.h"
#include "game/play/UIManager.h"
#include "game/play/hands/PlayerInteractionController.h"
#include "game/rewards/offers/IAPOfferManager.h"
#include "game/rewards/offers/OffersManager.h"
#include <unistd.h>

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kArrived = 0.12f; // metres, two steps

/// The player is wider than a customer and can't squeeze past people.
const WalkingGround::Settings kPlayersGround{
    .room = Places::kWalkingRoom, .obstacleLayers = LayersMetBy(kLayerPlayer) & ~LayerMask(kLayerPlayer, kLayerHeld), .radius = 0.36f};

float Distance(const glm::vec3& a, const glm::vec3& b) { return glm::distance(Flat(a), Flat(b)); }
}

TestWorld::TestWorld(Scene scene) : TestWorld(std::move(scene), false) {}
TestWorld::TestWorld(NewPlayer, Scene scene) : TestWorld(std::move(scene), true) {}

TestWorld::TestWorld(Scene scene, bool isNewPlayer)
    : _scene(std::move(scene)), _isNewPlayer(isNewPlayer), _ground(std::make_unique<WalkingGround>(kPlayersGround))
{
    // Waiting taps now run frames of this world. The hook holds `this`, so the destructor has to
    // put the former one back; worlds that overlap must therefore end in reverse order.
    _tapWaits = std::exchange(onTapWaits, [this] { Frame(); });
    // Set here and not in Begin(), so that Restart() doesn't undo what a test has changed.
    LocalServices::Current().ads.emptyUnits = {"direct-interstitial-1", "direct-interstitial-2", "mediation-interstitial"};
    Begin();
}

TestWorld::~TestWorld() { onTapWaits = _tapWaits; }

void TestWorld::Begin(std::optional<Time::Moment> date)
{
    // Statics outlive the application object, so what the last start left in them has to go before
    // the next one is built.
    ResetStatics();
    if (!_isNewPlayer)
    {
        // Written before the application exists, so that it finds the lessons done from its first
        // moment.
        FirstDay::MarkAsDone();
        for (const char* lesson : {"DailyTasksTut", "DailyTasksClaimTut"}) Preferences::SetInt(lesson, 1);
    }
    _app.emplace();
    // After the application is built but before the scene loads, so that the scene's objects start
    // with this date.
    if (date) Time::SetUtc(*date);
    World::Current().LoadScene(_scene);
    Frame();
    if (!_isNewPlayer) LetOffersSpeakUp(false);
}

void TestWorld::LetOffersSpeakUp(bool allowed)
{
    // The switch sits on the managers, which is why Begin() has to set it again at each start. A
    // manager that isn't there is skipped.
    if (OffersManager* prompts = OffersManager::Instance()) prompts->SetEnabled(allowed);
    if (IAPOfferManager* queue = IAPOfferManager::Instance()) queue->SetEnabled(allowed);
}

void TestWorld::Restart(std::optional<Time::Moment> date)
{
    _app->Quit();
    _app.reset();
    // The folder is opened anew for the next start. The path is a copy of its own and stays valid
    // whatever Open() does to the storage's state.
    if (Storage::IsOnDisk()) Storage::Open(std::filesystem::path(Storage::Folder()));
    Begin(date);
}

void TestWorld::Frame()
{
    _app->Frame(kFrame);
    afterEachFrame();
}

void TestWorld::Advance(double seconds)
{
    // Rounded, so that a quotient just below a whole number doesn't lose a frame: 0.1 seconds are
    // 6 frames. Less than half a frame is none.
    for (long frames = std::lround(seconds / kFrame); frames > 0; --frames) Frame();
}

bool TestWorld::AdvanceUntil(const std::function<bool()>& condition, double longest)
{
    const double latest = Time::UnscaledNow() + longest;
    // The condition is asked before the clock: one that holds already costs no frame, and one met
    // by the very last frame still counts.
    while (!condition())
    {
        if (Time::UnscaledNow() >= latest) return false;
        Frame();
    }
    return true;
}

void TestWorld::WaitForSplash()
{
    constexpr double kLongest = 90;
    const auto* controller = World::Current().Find<FirstPersonController>();
    if (!AdvanceUntil([controller] { return !SplashScreenManager::isLoading && controller->IsControlsActive(); }, kLongest))
        throw std::runtime_error("the splash doesn't end");
    Advance(1); // the store fades in
}

void TestWorld::EarnNextLevel()
{
    AdvanceUntil([] { return Panels::IsLeftInPeace(); }, 61);
    const ShopDataManager& economy = ShopDataManager::Get();
    // What is missing up to the end of the present level: with 420 points in a level that ends at
    // 500, 80 are added.
    UIManager::Get().AddUpdate_UserXp(economy.GetShopLevelWiseXp(economy.UpdateShopLevelAndXp().level).max - Prefs::UserXp());
    Advance(4);
}

// Walking and looking

Object* TestWorld::Player() const
{
    // Searches again only when the reference is empty, as at the first call.
    if (!_player) if (const auto* player = World::Current().Find<FirstPersonController>()) _player = player->Owner();
    return _player.Get();
}

float TestWorld::WalkStraight(const glm::vec3& place)
{
    constexpr int kPatience = 30; // frames without getting nearer
    auto* inputs = Player()->Get<FirstPersonInputs>();
    float nearest = 1e9f;
    for (int waited = 0; waited < kPatience && nearest > kArrived; ++waited)
    {
        // A player who is held up turns the way he walks: he would stop in front of shelves that he looks at.
        if (waited == kPatience / 2) Player()->SetEuler({0, glm::degrees(std::atan2(place.x - At().x, place.z - At().z)), 0});
        // Move input is relative to where the player faces, so the way is turned into his own
        // axes, and anew for each frame because he may have been turned.
        const glm::vec3 way = glm::inverse(Player()->Rotation()) * (place - At());
        // The tiny addend keeps normalize() from dividing by zero when no way is left.
        inputs->MoveInput(glm::normalize(glm::vec2(way.x, way.z) + 1e-6f));
        Frame();
        // Less than a centimetre doesn't count as nearer, but `nearest` stays as it was, so slow
        // progress adds up until it does. Each reset of `waited` thus needs a real gain, and the
        // loop must end.
        if (Distance(At(), place) > nearest - 0.01f) continue;
        nearest = Distance(At(), place);
        waited = 0;
    }
    inputs->MoveInput({0, 0});
    Frame();
    return Distance(At(), place);
}

bool TestWorld::WalkTo(const glm::vec3& place)
{
    // Each corner may be missed by 0.24 m; more means that he got stuck. Without a way the loop
    // doesn't run, and the answer is true only if he stands there already.
    for (const glm::vec3& corner : FindWay(place)) if (WalkStraight(corner) > 2 * kArrived) return false;
    return Distance(At(), place) < 2 * kArrived;
}

/// The corners of the way through the scene as it is now; none unless it leads all the way.
std::vector<glm::vec3> TestWorld::FindWay(const glm::vec3& to) const
{
    _ground->Rescan();
    const std::vector<glm::vec3> corners = _ground->FindPath(At(), to).corners;
    return !corners.empty() && Distance(corners.back(), to) < kArrived ? corners : std::vector<glm::vec3>();
}

void TestWorld::LookAt(const glm::vec3& point)
{
    auto* controller = Player()->Get<FirstPersonController>();
    // Measured from the camera target, not from the feet. Pitch counts downwards: a point 1 m
    // ahead and 1 m below gives -45 degrees, negated to 45.
    const glm::vec3 way = point - controller->CameraTarget->Position();
    Player()->SetEuler({0, glm::degrees(std::atan2(way.x, way.z)), 0});
    controller->SetLookPitch(-glm::degrees(std::atan2(way.y, glm::length(glm::vec2(way.x, way.z)))));
    Frame();
    Frame(); // what is aimed at is found a frame later
}

void TestWorld::WalkUpTo(const Object& thing)
{
    const Ref<Object> target(const_cast<Object*>(&thing)); // somebody may take it away meanwhile
    const auto* reticle = Player()->Get<PlayerInteractionController>();
    const glm::vec3 aim = thing.GetInChildren<Collider>()->WorldBounds().Centre();
    const float height = At().y, eye = Player()->Get<FirstPersonController>()->CameraTarget->Position().y;
    // Tries rings around the thing at 1 m, 1.5 m and so on within the ray's reach, with twelve
    // directions 30 degrees apart on each.
    for (float distance = 1; distance < reticle->rayDistance; distance += 0.5f)
        for (float turn = 180; turn < 540; turn += 30) // from the front first
        {
            const glm::vec3 side = FromEuler({0, thing.Euler().y + turn, 0}) * glm::vec3(0, 0, distance); // it may lie on its side
            const glm::vec3 place(aim.x + side.x, height, aim.z + side.z), from(place.x, eye, place.z);
            const Hit hit = Physics::Raycast(from, glm::normalize(aim - from), reticle->rayDistance, reticle->_intractLayerMask);
            // The first thing hit has to be the target or a part of it. This is tested before
            // walking, as a ray costs no frames.
            if (!hit || !hit.collider->Owner()->IsIn(&thing)) continue;
            const bool hasArrived = WalkTo(place);
            // Frames have passed, so `target` is asked before `thing` is touched, and even after a
            // failed walk, because the next round reads `thing` again.
            if (!target || !thing.GetInChildren<Collider>()) throw std::runtime_error("what the player walked up to is gone");
            if (!hasArrived) continue;
            return LookAt(thing.GetInChildren<Collider>()->WorldBounds().Centre()); // a box may have been shoved on the way
        }
    throw std::runtime_error(
        fmt::format("\"{}\" at {:.1f}, {:.1f} can't be reached from {:.1f}, {:.1f}", thing.name, aim.x, aim.z, At().x, At().z));
}

void TestWorld::AwaitPressAt(const glm::vec2& place)
{
    while (Interface::Current().IsTooSoonAt(place)) Frame();
}

void TestWorld::Strike(Key key, double seconds)
{
    while (Interface::Current().IsTooSoonFor(key)) Frame();
    Input::Current().Press(key);
    Advance(seconds);
    Input::Current().Release(key);
    Frame();
}

void TestWorld::LeavePanel()
{
    Strike(Key::Escape);
    if (Interface::Current().KeyFocused()) Strike(Key::Enter); // Escape alone ends no offer
    Advance(1);
}

void TestWorld::Touch(const glm::vec3& point, double seconds)
{
    const glm::vec2 place(Camera::Live()->WorldToScreen(point));
    AwaitPressAt(place);
    Input::Current().PointerDown(0, place);
    Advance(seconds);
    Input::Current().PointerUp(0);
    Frame();
}

TestFolder::TestFolder() : path(std::filesystem::temp_directory_path() / fmt::format("marrowby-test-{}", getpid()))
{
    // The process number keeps tests that run side by side apart; a folder left under the same
    // number is emptied first.
    std::filesystem::remove_all(path);
    std::filesystem::create_directories(path);
}

TestFolder::~TestFolder()
{
    // Storage lets go of the folder before it is deleted. Declare the folder before its TestWorld,
    // so that the world ends first.
    Storage::OpenInMemory();
    std::filesystem::remove_all(path);
}
}
