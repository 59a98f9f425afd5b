#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"
#include "game/live_ops/FreeGoodsUiHandler.h"

namespace Marrowby
{
/// Goods that the player gets for nothing once a day.
class FreeGoodsManager : public AbstractSingleton<FreeGoodsManager>
{
public:
    SceneRef<FreeGoodsUiHandler> freeGoodsUiHandler;

protected:
    void OnAwake() override {}
};
}
