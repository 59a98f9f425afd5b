/*
 * Plays through what a player does with a box in hand: filling shelves, taking units back, storing
 * the box, throwing it away. Hold puts a box into the player's hands, StandBefore moves the player
 * to a shelf and aims at it, and a simulated key or click does the rest. Then the counts in box
 * and shelf, the toast and the verb on offer are compared. Hold lays the box 1.5 m ahead of the
 * player, so loops go back to kOpenPlace before they take the next one.
 */
#include "engine/visual/Model.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/kit/Panels.h"
#include "game/kit/Toasts.h"
#include "game/models/street/Solids.h"
#include "game/ordering/Pricing.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/boxes/FilmBox.h"
#include "game/store/boxes/PlayerBoxHoldingStack.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "tests/play/hands/HandsWorld.h"
#include "tests/texts/Words.h"

using namespace Marrowby;
using Engine::Key;

namespace
{
struct FillingTest : HandsWorld
{
    FillingTest() { ShopDataManager::Get().ChangeItemPrice(ItemType::Flour, 4); } // otherwise its last unit asks for one

    ProductShelf& shelf = ShelfOf(RackType::DryRack);
};
}

TEST_F(FillingTest, AButtonKeptDownPlacesTenUnitsASecondUntilTheBoxIsEmpty)
{
    ProductBox* box = Hold(ItemType::Flour);
    StandBefore(shelf);
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::Stock);
    // At ten units a second the first goes at once and the others at 0.1, 0.2 and 0.3 s, which
    // makes four. Hold asks for 99 units but the box takes only 8, so four remain.
    world.Strike(Key::E, 0.35);
    EXPECT_EQ(shelf.ItemCount(), 4);
    EXPECT_EQ(Toast(), ""); // no hint while the player is doing it
    EXPECT_EQ(box->ItemsCount(), 4);

    // The four units left need less than half of this second, so the key stays down over an empty
    // box. That must bring the hint, not the refusal that the fresh press below gets.
    world.Strike(Key::E, 1);
    EXPECT_EQ(shelf.ItemCount(), 8);
    EXPECT_EQ(Prefs::GetDayBaseStatsInt(DayBasedStatsType::ItemsStocked), 8);
    EXPECT_EQ(Toast(), "ThrowBoxTrash"_text); // no refusal: emptying the box was right
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::None);
    Press();
    EXPECT_EQ(Toast(), "NoMoreProducts"_text);
}

TEST_F(FillingTest, AfterTheLastWrapTheHintLeadsToTheBin)
{
    Boxes().SpawnRackFilmBox(FilmType::RackFilm_Xmas, 0, 1, -1);
    auto& films = static_cast<FilmBox&>(*Boxes().boxesWeHave().back());
    films.SetBox(0, 1, true);
    Hold(films);
    StandBefore(shelf);
    EXPECT_EQ(Toast(), "FilmRack"_text);
    Press();
    world.Advance(1);
    EXPECT_EQ(films.ItemsCount(), 0);
    EXPECT_EQ(Toast(), "ThrowBoxTrash"_text);
}

TEST_F(FillingTest, AFullShelfComesToRestHoweverLongTheFrameIsInWhichTheLastUnitFlies)
{
    // Each round lets 0 to 13 ordinary frames pass after the count has reached 8, so the long
    // frame meets the last unit at a different point of its flight.
    for (int framesBefore = 0; framesBefore < 14; ++framesBefore)
    {
        shelf.ClearAllItems();
        world.Player()->SetPosition(kOpenPlace);
        ProductBox* box = Hold(ItemType::Flour);
        StandBefore(shelf);
        Engine::Input::Current().Press(Key::E);
        ASSERT_TRUE(world.AdvanceUntil([&] { return shelf.ItemCount() == 8; }, 2));
        for (int i = 0; i < framesBefore; ++i) world.Frame();
        world.App().Frame(0.35);
        Engine::Input::Current().Release(Key::E);
        world.Advance(2);
        // The price tag is a child of the shelf too and is left out; the other children with a
        // model must lie at height 0 of the shelf.
        for (const Engine::Object* unit : shelf.Owner()->Children())
            if (unit->Get<Engine::Model>() && !unit->Get<PriceTag>()) EXPECT_NEAR(unit->LocalPosition().y, 0, 0.001f) << framesBefore;
        Clear(*box);
        world.Frame();
    }
}

