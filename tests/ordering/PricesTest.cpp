/*
 * Tests how the player sets the price of a product: with slider, keys and buttons, by watching
 * advertisements, or level by level. The fixture brings its own tables, so that the Apple has a
 * known cost, market price and four dearer steps that are paid in energy. Both fixtures open their
 * panel through the same call, and the settings in pricing decide whether the slider or the
 * upgrade panel comes. The tests then act through Slide, Push and WatchAd and read the price, the
 * energy and the shown texts.
 */
#include "engine/services/Services.h"
#include "engine/time/Time.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Panel.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/ordering/PriceChangePanel.h"
#include "game/ordering/ProductLevelUpPanel.h"
#include "game/ordering/ProductUpgradePanel.h"
#include "game/play/UIManager.h"
#include "game/store/racks/PriceTag.h"
#include "tests/play/hands/HandsWorld.h"
#include "tests/rewards/presents/EnergyPrompt.h"
#include "tests/texts/Words.h"
#include "tests/world/Haste.h"
#include "tests/world/OwnTables.h"

using namespace Marrowby;
using Engine::Key;
using Engine::ShownTexts;
using Engine::Tap;
using Engine::WhyNotTap;
using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;

namespace
{
constexpr ItemType kApple = ItemType::Apple; // costs 1.75, the market asks 3.50

// OwnTables stands first among the bases, so its tables are in place before HandsWorld is built.
// Times 3.50, the factors 1.1 to 1.3 put the ends of the four steps at 3.85, 4.20, 4.37 and 4.55,
// which cost 1 to 4 energy.
struct PricesTest : OwnTables, HandsWorld
{
    PricesTest()
        : OwnTables{{"economy/products.json", "Apple", {{"cost", 1.75}, {"price", 3.5}}},
                    {"economy/rules.json", "productLevels", {{"priceOverMarket", {1, 1.1, 1.2, 1.25, 1.3, 1.35, 1.4, 1.45, 1.5, 1.6}},
                                                             {"storeLevelForEnergy", {3, 6, 10, 14, 18, 22, 26, 31, 36, 40}}}},
                    {"json_tests/ProductPriceSystem.json", "", {{"gemsLevel1", 1}, {"gemsLevel2", 2}, {"gemsLevel3", 3}, {"gemsLevel4", 4},
                                                                {"rewardedLimitSession", 3}, {"rewardedCooldown", 4}}}}
    {
        // The copy is already filled, as members are initialised before this body runs. Through
        // the pointer the game sees whatever a test changes in pricing later.
        Economy().productPriceSystemABTestValues = &pricing;
    }

    static ShopDataManager& Economy() { return ShopDataManager::Get(); }
    static PriceChangePanel* Panel() { return UIManager::Get().priceChangePanel.Get(); }
    // Gives 0 for a product whose price was never set.
    static float Price(ItemType type = kApple) { return Economy().GetItemDefaultSalePrice(type); }

    void Open(ItemType type = kApple)
    {
        UIManager::Get().ShowPriceChangePanelImproved(type);
        // A panel ignores presses just after it opens, so a tap without this wait would be lost.
        world.Advance(0.3);
    }
    // Moves the knob itself, so the panel can still correct the value: 9 becomes 4.55, and 3.53
    // jumps to 3.50.
    static void Slide(float price)
    {
        Engine::WidgetOf(Panel())->VisitShown([&](Engine::Widget& part) {
            if (auto* slider = dynamic_cast<Engine::Slider*>(&part)) slider->SetValue(price); });
    }
    void Push(const Engine::Component* panel, std::string_view button)
    {
        Tap(panel, button);
        world.Advance(0.5);
    }
    // An advertisement closed after 6 seconds pays, one closed after 1 does not. The last wait
    // goes on for a second past its end.
    void WatchAd(const Engine::Component* panel, double seconds = 6)
    {
        world.Advance(3); // one is loaded
        Engine::LocalServices::Current().ads.closedAfter = seconds;
        Tap(panel, "Free");
        world.Advance(seconds + 1);
    }

    ProductPriceSystemAbTest pricing = *Economy().productPriceSystemABTestValues;
};

struct ProductLevelsTest : PricesTest
{
    // The game already points to pricing, so this is enough to make Open show the upgrade panel.
    ProductLevelsTest() { pricing.experienceType = ProductPricingExpType::productUpgrade; }

    ProductUpgradePanel* upgrades = UIManager::Get().productUpgradePanel.Get();
    ProductLevelUpPanel* cheer = UIManager::Get().productLevelUpPanel.Get();
};
}

