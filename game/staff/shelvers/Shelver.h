#pragma once
#include "game/staff/agents/EmployeeBase.h"
#include "game/store/racks/Rack.h"

namespace Marrowby
{
class ProductBox;
class Shelf;
class StackHandler;

/// What both shelvers can do: fetch a box, walk up to a rack, put boxes into storage.
///
/// The player has the right of way. Nothing is reserved before a shelver's hands are on it, so each step checks again on arrival.
class Shelver : public EmployeeBase
{
public:
    std::vector<ProductBox*> BoxesForStorage() const; ///< in the arms

protected:
    /// A place in front of a rack, as it was when the shelver set off.
    struct RackVisit
    {
        RackVisit(Rack& rack, const StandPoint& point) : rack(&rack), point(point), place(point.Position()) {}
        bool IsPossible() const; ///< the rack still stands there, and is open to the staff

        Engine::Ref<Rack> rack;
        StandPoint point;
        glm::vec3 place;
    };

    /// While it exists, customers and the player keep away from that rack and shelf.
    class PlacingMark
    {
    public:
        explicit PlacingMark(Rack* rack, Shelf* shelf = nullptr);
        PlacingMark(const PlacingMark&) = delete;
        ~PlacingMark() { Set(false); }

    private:
        void Set(bool isPlacing) const;

        const Engine::Ref<Rack> _rack;
        const Engine::Ref<Shelf> _shelf;
    };

    using EmployeeBase::EmployeeBase;
    void Awake() override;
    void LetGo() override;

    /// Goes to the idle spot and rests, until there is work or the shelver must leave, even on the way there.
    Engine::Routine AwaitWork(std::function<bool()> isThere);
    /// Walks to a box, outside or on a storage rack, and lifts it onto the pile. Gives up when somebody else has taken or moved it, when
    /// the last place for it in storage has been taken, and when the shelver must leave.
    Engine::Routine Fetch(Engine::Ref<ProductBox> box, bool isForStorage);
    virtual WorkType LiftFor(const ProductBox& box) const = 0;
    /// Goes there even if the player has lifted the rack: he may set it down again.
    Engine::Routine WalkUpTo(RackVisit visit);
    Engine::Routine StoreBoxes(); ///< until only empty ones are left in the arms; those that don't fit are thrown down

    void Stand() const; ///< with or without boxes
    void SetMoveSpeedStat(float metresASecond, float ofABeginner);
    StackHandler& PickedBoxes() const { return *_pickedBoxes; }

private:
    ProductBox* FullBoxOnTop() const;
    Engine::Routine PlaceBoxes(RackVisit visit);
    Engine::Routine ThrowBoxInHand(); ///< where the staff will find it again
    WalkType Gait() const;

    StackHandler* _pickedBoxes = nullptr; // a part of the model
    bool _isForStorage = false;           // what is in the arms
    float _pace = 1;                      // times a beginner's
};
}
