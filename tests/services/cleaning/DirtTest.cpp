/*
 * Checks how litter and spills come about, how many pieces may lie, what spills block and what a
 * restart brings back. The fixture sets both spawn chances to 1, so the outcome hangs on level,
 * rack and limits rather than luck. Dirt is made through Cleaning, Litters and Spills, written to
 * the trash file, and read again by Restart. Tests compare the live store with that file or write
 * the file themselves before restarting. A claim, held in isBeingPicked or isBeingCleaned, keeps
 * dirt out of the clean-up service.
 */
#include "engine/services/Services.h"
#include "engine/storage/Json.h"
#include "engine/storage/SaveFile.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/services/cleaning/TrashFileData.h"
#include "tests/services/cleaning/DirtyStore.h"
#include "tests/world/RemoteRecord.h"

namespace Marrowby
{
namespace
{
using Engine::Ref;
using testing::AllOf;
using testing::Ge;
using testing::Le;

struct DirtTest : DirtyStoreTest
{
    DirtTest() { Rules().litterSpawnProbability = Rules().spillSpawnProbability = 1; }

    static bool LittersAt(ProductRack& rack) { return Cleaning().GenerateLitter(rack, rack.SpillPoint().Position()); }
    static TrashFileData Saved() { return DecodeTrashData(Engine::SaveFile::Read(kTrashFile).value()); }
    static int Complaints()
    {
        int count = 0;
        for (int i = 0; i < 400; ++i) count += Cleaning().CanReactOnShopUnClean();
        return count;
    }
};

TEST_F(DirtTest, DryGoodsLitterFromLevel3AndColdOnesSpillFromLevel5OnceLitterWasPicked)
{
    using enum RackType;
    const struct { RackType type; int level, litterPick; bool isMoved, litters, spills; } cases[] = {
        {DryRack, 2, 1, false, false, false}, {DryRack, 3, 0, false, true, false}, {VegetableRack, 5, 1, false, true, false},
        {DryRack, 5, 1, true, false, false},  {Fridge, 4, 1, false, false, false}, {Fridge, 5, 0, false, false, false},
        {Fridge, 5, 1, true, false, false},   {Fridge, 5, 1, false, false, true},  {Freezer, 5, 1, false, false, true},
        {Deli, 5, 1, false, false, true}};
    for (const auto& c : cases)
    {
        // The row number, which works because c refers into the array and is not a copy.
        SCOPED_TRACE(&c - cases);
        ProductRack& rack = Build(c.type);
        rack.isInPlacingMode = c.isMoved;
        Prefs::SetUserLevel(c.level);
        Prefs::SetLitterPick(c.litterPick);
        EXPECT_EQ(LittersAt(rack), c.litters);
        EXPECT_EQ(Cleaning().GenerateSpill(rack), c.spills);
        EXPECT_FALSE(Cleaning().GenerateSpill(rack)); // never on top of another
        // Counts what the calls above left, one piece or spill for each true, and clears the floor
        // for the next row.
        EXPECT_EQ(Litters().RemoveAllLitters() + Spills().RemoveAllSpillages(), c.litters + c.spills);
    }
}

TEST_F(DirtTest, ChanceLeaves10PiecesAtMostAndUpTo20AsTheStoreGrows)
{
    Prefs::SetUserLevel(3);
    ProductRack& rack = *RackOf(RackType::DryRack);
    Rules().litterSpawnProbability = 0;
    for (int i = 0; i < 400; ++i) ASSERT_FALSE(LittersAt(rack));

    Rules().litterSpawnProbability = 1;
    // Carries over between rows, so each expansion is bought once: from 2 to 10 the loop buys
    // steps 2 to 9.
    int bought = 0;
    // The rows fit a limit of 10 that grows by one with each expansion after the first and ends at
    // 20: 2 expansions give 11, 10 give 19, and 12 would give 21 but give 20.
    for (const auto& [expansions, most] : {std::pair{0, 10}, {1, 10}, {2, 11}, {10, 19}, {12, 20}})
    {
        while (bought < expansions) ShopDataManager::Get().ShopExpansionPurchased(bought++);
        // 25 tries exceed the highest limit of 20, and pieces of earlier rows stay, so each row
        // only fills up to its own limit.
        for (int i = 0; i < 25; ++i) LittersAt(rack);
        EXPECT_EQ(Litters().litterCount(), most) << expansions;
    }
}

TEST_F(DirtTest, HalfOfTheCustomersComplainFrom10PiecesOfLitterAndASpill)
{
    for (int i = 0; i < 10; ++i) Drop(0, 1);
    EXPECT_EQ(Complaints(), 0);
    Spills().GenerateSpill(Build(RackType::Fridge));
    // At one in two, 400 tries give about 200 with a standard deviation of 10, so the range
    // reaches five of them to either side.
    EXPECT_THAT(Complaints(), AllOf(Ge(150), Le(250)));
    Litters().All().front()->DestroyLitter();
    EXPECT_EQ(Complaints(), 0);
}

TEST_F(DirtTest, ACustomerDropsOnePieceAVisitWhereHeShops)
{
    Rules().litterUnlockLevel = 1;
    StockTheShelves();
    SetGate(true);
    const NormalCustomer& customer = LetOneIn();
    ASSERT_TRUE(world.AdvanceUntil([] { return !Cleaning().ShopIsCleaned(); }, 60));
    EXPECT_LT(glm::distance(Litters().All()[0]->Owner()->Position(), customer.Owner()->Position()), 0.7f);
    // The chance is still 1, so a second piece in these 40 seconds would show that the limit of
    // one a visit is gone.
    world.Advance(40);
    EXPECT_EQ(Litters().litterCount(), 1);
}

TEST_F(DirtTest, ASpillBlocksBothHalvesOfItsFridgeUntilASecondAfterTheLastOneThereIsCleaned)
{
    const std::vector<ProductRack*> halves = Build(RackType::Fridge, VariationType::Double).MainTransform()->GetAllInChildren<ProductRack>();
    const auto open = [&] { return std::ranges::count_if(halves, &ProductRack::isAccessible); };
    const int xp = Prefs::UserXp();
    Spillage& left = Spills().GenerateSpill(*halves[0]);
    EXPECT_EQ(open(), 0);
    Spillage& right = Spills().GenerateSpill(*halves[1]);
    left.CleanTheSpillage(true);
    // Longer than the second after which a rack opens, so what keeps both halves shut is the spill
    // on the right.
    world.Advance(2);
    EXPECT_EQ(open(), 0);
    EXPECT_EQ(Prefs::UserXp(), xp); // a cleaner's work

    right.CleanTheSpillage(false);
    // The second call must change nothing: the experience rises by 5, not 10.
    right.CleanTheSpillage(false);
    world.Advance(0.9);
    EXPECT_EQ(open(), 0);
    world.Advance(0.2);
    EXPECT_EQ(open(), 2);
    EXPECT_EQ(Prefs::UserXp(), xp + 5);
    world.Advance(4);
    EXPECT_EQ(Cleaning().Owner()->ChildCount(), 0); // no belt, shine or number stays behind
}

TEST_F(DirtTest, TheCleanUpServiceTakesAllThatNoCleanerHasClaimedAndGivesNoExperience)
{
    ProductRack &claimed = Build(RackType::Fridge), &other = Build(RackType::Freezer, VariationType::Single, 2.4f);
    Spills().GenerateSpill(claimed).isBeingCleaned = true;
    Spills().GenerateSpill(other);
    const Ref<Litter> gone = &Drop(0, 1), kept = &Drop(1, 1);
    kept->isBeingPicked = true;
    const int xp = Prefs::UserXp();
    // Four lie there, but the claimed spill and the claimed piece are not counted.
    EXPECT_EQ(Cleaning().GetTotalLitterAndSpill(), 2);

    Cleaning().DiscardAllLitterAndSpill();
    world.Advance(0.1);
    // The freezer is open after 0.1 seconds, without the second that a wiped spill takes.
    EXPECT_TRUE(kept && !gone && !claimed.isAccessible && other.isAccessible);
    EXPECT_EQ(Prefs::UserXp(), xp);
    EXPECT_EQ(Saved()._litterFileData.size() + Saved()._spillageFileData.size(), 2);
}

TEST_F(DirtTest, AStoreThatWasClosedAsDirtyMayOpenWhenTheLastPieceIsGone)
{
    Prefs::SetShopUnCleanForOpen(1);
    Litter &first = Drop(0, 1), &second = Drop(0, 2);
    // From 1.6 ahead the second piece is 0.4 away and the first 0.6.
    EXPECT_EQ(Litters().GetNearestLitter(kOpenFloor + glm::vec3(0, 0, 1.6f)), &second);
    first.DestroyLitter();
    EXPECT_EQ(Prefs::ShopUnCleanForOpen(), 1);
    second.DestroyLitter();
    EXPECT_EQ(Prefs::ShopUnCleanForOpen(), 0);
}

TEST_F(DirtTest, AfterARestartAllLiesWhereItLayAndBlocksTheSameRacks)
{
    Build(RackType::Fridge, VariationType::Single, -2.4f); // its numbers in the file are those of a plain deli
    Spills().GenerateSpill(Build(RackType::Deli));
    Spills().GenerateSpill(Build(RackType::Deli, VariationType::DisplaySingle, 2.4f));
    for (const float right : {-1.0f, 0.3f, 1.0f}) Drop(right, 0.5f);
    world.Advance(0.1);
    const std::string before = Engine::SaveFile::Read(kTrashFile).value();
    const Engine::Json file = Engine::ParseJson(before, "");
    // The second piece, dropped at 0.3 and 0.5, is saved in world coordinates, which puts
    // kOpenFloor at x 6.5 and z 11.
    EXPECT_EQ(file["_litterFileData"][1]["position"].dump(), R"({"x":6.8,"y":0.0,"z":11.5})");
    EXPECT_EQ(file["_spillageFileData"][1]["rackIndex"], 2);

    Restart();
    // Loading and saving again must not change a byte.
    EXPECT_EQ(Engine::SaveFile::Read(kTrashFile), before);
    const TrashFileData saved = Saved();
    ASSERT_EQ(Litters().litterCount(), 3);
    for (size_t i = 0; i < 3; ++i)
    {
        const Litter& litter = *Litters().All()[i];
        EXPECT_EQ(litter.litterType, saved._litterFileData[i].litterType);
        EXPECT_EQ(litter.Owner()->Position(), saved._litterFileData[i].position);
        EXPECT_NEAR(glm::dot(litter.Owner()->Rotation(), saved._litterFileData[i].rotation.Quaternion()), 1, 1e-5);
    }
    for (const ProductRack* rack : Layout().GetProductionRacks()) EXPECT_EQ(rack->isAccessible, rack->GetRackType() != RackType::Deli);
}

TEST_F(DirtTest, OfADamagedOrForeignFileWhatMakesSenseIsKept)
{
    const std::string can = R"({"litterType": 1, "position": {"x": 1, "z": 14}})";
    // Puts an entry in front of a good one, so a row shows that a bad entry is dropped without
    // taking its neighbour along.
    const auto beside = [&can](const std::string& entry) { return R"({"_litterFileData": [)" + entry + "," + can + "]}"; };
    // Cut-off text or a list as the root gives nothing. Type 9, a position of 1e30, a rotation
    // with w 0 and the spill at rackIndex 4 each cost just their own entry.
    const struct { std::string text; int pieces; } cases[] = {
        {R"({"_litterFileData": [)" + can, 0},
        {"[]", 0},
        {beside(can), 2},
        {beside(R"({"litterType": 9, "position": {"x": 1, "z": 14}})"), 1},
        {beside(R"({"position": {"x": 1e30, "z": 14}})"), 1},
        {beside(R"({"position": {"x": 1, "z": 14}, "rotation": {"w": 0}})"), 1},
        {R"({"_litterFileData": [)" + can + R"(], "_spillageFileData": [{"position": {"x": 6, "z": 12}, "rackIndex": 4}]})", 1}};
    for (const auto& c : cases)
    {
        Engine::SaveFile::Write(kTrashFile, c.text);
        Restart();
        EXPECT_EQ(Cleaning().GetTotalLitterAndSpill(), c.pieces) << c.text;
    }
}

TEST_F(DirtTest, AVariantWithoutSpillsOrWithoutCleaningBringsNoneBackAndALaterFetchChangesNothing)
{
    Spills().GenerateSpill(Build(RackType::Fridge));
    Drop(0, 1);
    RemoteRecord<CleaningGameplayAbTest>().experienceType = CleaningGameplayExpType::none;
    // The fetch arrives while the store runs, and the dirt stays. Other values take effect with a
    // restart, as the loop below shows.
    JsonABTestManager::Get().onJsonAbTestFetched.Raise();
    EXPECT_EQ(Cleaning().GetTotalLitterAndSpill(), 2);

    for (const auto& [experience, pieces] : {std::pair{"newGameplay", 1}, {"none", 0}})
    {
        Engine::LocalServices::Current().remote.values = Engine::LocalRemoteConfig::Values{
            {"json_CleaningGameplay", fmt::format(R"({{"experienceType": "{}", "spillGameplayEnabled": false}})", experience)}};
        Restart();
        EXPECT_EQ(Cleaning().GetTotalLitterAndSpill(), pieces);
        EXPECT_TRUE(RackOf(RackType::Fridge)->isAccessible);
        EXPECT_EQ(Cleaning().toolShelf->IsActive(), pieces > 0);
    }
}
}
}
