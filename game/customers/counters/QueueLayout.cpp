#include "game/customers/counters/QueueLayout.h"
#include "engine/walking/WalkingGround.h"
#include "game/models/goods/CounterModel.h"
#include "game/store/fixtures/FloorPlan.h"

namespace Marrowby
{
namespace
{
constexpr float kFacingTheCounter = 90, kGlanceAtCashier = -25; // degrees; the second is relative to the person in front
constexpr float kElbowRoom = 0.7f, kDoorRoom = 1.1f;            // metres from others who wait, and from the entrance
constexpr float kOnGround = 0.02f;                              // metres
constexpr float kBends[] = {0, -30, 30, -60, 60, -90, 90, -120, 120, -150, 150, 180}; // degrees; left is away from the counter

float YawOf(const glm::vec3& way) { return glm::degrees(std::atan2(way.x, way.z)); }

bool IsFreeToWaitAt(const glm::vec3& place, const Engine::WalkingGround& ground, std::span<const glm::vec3> taken)
{
    return FloorPlan::SalesFloor().Contains(place) && glm::distance(place, Places::kShopEntryPoint) > kDoorRoom &&
           std::ranges::none_of(taken, [&](const glm::vec3& other) { return glm::distance(place, other) < kElbowRoom; }) &&
           ground.IsWalkable(place, kOnGround);
}

/// Where the next person stands, as close to that direction as there is room.
std::optional<glm::vec3> PlaceBehind(const glm::vec3& last, const glm::vec3& way, const Engine::WalkingGround& ground,
                                     std::span<const glm::vec3> taken)
{
    for (const float bend : kBends)
    {
        const glm::vec3 place = last + Engine::FromEuler({0, bend, 0}) * way;
        if (IsFreeToWaitAt(place, ground, taken) && ground.IsClear(place, last)) return place;
    }
    return std::nullopt;
}
}

QueueManager::Points StraightLine(Engine::Object& counter, CashCounterType type)
{
    using TillPlaces::kQueueStep;
    const bool isSelf = type == CashCounterType::Self;
    const glm::vec3 front = isSelf ? SelfCheckoutPlaces::kCustomer : TillPlaces::kCustomer;
    // At a till they wait along the belt, a little apart from the customer being served; at a self checkout, behind that customer.
    const glm::vec3 apart = isSelf ? glm::vec3(-0.25f, 0, 0) : glm::vec3(-0.1f, 0, 0.15f);
    const glm::vec3 step = isSelf ? glm::vec3(-kQueueStep, 0, 0) : glm::vec3(0, 0, kQueueStep);
    const float yaw = YawOf(-step) + (isSelf ? 0 : kGlanceAtCashier);

    QueueManager::Points points;
    points[0] = {.place = front, .anchor = &counter, .yaw = kFacingTheCounter, .isQueuePoint = true};
    for (size_t i = 1; i < points.size(); ++i)
        points[i] = {.place = front + apart + step * float(i), .anchor = &counter, .yaw = yaw, .isQueuePoint = true};
    return points;
}

QueueManager::Points FitLine(const QueueManager::Points& straight, const Engine::WalkingGround& ground, std::span<const glm::vec3> taken)
{
    const Engine::Object& counter = *straight[0].anchor;
    QueueManager::Points points = straight;

    glm::vec3 last = straight[0].Position();
    if (const auto reached = ground.NearestReachable(last, Places::kShopEntryPoint); reached && glm::distance(*reached, last) > kOnGround)
    {
        last = *reached;
        points[0].place = counter.ToLocal(last);
        points[0].yaw = YawOf(-points[0].place);
    }

    std::vector<glm::vec3> occupied(taken.begin(), taken.end());
    float bend = 0; // a line that has had to turn goes on in its new direction
    for (size_t i = 1; i < points.size(); ++i)
    {
        occupied.push_back(last);
        const glm::vec3 way = straight[i].Position() - straight[i - 1].Position();
        const std::optional<glm::vec3> place = PlaceBehind(last, Engine::FromEuler({0, bend, 0}) * way, ground, occupied);
        if (!place)
        {
            points[i] = points[i - 1];
            continue;
        }
        bend = YawOf(*place - last) - YawOf(way);
        last = *place;
        if (glm::distance(last, straight[i].Position()) < kOnGround) continue;
        points[i].place = counter.ToLocal(last);
        points[i].yaw = YawOf(points[i - 1].place - points[i].place);
    }
    return points;
}
}
