#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
struct LevelProgressionData;

/// Writes a remote level progression into the economy's tables, where it stays until the program ends.
class JsonTestEconomy : public AbstractSingleton<JsonTestEconomy>
{
public:
    /// The tables change after a second, and the store's computer shows it a second later.
    void InitializeWithFetchedValues(const LevelProgressionData& levelProgressionData);

protected:
    void OnAwake() override {}

private:
    Engine::Routine Apply(LevelProgressionData data);
};
}
