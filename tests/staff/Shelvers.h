/*
 * Gives the shelver tests a store with an open storage room, ways to deliver boxes and employ
 * people, and a watch over how they walk. Tests pass time through WatchUntil or Watch, which look
 * at each employee as the world advances and end early when a check has failed. Time passed
 * directly with world.Advance isn't watched.
 */
#pragma once
#include "engine/walking/Footprint.h"
#include "game/customers/PersonMovement.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/store/boxes/StackHandler.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "tests/customers/Aisles.h"
#include "tests/staff/Staff.h"
#include "tests/store/Shopkeeper.h"

namespace Marrowby
{
/// A new store with its storage room open. While it is watched, no employee may stand in a wall or a rack, or be stuck for 10 s.
class ShelversTest : StaffTables, public AislesTest
{
protected:
    ShelversTest()
    {
        ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::Storage, true);
        ShopManager::Get().ShopStorageRoomAreaUnlock();
        world.Advance(4); // its wall sinks
    }

    static StorageRack& Storage() { return *RackOf<StorageRack>(RackType::Storage); }
    static ProductBox* Deliver(ItemType type, size_t point = 0) { return BoxAt(type, Places::kDeliveryPoints[point]); }
    // An employee without a stack handler carries nothing, so the result is empty and never an
    // error.
    static std::vector<ProductBox*> CarriedBy(const EmployeeBase& employee)
    {
        const StackHandler* pile = employee.Owner()->GetInChildren<StackHandler>();
        return pile ? pile->Boxes() : std::vector<ProductBox*>();
    }
    // Standing at the spot isn't enough: with a box in the arms the work isn't done.
    static bool IsIdle(const EmployeeBase& employee)
    {
        const glm::vec3 spot = EmployeePathHandler::IdlePoint(employee.Data()->employeeType).place;
        return glm::distance(employee.Owner()->Position(), spot) < 0.1f && CarriedBy(employee).empty();
    }

    /// And waits until the employee stands at the idle spot.
    EmployeeBase& Employ(EmployeeType type, int level = 0)
    {
        EmployeeBase& employee = Hire(type, level);
        EXPECT_TRUE(WatchUntil([&] { return IsIdle(employee); }, 60));
        return employee;
    }

    // False means that the time ran out or that a check failed, even if the condition was met in
    // that same moment. Following comes before the condition, so the last moment is checked too.
    bool WatchUntil(const std::function<bool()>& condition, double longest)
    {
        const auto isOver = [&] {
            for (const auto& employee : EMS::Get().GetAllEmployees()) Follow(*employee);
            return HasFailure() || condition(); };
        return world.AdvanceUntil(isOver, longest) && !HasFailure();
    }
    // The condition never holds, so this runs the full time unless a check fails.
    void Watch(double seconds) { WatchUntil([] { return false; }, seconds); }

    double mayBeInsideFor = 0.1; ///< seconds; more where racks are set down on people

private:
    // The place and the units are those of the last progress, not of the last frame.
    struct Seen { glm::vec3 place{0}; int units = 0; double stuckFor = 0, insideFor = 0; };

    void Follow(const EmployeeBase& employee)
    {
        const glm::vec3 place = employee.Owner()->Position();
        const auto* legs = employee.Get<PersonMovement>();
        const std::vector<ProductBox*> boxes = CarriedBy(employee);
        int units = 0;
        for (const ProductBox* box : boxes) units += box->ItemsCount();

        // Kept by kind, so two employees of one kind would mix up their clocks. It lasts from one
        // watch to the next within a test.
        Seen& seen = _seen[employee.Data()->employeeType];
        const bool isBusy = !boxes.empty() || (legs->GetTarget() && !legs->HasArrived());
        // Progress means half a metre from the remembered place or a change in the units carried.
        // Someone who unloads while standing still is therefore not stuck, but someone who
        // trembles on the spot is.
        if (isBusy && units == seen.units && glm::distance(place, seen.place) < 0.5f) seen.stuckFor += TestWorld::kFrame;
        else seen = {.place = place, .units = units, .insideFor = seen.insideFor};
        // One walkable moment sets the clock back to 0, so brief touches don't add up.
        seen.insideFor = Engine::WalkingGround::Current()->IsWalkable(place, 0.3f) ? 0 : seen.insideFor + TestWorld::kFrame;

        const auto where = [&] { return fmt::format("{} at {}, {}", employee.Data()->employeeType, place.x, place.z); };
        EXPECT_LT(seen.stuckFor, 10) << where();
        EXPECT_LT(seen.insideFor, mayBeInsideFor) << where();
    }

    std::map<EmployeeType, Seen> _seen;
};
}
