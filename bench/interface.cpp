// What the interface costs per frame, without drawing.
#include "engine/Application.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Panel.h"
#include <benchmark/benchmark.h>

using namespace Engine;

namespace
{
/// About as rich as the market: 24 cards in a list.
class Shelves : public Component
{
public:
    Node Layout()
    {
        return Card{.title = "Market", .icon = "🛒", .width = kFill, .height = kFill}(
            ScrollGrid{}(Each(std::vector<int>(24), [this](int, int i) {
                // All cards bind the same price, so it ends up at the one built last. The
                // benchmarks below change that single text.
                return Column{.look = Surface::Well, .width = 286, .padX = 18, .padY = 18}(
                    Icon{.icon = "🍎", .size = 112}, Label{.term = "Apples " + std::to_string(i)},
                    Label{.term = "$8.40", .role = TextRole::Price, .as = &price},
                    PushButton{.term = "Add", .press = [] {}}); })));
    }
    Ref<Text> price; // of the last card
};

struct Shop
{
    // Has to stay above canvas: members are initialised in this order, and the canvas is attached
    // to the current world.
    Application app;
    Canvas* canvas = World::Current().Attach(std::make_unique<Canvas>());
    std::vector<Shelves*> panels;

    explicit Shop(int count) { for (int i = 0; i < count; ++i) panels.push_back(AddPanel<Shelves>(*canvas)); }
    // Collects the quads into a fresh list on each call. Their number is returned so that a
    // benchmark has a result to keep or report.
    size_t Draw()
    {
        DrawList list(Interface::Current().Texts(), 1280, 720);
        Interface::Current().Draw(list);
        return list.Quads().size();
    }
};

// The panels are never activated here, so the run with 40 minus the run with 0 is what hidden ones
// add to a frame.
void FrameWithHiddenPanels(benchmark::State& state)
{
    Shop shop(int(state.range(0)));
    for (auto _ : state)
    {
        shop.app.Frame(1 / 60.0);
        benchmark::DoNotOptimize(shop.Draw());
    }
}
BENCHMARK(FrameWithHiddenPanels)->Arg(0)->Arg(40);

void BuildPanel(benchmark::State& state)
{
    Shop shop(0);
    for (auto _ : state) AddPanel<Shelves>(*shop.canvas);
}
// Each round leaves one more panel on the same canvas, so the number of rounds is fixed: it bounds
// the growth and keeps runs comparable.
BENCHMARK(BuildPanel)->Iterations(500);

/// The layout is up to date: only the quads are rebuilt.
void DrawOpenPanel(benchmark::State& state)
{
    Shop shop(1);
    shop.panels[0]->Owner()->SetActive(true);
    size_t quads = 0;
    for (auto _ : state) quads = shop.Draw();
    state.counters["quads"] = double(quads);
}
BENCHMARK(DrawOpenPanel);

/// A number changes every frame, among texts that were shown before.
void DrawWithAKnownText(benchmark::State& state)
{
    Shop shop(1);
    shop.panels[0]->Owner()->SetActive(true);
    int i = 0;
    const auto frame = [&] {
        // Goes round a hundred texts: "$1" to "$99", then "$0".
        shop.panels[0]->price->SetText("$" + std::to_string(++i % 100));
        return shop.Draw(); };
    // One full round shows each of the hundred texts once, so the timed loop meets only known
    // ones.
    for (int warm = 0; warm < 100; ++warm) frame();
    // Read after the warm-up, so that the counter holds only what was shaped in the timed loop. It
    // is a total for all iterations, not a number per frame.
    const int before = Interface::Current().Texts().ShapedCount();
    for (auto _ : state) benchmark::DoNotOptimize(frame());
    state.counters["laid out"] = Interface::Current().Texts().ShapedCount() - before;
}
BENCHMARK(DrawWithAKnownText);

/// The same with numbers that were never shown.
void DrawWithANewText(benchmark::State& state)
{
    Shop shop(1);
    shop.panels[0]->Owner()->SetActive(true);
    int i = 0;
    for (auto _ : state)
    {
        // Without the remainder the number keeps growing, so no text comes twice within a run.
        shop.panels[0]->price->SetText("$" + std::to_string(++i));
        benchmark::DoNotOptimize(shop.Draw());
    }
}
BENCHMARK(DrawWithANewText);
}

BENCHMARK_MAIN();
