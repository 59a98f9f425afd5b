/*
 * Moves boxes for a shelver: waits for work, fetches a box onto the pile in his hands, and carries
 * the pile to storage racks or throws away what fits none. The routines run over many frames,
 * during which the player can move or take things, so conditions are checked again after each walk
 * and wait. The top of the pile steers everything: it decides the gait, the rack to visit and when
 * storing is over.
 */
#include "game/staff/shelvers/Shelver.h"
#include "engine/time/Time.h"
#include "engine/walking/Footprint.h"
#include "game/models/people/StaffProps.h"
#include "game/staff/EmployeePathHandler.h"
#include "game/staff/shelvers/StorageRoom.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/boxes/StackHandler.h"
#include "game/store/fixtures/FloorPlan.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"

namespace Marrowby
{
using Engine::Flat;

namespace
{
// Metres
constexpr float kLiftingDistance = 0.65f;
// A box may shift by less than a metre and still be fetched; a rack moved by 5 centimetres makes
// the visit impossible.
constexpr float kBoxMoved = 1, kRackMoved = 0.05f;

constexpr double kLookForWorkSeconds = 1, kStraightenSeconds = 0.15, kPlaceBoxSeconds = 0.5, kThrowSeconds = 0.4;
constexpr float kThrowForce = 0.5f;

StorageRack* RackBelow(const ProductBox& box) { return box.Owner()->GetInParents<StorageRack>(); }

// The point is in the rack's own space. From negative z he looks along 0 degrees, otherwise along
// 180, which is towards the rack.
Destination Facing(const StandPoint& point) { return {.place = point.local, .anchor = point.rack, .yaw = point.local.z < 0 ? 0 : 180}; }

/// Outside, on the side facing the store: deliveries stand in a row, and the shelver walks along that from one to the next.
Destination PlaceToLift(const ProductBox& box)
{
    if (StorageRack* rack = RackBelow(box)) return Facing(rack->GetStandPoint());
    return {.place = box.Owner()->Position() + glm::vec3(0, 0, kLiftingDistance), .yaw = 180};
}

// `place` is where the box lay when the walk began. Height is left out, and a box that is gone,
// carried or on a trolley doesn't count.
bool StillLiesAt(const ProductBox* box, const glm::vec3& place)
{
    if (!box || box->hasOwner || box->trolley || glm::distance(Flat(box->Owner()->Position()), Flat(place)) >= kBoxMoved) return false;
    const StorageRack* rack = RackBelow(*box);
    return !rack || rack->IsOpenToStaff();
}
}

bool Shelver::RackVisit::IsPossible() const { return rack && glm::distance(point.Position(), place) < kRackMoved && rack->IsOpenToStaff(); }

Shelver::PlacingMark::PlacingMark(Rack* rack, Shelf* shelf) : _rack(rack), _shelf(shelf) { Set(true); }

void Shelver::PlacingMark::Set(bool isPlacing) const
{
    // Either may be missing, as a mark can concern just a rack or just a shelf.
    if (_rack) _rack->isShelverPlacing = isPlacing;
    if (_shelf) _shelf->isShelverPlacing = isPlacing;
}

void Shelver::Awake()
{
    EmployeeBase::Awake();
    auto pile = std::make_unique<Engine::Object>("Pile");
    // Kept before the object is handed over; `pile` is empty after the move.
    _pickedBoxes = pile->Add<StackHandler>();
    GiveBoxes(Figure(), std::move(pile));
}

// Drops the boxes without force, one by one. The loop ends because throwing takes the top box off
// the pile.
void Shelver::LetGo()
{
    while (_pickedBoxes->Peek()) _pickedBoxes->Throw(glm::vec3(0));
}

std::vector<ProductBox*> Shelver::BoxesForStorage() const
{
    // Empty when the pile isn't meant for storage. Boxes without items are left out too, as they
    // need no shelf.
    std::vector<ProductBox*> boxes = _isForStorage ? _pickedBoxes->Boxes() : std::vector<ProductBox*>();
    std::erase_if(boxes, [](const ProductBox* box) { return !box->ItemsAvailable(); });
    return boxes;
}

ProductBox* Shelver::FullBoxOnTop() const
{
    ProductBox* top = _pickedBoxes->Peek();
    return top && top->ItemsAvailable() ? top : nullptr;
}

// `look` serves both the walk to the idle spot and the wait there. Its captured variables live in
// the routine, so they outlast each suspension.
Engine::Routine Shelver::AwaitWork(std::function<bool()> isThere)
{
    bool isCalled = false;
    double nextLook = Engine::Time::Now() + kLookForWorkSeconds;
    const auto look = [&] {
        if (MustLeave()) return true;
        // Between looks the answer is `isCalled`. Once that is true it stays so, and the wait
        // after the walk ends at once without asking isThere() again.
        if (isCalled || Engine::Time::Now() < nextLook) return isCalled;
        nextLook = Engine::Time::Now() + kLookForWorkSeconds;
        return isCalled = isThere(); };
    co_await GoToIdleSpot(look);
    co_await Engine::Until(look);
}

void Shelver::SetMoveSpeedStat(float metresASecond, float ofABeginner)
{
    // At 3 metres a second against a beginner's 2 the pace is 1.5, which also speeds up the
    // lifting. The beginner's speed mustn't be 0.
    _pace = metresASecond / ofABeginner;
    SetMoveSpeed(metresASecond);
    ShowSpeed(SpeedTrail::Behind::Feet, _pace);
}

WalkType Shelver::Gait() const { return _pickedBoxes->Peek() ? WalkType::HoldingWalk : WalkType::NormalWalk; }

void Shelver::Stand() const { Animation().PlayIdle(_pickedBoxes->Peek() ? IdleType::HoldingIdle : IdleType::Idle); }

// Fetching

Engine::Routine Shelver::Fetch(Engine::Ref<ProductBox> box, bool isForStorage)
{
    if (!box) co_return;
    // The position is copied now, so a later move of the box is measured from here.
    const auto isOff = [this, box, place = box->Owner()->Position()] { return MustLeave() || !StillLiesAt(box.Get(), place); };
    co_await WalkTo(PlaceToLift(*box), Gait(), isOff);
    // Whether the box is free and storage has room matters at the moment of lifting, so these
    // don't interrupt the walk.
    const auto mayLift = [&] { return !isOff() && box->IsFreeForStaff() && (!isForStorage || HasPlaceInStorage(*box)); };
    if (!mayLift()) co_return Stand();

    Engine::Log::Info("EMS:: State Enter [Shelver PickingBox]");
    Animation().PlayWork(LiftFor(*box), _pace);
    co_await Animation().Await(EmployeeClipEvent::PickBoxInHand);
    // Asked once more, because the box may have been taken while the clip played up to this event.
    if (mayLift()) _pickedBoxes->Push(*box);
    _isForStorage = isForStorage;
    co_await Engine::Seconds(kStraightenSeconds);
    Stand();
}

// Putting down

Engine::Routine Shelver::WalkUpTo(RackVisit visit)
{
    // A rack that is being held doesn't end the walk; it is judged again once it is put down. A
    // rack that no longer exists ends it at once.
    co_await WalkTo(Facing(visit.point), Gait(), [visit] { return !visit.rack || (!visit.rack->IsHeld() && !visit.IsPossible()); });
    Stand();
}

Engine::Routine Shelver::StoreBoxes()
{
    _isForStorage = true;
    // The rack is looked up anew in every round, so a full, moved or closed one is followed by
    // another choice. The loop ends when the pile is gone or its top box is empty.
    while (const ProductBox* top = FullBoxOnTop())
    {
        StorageRack* rack = ShopAssetManager::Get().GetStorageRackAndShelf(top->GetItemType()).first;
        if (!rack)
        {
            Engine::Log::Info("EMS:: State Changed [Shelver GoingToRack] as No Rack Found for the Top Box");
            // Takes the box off the pile, so the next round deals with the one below.
            co_await ThrowBoxInHand();
            continue;
        }
        const RackVisit visit(*rack, rack->GetStandPoint());
        co_await WalkUpTo(visit);
        Engine::Log::Info("State Exit [Shelver GoingToRack]");
        if (visit.IsPossible()) co_await PlaceBoxes(visit);
    }
    Stand();
}

Engine::Routine Shelver::PlaceBoxes(RackVisit visit)
{
    const PlacingMark mark(visit.rack.Get());
    for (;;)
    {
        // The wait comes before the checks, so that they hold for the moment the box is put down.
        co_await Engine::Seconds(kPlaceBoxSeconds);
        const ProductBox* top = FullBoxOnTop();
        if (!top || !visit.IsPossible()) break;
        // The cast relies on the visit being to a StorageRack, as in StoreBoxes().
        StorageShelf* shelf = static_cast<StorageRack&>(*visit.rack).GetAvailableShelfForBox(top->GetItemType());
        if (!shelf)
        {
            Engine::Log::Info("EMS:: State Changed [Shelver GoingToRack] as No Shelf available on Target Rack for top Box");
            break;
        }
        // Nothing is awaited since the check, so the box popped is the one the shelf was chosen
        // for.
        shelf->PlaceItem(*_pickedBoxes->Pop());
    }
    Engine::Log::Info("State Exit [Shelver PlacingBox]");
}

/// Not on the sales floor: boxes there are the player's, and no shelver would fetch them.
Engine::Routine Shelver::ThrowBoxInHand()
{
    if (!FloorPlan::PickupAreaAt(Owner()->Position()))
        co_await WalkTo(EmployeePathHandler::DeliveryPoint(), Gait(), [this] { return !FullBoxOnTop(); });
    // The walk also ends when there is no full box left on top, and then there is nothing to
    // throw.
    if (!FullBoxOnTop()) co_return Stand();
    // Forwards and up in equal parts, brought to length 1, so the force is the same whichever way
    // he faces.
    _pickedBoxes->Throw(glm::normalize(Owner()->Forward() + glm::vec3(0, 1, 0)) * kThrowForce);
    Stand();
    co_await Engine::Seconds(kThrowSeconds);
}
}
