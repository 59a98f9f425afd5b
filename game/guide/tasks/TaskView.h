#pragma once
#include "game/foundation/StatsTypes.h"
#include <string>

namespace Marrowby
{
/// A task pays in one currency only.
struct TaskReward
{
    enum class Currency : uint8_t { None, Cash, Energy, Xp } currency = Currency::None;
    int amount = 0;

    void Pay(DayBasedStatsType cashTotal, DayBasedStatsType energyTotal) const; ///< and adds it to these totals
    const char* Icon() const;
    std::string Text() const; ///< "$40"
    friend bool operator==(const TaskReward&, const TaskReward&) = default;
};

/// In the order in which the cards stand.
enum class TaskState : uint8_t { Completed, InProgress, Claimed };

/// What a card shows of a task of either tab.
struct TaskView
{
    int number; ///< identifies it within its tab
    std::string icon, name, description;
    std::string subject = {}; ///< the term of its product or rack
    float target, progress, progressMaxValue;
    TaskReward reward;
    TaskState state;
    bool isMechanic = false; ///< those stand apart, before the others
    friend bool operator==(const TaskView&, const TaskView&) = default;
};
}
