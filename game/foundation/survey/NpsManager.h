#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/survey/NpsPlayerData.h"
#include <memory>

namespace Marrowby
{
/// Asks players how they like the game.
class NpsManager : public AbstractSingleton<NpsManager>
{
public:
    void FetchSavedNPSData(std::shared_ptr<NpsPlayerData> data) { NOT_BUILT("the saved answers of the survey"); } ///< none: a new player

protected:
    void OnAwake() override {}
};
}
