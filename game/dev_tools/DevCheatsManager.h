#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// The developers' tools, by keys: F1 cash, F2 experience, F3 a level, F4 an hour of the store's day. Their object is switched on in
/// test builds only.
class DevCheatsManager : public Engine::Component
{
public:
    void AddCash();
    void AddXP();
    void DevToolLevelUp(); ///< completes the present level
    void SkipShopHours();

protected:
    void Update() override;
};
}
