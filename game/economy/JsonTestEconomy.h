#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
struct LevelProgressionData;

/// Writes a level progression from outside into the economy's tables. It holds until the program ends.
class JsonTestEconomy : public AbstractSingleton<JsonTestEconomy>
{
public:
    /// The tables change after a second, the store's computer shows them after another.
    void InitializeWithFetchedValues(const LevelProgressionData& levelProgressionData);

protected:
    void OnAwake() override {}

private:
    Engine::Routine Apply(LevelProgressionData data);
};
}
