#pragma once
#include "engine/Application.h"
#include "engine/time/Time.h"
#include "engine/ui/Tap.h"
#include "engine/walking/WalkingGround.h"
#include "game/scene/GameScene.h"
#include <filesystem>
#include <optional>

namespace Marrowby
{
/// The whole game without a window, used as a player uses it.
///
///     TestWorld world;
///     world.WaitForSplash();
///     EXPECT_TRUE(world.WalkTo(Places::kTill + glm::vec3(0, 0, -1)));
///     world.WalkUpTo<Gate>();
///     world.Strike(Engine::Key::E);             // the action button
///     Engine::Tap("Settings");                  // what stands on the screen, by its text
///     EXPECT_THAT(Engine::ShownTexts(), Contains("$40"));
///     EXPECT_TRUE(world.log.Contains("Proceeding"));
class TestWorld
{
public:
    using Scene = std::function<Engine::Tree()>;
    /// Starts the program. Progress stays in memory unless the storage was opened before. The store is new, but its player has been
    /// through the opening and the tutorial. No interstitial interrupts the player until the networks' `emptyUnits` are cleared.
    explicit TestWorld(Scene scene = BuildGameScene);
    /// The same for somebody who has never played: `TestWorld world{TestWorld::NewPlayer{}};`
    struct NewPlayer {};
    explicit TestWorld(NewPlayer, Scene scene = BuildGameScene);
    ~TestWorld();

    /// Closes the program as a player does, and starts it again: now, or at that date.
    void Restart(std::optional<Engine::Time::Moment> date = {});
    /// Offers open their panels by themselves only for a new player, or from this call until the next start.
    static void LetOffersSpeakUp(bool allowed = true);

    void Advance(double seconds);
    void Frame();
    /// False when it didn't happen in time.
    bool AdvanceUntil(const std::function<bool()>& condition, double longest);
    /// Until the player may walk.
    void WaitForSplash();

    Engine::Object* Player() const;
    const glm::vec3& At() const { return Player()->Position(); }
    /// Finds a way around what stands there and walks it. False when there is none or the player got stuck.
    bool WalkTo(const glm::vec3& place);
    bool CanReach(const glm::vec3& place) const { return !FindWay(place).empty(); }
    /// Walks straight on, as far as it goes; returns how far from the place the player came to rest.
    float WalkStraight(const glm::vec3& place);

    void LookAt(const glm::vec3& point);
    /// Goes to where the thing can be aimed at, and aims at it. Throws when there is no such place.
    void WalkUpTo(const Engine::Object& thing);
    /// The scene's first one of a kind.
    template <class T> T* WalkUpTo()
    {
        T* thing = Engine::World::Current().Find<T>();
        WalkUpTo(*thing->Owner());
        return thing;
    }
    void Strike(Engine::Key key, double seconds = 0.1); ///< waits until it counts, as Tap() does
    void LeavePanel(); ///< with the keys; declines what it offers
    /// A finger on a point of the scene.
    void Touch(const glm::vec3& point, double seconds = 0.1);
    void AwaitPressAt(const glm::vec2& place); ///< until a finger there counts: right after a panel it doesn't

    /// Gives the experience that is missing for the next level, and waits until its panel would be there.
    void EarnNextLevel();

    std::function<void()> afterEachFrame = [] {};
    Engine::LogCapture log;
    Engine::Application& App() { return *_app; }

    static constexpr double kFrame = 1 / 60.0;

private:
    void Begin(std::optional<Engine::Time::Moment> date = {});
    std::vector<glm::vec3> FindWay(const glm::vec3& to) const;
    TestWorld(Scene scene, bool isNewPlayer);

    Scene _scene;
    const bool _isNewPlayer;
    std::function<void()> _tapWaits; // as it was before, to be put back at the end
    std::unique_ptr<Engine::WalkingGround> _ground; // not the game's: scanning that would hide a rescan that the game forgets
    std::optional<Engine::Application> _app;
    mutable Engine::Ref<Engine::Object> _player; // searching the scene for each step would take longer than the game
};

/// A folder for saved progress that is deleted with the test.
class TestFolder
{
public:
    TestFolder();
    ~TestFolder();
    TestFolder(const TestFolder&) = delete;
    const std::filesystem::path path;
};
}
