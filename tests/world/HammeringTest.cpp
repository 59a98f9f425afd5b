#include "engine/core/Random.h"
#include "engine/visual/Screen.h"
#include "game/player/FirstPersonController.h"
#include "tests/world/TestWorld.h"

using namespace Marrowby;
using Engine::Input;
using Engine::Key;

namespace
{
// Longer, after larger changes: HAMMER_SEEDS=25 HAMMER_SECONDS=3600 ./test Hammering
double Setting(const char* name, double usual) { return std::getenv(name) ? std::atof(std::getenv(name)) : usual; }

/// Presses whatever there is, as a small child does: keys, fingers, several at once, also while things move.
class Child
{
public:
    explicit Child(TestWorld& world) : _world(world) {}

    void PlayFor(double seconds)
    {
        for (double time = 0; time < seconds; time += 0.1)
        {
            Touch();
            if (Chance(0.3f)) Strike();
            if (Chance(0.002f)) Leave();
            _world.Advance(0.1);
        }
        for (int id = 0; id < kFingers; ++id) Input::Current().PointerUp(id);
        Input::Current().ReleaseAll();
    }

private:
    static constexpr int kFingers = 3;
    static bool Chance(float share) { return Engine::Random::Float(0, 1) < share; }

    void Touch()
    {
        const int id = Engine::Random::Int(0, kFingers);
        const glm::vec2 screen = Engine::Screen::Units(), place{Engine::Random::Float(0, screen.x), Engine::Random::Float(0, screen.y)};
        Input& input = Input::Current();
        if (!_down[id]) input.PointerDown(id, place);
        else if (Chance(0.5f)) input.PointerUp(id);
        else
        {
            input.PointerMove(id, place);
            return;
        }
        _down[id] = !_down[id];
    }

    void Strike()
    {
        constexpr Key kKeys[] = {Key::W, Key::W, Key::A, Key::S, Key::D, Key::E, Key::E, Key::Q, Key::R, Key::F, Key::G, Key::X, Key::Space, Key::Enter,
                                 Key::Escape, Key::Tab, Key::T, Key::F1, Key::F2, Key::F3, Key::F4, Key::F4};
        const Key key = kKeys[Engine::Random::Int(0, int(std::size(kKeys)))];
        if (Chance(0.5f)) Input::Current().Press(key);
        else Input::Current().Release(key);
    }

    /// Another program comes to the front for a moment.
    void Leave()
    {
        _world.App().SetPaused(Engine::Application::kHidden, true);
        _world.Advance(Engine::Random::Float(0, 20));
        _world.App().SetPaused(Engine::Application::kHidden, false);
    }

    TestWorld& _world;
    bool _down[kFingers] = {};
};
}

class HammeringTest : public testing::TestWithParam<int>
{
};

TEST_P(HammeringTest, RandomPressingNeverLocksOrBreaksTheGame)
{
    TestWorld world;
    Engine::Random::Seed(uint32_t(GetParam()));
    Child child(world);
    for (int round = 0; round < 2; ++round)
    {
        child.PlayFor(Setting("HAMMER_SECONDS", 200));
        ASSERT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
        EXPECT_GT(world.At().y, -2.5f);
        EXPECT_LT(glm::length(world.At()), 100);
        const auto* player = Engine::World::Current().Find<FirstPersonController>();
        bool walks = false;
        for (int i = 0; i < 300 && !(walks = player->IsControlsActive()); ++i) child.PlayFor(1);
        EXPECT_TRUE(walks) << "the controls never came back; on the screen: " << testing::PrintToString(Engine::ShownTexts());
        world.Restart();
    }
}

INSTANTIATE_TEST_SUITE_P(Seeds, HammeringTest, testing::Range(1, int(Setting("HAMMER_SEEDS", 5))));
