#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/SettingsTypes.h"

namespace Engine
{
class Device;
}

namespace Marrowby
{
/// Decides at the start how much the device can handle. The settings keep the player's choices within that.
class DevicePerformanceManager : public AbstractSingleton<DevicePerformanceManager>
{
public:
    /// Without a forced tier, a rule made for phones detects it.
    explicit DevicePerformanceManager(std::optional<DeviceTier> forcedTier) : _forcedTier(forcedTier) {}

    static DeviceTier DetectDeviceTier(const Engine::Device& device);
    static void ApplySettings(DeviceTier tier);
    static bool AllowsShadows(DeviceTier tier);

protected:
    void OnAwake() override;

private:
    const std::optional<DeviceTier> _forcedTier;
};

/// Tells analytics when the system runs short of memory.
class MemoryAlert : public Engine::Component
{
protected:
    void Start() override;

private:
    void OnLowMemory();

    int _sessionLowAlertCount = 0;
};
}
