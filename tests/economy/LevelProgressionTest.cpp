/*
 * Checks how a level progression given as JSON changes the shop's data, and what the managers make
 * of the result. Apply() builds the JSON from row texts, reads it and writes it into content.shop,
 * which the tests see through the constant reference shop. Begin() follows only where a manager is
 * asked, and after the content is complete. Values known from the constructor show whether a row
 * was taken or the old value was kept.
 */
#include "game/customers/tips/TipJarManager.h"
#include "game/economy/LevelProgressionData.h"
#include "game/economy/UnlockingManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "tests/economy/Economy.h"

using namespace Marrowby;
using testing::ElementsAre;
using testing::FieldsAre;

namespace
{
struct LevelProgressionTest : testing::Test, Economy
{
    LevelProgressionTest()
    {
        // Five bounds make four levels, each ending where the next begins. The prices and
        // experience set below differ from one another, so a value that was kept can be told from
        // one that was replaced by zero or by another row.
        constexpr float kBegins[] = {0, 70, 280, 600, 960};
        for (size_t i = 0; i < 4; ++i) content.shop.levels[i].xps = {kBegins[i], kBegins[i + 1]};
        content.shop.oldLicenses[2].price = 50, content.shop.oldLicenses[2].xp = 10;
        content.shop.oldLicenses[3].price = 60, content.shop.oldLicenses[3].xp = 15;
        content.shop.storage[0].price = 100, content.shop.storage[0].xp = 20;
    }

    /// Each argument holds the rows of a list; nullptr leaves the list out.
    void Apply(const char* levels, const char* upgrades = "", const char* furniture = "")
    {
        Engine::Json json = Engine::Json::object();
        // An empty text still creates the list, without rows, while nullptr omits it. The two have
        // different effects: a present list without a matching row resets values, a missing one
        // leaves them.
        const auto add = [&](const char* part, const char* list, const char* rows) {
            if (rows) json[part][list] = Engine::ParseJson(fmt::format("[{}]", rows), part); };
        add("levelManagementData", "levelsData", levels);
        add("upgradesData", "upgradesShopDataJsons", upgrades);
        add("furnitureManagementData", "furnituresData", furniture);
        ApplyLevelProgression(ReadLevelProgression(json), content.shop);
    }
    // A template, because licences, storage sections, expansions and counter steps are different
    // types that share these three fields.
    template <class Step> static std::tuple<int, float, int> Terms(const Step& step) { return {step.level, step.price, step.xp}; }
    // The type has to be in the list, since the search result is dereferenced at once.
    int LevelOf(CustomersType type) const { return std::ranges::find(shop.customers, type, &CustomersWrapper::customersType)->level; }

    const ShopData& shop = content.shop;
    Engine::LogCapture log;
};
}

// The cost in a level's row is the end of the level before it. With 100 and 1000, level 2 ends at
// 1000, and the later levels keep their lengths of 320 and 360, giving 1320 and 1680. 90 doesn't
// exceed 100, so level 2 keeps its length of 210 and ends at 310. A negative number, a text or
// 2000000000 leaves the old end standing.
TEST_F(LevelProgressionTest, LevelsFollowEachOtherWithoutAGapWhateverTheRowsSay)
{
    // Without rows they end at 70, 280, 600 and 960.
    const struct { const char *second, *third; std::vector<int> ends; } rows[] = {
        {"100", "250", {100, 250, 600, 960}}, {"100", "1000", {100, 1000, 1320, 1680}}, {"100", "90", {100, 310, 600, 960}},
        {"-5", "250", {70, 250, 600, 960}}, {R"("many")", "250", {70, 250, 600, 960}}, {"100", "2000000000", {100, 280, 600, 960}}};
    // A copy, because Apply() changes content.shop and each row has to start from the same levels.
    const ShopData before = shop;
    for (const auto& row : rows)
    {
        content.shop = before;
        // The doubled braces are literal ones for the formatter. The costs are inserted as they
        // stand, so the quoted "many" arrives as a JSON string.
        Apply(fmt::format(R"({{"Shop_Level": 1}}, {{"Shop_Level": 2, "Experience_Cost": {}}}, {{"Shop_Level": 3, "Experience_Cost": {}}})",
                          row.second, row.third).c_str());
        for (size_t i = 0; i < row.ends.size(); ++i)
            EXPECT_EQ(shop.levels[i].xps, glm::vec2(i ? row.ends[i - 1] : 0, row.ends[i])) << row.second << " " << row.third << " " << i;
    }

    content.shop = before;
    // A single row is not enough to set bounds: the first level still ends at 70, not 100.
    Apply(R"({"Shop_Level": 2, "Experience_Cost": 100})");
    EXPECT_TRUE(log.Contains("Level data is missing or insufficient."));
    EXPECT_EQ(shop.levels[0].xps.y, 70);
}

