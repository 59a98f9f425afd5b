/*
 * Presses at random and checks that the game neither logs errors, loses its controls, miscounts
 * units nor pays twice. Child turns chance into touches, keys and pauses, and calls back after
 * each 0.1 s. In that callback one test balances the units in the world against those that
 * Arrivals saw come in and Waste saw given up. Both remember what they have counted, so they have
 * to look after each step. The last test gives single presses to Haste, which repeats them, and
 * counts what they set off.
 */
#include "engine/core/Random.h"
#include "engine/services/Services.h"
#include "engine/visual/Screen.h"
#include "game/economy/Purse.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/types/Places.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/Rack.h"
#include "tests/scene/dev/Developer.h"
#include "tests/store/Shopkeeper.h"
#include "tests/world/Haste.h"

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
            // There are ten steps a second, so he leaves about once in 50 seconds, while keys are
            // struck about three times a second.
            if (Chance(0.002f)) Leave();
            _world.Advance(0.1);
            afterEachPress();
        }
        // Nothing may stay held after his turn, or it would go on acting while the test or the
        // shopkeeper continues.
        for (int id = 0; id < kFingers; ++id) Input::Current().PointerUp(id);
        Input::Current().ReleaseAll();
    }

    // Starts as a function that does nothing, because PlayFor calls it unchecked and an empty
    // std::function would throw.
    std::function<void()> afterEachPress = [] {};

private:
    static constexpr int kFingers = 3;
    static bool Chance(float share) { return Engine::Random::Float(0, 1) < share; }

    void Touch()
    {
        // Relies on Int leaving out its upper bound: 3 has to give 0, 1 or 2, the indices of
        // _down. The choice of a key below relies on it too.
        const int id = Engine::Random::Int(0, kFingers);
        const glm::vec2 screen = Engine::Screen::Units(), place{Engine::Random::Float(0, screen.x), Engine::Random::Float(0, screen.y)};
        Input& input = Input::Current();
        if (!_down[id]) input.PointerDown(id, place);
        else if (Chance(0.5f)) input.PointerUp(id);
        else
        {
            input.PointerMove(id, place);
            // A finger that only moves stays down, so it has to return before the state is
            // flipped.
            return;
        }
        _down[id] = !_down[id];
    }

    void Strike()
    {
        // A key listed twice comes twice as often: W, E and F4 have 2 chances in 42 each, the
        // others 1.
        constexpr Key kKeys[] = {Key::W, Key::W, Key::A, Key::S, Key::D, Key::E, Key::E, Key::Q, Key::R, Key::F, Key::G, Key::X,
                                 Key::Space, Key::Enter, Key::V, Key::Z, Key::C, Key::Escape, Key::Tab, Key::T,
                                 Key::B, Key::H, Key::J, Key::K, Key::L, Key::M, Key::N, Key::O, Key::P, Key::U, Key::Y,
                                 Key::Left, Key::Right, Key::Up, Key::Down, Key::Backspace, Key::Digit1,
                                 Key::F1, Key::F2, Key::F3, Key::F4, Key::F4};
        const Key key = kKeys[Engine::Random::Int(0, int(std::size(kKeys)))];
        // Press and release are drawn independently, so a key may stay down for many steps,
        // together with others, and a release may hit a key that isn't down.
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

/// A child who presses long enough orders goods, takes presents and buys refills.
class Arrivals
{
public:
    // Reports each arrival once, as both parts remember the last look. Whoever takes a new count
    // of the world has to call this too and drop the result, or arrivals already in that count
    // would be added again.
    int UnitsSinceLastLook() { return InNewBoxesInTheStreet() + OnRefilledShelves(); }

private:
    struct Refills { Engine::Ref<ProductShelf> shelf; int used; };

    int OnRefilledShelves()
    {
        int units = 0;
        // A higher number of used refills than at the last look means that the shelf was refilled,
        // and then all its units count as arrived. Two refills between looks would count as one,
        // hence a look after each step.
        for (const Refills& before : _refills)
            if (before.shelf && before.shelf->currentAutoRefillAmount > before.used) units += before.shelf->ItemCount();
        // The list is rebuilt on each look, so sold racks drop out. A rack seen for the first time
        // only gives a starting value and adds no units.
        _refills.clear();
        for (const Engine::Ref<Rack>& rack : ShopAssetManager::Get().AllRacks())
            for (ProductShelf* shelf : rack->Owner()->GetAllInChildren<ProductShelf>(true))
                _refills.push_back({shelf, shelf->currentAutoRefillAmount});
        return units;
    }

    int InNewBoxesInTheStreet()
    {
        std::erase(_known, nullptr);
        int units = 0;
        for (const Engine::Ref<Box>& box : BoxDataManager::Get().boxesWeHave())
        {
            const auto* goods = dynamic_cast<const ProductBox*>(box.Get());
            if (!goods || std::ranges::count(_known, box) > 0) continue;
            // Remembered before its place is checked: a box first seen indoors or in somebody's
            // hands isn't taken for a delivery when it gets to the street later.
            _known.push_back(box);
            if (!goods->Owner()->Parent() && goods->Owner()->Position().z < Places::kDoorway.front) units += goods->ItemsCount();
        }
        return units;
    }

    std::vector<Refills> _refills;
    std::vector<Engine::Ref<Box>> _known;
};

/// Counts the units that the player gives up: in a box that he throws into a bin, on a rack that he sells.
class Waste
{
public:
    // The callback holds this, so a Waste has to stay where it was constructed.
    Waste() : _selling(ShopAssetManager::Get().OnRackDeleted.Add([this] { CountSold(); })) {}

    int Units()
    {
        // Boxes are only noticed while they are being dumped, so this has to be called often
        // enough to catch each of them before it is gone.
        for (ProductBox* box : Engine::World::Current().FindAll<ProductBox>(true)) if (box->isDumping) Count(box, box->ItemsCount());
        return _units;
    }

private:
    void CountSold()
    {
        for (Rack* rack : Engine::World::Current().FindAll<Rack>(true))
        {
            // A rack that is still in the world but no longer among AllRacks is the one being
            // sold. This needs the event to come after its removal from the list and before its
            // objects vanish.
            if (std::ranges::count(ShopAssetManager::Get().AllRacks(), rack, &Engine::Ref<Rack>::Get) > 0) continue;
            for (ProductShelf* shelf : rack->Owner()->GetAllInChildren<ProductShelf>(true)) Count(shelf, shelf->ItemCount());
            for (ProductBox* box : rack->Owner()->GetAllInChildren<ProductBox>(true)) Count(box, box->ItemsCount());
        }
    }

    void Count(Engine::Component* holder, int units)
    {
        // The same holder is met again on later looks. A box of 12 that is being dumped during
        // five looks adds 12, not 60.
        if (std::ranges::count(_counted, holder, &Engine::Ref<Engine::Component>::Get) > 0) return;
        _counted.emplace_back(holder);
        _units += units;
    }

    Engine::Subscription _selling;
    std::vector<Engine::Ref<Engine::Component>> _counted;
    int _units = 0;
};
}