TEST_F(PricesTest, TheLastUnitAsksForAPriceThatKeysAloneSetAndThenTheMouseTurnsTheViewAgain)
{
    ProductShelf& shelf = ShelfOf(RackType::VegetableRack);
    // The panel asks only after the last unit, so the second click below must be long enough to
    // place all that is left of the three.
    Hold(kApple, 3);
    StandBefore(shelf);
    Engine::Input& input = Engine::Input::Current();
    const auto click = [&](double seconds) {
        input.PointerDown(Engine::kMouse, {960, 540});
        world.Advance(seconds);
        input.PointerUp(Engine::kMouse);
        world.Advance(0.1); };
    click(0.1);
    ASSERT_TRUE(input.IsMouseLocked());
    click(2); // long after the box is empty
    ASSERT_TRUE(Panel()->IsPanelActive());
    EXPECT_FALSE(input.IsMouseLocked());
    EXPECT_THAT(ShownTexts(Panel()), IsSupersetOf({"Apple"_text, "$3.50", "Profit $1.75 each", "Cost $1.75", "Market $3.50", "SetPrice"_text}));

    const glm::vec3 tag = Engine::Camera::Live()->WorldToViewport(shelf.GetPriceTag()->Owner()->Position());
    // At the place of the shelf's tag only the panel's own area may be on top, so that the player
    // sees the tag change.
    EXPECT_EQ(Engine::Interface::Current().TopAt(glm::vec2(tag) * Engine::Screen::Units()), Engine::WidgetOf(Panel())); // not the card

    const glm::vec3 place = world.At();
    // Takes the price well below the market, so that the held key has a way to come back.
    for (int taps = 0; taps < 5; ++taps) world.Strike(Key::Left);
    EXPECT_THAT(ShownTexts(Panel()), testing::Not(Contains("$3.50")));
    for (int repeats = 0; repeats < 30; ++repeats) // held, it rests at the market price
    {
        input.Press(Key::Right);
        world.Advance(0.04);
    }
    input.Press(Key::Right); // a last repeat in the frame of the release
    input.Release(Key::Right);
    world.Frame();
    world.Strike(Key::E);
    world.Strike(Key::Enter);
    // Neither the repeats nor the last press carried the price past 3.50, where it would begin to
    // cost energy.
    EXPECT_EQ(shelf.GetPriceTag()->Text(), "$3.50");
    EXPECT_EQ(Prefs::UserEnergy(), 100);
    world.Advance(0.5);
    // The keys moved the knob and not the player.
    EXPECT_LT(glm::distance(world.At(), place), 0.01f);
    EXPECT_TRUE(input.IsMouseLocked());
    EXPECT_TRUE(Hub().CanInteract());
}

TEST_F(PricesTest, APanelThatHasJustOpenedTakesNoPress)
{
    UIManager::Get().ShowPriceChangePanelImproved(kApple); // it may come under a finger that is still tapping the action button
    // At 0.1 seconds the press does nothing; 0.2 seconds later the same press sets the price and
    // closes the panel.
    world.Advance(0.1);
    Haste{world}.Tap("SetPrice");
    EXPECT_TRUE(Panel()->IsPanelActive());
    world.Advance(0.2);
    Haste{world}.Tap("SetPrice", 1);
    EXPECT_FALSE(Panel()->IsPanelActive());
}

TEST_F(PricesTest, ADearerPriceCostsTheEnergyThatItsButtonShowsLessWhatWasPaidBefore)
{
    // A price of 4.00 lies between 3.85 and 4.20, in the second step, and costs 2. From 3.70 to
    // 4.30 the player pays 3 - 1 = 2. Going down gives nothing back, and from 4.50 to 4.55 the
    // price stays in the fourth step and is free. 9 and 0 are held at the ends, 4.55 and 0.10.
    const struct { float before, chosen, set; int energy, top; } rows[] = {
        {0, 3.53f, 3.50f, 0, 0}, // the knob jumps to the tick
        {0, 3.70f, 3.70f, 1, 0},   {0, 4.00f, 4.00f, 2, 0}, {0, 4.37f, 4.37f, 3, 0}, {0, 9, 4.55f, 4, 1}, {3.70f, 4.30f, 4.30f, 2, 0},
        {4.55f, 4.00f, 4.00f, 0, 0}, {4.50f, 4.55f, 4.55f, 0, 0}, {2, 0, 0.10f, 0, 0}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.chosen);
        Economy().ChangeItemPrice(kApple, row.before);
        Prefs::SetUserEnergy(9);
        // The top prices are counted by the day, so the count of the row before has to go.
        Prefs::ResetDayBasePrefs();
        Open();
        Slide(row.chosen);
        EXPECT_THAT(ShownTexts(Panel()), Contains(row.energy ? fmt::format(R"(Set  <sprite index="0">{})", row.energy) : "SetPrice"_text));
        Tap(Panel(), "SetPrice");
        EXPECT_EQ(Price(), row.set); // in the frame of the payment
        EXPECT_EQ(Prefs::UserEnergy(), 9 - row.energy);
        // Reaching 4.55 counts once it is paid for; from 4.50 the fourth step was already reached,
        // so that row adds nothing.
        EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::ProductUpgradeMax), row.top);
        // The panel is still there for a moment, and a second press must not pay again.
        EXPECT_NE(WhyNotTap(Panel(), "SetPrice"), "");
        world.Advance(0.5);
    }
    world.Restart();
    world.WaitForSplash();
    // The price of the last row has to come back from the save.
    EXPECT_EQ(Price(), 0.10f);
}

