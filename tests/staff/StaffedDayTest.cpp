/*
 * Plays whole shop days with a cashier, two kinds of shelver and a cleaner at work, and checks
 * that goods, money and boxes still add up. The constructor furnishes the store, runs shelves low,
 * hires, orders and makes dirt; a test then opens the gate and lets time run until the day may be
 * ended. Money is checked against goods: the fall in the value of the goods in the world must
 * equal the income. The second test does this while Meddle disturbs the staff, then ends the day
 * with a strike.
 */
#include "engine/core/Random.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/play/DayClock.h"
#include "game/play/UIManager.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/staff/shelvers/ShopShelverJob.h"
#include "tests/customers/BusyStore.h"
#include "tests/staff/Shelvers.h"

using namespace Marrowby;

namespace
{
constexpr EmployeeType kStaff[] = {EmployeeType::Cashier, EmployeeType::ShopShelver, EmployeeType::StorageShelver, EmployeeType::Cleaner};

/// A store with aisles, all four kinds of staff, dirt on the floor and a delivery in front of the door.
class StaffedDayTest : WideLevels, public ShelversTest
{
protected:
    StaffedDayTest()
    {
        Prefs::SetCustomerProcessXp(0); // a new level would bring money of its own
        SetDown(Storage(), {5, 0, 24}, 0);
        FurnishBusyStore();
        for (const ProductRack* rack : Layout().GetProductionRacks())
        {
            // One unit stays on the second shelf of each production rack, so a few sales empty it.
            // OrderGoods delivers the types noted here, so this loop has to run before it.
            ProductShelf& shelf = *rack->GetShelves()[1];
            while (shelf.ItemCount() > 1) shelf.GetItem()->Destroy();
            if (runningLow.size() < 3) runningLow.push_back(shelf.itemType);
        }
        for (const EmployeeType type : kStaff) Hire(type, 4);
        for (const Item& item : ShopDataManager::Get().Items()) ShopDataManager::Get().PriceNewProduct(item.itemType);
        OrderGoods();
        MakeDirt();
        FillTheStreet();
    }

    void OrderGoods() const
    {
        for (const ItemType type : runningLow) Boxes().SpawnProductBox(type, 3, -1);
    }
    static void MakeDirt()
    {
        TrashManager& dirt = TrashManager::Get();
        for (const float x : {-3.0f, 3.5f, 8.0f}) dirt.litterEmitter.GenerateLitter({x, 0, 15.5f});
        if (ProductRack& fridge = *RackOf(RackType::Fridge); fridge.isAccessible) dirt.spillageEmitter.GenerateSpill(fridge);
    }
    static bool MayEndTheDay() { return Engine::World::Current().Find<DayClock>()->IsDayEndButtonShown(); }
    static int BoxesInTheStreet()
    {
        return int(std::ranges::count_if(Boxes().boxesWeHave(), [](const auto& box) { return box->Owner()->Position().z < 6; }));
    }

    /// On shelves, in boxes and in baskets, at the prices on the tags.
    static double ValueOfGoods()
    {
        // Two results can be compared as long as no price changes between them: 3 units sold at
        // 2.50 lower the value by 7.50, while a unit that moves from a box to a shelf leaves it as
        // it was.
        double value = 0;
        for (const auto& [type, units] : Belongings::InWorld().units)
            value += units * double(ShopDataManager::Get().GetCurrentSalePrice(type));
        return value;
    }

    // One draw decides the deed. Moving a rack and taking a box may both give up halfway, which is
    // why their successes are counted in racksMoved and boxesTaken.
    void Meddle()
    {
        const EmployeeBase& employee = *EmployeeOf(kStaff[Engine::Random::Int(0, std::ssize(kStaff))]);
        switch (Engine::Random::Int(0, 4))
        {
        case 0: return MoveARackOntoSomebody();
        case 1: return TakeTheirBox();
        case 2: return world.Player()->SetPosition(GetRandomElement(Places::kDoorways).Centre());
        default: return world.Player()->SetPosition(OnFreeGround(employee.Owner()->ToWorld({0, 0, 0.8f})));
        }
    }

    std::vector<ItemType> runningLow;
    int racksMoved = 0, boxesTaken = 0;

private:
    static glm::vec3 OnFreeGround(const glm::vec3& point) { return *Engine::WalkingGround::Current()->Nearest(point); }

    void MoveARackOntoSomebody()
    {
        glm::vec3 feet;
        const auto leavesRoom = [&](EmployeeType type) {
            // Written on every call, and any_of stops at the first match, so after a successful
            // wait feet holds the place of the employee who passed the test.
            feet = EmployeeOf(type)->Owner()->Position();
            return Places::kFirstSalesFloor.Grown(-1.2f, -1.8f).Contains(feet) && glm::distance(feet, Places::kTill) > 3; };
        if (!WatchUntil([&] { return std::ranges::any_of(kStaff, leavesRoom); }, 8)) return;
        Rack& rack = *GetRandomElement(Layout().AllRacks());
        if (!rack.isAccessible || rack.IsCustomerOnRack() || rack.IsShelverPlacing()) return;
        rack.PickAsset();
        // People walk on while the rack is picked up, so it comes down where the employee stood a
        // second ago.
        Watch(1);
        SetDown(rack, feet, 90 * float(Engine::Random::Int(0, 4)));
        ++racksMoved;
    }

