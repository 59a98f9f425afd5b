#pragma once
#include <string_view>

namespace Marrowby
{
/// What kind of player the shopkeeper is.
struct Habit
{
    std::string_view name;
    float boxesInReserve; ///< the price of that many boxes is never spent on growth
    enum class Markup { Never, WithSpareEnergy, Always } markup; ///< always: before services and the day's extra income
    double hesitation;    ///< seconds before each press
    float forgetfulness;  ///< the chance that a finished chore is left alone for a minute, or the extra income missed
    bool trades = false;  ///< turns energy and advertisements into whatever pays: cash, refills, training
};

constexpr Habit kHabits[] = {
    {.name = "steady", .boxesInReserve = 2, .markup = Habit::Markup::WithSpareEnergy, .hesitation = 0.25, .forgetfulness = 0},
    {.name = "careful", .boxesInReserve = 5, .markup = Habit::Markup::WithSpareEnergy, .hesitation = 0.4, .forgetfulness = 0},
    {.name = "greedy", .boxesInReserve = 1, .markup = Habit::Markup::Always, .hesitation = 0.15, .forgetfulness = 0},
    {.name = "forgetful", .boxesInReserve = 2, .markup = Habit::Markup::Never, .hesitation = 0.4, .forgetfulness = 0.3f},
    {.name = "trader", .boxesInReserve = 2, .markup = Habit::Markup::WithSpareEnergy, .hesitation = 0.25, .forgetfulness = 0,
     .trades = true},
};
}
