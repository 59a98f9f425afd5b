#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/game_ui/LocalizationType.h"

namespace Marrowby
{
/// Guides new players step by step, and speaks up when something is urgent.
class AlertSystem : public AbstractSingleton<AlertSystem>
{
public:
    bool CanShopOpenAlert() const { NOT_BUILT("the step that opens the store"); return false; } ///< that step is over
    void ShowUrgentZadozAlert(LocalizationType type) { NOT_BUILT("the assistant's messages"); } ///< one that is shown already is ignored
    void HideZadozAlert() { NOT_BUILT("the assistant's messages"); }

protected:
    void OnAwake() override {}
};
}