TEST_F(PricesTest, WithoutTheEnergyThePanelStaysAndEscapeChangesNothing)
{
    Economy().ChangeItemPrice(kApple, 2);
    Prefs::SetUserEnergy(3);
    Open();
    Slide(1);
    EXPECT_THAT(ShownTexts(Panel()), Contains("Profit -$0.75 each"));
    // From 2 the top price costs 4 energy, one more than the player has.
    Slide(4.55f);
    Tap(Panel(), "SetPrice");
    EXPECT_EQ(Toast(), "NotEnoughEnergy"_text);
    PressForKey(Key::Escape); // leaves the offer of energy, and only that
    EXPECT_TRUE(Panel()->IsPanelActive());
    PressForKey(Key::Escape);
    EXPECT_FALSE(UIManager::Get().FullScreenVisible());
    EXPECT_EQ(Price(), 2);
    EXPECT_EQ(Prefs::UserEnergy(), 3);
}

TEST_F(PricesTest, WhoClosesTheCardOfANewProductSellsItAtTheMarketPriceAndNotAtItsCost)
{
    Open();
    Slide(4.55f);
    PressForKey(Key::Escape);
    // Without a confirmed price the Apple gets the market's 3.50. The 4.55 on the slider is
    // dropped, and so is its cost in energy.
    EXPECT_EQ(Price(), 3.50f);
    EXPECT_EQ(Prefs::UserEnergy(), 100);
}

TEST_F(PricesTest, PlusAndMinusStep11CentsButStopWhereTheEnergyChanges)
{
    // A step of 0.11 is cut short where a limit lies on the way: 4.30 + 0.11 = 4.41 would pass
    // 4.37, so it stops there, and the next step goes the full way to 4.48. Downwards 3.55 stops
    // at 3.50 in the same manner. 4.55 and 0.10 are the ends of the range.
    const struct { float from; const char* button; const char* shown; } rows[] = {
        {2, "Plus", "$2.11"},     {2, "Minus", "$1.89"},    {3.45f, "Plus", "$3.50"}, {3.55f, "Minus", "$3.50"}, {3.50f, "Plus", "$3.61"},
        {4.30f, "Plus", "$4.37"}, {4.37f, "Plus", "$4.48"}, {4.50f, "Plus", "$4.55"}, {0.15f, "Minus", "$0.10"}};
    for (const auto& row : rows)
    {
        Economy().ChangeItemPrice(kApple, row.from);
        Open();
        Tap(Panel(), row.button);
        EXPECT_THAT(ShownTexts(Panel()), Contains(row.shown)) << row.from;
        Push(Panel(), "Close");
    }
}

TEST_F(PricesTest, ThreeAdvertisementsGiveTopPricesAndThenNoneFor4Hours)
{
    Open();
    WatchAd(Panel(), 1); // closed early
    EXPECT_EQ(Price(), 0);
    WatchAd(Panel());
    EXPECT_EQ(Price(), 4.55f);
    EXPECT_THAT(ShownTexts(Panel()), IsSupersetOf({"$4.55", "SetPrice"_text, "Maxed"_text, "Top price, 2 left"}));
    EXPECT_EQ(WhyNotTap(Panel(), "Free"), "switched off");
    // The limit of 3 holds for all products together: the Apple took one, and these two use up the
    // rest.
    for (const ItemType type : {ItemType::Flour, ItemType::Bread})
    {
        Push(Panel(), "SetPrice");
        Open(type);
        WatchAd(Panel());
    }
    EXPECT_EQ(Prefs::UserEnergy(), 100);
    Push(Panel(), "Close");

    Economy().ChangeItemPrice(kApple, 3);
    Open();
    // The last digit is left out, as a few seconds of the 4 hours have already gone by.
    EXPECT_THAT(ShownTexts(Panel()), Contains(HasSubstr("REFRESHES IN : 03:59:5")));
    EXPECT_EQ(WhyNotTap(Panel(), "Free"), "switched off");
    Slide(4.55f);
    Engine::Time::SetUtc(Engine::Time::Utc() + std::chrono::hours(4)); // while the panel is open
    world.Advance(0.1);
    // The open panel has to notice by itself that the wait is over. The button asks the full 4
    // energy, since the price of 3 lies below the market and had cost none.
    EXPECT_THAT(ShownTexts(Panel()), IsSupersetOf({"Top price, 3 left", R"(Set  <sprite index="0">4)"}));
    EXPECT_EQ(WhyNotTap(Panel(), "Free"), "");
}

