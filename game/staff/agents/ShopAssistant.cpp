/*
 * Walks the employee to a self checkout, or to the idle spot when the manager offers none, then
 * looks ten times a second whether a customer there can be assisted, until MustLeave ends the
 * loop.
 */
#include "game/staff/agents/ShopAssistant.h"
#include "engine/core/Log.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/SelfCashCounter.h"

namespace Marrowby
{
Engine::Routine ShopAssistant::Work()
{
    constexpr glm::vec3 kAssistantStandingSpot{-0.7f, 0, -1}; // beside the customer, away from the line
    constexpr float kLooksEvery = 0.1f;                       // seconds
    const Engine::Ref<SelfCashCounter> counter = CashCounterManager::Get().GetAvailableSelfCheckout();
    if (counter)
        co_await WalkTo({.place = kAssistantStandingSpot, .anchor = counter->Owner(), .yaw = 0}, WalkType::NormalWalk,
                        [this] { return MustLeave(); });
    else co_await GoToIdleSpot();
    while (!MustLeave())
    {
        MarkWorking();
        // A log line is all that follows, repeated on each look while the customer stays stuck.
        if (counter && counter->CanAssist()) Engine::Log::Info("EMS:: Customer Stuck at Counter");
        co_await Engine::Seconds(kLooksEvery);
    }
}
}
