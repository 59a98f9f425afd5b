/*
 * Plays the litter tools and the mop through keys, touches and passing time, then checks verbs,
 * toasts, saved counts, experience and cash. The helpers form a cycle: Pick drops a piece in front
 * of the open floor and tries to take it, Recycle turns what is held into cash at the green bin
 * and walks back, and SpillAt puts a spread spill in view. Upgrade moves on to a better tool
 * between steps, so the order of calls decides which tool a check is about. The last test works on
 * a bare CleaningTool without a store.
 */
#include "engine/input/Input.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/services/cleaning/tools/CleaningToolManager.h"
#include "game/services/cleaning/tools/Mop.h"
#include "game/services/cleaning/tools/TrashBag.h"
#include "tests/services/cleaning/DirtyStore.h"
#include "tests/texts/Words.h"

namespace Marrowby
{
namespace
{
using Engine::Key;
using Engine::Ref;

struct CleaningToolsTest : DirtyStoreTest
{
    /// A new piece, pressed once. True when it was taken.
    bool Pick()
    {
        // The reference turns empty once the piece is destroyed, which is how the result is read.
        // A refused piece stays on the floor for the caller to deal with.
        const Ref<Litter> litter = &Drop(0, 2);
        world.Advance(0.2);
        Aim(kOpenFloor + glm::vec3(0, 0.1f, 2));
        world.Strike(Key::E);
        world.Advance(1.3);
        return !litter;
    }
    /// Returns what the green bin paid.
    float Recycle()
    {
        const float cash = Prefs::UserCash();
        StandAt(Places::kRecycleBin + glm::vec3(0, 0, 1.6f));
        Aim(Places::kRecycleBin + glm::vec3(0, 0.6f, 0));
        world.Strike(Key::E);
        world.Advance(1.5);
        // Pick does not move the player and aims at a point near kOpenFloor, so he has to be back
        // there before the next one.
        StandAt(kOpenFloor);
        return Prefs::UserCash() - cash;
    }
    static bool VacuumHums() { return !SoundManager::Get().GetContinuesSoundDatum(ContinuesSoundType::Vacuum).IsMuted(); }

    /// It has spread, and the player looks at it.
    Spillage& SpillAt(ProductRack& rack)
    {
        Spillage& spill = Spills().GenerateSpill(rack);
        world.Advance(1.6);
        Aim(spill.Owner()->Position() + glm::vec3(0, 0, 0.1f));
        return spill;
    }
    static void Keep(bool down)
    {
        if (down) Engine::Input::Current().Press(Key::E);
        else Engine::Input::Current().Release(Key::E);
    }
};

TEST_F(CleaningToolsTest, HandBagClawAndVacuumHold3And5And10And20PiecesForWhichTheGreenBinPays)
{
    Prefs::SetUserLevel(20); // far from the next one and its panel
    Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseMinXp(19));
    for (const int capacity : {3, 5, 10, 20})
    {
        SCOPED_TRACE(capacity);
        const int xp = Prefs::UserXp();
        // The bound of 25 lies above the largest capacity, so a tool without a limit fails the
        // count instead of looping on. With capacity 5 the sixth Pick is refused and picked stays
        // 5.
        int picked = 0;
        while (picked < 25 && Pick()) ++picked;
        EXPECT_EQ(picked, capacity);
        EXPECT_EQ(Prefs::UserXp() - xp, capacity);
        EXPECT_EQ(ToastText(), capacity == 3 ? "LitterPickLimit"_text : "TrashBagFull"_text);
        EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::None);
        // The refused piece is the one still lying there. Removing it keeps it out of the next
        // round.
        EXPECT_EQ(Litters().RemoveAllLitters(), 1);

        EXPECT_FLOAT_EQ(Recycle(), float(capacity));
        EXPECT_FALSE(Hub().interactionPicked || Engine::World::Current().Find<TrashBag>(true) || VacuumHums());
        if (capacity < 20) Upgrade(ServicesType::LitterUpgrade, 1);
    }
}

TEST_F(CleaningToolsTest, AFingerOnLitterTakesIt)
{
    const Ref<Litter> litter = &Drop(0, 2);
    world.Advance(0.2);
    Aim(litter->Owner()->Position());
    world.Touch(litter->Owner()->Position());
    world.Advance(1);
    EXPECT_FALSE(litter);
    EXPECT_EQ(Prefs::LitterCount(), 1);
}

