#pragma once
#include "engine/objects/Component.h"
#include "game/customers/counters/IQueueable.h"
#include <array>

namespace Marrowby
{
/// The line at one counter: who stands in it, in which order and where.
///
/// Around it: `CashCounterManager` chooses a line for each customer, `QueueLayout` places the points, and `states/CounterStates.cpp` has
/// what customers do on the way there and in line.
///
/// Somebody's position is the number of their queue point. It is also their place in the order, unless the line has moved up while they
/// or somebody in front of them couldn't walk.
class QueueManager : public Engine::Component
{
public:
    static constexpr int kQueuePoints = 6;
    using Points = std::array<Destination, kQueuePoints>; ///< front first

    /// False: the line is full. `extend` adds a place for the newcomer first, as long as there are points.
    bool Enqueue(IQueueable* entity, bool extend);
    void Dequeue();                                 ///< the first one leaves and the others move up
    void Leave(IQueueable* entity);                 ///< from anywhere in a line where everybody can walk
    void UpdateQueue();                             ///< sends all to their points and tells the first one that it is the first
    void ResetQueueAfterEntity(IQueueable* entity); ///< closes the gaps in front of and behind that one

    IQueueable* FirstEntity() const { return _queue.empty() ? nullptr : _queue.front().entity; }
    int Count() const { return int(_queue.size()); }
    bool ExistNotMovableEntity() const;
    int GetEntityPosition(const IQueueable* entity) const; ///< 0 for one who isn't in the line
    /// Contrary to its name: true when a gap has opened in front of that one, or when it isn't in the line.
    bool IsEntityOnRightPosition(const IQueueable* entity) const;

    int MaxCapacity() const { return _maxCapacity; }
    int MaxStandingCapacity() const { return _maxCapacity + _extendedCapacity; }
    void UpdateMaxCustomerCapacity(int length); ///< this many points are marked on the floor
    void ExtendMaxCustomerCapacity(int increment);
    void ShrinkMaxCustomerCapacity(int decrement);

    const Destination& QueuePoint(int position) const { return _queuePoints[PointIndex(position)]; } ///< the last for those beyond it
    const Destination& NextQueuePoint() const { return QueuePoint(NextPosition()); }                 ///< where the next newcomer will stand
    void SetQueuePoints(const Points& points);                                                       ///< whoever waits walks over
    void ShowMarkers(bool areShown) { _markers->SetActive(areShown); }

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    struct Entry { IQueueable* entity; int position; };

    static size_t PointIndex(int position) { return size_t(std::clamp(position, 0, kQueuePoints - 1)); }
    int NextPosition() const { return _queue.empty() ? 0 : _queue.back().position + 1; }
    std::vector<Entry>::const_iterator Find(const IQueueable* entity) const;
    void PlaceMarkers();

    std::vector<Entry> _queue; // nobody leaves the scene while they stand in it
    Points _queuePoints;
    Engine::Ref<Engine::Object> _markers; // one child for each point; not part of the counter, whose outline would include them
    int _maxCapacity = 0, _extendedCapacity = 0;
};
}