TEST_F(LevelProgressionTest, EachIdentifierFindsItsKindAndWhatNoRowNamesHasNoLevel)
{
    // Sections and counter levels are numbered from 1, so StorageSection1 is storage[0] and
    // ShopSection2 is expansions[1]; ProductLicense2 is oldLicenses[2] itself. An unknown name
    // among the characters is skipped and the one after it still counts. The price "30" is read
    // although it is text.
    Apply(R"({"Shop_Level": 5, "Unlock_ID_1": "TipJar", "Unlock_ID_2": "ProductLicense2", "Unlock_ID_3": "StorageSection1",
              "Unlock_ID_4": "CashierEmployee", "Unlock_ID_5": "Fridge", "Character_Unlocks": "ChefBruno, Nobody, MayorMaple"},
             {"Shop_Level": 7, "Unlock_ID_1": "ShopSection2", "Unlock_ID_2": "Storage", "Unlock_ID_3": "14",
              "Unlock_ID_4": "CounterLevel1"},
             {"Shop_Level": 261, "Unlock_ID_1": "ProductLicense3"})",
          R"({"Unlock_ID": "ProductLicense2", "Cost": 75, "XP": 12}, {"Unlock_ID": "StorageSection1", "Cost": -80},
             {"Unlock_ID": "Storage", "Cost": 9}, {"Unlock_ID": "CounterLevel1", "Cost": "30", "XP": 4})");
    EXPECT_THAT(Terms(shop.oldLicenses[2]), FieldsAre(5, 75, 12));
    EXPECT_THAT(Terms(shop.oldLicenses[3]), FieldsAre(3, 60, 15)); // a bad row
    EXPECT_THAT(Terms(shop.storage[0]), FieldsAre(5, 100, 20));    // a bad price
    EXPECT_THAT(Terms(shop.expansions[1]), FieldsAre(7, 0, 0));    // no price
    EXPECT_THAT(Terms(shop.cashCounter[0]), FieldsAre(7, 30, 4));
    const Service& storage = *std::ranges::find(shop.services, ServicesType::Storage, &Service::service);
    EXPECT_EQ(storage.level, 7);
    // The row's cost of 9 doesn't reach the service, which keeps its 50 energy.
    EXPECT_EQ(storage.energy, 50);
    EXPECT_THAT((std::array{LevelOf(CustomersType::ChefBruno), LevelOf(CustomersType::MayorMaple), LevelOf(CustomersType::NurseIvy)}),
                ElementsAre(5, 5, 0));

    Begin();
    const UnlockingManager& unlocks = UnlockingManager::Get();
    EXPECT_EQ(unlocks.GetMechanicUnlockLevel(MechanicsType::TipJar), 5);
    for (const MechanicsType type : {MechanicsType::Quests, MechanicsType::MembershipCard, MechanicsType::None})
        EXPECT_EQ(unlocks.GetMechanicUnlockLevel(type), 0);
    EXPECT_EQ(unlocks.CanUseFurnitureBaseUnlockLevel(RackType::Fridge), 5);
    // The identifier Storage in the rows unlocked the service; the rack type of the same name gets
    // no level from it.
    EXPECT_EQ(unlocks.CanUseFurnitureBaseUnlockLevel(RackType::Storage), std::nullopt);
}

TEST_F(LevelProgressionTest, AMissingPartNeitherUnlocksNorGivesAwayAnything)
{
    for (CustomersWrapper& character : content.shop.customers) character.level = 45;
    // With no levels list the characters keep 45, whereas a list that doesn't name them would set
    // them to 0.
    Apply(nullptr, nullptr, nullptr);
    EXPECT_EQ(LevelOf(CustomersType::MayorMaple), 45);
    Apply(R"({"Shop_Level": 4, "Unlock_ID_1": "ProductLicense2"})", nullptr);
    // The level comes from the row. Price and experience stay at 50 and 10, because without an
    // upgrades list nothing says that the licence is free.
    EXPECT_THAT(Terms(shop.oldLicenses[2]), FieldsAre(4, 50, 10));
}

TEST_F(LevelProgressionTest, FurnitureTakesItsRowUnlessSellingWouldBringMoreThanItCost)
{
    // Comparing the whole list with a copy in which one fridge is changed also proves that the
    // other two rows did nothing: one refunds 11 for a price of 10, the other names a rack type
    // that matches none.
    std::vector<Furniture> expected = shop.furnitures;
    const auto fridge = std::ranges::find(expected, RackType::Fridge, &Furniture::rackType);
    fridge->unitPrice = 90, fridge->refundPrice = 45, fridge->xp = 5;
    Apply("", "", R"({"rackType": "DryRack", "unitPrice": 10, "refundPrice": 11}, {"rackType": 77, "unitPrice": 1},
                     {"rackType": "Fridge", "variationType": 0, "designType": 0, "unitPrice": 90, "refundPrice": 45, "xp": 5})");
    EXPECT_TRUE(shop.furnitures == expected);
}

TEST_F(LevelProgressionTest, APlayerPastLevel2KeepsTheTipJarsWhenTheirLevelIsRaised)
{
    std::ranges::find(content.shop.mechanics, MechanicsType::TipJar, &MechanicsWrapper::mechanicType)->level = 4;
    // At level 1 the raised level 4 applies. At level 3 it would lock jars the player already
    // uses, so the manager goes back to 2. Both values have to be stored before Begin().
    for (const auto& [experience, level, jarsAt] : {std::tuple(0, 1, 4), std::tuple(200, 3, 2)})
    {
        Prefs::SetUserXp(experience);
        Prefs::SetUserLevel(level);
        Begin(ProductPricingExpType::slider, 0.1); // the jars' own record comes later and has the last word on the level
        EXPECT_EQ(TipJarManager::Get().tipJarUnlockAtLevel, jarsAt);
        EXPECT_EQ(TipJarManager::Get().IsUnlocked(), level > 2);
    }
}