class HammeringTest : Developer::UsesTestBuild, public testing::TestWithParam<int>
{
};

TEST_P(HammeringTest, RandomPressingNeverLocksOrBreaksTheGame)
{
    TestWorld world;
    Child child(world);
    for (int round = 0; round < 2; ++round)
    {
        child.PlayFor(Setting("HAMMER_SECONDS", 200));
        ASSERT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
        // Finds a player who has fallen through the ground or got far away from the store.
        EXPECT_GT(world.At().y, -2.5f);
        EXPECT_LT(glm::length(world.At()), 100);
        const auto* player = Engine::World::Current().Find<FirstPersonController>();
        bool walks = false;
        // Gives the controls up to 300 more turns to come back, each a second of play and an
        // Escape. The loop stops at the first moment they are active, and walks keeps that result.
        for (int i = 0; i < 300 && !(walks = player->IsControlsActive()); ++i)
        {
            child.PlayFor(1);
            world.Strike(Key::Escape); // by chance alone he hardly ever leaves the till between two sales
        }
        EXPECT_TRUE(walks) << "the controls never came back; on the screen: " << testing::PrintToString(Engine::ShownTexts());
        world.Restart();
    }
}

// A child alone hardly ever gets a box to a shelf. So it takes over from a grown-up, in the middle of whatever he was doing.
TEST_P(HammeringTest, RandomPressingAmongBoxesRacksAndTheTrolleyNeitherLosesNorDoublesUnits)
{
    TestWorld world;
    world.WaitForSplash();
    Shopkeeper::OpenUp();
    for (int round = 0; round < 2; ++round)
    {
        {
            // These live in a block of their own, so that they and their references into the world
            // are gone before it restarts.
            Shopkeeper shopkeeper(world);
            Child child(world);
            Waste waste;
            Arrivals arrivals;
            const auto unitsGone = [&] { return waste.Units() + int(Prefs::InDayCustomerIncome()); }; // each sells for 1
            int units = 0;
            child.afterEachPress = [&] {
                // After the first failure the balance stays wrong, and each further step would
                // only report it again.
                if (HasFailure()) return;
                Shopkeeper::SellEachUnitForOne(); // it also finds the price tags
                units += arrivals.UnitsSinceLastLook();
                const Belongings belongings = Belongings::InWorld();
                // Units only move between the two sides. From 24, a delivery of 12 makes 36; with
                // 2 sold and a box of 12 thrown away, 22 in the world and 14 gone are still 36.
                EXPECT_EQ(belongings.UnitCount() + unitsGone(), units) << belongings;
                EXPECT_EQ(Belongings::InFiles(), belongings); };
            // By default 50 seconds in turns of 2, so the child takes over 25 times in each round.
            for (double time = 0; time < Setting("HAMMER_SECONDS", 200) / 4 && !HasFailure(); time += 2)
            {
                for (int step = 0; step < 4; ++step) shopkeeper.Step();
                // The shopkeeper's own steps aren't balanced. What arrived during them is dropped
                // here because the new count in the next line already contains it.
                arrivals.UnitsSinceLastLook();
                units = Belongings::InWorld().UnitCount() + unitsGone();
                child.PlayFor(2);
            }
        }
        ASSERT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
        const Belongings before = Belongings::InWorld();
        world.Restart();
        world.WaitForSplash();
        // What the game has after the restart must equal what it had before, so units lost or
        // doubled in saving show up here.
        ASSERT_EQ(Belongings::InWorld(), before);
    }
}

