// How much faster than real time the game runs without a window, while nobody shops: bench-speed [MINUTES]
#include "engine/Application.h"
#include "engine/core/Log.h"
#include "game/foundation/Prefs.h"
#include "game/scene/GameScene.h"
#include <cstdio>
#include <cstdlib>
#include <ctime>

int main(int count, char** arguments)
{
    constexpr double kWanted = 300;
    const double seconds = 60 * (count > 1 ? std::atof(arguments[1]) : 10);
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    Marrowby::Prefs::SetShopIsOpened(true); // the day's clock runs
    Engine::Application app;
    Engine::World::Current().LoadScene(Marrowby::BuildGameScene);
    app.Advance(10); // the splash is over
    const std::clock_t before = std::clock(); // processor time: others may use the machine
    app.Advance(seconds);
    const double taken = double(std::clock() - before) / CLOCKS_PER_SEC;
    std::printf("%.0f times real time, %.1f us a frame (wanted: at least %.0f times)\n", seconds / taken, taken / seconds / 60 * 1e6, kWanted);
    return seconds / taken >= kWanted ? 0 : 1;
}