TEST_F(PricesTest, TheAdvertisementFollowsTheTestAndOutlivesADamagedCooldown)
{
    // All 3 uses are spent in each row. A limit of 0 means no limit, even with an end far ahead.
    // "soon" is no time, and 2040 is further off than a wait of 4 hours can reach, so neither may
    // block the advertisement.
    const struct { bool enabled; int limit; const char* end; const char* whyNot; } rows[] = {
        {false, 3, "", "not shown"}, {true, 3, "", "switched off"}, {true, 0, "2999-01-01T00:00:00.0000000Z", ""}, {true, 3, "soon", ""},
        {true, 3, "2040-01-01T00:00:00.0000000Z", ""}}; // the clock was wrong for a day
    for (const auto& row : rows)
    {
        pricing.rewardedEnabled = row.enabled;
        pricing.rewardedLimitSession = row.limit;
        Prefs::SetProductUpgradeADCount(3);
        Prefs::SetProductADResetTime(row.end);
        Open();
        EXPECT_EQ(WhyNotTap(Panel(), "Free"), row.whyNot) << row.limit << row.end;
        Push(Panel(), "Close");
    }
}

TEST_F(ProductLevelsTest, EachLevelRaisesThePriceForEnergyOnceTheStoreIsFarEnough)
{
    ProductShelf& shelf = ShelfOf(RackType::VegetableRack);
    shelf.SetData(4, kApple, 0, 0);
    // The prices are 3.50 times 1.1, 1.2, 1.25 and 1.3, with 4.375 shown as 4.37. The first raise
    // needs no store level, the others need 3, 6 and 10. The title is MAX at the fifth factor,
    // although the table goes on.
    const struct { int storeLevel, energy; const char *title, *tag; } rows[] = {
        {1, 1, "Level 2", "$3.85"}, {3, 2, "Level 3", "$4.20"}, {6, 3, "Level 4", "$4.37"}, {10, 4, "MAX", "$4.55"}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.title);
        // The panel is still open from the row before and already shows what the next level asks
        // for.
        if (row.storeLevel > 1)
        {
            EXPECT_THAT(ShownTexts(upgrades), Contains(fmt::format("Unlocks At Store Level {}", row.storeLevel)));
            EXPECT_EQ(WhyNotTap(upgrades, "UpgradeProduct"), "switched off");
            EXPECT_EQ(WhyNotTap(upgrades, "Free"), "switched off");
            Push(upgrades, "Close");
        }
        Prefs::SetUserLevel(row.storeLevel);
        // One energy too little must not raise the level; the exact amount then does and leaves 0.
        Prefs::SetUserEnergy(row.energy - 1);
        Open();
        EXPECT_THAT(ShownTexts(upgrades), Contains(row.tag));
        Push(upgrades, "UpgradeProduct");
        ASSERT_FALSE(cheer->IsPanelActive());
        DeclineMissingEnergy(world);

        Prefs::SetUserEnergy(row.energy);
        Push(upgrades, "UpgradeProduct");
        EXPECT_EQ(Prefs::UserEnergy(), 0);
        EXPECT_EQ(shelf.GetPriceTag()->Text(), row.tag);
        EXPECT_THAT(ShownTexts(cheer), IsSupersetOf({row.title, row.tag}));
        Push(cheer, "ProductLevelGreat");
    }
    EXPECT_THAT(heard, Contains("Product_Upgrade"));
    EXPECT_EQ(WhyNotTap(upgrades, "UpgradeProduct"), "not shown");
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::ProductUpgradeMax), 1);
    Push(upgrades, "Close");
    EXPECT_FALSE(UIManager::Get().FullScreenVisible());
}

TEST_F(ProductLevelsTest, AnAdvertisementPaysForALevel)
{
    Open();
    // Here an advertisement gives a single level, 3.50 * 1.1 = 3.85, and not the top price as on
    // the slider panel.
    WatchAd(upgrades);
    EXPECT_EQ(Price(), 3.85f);
    EXPECT_EQ(Prefs::UserEnergy(), 100);
    Push(cheer, "ProductLevelGreat");
    // The panel below the cheer has moved on to the new level, with one of the 3 uses gone.
    EXPECT_THAT(ShownTexts(upgrades), IsSupersetOf({"Level 2", "USES REMAINING: 2"}));
}