    /// Takes the one that the shop shelver is after, and throws it down a few steps away.
    void TakeTheirBox()
    {
        const std::optional<ShopShelverJob> job = FindBoxToStack(EmployeeOf(EmployeeType::ShopShelver)->Owner()->Position());
        if (!job) return;
        const glm::vec3 middle = job->box->Collider()->WorldBounds().Centre();
        world.Player()->SetPosition(OnFreeGround(middle + glm::vec3(0, 0, -1.2f)));
        world.LookAt(middle);
        Watch(0.3);
        // If the view has settled on something other than a product box, no key is struck and
        // nothing is counted.
        if (!dynamic_cast<ProductBox*>(Hub().interactionInView.Get())) return;
        world.Strike(Engine::Key::E);
        Watch(1);
        // Adds 1 if a box is in hold and 0 if not; the throw below is struck in either case.
        boxesTaken += Hub().IsBoxInHold();
        world.Player()->SetPosition(Places::kDeliveryPlace.Centre() + glm::vec3(0, 0, 2.5f));
        world.LookAt(world.At() + glm::vec3(0, 1.5f, 3));
        Watch(0.3);
        world.Strike(Engine::Key::Q);
    }
};
}

TEST_F(StaffedDayTest, TheStoreRunsADayWithoutATouchAndTheBooksAgree)
{
    const double goods = ValueOfGoods(), cash = Prefs::UserCash();
    SetGate(true);
    ASSERT_TRUE(WatchUntil(MayEndTheDay, 600));

    const double sold = goods - ValueOfGoods();
    EXPECT_GE(Today(DayBasedStatsType::CustomersProcessed), 20);
    EXPECT_NEAR(Prefs::InDayCustomerIncome(), sold, 0.005);
    EXPECT_NEAR(Prefs::UserCash() - cash, sold, 0.005);
    EXPECT_EQ(BoxesInTheStreet(), 0);
    EXPECT_TRUE(TrashManager::Get().ShopIsCleaned());
    // ItemsAvailable is the predicate, so boxes that have been emptied do not count.
    const auto fullBoxes = std::ranges::count_if(Engine::World::Current().FindAll<ProductBox>(), &ProductBox::ItemsAvailable);
    EXPECT_LT(fullBoxes, 9) << "of the delivery";
    const auto isOnSale = [](ItemType type) {
        return Layout().ItemAvailableInShop(ShopDataManager::Get().GetItemRackType(type), type); };
    EXPECT_TRUE(WatchUntil([&] { return std::ranges::all_of(runningLow, isOnSale); }, 60)) << "what sold out is back";
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}

TEST_F(StaffedDayTest, WithThePlayerInEverybodysWayNobodyIsStuckAndNothingIsLost)
{
    mayBeInsideFor = 3;
    double goods = ValueOfGoods();
    // An order raises the value of the goods without a sale, so the increase is added to goods. No
    // time passes between the two readings, which makes the difference the delivery alone.
    const auto order = [&] {
        const double before = ValueOfGoods();
        OrderGoods();
        goods += ValueOfGoods() - before; };
    SetGate(true);
    // Starts at 1, as 0 would order at once: dirt comes at deeds 10, 30 and 50, goods at 20, 40
    // and 60.
    for (int deed = 1; !UIManager::Get().dayEnded && !HasFailure(); ++deed)
    {
        if (deed % 20 == 0) order();
        if (deed % 20 == 10) MakeDirt();
        Meddle();
        Watch(3);
    }
    world.Player()->SetPosition(Places::kPlayerStart);
    ASSERT_TRUE(WatchUntil(MayEndTheDay, 200));
    EXPECT_NEAR(Prefs::InDayCustomerIncome(), goods - ValueOfGoods(), 0.005);
    EXPECT_GE(racksMoved, 3);
    EXPECT_GE(boxesTaken, 3);

    // The day ends while a delivery falls, and there is no cash for the wages.
    order();
    // Taken before time runs on, so a unit lost in the fall or in an interrupted job shows up in
    // the comparison below.
    const Belongings belongings = Belongings::InWorld();
    Prefs::SetUserCash(0);
    Engine::Tap("EndTheDay");
    Watch(3);
    world.LeavePanel();
    const auto strikes = [](EmployeeType type) { return EmployeeOf(type)->State() == EmployeeStateType::OnStrike; };
    ASSERT_TRUE(WatchUntil([&] { return std::ranges::all_of(kStaff, strikes); }, 90));
    EXPECT_EQ(Belongings::InWorld(), belongings);
    for (const auto& box : Boxes().boxesWeHave()) EXPECT_FALSE(box->Owner()->Parent());
    for (const auto& rack : Layout().AllRacks()) EXPECT_FALSE(rack->IsShelverPlacing());
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}
