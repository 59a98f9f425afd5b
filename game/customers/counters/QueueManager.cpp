/*
 * Keeps the order of a line apart from the numbers of the points where its members stand. Each
 * change edits the entries first, announces a new position with `OnQueuePositionUpdated`, and then
 * sends people off with `MoveTo`. Positions rise along the line but may have gaps when somebody
 * couldn't walk, and `ResetQueueAfterEntity` closes these. Calls to the entities can lead back
 * into this class, so entries shouldn't be held across them.
 */
#include "game/customers/counters/QueueManager.h"
#include "engine/core/Log.h"
#include "game/models/goods/CounterModel.h"

namespace Marrowby
{
bool QueueManager::Enqueue(IQueueable* entity, bool extend)
{
    if (extend) ExtendMaxCustomerCapacity(1);
    // Tested before the search for a duplicate, so a full line also answers false to somebody who
    // already stands in it.
    if (Count() >= MaxStandingCapacity()) return false;
    // A newcomer goes behind the last position, not to the number of people: after positions 0 and
    // 2 comes 3.
    if (Find(entity) == _queue.end()) _queue.push_back({entity, NextPosition()});
    UpdateQueue();
    return true;
}

void QueueManager::Dequeue()
{
    if (_queue.empty()) return;
    for (Entry& entry : _queue)
    {
        // Nobody behind a person who can't walk may move up either. With positions 0, 1, 2, 3 and
        // the third one stuck, the line becomes 0, 2, 3 once the first has gone.
        if (!entry.entity->CanMove()) break;
        entry.entity->OnQueuePositionUpdated();
        --entry.position;
    }
    _queue.erase(_queue.begin());
    UpdateQueue();
}

// The entity must be in the line, because erasing the end of a vector is undefined.
void QueueManager::Leave(IQueueable* entity)
{
    const auto left = _queue.erase(Find(entity));
    for (auto entry = _queue.begin() + (left - _queue.cbegin()); entry != _queue.end(); ++entry)
    {
        entry->entity->OnQueuePositionUpdated();
        --entry->position;
    }
    UpdateQueue();
}

void QueueManager::UpdateQueue()
{
    // A copy: anyone who is already there is told within the call, and may change the line.
    for (const Entry& entry : std::vector(_queue)) entry.entity->MoveTo(QueuePoint(entry.position));
    // Looked up in the line itself and not in the copy, since the moves above may have changed who
    // is first. The first one is told at each update, not just once.
    if (IQueueable* first = FirstEntity()) first->OnReachedFront();
}

void QueueManager::ResetQueueAfterEntity(IQueueable* entity)
{
    for (size_t i = size_t(Find(entity) - _queue.cbegin()); i < _queue.size(); ++i)
    {
        // Builds on the entry in front, which the previous round has already corrected: 0, 2, 4
        // becomes 0, 1, 2 when started from the second.
        const int expected = i == 0 ? 0 : _queue[i - 1].position + 1;
        if (std::exchange(_queue[i].position, expected) == expected) continue;
        Engine::Log::Info("Test => State is not the same => Walk");
        _queue[i].entity->OnQueuePositionUpdated();
    }
    UpdateQueue();
}

bool QueueManager::ExistNotMovableEntity() const
{
    return std::ranges::any_of(_queue, [](const Entry& entry) { return !entry.entity->CanMove(); });
}

int QueueManager::GetEntityPosition(const IQueueable* entity) const
{
    const auto found = Find(entity);
    return found == _queue.end() ? 0 : found->position;
}

bool QueueManager::IsEntityOnRightPosition(const IQueueable* entity) const
{
    const auto found = Find(entity);
    return found == _queue.end() || found->position != found - _queue.begin();
}

std::vector<QueueManager::Entry>::const_iterator QueueManager::Find(const IQueueable* entity) const
{
    return std::ranges::find(_queue, entity, &Entry::entity);
}

// Capacity

void QueueManager::UpdateMaxCustomerCapacity(int length)
{
    if (length > kQueuePoints) Engine::Log::Error("Max Customers Can't be more than total queue Points");
    _maxCapacity = std::min(length, kQueuePoints);
    PlaceMarkers();
}

void QueueManager::ExtendMaxCustomerCapacity(int increment)
{
    if (_maxCapacity + increment <= kQueuePoints) _extendedCapacity += increment;
}

void QueueManager::ShrinkMaxCustomerCapacity(int decrement)
{
    // Takes places from the extension alone unless the decrement exceeds the marked capacity: with
    // 4 marked and 2 extra, taking 3 leaves 4 and 0.
    if (_maxCapacity < decrement) _maxCapacity = _extendedCapacity = 0;
    else _extendedCapacity = std::max(_extendedCapacity - decrement, 0);
}

// Points and their markers

void QueueManager::SetQueuePoints(const Points& points)
{
    // The old points are kept for comparison, so that only people whose own point has changed set
    // off again.
    const Points before = std::exchange(_queuePoints, points);
    PlaceMarkers();
    for (const Entry& entry : std::vector(_queue))
    {
        const size_t index = PointIndex(entry.position);
        if (points[index] == before[index] || !entry.entity->CanMove()) continue;
        entry.entity->OnQueuePositionUpdated();
        entry.entity->MoveTo(points[index]);
    }
}

void QueueManager::Awake()
{
    _markers = Engine::World::Current().Create("Queue markers");
    for (int i = 0; i < kQueuePoints; ++i) _markers->Attach(BuildQueueMarker(i == 0));
    // Needed here because capacity or points may have been set before the markers existed, when
    // `PlaceMarkers` returns at once.
    PlaceMarkers();
}

void QueueManager::OnDestroy()
{
    if (_markers) _markers->Destroy();
}

void QueueManager::PlaceMarkers()
{
    if (!_markers) return;
    for (size_t i = 0; i < _queuePoints.size(); ++i)
    {
        const Destination& point = _queuePoints[i];
        Engine::Object* marker = _markers->Child(i);
        // Points that share a place, as at the end of a cramped line, show one marker instead of a
        // stack.
        marker->SetActive(int(i) < _maxCapacity && (i == 0 || point.place != _queuePoints[i - 1].place));
        marker->SetPose(point.Position(), Owner()->Rotation() * Engine::FromEuler({0, point.yaw.value_or(0), 0}));
    }
}
}
