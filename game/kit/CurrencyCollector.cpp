/*
 * Sends pooled star icons from the middle of the collector to a counter and reports each landing.
 * Collect takes units from the front of the pool and starts them, and each one returns to the back
 * when its sequence ends. Start fills the pool, and endingPoint has to be set before the first
 * Collect.
 */
#include "game/kit/CurrencyCollector.h"
#include "engine/core/Random.h"
#include "engine/tween/Sequence.h"
#include "game/foundation/Range.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr int spawnCount = 20;
constexpr float kAround = 150; // canvas units
}

Node CurrencyUnit::Layout() { return Icon{.icon = "⭐", .size = 64}; }

// The whole way takes between 1.6 and 2.9 seconds, drawn anew for each unit, so they don't land in
// the order in which they started. The ending point is converted to the parent's space right here:
// a counter that moves later is not followed.
void CurrencyUnit::InitiateMovement(const Widget& endingPoint, std::function<void()> onLanded)
{
    Widget* rt = WidgetOf(this);
    rt->SetActive(true);
    rt->SetOffset({0, 0});
    rt->SetLocalScale(0);
    constexpr Range kTakeOff{0.3f, 0.7f}, kStay{0.1f, 0.5f}, kFlight{0.5f, 1}; // seconds
    const glm::vec2 scattered(Random::Float(-kAround, kAround), Random::Float(-kAround, kAround));
    // It swells for a moment where it comes to rest.
    Sequence(this)
        .Then(Tween::Offset(rt, scattered, kTakeOff.RandomInRange()))
        .Then(Tween::Scale(rt, 1.3f, 0.2f))
        .Then(Tween::Scale(rt, 0.9f, 0.2f))
        .Wait(kStay.RandomInRange())
        .Then(Tween::Offset(rt, rt->ParentWidget()->ToLocal(endingPoint.Centre()), kFlight.RandomInRange(), {.ease = Ease::InCubic}))
        .Then(Tween::Scale(rt, 1.4f, 0.15f))
        .Then(Tween::Scale(rt, 0, 0.15f))
        .Then([rt, onLanded = std::move(onLanded)] {
            // Switched off before the callback, which puts the unit back into the pool for the
            // next use.
            rt->SetActive(false);
            onLanded(); });
}

Node CurrencyCollector::Layout() { return Overlay{.width = kFill, .height = kFill, .as = &_poolContainer}; }

void CurrencyCollector::Start()
{
    for (int i = 0; i < spawnCount; ++i) _availableUnits.push_back(AddUnit());
}

CurrencyUnit* CurrencyCollector::AddUnit()
{
    Widget* unit = _poolContainer->Put(Made<CurrencyUnit>());
    unit->SetActive(false);
    return unit->Get<CurrencyUnit>();
}

void CurrencyCollector::Collect(int count, Action onMovementCompleted)
{
    // Without units nothing would ever land, so the completion is called at once.
    if (count <= 0) return onMovementCompleted();
    // `left` belongs to this one call, so gains that overlap complete separately.
    // _movedCurrencyUnits runs on through all calls: after 3 units and then 2 more, the event has
    // carried 0, 1, 2, 3, 4.
    const auto landed = [this, left = std::make_shared<int>(count), onCompleted = std::move(onMovementCompleted)](CurrencyUnit* unit) {
        _availableUnits.push_back(unit);
        onOneCurrencyMoved.Raise(_movedCurrencyUnits++);
        if (--*left == 0) onCompleted(); };
    for (int i = 0; i < count; ++i)
    {
        // The pool grows when it runs dry and keeps the additions: 25 units at once with 20 in the
        // pool make five more.
        if (_availableUnits.empty()) _availableUnits.push_back(AddUnit());
        CurrencyUnit* unit = _availableUnits.front();
        _availableUnits.erase(_availableUnits.begin());
        unit->InitiateMovement(*endingPoint, [landed, unit] { landed(unit); });
    }
}
}