TEST_F(FillingTest, AButtonKeptDownFillsAlsoWhenTheAimReachesTheShelfOnlyThenOrHasSlippedOffIt)
{
    Hold(ItemType::Flour);
    StandBefore(shelf);
    Engine::Object* customer = Engine::World::Current().Create("Somebody with whom there is nothing to do");
    customer->SetPosition(world.Player()->ToWorld({0, 0, -1}));
    customer->Add<Interactable>(InteractionType::Customer);
    MakeSolid(*customer, Engine::kLayerDefault, {0.4f, 1.7f, 0.4f});
    AimAt(*customer);
    // The key goes down once and stays down to the end, so whatever is placed later comes from
    // holding it, not from a new press.
    Engine::Input::Current().Press(Key::E);
    world.Advance(0.5);
    EXPECT_EQ(shelf.ItemCount(), 0);
    AimAt(*shelf.Owner());
    world.Advance(0.3);
    const int placed = shelf.ItemCount();
    EXPECT_GT(placed, 0);
    world.LookAt(world.At());
    world.Advance(0.5);
    EXPECT_EQ(shelf.ItemCount(), placed);
    AimAt(*shelf.Owner());
    world.Advance(1);
    EXPECT_EQ(shelf.ItemCount(), 8);
}

TEST_F(FillingTest, ARefusedUnitStaysInItsBoxAndTheToastSaysWhy)
{
    // The rows build on each other, since nothing is put back between them. The 8 units of Flour
    // from the second row make the shelf full for the third. In the fourth it is still full, yet
    // the blocked rack is named; in the fifth both still hold, yet the refill is named. So the
    // order of the rows also fixes which reason wins.
    const struct { ItemType product; std::function<void()> prepare; const char* toast; } rows[] = {
        {ItemType::Apple, [] {}, "PlacementErrorFruit"_text},
        {ItemType::Bread, [&] { shelf.SetData(8, ItemType::Flour, 0, 0); }, "SameProductsShelf"_text},
        {ItemType::Flour, [] {}, "NoSpace"_text},
        {ItemType::Flour, [&] { shelf.GetRack()->isAccessible = false; }, "FridgeBlock"_text},
        {ItemType::Flour, [&] { shelf.isShelverPlacing = true; }, "ShelfAutoRefill"_text}};
    for (const auto& row : rows)
    {
        row.prepare();
        world.Player()->SetPosition(kOpenPlace);
        ProductBox* box = Hold(row.product, 1);
        const int onShelf = shelf.ItemCount();
        StandBefore(shelf);
        world.Strike(Key::E, 0.5);
        EXPECT_EQ(Toast(), row.toast);
        EXPECT_EQ(box->ItemsCount(), 1) << row.toast;
        EXPECT_EQ(shelf.ItemCount(), onShelf) << row.toast;
        Clear(*box);
        world.Advance(0.1);
    }
}

