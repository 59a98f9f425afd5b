#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// The developers' tools, by keys: F1 cash, F2 experience, F3 a level, F4 an hour of the store's day, F5 to F8 deliveries, F9 energy,
/// F10 the store's looks. Their object is switched on in test builds only.
class DevCheatsManager : public Engine::Component
{
public:
    void AddCash();
    void AddEnergy();
    void AddXP();
    void DevToolLevelUp(); ///< completes the present level
    void SkipShopHours();
    void OpenLooks(); ///< without the computer and its service
    void SkipTutorial();

    // Each call brings the next kinds, until all have come.
    void DeliverProducts(); ///< that the store's licences allow
    void DeliverRacks();
    void DeliverTrolley(); ///< batteries, and a stand while the store has none
    void DeliverExtras();  ///< decorations, a film, and a counter or an arcade machine

protected:
    void Update() override;

private:
    size_t _products = 0, _racks = 0, _extras = 0; // that were delivered
};
}