TEST_F(CleaningToolsTest, TheVacuumClearsACornerInOneSweepButLeavesWhatACleanerHasComeFor)
{
    Upgrade(ServicesType::LitterUpgrade, 3);
    // Brings the vacuum into the hand, and its piece is the first of the 13 counted below.
    Pick();
    EXPECT_TRUE(VacuumHums());
    // Looks away first, because the vacuum takes what the view passes over without a key.
    Aim(kOpenFloor + glm::vec3(-2, 0, 0));
    // x runs from -1.5 to 1.25 and z cycles through 1.6, 2 and 2.4. Piece 7, for example, lies at
    // 0.25 and 2.
    for (int i = 0; i < 12; ++i) Drop(0.25f * float(i) - 1.5f, 1.6f + 0.4f * float(i % 3));
    Drop(0, 2).isBeingPicked = true;
    for (float right = -1.5f; right < 1.5f; right += 0.3f) Aim(kOpenFloor + glm::vec3(right, 0, 2));
    EXPECT_EQ(Prefs::LitterCount(), 13);
    EXPECT_EQ(Litters().All().size(), 1);
    EXPECT_FLOAT_EQ(Recycle(), 13); // while the last ones still fly
    EXPECT_FALSE(VacuumHums());
}

TEST_F(CleaningToolsTest, AClawThatWasPutAwayTakesNoMoreUntilABetterToolIsBoughtAndKeepsItsCount)
{
    Upgrade(ServicesType::LitterUpgrade, 2);
    Pick();
    world.Strike(Key::X);
    world.Advance(1);
    EXPECT_FALSE(Pick());
    // The piece of the failed Pick still lies in view. The new vacuum takes it without a press, so
    // the bin pays for two: one from the claw and this one.
    Upgrade(ServicesType::LitterUpgrade, 1);
    world.Advance(1.5);
    EXPECT_TRUE(Cleaning().ShopIsCleaned());
    EXPECT_FLOAT_EQ(Recycle(), 2);
}

TEST_F(CleaningToolsTest, AFullHandIsStillFullAfterARestartAlsoWhenABoxWasThrownFirst)
{
    for (int i = 0; i < 3; ++i) Pick();
    Restart();
    EXPECT_TRUE(Cleaning().ShopIsCleaned());
    StandAt(kOpenFloor);
    Hub().TriggerInteractionInView(Boxes().SpawnProductBox(ItemType::Apple));
    Hub().PickUpClicked();
    world.Advance(0.6);
    world.Strike(Key::Q, 0.1);
    EXPECT_FALSE(Hub().interactionPicked);
    // Nothing is in the hand by now, but the count of 3 kept over the restart still fills it.
    EXPECT_FALSE(Pick());
    EXPECT_FLOAT_EQ(Recycle(), 3);
}

TEST_F(CleaningToolsTest, AFridgeBehindASpillAsksForTheMopAndCantBeMoved)
{
    ProductRack& fridge = Build(RackType::Fridge, VariationType::Single, 1.2f);
    const glm::vec3 door = fridge.Owner()->Position() + glm::vec3(0, 1.5f, 0);
    Aim(door);
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::Move);
    Spills().GenerateSpill(fridge);
    for (const bool holdsLitter : {false, true})
    {
        SCOPED_TRACE(holdsLitter);
        if (holdsLitter) ASSERT_TRUE(Pick());
        world.Advance(4); // the last toast has gone
        Aim(door);
        EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::None);
        world.Strike(Key::E);
        EXPECT_EQ(Toast(), "FridgeBlock"_text);
    }
}

TEST_F(CleaningToolsTest, OnePressThatIsKeptDownTakesTheMopAndWipesAndEachBetterMopIsQuicker)
{
    ProductRack& fridge = Build(RackType::Fridge);
    for (const double zoneSeconds : {2.8, 2.1, 1.4, 0.7})
    {
        SCOPED_TRACE(zoneSeconds);
        const int xp = Prefs::UserXp();
        SpillAt(fridge);
        Keep(true);
        ASSERT_TRUE(world.AdvanceUntil([] { return Hub().IsCleaningSpillage(); }, 0.5));
        // Bounds the wiping from both sides. At 2.8 the spill must still be there after 2.7
        // seconds and be gone within 3 more, so 5.7 in all.
        world.Advance(zoneSeconds - 0.1);
        EXPECT_FALSE(Spills().NoSpillage());
        EXPECT_TRUE(world.AdvanceUntil([] { return Spills().NoSpillage(); }, zoneSeconds + 0.2)); // the outer zones get every other stroke
        // E is still down here, yet wiping and its sound must have ended. The rack opens a second
        // after the spill is cleaned, hence the 1.1.
        world.Advance(1.1);
        EXPECT_FALSE(Hub().IsCleaningSpillage() || SoundManager::Get().mopCleaning);
        EXPECT_TRUE(fridge.isAccessible);
        EXPECT_EQ(Prefs::UserXp() - xp, 5);
        Keep(false);
        world.Strike(Key::X);
        EXPECT_FALSE(Hub().interactionPicked || Engine::World::Current().Find<Mop>());
        if (zoneSeconds > 1) Upgrade(ServicesType::SpillUpgrade, 1);
    }
}