// Somebody whose finger twitches presses everything twice, after 0.1 to 0.4 s.
TEST_P(HammeringTest, ASecondPressAtOnceNeitherPaysNorEndsNorBeginsAnythingAgain)
{
    TestWorld world;
    world.WaitForSplash();
    Engine::Random::Seed(uint32_t(GetParam()));
    std::set<double> cashPaidAt, energyPaidAt; // one press may pay for several lines of an order
    int days = 0;
    // Declared after the sets and the counter that the callbacks write to, so the subscriptions
    // are destroyed before them.
    const Engine::Subscription heard[] = {
        Purse::onCashChanged.Add([&](float change, bool) { if (change < 0) cashPaidAt.insert(Engine::Time::UnscaledNow()); }),
        Purse::onEnergyChanged.Add([&](int change) { if (change < 0) energyPaidAt.insert(Engine::Time::UnscaledNow()); }),
        StoreDay::onDayCompleted.Add([&] { ++days; })};
    // A reference to the running count, so it changes by itself; adsBefore below is the copy to
    // compare with.
    const int& ads = Engine::LocalServices::Current().ads.opened;
    const auto pick = [](const auto& from) { return from[size_t(Engine::Random::Int(0, int(from.size())))]; };
    const std::vector<Key> helps{Key::F1, Key::F2, Key::F3, Key::F4, Key::F4, Key::F5, Key::F9};
    const std::vector<Key> keys{Key::E, Key::Enter, Key::Enter, Key::Space, Key::Escape, Key::Tab, Key::B, Key::H, Key::I, Key::J,
                                Key::K, Key::L, Key::M, Key::N, Key::O, Key::P, Key::U, Key::Y, Key::Down, Key::Right};
    for (double time = 0; time < Setting("HAMMER_SECONDS", 200) && !HasFailure(); time += 1.5)
    {
        if (Engine::Random::Int(0, 6) == 0) world.Strike(pick(helps), 0.3);
        std::vector<Engine::Widget*> controls = Engine::Interface::Current().ShownControls();
        // Controls that are shown but can't be pressed are left out, as pressing them would test
        // nothing.
        std::erase_if(controls, [](const Engine::Widget* control) { return !Engine::Interface::Current().CanPress(*control); });
        const Haste haste{world, Engine::Random::Float(0.1f, 0.4f)};
        const int adsBefore = ads;
        // Cleared directly before the press, so that what the help keys or the last round set off
        // isn't blamed on this control.
        cashPaidAt.clear();
        energyPaidAt.clear();
        days = 0;
        std::string pressed;
        if (controls.empty() || Engine::Random::Int(0, 4) == 0)
        {
            const Key key = pick(keys);
            pressed = fmt::format("key {}", int(key));
            haste.Strike(key);
        }
        else
        {
            const Engine::Widget& control = *pick(controls);
            // Copied before the tap, since the control may no longer exist when the name is needed
            // for a message.
            pressed = control.name;
            haste.Tap(control.Centre());
        }
        // Payments at the same moment share one entry in the set, while the repeated press comes
        // at least 0.1 s later and would add a second.
        EXPECT_LE(cashPaidAt.size(), 1u) << pressed;
        EXPECT_LE(energyPaidAt.size(), 1u) << pressed;
        EXPECT_LE(days, 1) << pressed;
        EXPECT_LE(ads - adsBefore, 1) << pressed;
        world.Advance(1);
    }
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

// Range leaves out its end, hence the 1 added: the usual 4 gives the parameters 1 to 4, and
// HAMMER_SEEDS=25 gives 1 to 25.
INSTANTIATE_TEST_SUITE_P(Seeds, HammeringTest, testing::Range(1, 1 + int(Setting("HAMMER_SEEDS", 4))));
