#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Decides when advertisements are shown.
class AdsManager : public AbstractSingleton<AdsManager>
{
public:
    void HideAndBlockBanner() { NOT_BUILT("the banner"); }
    void ShowAndAllowBanner() { NOT_BUILT("the banner"); }

protected:
    void OnAwake() override {}
};
}
