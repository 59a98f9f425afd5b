#pragma once
#include "engine/core/Fields.h"
#include <string>

namespace Marrowby
{
/// What a test gave new players. It is only reported: new players start with the balances that Prefs names.
struct StartingCurrenciesConfig
{
    std::string testName, testVariant;
    float startingCash = 40;
    int startingEnergy = 100;
    ENGINE_FIELDS(testName, testVariant, startingCash, startingEnergy)
};
}