TEST_F(FillingTest, ANewProductSellsAtTheMarketPriceUntilItsLastUnitAsksForAnother)
{
    const float market = ShopDataManager::Get().GetItem(ItemType::Bread).MarketPrice();
    // The constructor has given Flour a price of 4, so its only unit asks for nothing. Of two
    // units of Bread one stays in the box and no question comes; a single one empties the box and
    // asks.
    const struct { ItemType product; size_t shelf; int units; float price; bool asks; } rows[] = {
        {ItemType::Flour, 0, 1, 4, false}, {ItemType::Bread, 1, 2, market, false}, {ItemType::Bread, 1, 1, market, true}};
    for (const auto& row : rows)
    {
        world.Player()->SetPosition(kOpenPlace);
        ProductBox* box = Hold(row.product, row.units);
        StandBefore(ShelfOf(RackType::DryRack, row.shelf));
        Hub().ActionClicked();
        EXPECT_EQ(box->ItemsCount(), row.units - 1);
        EXPECT_EQ(ShopDataManager::Get().GetCurrentSalePrice(row.product), row.price) << row.units;
        EXPECT_EQ(ToastText() == "SetPriceSlider"_text, row.asks) << row.shelf << ", " << row.units;
        Clear(*box);
        world.Advance(0.1);
        world.Restart();
        world.WaitForSplash();
    }
}

TEST_F(FillingTest, TheLastUnitDoesNotAskForAPriceThatWasSetAtTheComputer)
{
    ProductBox* box = Hold(ItemType::Bread, 2);
    StandBefore(shelf);
    Hub().ActionClicked();
    // The panel is opened for Bread and left by Escape while one unit is still in the box. Placing
    // that unit empties the box, the moment at which the test above expects the question.
    ShowPricePanel(ItemType::Bread);
    world.Advance(1);
    world.Strike(Key::Escape, 1);
    Hub().ActionClicked();
    EXPECT_EQ(box->ItemsCount(), 0);
    EXPECT_FALSE(Panels::IsAnyPanelActive());
}

TEST_F(FillingTest, AimAndVerbDependOnTheKindOfBox)
{
    using enum ActionVerb;
    StorageRack& rack = *RackOf<StorageRack>(RackType::Storage);
    rack.MainTransform()->SetPosition(kOpenPlace + glm::vec3(-5, 0, 0));
    world.Player()->Get<PlayerBoxHoldingStack>()->SetMaxStackSize(2);
    // None at all: the aim passes over it.
    using Seen = std::optional<ActionVerb>;
    const auto seen = [] { return Hub().interactionInView ? Seen(Hub().CurrentVerb()) : std::nullopt; };
    const struct { const char* what; std::function<Box*()> make; Seen atBox, atShelf, atStorage; } rows[] = {
        {"products", [] { return Boxes().SpawnProductBox(ItemType::Flour); }, ActionVerb::Take, Stock, Store},
        {"batteries", [] { return Boxes().CreateImmediateBox(4, false); }, {}, {}, Store},
        {"a counter", [] { return Boxes().CreateAndReturnImmediateBox(CashCounterType::Self, {}, {}); }, {}, {}, {}}};
    for (const auto& row : rows)
    {
        world.Player()->SetPosition(kOpenPlace);
        Box *box = row.make(), *other = BoxAt(ItemType::Bread, {});
        Hold(*box);
        Offer(*other);
        EXPECT_EQ(seen(), row.atBox) << row.what;
        StandBefore(shelf);
        EXPECT_EQ(seen(), row.atShelf) << row.what;
        StandBefore(*rack.GetShelves()[1]);
        EXPECT_EQ(seen(), row.atStorage) << row.what;
        for (Box* used : {box, other}) Clear(*used);
        world.Advance(0.1);
    }
}

TEST_F(FillingTest, AnyPartOfARackMeansItsNearestShelfWithRoomForTheProduct)
{
    ProductRack& rack = *RackOf(RackType::DryRack);
    const auto& shelves = rack.GetShelves();
    shelves[3]->SetData(2, ItemType::Bread, 0, 0);
    // Shelf 3 holds Bread and can't take Flour, and shelf 2 with 7 units has room for one more. So
    // the first press fills shelf 2 to 8 and the second goes on to shelf 1.
    shelves[2]->SetData(7, ItemType::Flour, 0, 0);
    Hold(ItemType::Flour);
    StandBefore(shelf);
    world.LookAt(rack.Owner()->ToWorld({0.2f, 2.05f, -0.24f})); // its sign
    for (int i = 0; i < 2; ++i)
    {
        world.Advance(0.1);
        Press();
    }
    EXPECT_EQ(shelves[2]->ItemCount(), 8);
    EXPECT_EQ(shelves[1]->ItemCount(), 1);
}

