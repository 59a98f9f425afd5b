#pragma once
#include "engine/core/Fields.h"
#include <string>

namespace Marrowby
{
/// What a test gave new players. Only reported: they really start with the balances given in Prefs.
struct StartingCurrenciesConfig
{
    std::string testName, testVariant;
    float startingCash = 40;
    int startingEnergy = 100;
    ENGINE_FIELDS(testName, testVariant, startingCash, startingEnergy)
};
}
