// What the market costs the main thread when it opens with everything on sale, and while it scrolls: bench-market
#include "bench/Gauges.h"
#include "engine/Application.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Tap.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/computer/ShopMarketPanel.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/guide/FirstDay.h"
#include "game/kit/SplashScreenManager.h"
#include "game/play/UIManager.h"
#include "game/scene/GameScene.h"
#include <thread>

using namespace Engine;
using namespace Marrowby;

namespace
{
// Only the percentage in the last line is measured against this; a longer frame does not make the
// program fail.
constexpr double kGoal = 16; // ms
constexpr int kFrames = 120;

/// Builds frames up to their quads, each after a step of the player; returns the longest.
double Measure(Application& app, const char* what, const std::function<void(int)>& step)
{
    double longest = 0, sum = 0;
    // Taken before the first step, so that the last column shows how many arrivals this one
    // measurement caused.
    const uint32_t arrivals = World::Current().Arrivals();
    for (int frame = 0; frame < kFrames; ++frame)
    {
        const double began = ThreadTime();
        step(frame);
        app.Frame(1 / 60.0);
        DrawList list(Interface::Current().Texts(), 1280, 720);
        Interface::Current().Draw(list);
        // Read before the sleep below, so the pause for the workers is in neither the longest time
        // nor the mean.
        const double took = ThreadTime() - began;
        longest = std::max(longest, took);
        sum += took;
        std::this_thread::sleep_for(std::chrono::milliseconds(16)); // pictures come from workers, which need some time
    }
    fmt::print("{:<22}{:8.2f}{:8.2f}{:8}\n", what, longest, sum / kFrames, World::Current().Arrivals() - arrivals);
    return longest;
}

// Raises the level to the highest and buys the licences for products and services, so that the
// market has its full range to list.
void UnlockEverything()
{
    ShopDataManager& economy = ShopDataManager::Get();
    Prefs::SetUserLevel(economy.GetShopMaxLevel());
    for (int licence = 0; licence < economy.GetItemLicenseCount(); ++licence) economy.ProductLicensePurchased(licence);
    for (const ServicesType service : {ServicesType::Storage, ServicesType::RackVariation, ServicesType::SelfCheckout})
        economy.SetServiceLicensePurchased(service, true);
}
}

int main()
{
    Application app;
    FirstDay::MarkAsDone();
    World::Current().LoadScene([] { return BuildGameScene(); });
    // Loading goes on over several frames, so frames are run until the splash screen is gone. At
    // least one runs in any case.
    do app.Frame(1 / 60.0);
    while (SplashScreenManager::Instance());
    UnlockEverything();
    // Lets the effects of unlocking settle before anything is timed.
    app.Advance(2);

    IShopExperience& computer = UIManager::Get().shopExperienceManager->GetShopExperience();
    ShopMarketPanel* market = UIManager::Get().shopMarketPanel.Get();
    // Makes a step that acts in frame 0 alone. The other 119 frames show what the press still
    // costs afterwards.
    const auto once = [](Action press) { return [press](int frame) { if (frame == 0) press(); }; };
    // Moves each scroll view shown in the market evenly from 0 in the first frame to 119 / 119 = 1
    // in the last, so the whole list passes by.
    const auto scroll = [market](int frame) {
        WidgetOf(market)->VisitShown([frame](Widget& widget) {
            if (auto* list = dynamic_cast<ScrollView*>(&widget)) list->SetPosition(float(frame) / (kFrames - 1)); }); };

    fmt::print("{:<22}{:>8}{:>8}{:>8}\n", "ms a frame", "longest", "mean", "built");
    // These two print their rows but stay out of the verdict, which is about the market only.
    Measure(app, "warming up", [](int) {});
    Measure(app, "the store alone", [](int) {});
    // The order matters, as each step works on what the one before left open. Expressions in a
    // braced list run from left to right; as plain function arguments they could run in any order.
    const double longest = std::max({
        Measure(app, "opening", once([&computer] { computer.OpenShopPanel(ShopPanelType::Market); })),
        Measure(app, "scrolling products", scroll),
        Measure(app, "opening furniture", once([market] { Tap(market, "MarketFurniture"); })),
        Measure(app, "scrolling furniture", scroll)});
    // A longest frame of 12 ms gives 100 * 12 / 16 = 75 %.
    fmt::print("The longest frame takes {:.0f} % of the {} ms that it may.\n", 100 * longest / kGoal, kGoal);
}