TEST_F(CleaningToolsTest, APressAtTheTopOfTheSignInASpillTakesTheMopAndWipes)
{
    const Spillage& spill = SpillAt(Build(RackType::Fridge));
    world.Advance(1);
    Aim(spill.Owner()->Position() + glm::vec3(0, 0.55f, 0));
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::Mop);
    Keep(true);
    world.Advance(1);
    EXPECT_TRUE(Hub().IsMopInHold());
    EXPECT_GT(spill.SpillRemainingTime(), 0);
}

TEST_F(CleaningToolsTest, WhoHoldsTheMopTooFarFromASpillIsAskedToComeCloserAndNotToPutItAway)
{
    const Spillage& spill = SpillAt(Build(RackType::Fridge));
    world.Strike(Key::E, 0.1);
    ASSERT_TRUE(Hub().IsMopInHold());
    world.Advance(1);
    StandAt(spill.Owner()->Position() - glm::vec3(0, 0, 3));
    Aim(spill.Owner()->Position());
    world.Strike(Key::E, 0.1);
    world.Advance(0.3);
    EXPECT_TRUE(Hub().asksToComeCloser);
    EXPECT_EQ(Toast(), "");
}

TEST_F(CleaningToolsTest, TheMopWipesOnlyUnderTheFingerKeepsWhatItHasDoneAndLeavesACleanersSpillAlone)
{
    const auto& player = *world.Player()->Get<FirstPersonController>();
    Spillage& spill = SpillAt(Build(RackType::Fridge));
    const glm::vec3 middle = spill.Owner()->Position();
    // Runs one step and tells whether it added wiping progress, which SpillRemainingTime counts
    // upwards.
    const auto grows = [&](auto&& during) {
        const float before = spill.SpillRemainingTime();
        during();
        return spill.SpillRemainingTime() > before; };
    const auto wait = [&] { world.Advance(0.5); };

    world.Touch(middle);
    ASSERT_TRUE(Hub().IsMopInHold());
    EXPECT_FALSE(grows([&] { world.Advance(1); }));
    EXPECT_TRUE(grows([&] { world.Touch(middle, 0.5); }));
    EXPECT_FALSE(grows(wait));

    Keep(true);
    world.Advance(0.1);
    world.Strike(Key::X);
    EXPECT_TRUE(Hub().IsMopInHold() && player.topClamp > 0); // not put away in the middle of it
    // E stays down from here on. Leaving the spill with the view stops the progress and sets
    // topClamp back to -90, and aiming back resumes without a new press.
    Aim(middle + glm::vec3(-2, 0, -1));
    EXPECT_FALSE(grows(wait));
    EXPECT_EQ(player.topClamp, -90);
    Aim(middle);
    EXPECT_TRUE(grows(wait));
    // Claiming the spill stops the player's wiping, though key and aim have not changed.
    spill.isBeingCleaned = true;
    EXPECT_FALSE(grows(wait));
    EXPECT_FALSE(Hub().IsCleaningSpillage());
}

TEST_F(CleaningToolsTest, TheShelfSpeaksOfBetterToolsOnlyUntilBothAreTheBest)
{
    using enum ServicesType;
    StandAt(Places::kToolShelf + glm::vec3(0, 0, 1.8f));
    for (const auto& [bought, words] :
         {std::pair{None, "UseCleaningShelf"_text}, {LitterUpgrade, "UseCleaningShelf"_text}, {SpillUpgrade, "UseBestTools"_text}})
    {
        SCOPED_TRACE(words);
        // Licences add up from row to row, so the third row has both upgrades and is the first to
        // get the other text.
        ShopDataManager::Get().SetServiceLicensePurchased(bought, true);
        Aim(Places::kToolShelf + glm::vec3(0, 1, 0));
        world.Strike(Key::E);
        EXPECT_EQ(Toast(), words);
    }
}

TEST(CleaningToolTest, OneCopyOnTheShelfStandsForAnEqualShareOfTheStock)
{
    CleaningTool tool;
    tool.maxOrderLimit = 10;
    tool.maxDisplayCount = 4;
    // The rows fit one copy for each started group of three, which is 10 / 4 rounded up: 4 pieces
    // show 2, 9 show 3. Empty stock shows none and 99 stays at maxDisplayCount.
    for (const auto& [stock, copies] : {std::pair{0, 0}, {1, 1}, {3, 1}, {4, 2}, {9, 3}, {10, 4}, {99, 4}})
        EXPECT_EQ(tool.CopiesOnShelf(stock), copies) << stock;
}
}
}