TEST_F(FillingTest, AClosedBoxOpensAtASecondPressWithinThreeTenthsOfASecond)
{
    ProductBox* box = Hold(ItemType::Flour);
    PressForKey(Key::F);
    StandBefore(shelf);
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::Open);
    Press();
    EXPECT_EQ(Toast(), "OpenBoxFirst"_text);
    // This press follows directly on the first and leaves the box closed; the next one, a tenth of
    // a second later, opens it.
    Press();
    EXPECT_FALSE(box->IsOpen());
    world.Advance(0.1);
    Press();
    EXPECT_TRUE(box->IsOpen());
    EXPECT_EQ(shelf.ItemCount(), 0);
}

TEST_F(FillingTest, UnitsComeBackIntoAnOpenBoxOfTheirProductWhileItHasRoom)
{
    shelf.SetData(5, ItemType::Flour, 0, 0);
    ProductShelf& bread = ShelfOf(RackType::DryRack, 0);
    bread.SetData(5, ItemType::Bread, 0, 0);
    ProductBox* box = Hold(ItemType::Flour, 6);
    PressForKey(Key::G);
    EXPECT_EQ(Toast(), "RepackFromShelf"_text);
    StandBefore(bread);
    PressForKey(Key::G);
    EXPECT_EQ(bread.ItemCount(), 5);

    Toasts::CancelToast();
    AimAt(*shelf.Owner());
    // The box has room for two, so it goes from 6 to 8 and the shelf from 5 to 3. The key stays
    // down long after that without a complaint; only a new press is told why.
    world.Strike(Key::G, 1.2);
    EXPECT_EQ(box->ItemsCount(), 8);
    EXPECT_EQ(shelf.ItemCount(), 3);
    EXPECT_EQ(Toast(), "");
    PressForKey(Key::G);
    EXPECT_EQ(Toast(), "NoSpace"_text);
}

TEST_F(FillingTest, AButtonKeptDownStoresTheBoxAndDoesNotTakeItBack)
{
    ProductBox* box = Hold(ItemType::Flour);
    StorageRack& rack = *RackOf<StorageRack>(RackType::Storage);
    rack.MainTransform()->SetPosition(kOpenPlace);
    StandBefore(*rack.GetShelves()[1]);
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::Store);
    // The key is still down after the box has been stored, with the player in front of it. Taking
    // it back needs the new press at the end.
    world.Strike(Key::E, 1);
    EXPECT_TRUE(box->IsStoredInStorage());
    EXPECT_FALSE(Hub().interactionPicked);
    EXPECT_FALSE(Hub().IsBoxInHold());
    EXPECT_EQ(box->Owner()->Scale(), glm::vec3(1));

    AimAt(*box->Owner());
    Press();
    EXPECT_EQ(Hub().interactionPicked, box);
}

TEST_F(FillingTest, TheBinTakesABoxAndTheWarningOfItsContentsOutlastsTheHint)
{
    for (const auto& [units, toast] : {std::pair{3, "ItemsLeftInBox"_text}, {0, ""}})
    {
        world.Player()->SetPosition(kOpenPlace);
        // The second round expects no toast at all, so the warning of the first is given time to
        // go.
        world.Advance(3);
        // A Ref becomes empty when its object is destroyed, so it can be asked afterwards whether
        // the box is gone.
        const Engine::Ref<ProductBox> box = Hold(ItemType::Flour, units);
        world.WalkUpTo<TrashBin>();
        world.Advance(0.1);
        EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::ThrowAway);
        Press();
        EXPECT_EQ(Toast(), toast);
        world.Advance(1);
        EXPECT_FALSE(box);
        EXPECT_FALSE(Hub().IsBoxInHold());
    }
}
