/*
 * Keeps the change on the counter as a list of thrown notes and coins and a pool of idle ones, and
 * moves pieces between the two. A piece joins or leaves the thrown list at once, while its flight
 * still runs, so the count, the sum and `onChanged` don't wait for the animation. It returns to
 * the pool only when it has landed.
 */
#include "game/customers/till/ChangeTray.h"
#include "game/customers/counters/CurvedFlight.h"
#include "game/customers/till/TillRules.h"
#include "game/foundation/Extensions.h"
#include "game/models/goods/CounterModel.h"
#include "game/models/goods/MoneyModel.h"

namespace Marrowby
{
namespace
{
constexpr glm::vec3 kThrowStartPoint{0.5f, kCounterHeight + 0.1f, 0.05f}; // where the open drawer is seen
constexpr float kThrowSpeed = 4, kCollectSpeed = 1.6f, kThrowHeight = 0.22f; // m/s; metres
constexpr float kStackStep = 0.002f, kMostTurn = 14;                         // metres; degrees

// Notes to the left, coins to the right: neither hides the other.
struct Heap { glm::vec3 middle; float spread, scale; }; // coins are larger than life, to be seen from the till
// Along z the middles of the notes lie between -0.052 and -0.028 and those of the coins between
// 0.05 and 0.12, which leaves at least 0.078 m between them.
constexpr Heap kNoteHeap{{0, 0.004f, -0.04f}, 0.012f, 0.9f}, kCoinHeap{{0, 0.004f, 0.085f}, 0.035f, 1.35f};
}

void ChangeTray::ThrowCurrencyProp(CurrencyPanelButtonType type)
{
    using Engine::Random::Float;
    const Engine::Object& counter = *Owner();
    const Heap& heap = IsCoin(int(type)) ? kCoinHeap : kNoteHeap;
    // Counted before the new piece joins the list: the first lies at 0, the sixth 0.01 m higher.
    glm::vec3 off(0, kStackStep * float(_thrownCurrencyProps.size()), 0);
    for (float* side : {&off.x, &off.z}) *side = Float(-heap.spread, heap.spread);
    const glm::quat turn = counter.Rotation() * Engine::FromEuler({0, 90 + Float(-kMostTurn, kMostTurn), 0});

    Engine::Object* money = _thrownCurrencyProps.emplace_back(TakeFromPool(type)).object.Get();
    money->SetLocalPosition(kThrowStartPoint);
    money->SetLocalScale(heap.scale);
    FlyOnCurve(money, counter.ToWorld(TillPlaces::kDish + heap.middle + off), turn, {.speed = kThrowSpeed, .height = kThrowHeight});
    onChanged.Raise();
}

void ChangeTray::UndoLastThrownCurrencyProp()
{
    if (_thrownCurrencyProps.empty()) return;
    // The flight keeps its own copy of the entry, so the entry can be dropped right after.
    FlyAway(_thrownCurrencyProps.back(), Owner()->ToWorld(kThrowStartPoint), kThrowSpeed);
    _thrownCurrencyProps.pop_back();
    onChanged.Raise();
}

void ChangeTray::RemoveCash(const glm::vec3& collectedAt)
{
    for (const CurrencyProp& prop : std::exchange(_thrownCurrencyProps, {})) FlyAway(prop, collectedAt, kCollectSpeed);
    onChanged.Raise();
}

float ChangeTray::GivenCashChange() const
{
    float sum = 0;
    // Rounded after each piece, because most cents have no exact float: ten times 0.1 would add up
    // to 1.0000001.
    for (const CurrencyProp& prop : _thrownCurrencyProps) sum = RoundOff(sum + CashValue(prop.currencyType), 2);
    return sum;
}

ChangeTray::CurrencyProp ChangeTray::TakeFromPool(CurrencyPanelButtonType type)
{
    const auto idle = std::ranges::find(_pooledCurrencyProps, type, &CurrencyProp::currencyType);
    if (idle == _pooledCurrencyProps.end()) return {type, Owner()->Attach(BuildMoney(int(type)))};
    // A copy, since `erase` makes `idle` invalid.
    const CurrencyProp prop = *idle;
    _pooledCurrencyProps.erase(idle);
    prop.object->SetActive(true);
    return prop;
}

void ChangeTray::FlyAway(const CurrencyProp& prop, const glm::vec3& to, float speed)
{
    Engine::Object* money = prop.object.Get();
    // The piece may still be on its way into the dish, and that flight would pull against the new
    // one.
    Engine::Tween::StopAll(money);
    FlyOnCurve(money, to, money->Rotation(), {.speed = speed, .height = kThrowHeight / 2}).Then([this, prop] {
        prop.object->SetActive(false);
        _pooledCurrencyProps.push_back(prop); });
}
}
