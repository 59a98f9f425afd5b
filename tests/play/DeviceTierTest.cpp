/*
 * Pins down how memory, graphics memory and cores choose a device's tier, first by asking the
 * detection directly, then by starting a whole world on a computer with six cores. The second test
 * sets the device and the stored preferences before it creates the world, because the start must
 * find them in place.
 */
#include "engine/services/Services.h"
#include "engine/visual/Sky.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/play/DevicePerformanceManager.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
TEST(DeviceTierTest, MemoryGraphicsAndCoresDecide)
{
    using enum DeviceTier;
    // The rows sit on the borders: 2048 of memory is Low and 2049 is Mid, 4096 is still Mid and
    // 4097 can be High. Graphics of 512 or six cores pull a device with plenty of memory down to
    // Low.
    const struct { int memory, graphics, cores; DeviceTier tier; } rows[] = {
        {2048, 1024, 8, Low}, {2049, 1024, 8, Mid}, {4096, 1024, 8, Mid}, {4097, 513, 8, High}, {8192, 512, 8, Low}, {6144, 2048, 6, Low}};
    Engine::Device device;
    for (const auto& row : rows)
    {
        device.memoryMegabytes = row.memory;
        device.graphicsMegabytes = row.graphics;
        device.cores = row.cores;
        EXPECT_EQ(DevicePerformanceManager::DetectDeviceTier(device), row.tier) << row.memory << " " << row.graphics << " " << row.cores;
    }
}

TEST(DeviceTierTest, AComputerWithSixCoresKeepsItsShadowsAndCountsWarningsOfLowMemory)
{
    Engine::LocalServices& services = Engine::LocalServices::Current();
    services.device.cores = 6;
    // A stored Low must give way to High at the start, without costing the player the shadows.
    Prefs::SetDeviceTier(DeviceTier::Low);
    Prefs::SetShadowsEnabled(true);
    TestWorld world;
    world.WaitForSplash();
    EXPECT_EQ(Prefs::DeviceTier(), DeviceTier::High);
    EXPECT_TRUE(Engine::Sun::Live()->shadows);

    services.device.onLowMemory.Raise();
    services.device.onLowMemory.Raise();
    // Looks at the latest line only, whose count of 2 shows that the warnings add up.
    EXPECT_THAT(services.events.lines.back(), testing::HasSubstr("dev_logs_memAlert (alretCount: 2"));
}
}
