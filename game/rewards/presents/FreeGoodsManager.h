#pragma once
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
class FreeGoodsRewardHandler;
class FreeGoodsUiHandler;

/// Puts up the stand with free goods at the kerb, and takes it away for a while once they are claimed.
class FreeGoodsManager : public AbstractSingleton<FreeGoodsManager>
{
public:
    static const FreeGoodsAbTest& Test(); ///< inactive until the records are there
    void InitializeAfterTimer();          ///< after a claim

    // Their scene sets them.
    Engine::Ref<FreeGoodsUiHandler> freeGoodsUiHandler;
    Engine::Ref<FreeGoodsRewardHandler> freeGoodsRewardHandler;

protected:
    void OnAwake() override {}
    void Update() override;

private:
    void ShowStand(bool isShown);

    float _respawnTimer = 0; // seconds
};
}
