#pragma once
#include "engine/objects/Component.h"
#include "engine/objects/Object.h"

namespace Marrowby
{
class DevPanel;

/// The cheats of Test builds: the entries of the developers' panel, and the amounts and switches that they remember until the scene ends.
class DevCheatsManager : public Engine::Component
{
public:
    explicit DevCheatsManager(Engine::Object* fpsCounter) : _fpsCounter(fpsCounter) {}

    void AddEntriesTo(DevPanel& panel);

private:
    // DevCheatsManagerEntries.cpp
    void AddProgression(DevPanel& panel);
    void AddGameplay(DevPanel& panel);

    void DevToolLevelUp(); ///< completes as many levels as were typed; 0 goes back to the beginning of the current one
    static void LevelUp();
    static void Level50();
    void ToggleAds();
    void ToggleSpeed();
    static void RefillTrolley();
    Engine::Routine ChangeAllLanguages();

    // Each call brings the next kinds, until all have been delivered.
    void DeliverProducts(); ///< that the store's licences allow
    void DeliverRacks();
    void DeliverExtras();         ///< decorations, a film, and a counter or an arcade machine
    static void DeliverTrolley(); ///< batteries, and a stand while the store has none

    const Engine::Ref<Engine::Object> _fpsCounter;
    int _devAddCashAmount = 10000, _devRemoveCashAmount = 500, _devAddEnergyAmount = 10000, _devRemovedEnergyAmount = 500;
    int _devAddXp = 100, _devAddLevel = 1, _devSkipHoursCount = 1;
    bool _hidesAds = false, _devToggleGameSpeed = false, _fpsStatus = false;
    size_t _products = 0, _racks = 0, _extras = 0; // delivered so far
};
}
