/*
 * Runs the stops of each leg in a world of its own and hands what they show to the visitor. A stop
 * calls Look, which lets the screen settle, notes the visible panels and then calls the visitor.
 * Between stops all panels are closed, but the world stays.
 */
#include "tests/texts/Tour.h"
#include "engine/storage/Storage.h"
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"
#include <gtest/gtest.h>

namespace Marrowby
{
using namespace Engine;

void Tour::Walk(std::string_view only)
{
    // An empty `only` is found at the start of every name, so all stops are wanted then.
    const auto isWanted = [only](const Leg::Stop& stop) { return std::string_view(stop.name).find(only) != only.npos; };
    for (const Leg& leg : LegsOfTour())
    {
        if (std::ranges::none_of(leg.stops, isWanted)) continue;
        _world.reset();
        Storage::OpenInMemory();
        if (leg.isNewPlayer) _world.emplace(TestWorld::NewPlayer{}, leg.scene);
        else _world.emplace(leg.scene).WaitForSplash();
        if (leg.prepare) leg.prepare(*this);
        for (const Leg::Stop& stop : leg.stops)
        {
            if (!isWanted(stop)) continue;
            ClosePanels();
            _stop = stop.name;
            // A failing stop ends only itself; the next one goes on in the same world.
            try
            {
                stop.go(*this);
                if (_leave) _leave(_stop, *_world);
            }
            catch (const std::exception& error)
            {
                ADD_FAILURE() << _stop << ": " << error.what() << ". On the screen: " << testing::PrintToString(ShownTexts());
            }
        }
    }
    for (const auto& [panel, wasSeen] : _wasPanelSeen) EXPECT_TRUE(wasSeen || !only.empty()) << panel << " needs a stop";
}

void Tour::Look(std::string_view detail)
{
    _world->Advance(0.9);
    NotePanels();
    _visit(detail.empty() ? _stop : fmt::format("{} {}", _stop, detail), *_world);
}

/// Including the tabs within a tab.
void Tour::LookThroughTabs(const Component& panel, const std::string& path)
{
    const auto shownTabs = [&panel] {
        std::vector<Ref<Toggle>> tabs;
        WidgetOf(&panel)->VisitShown([&](Widget& widget) {
            if (auto* tab = dynamic_cast<Toggle*>(&widget); tab && tab->Parent()->Get<ToggleGroup>()) tabs.emplace_back(tab); });
        return tabs; };
    // Goes one row of tabs deeper per call. `outer` holds the tabs seen before the last switch, so
    // a tab missing from it belongs to an inner row. When none is new, the way is complete and is
    // looked at, as "/A/B" for tab B within A.
    const auto lookInto = [&](const auto& self, const std::vector<Ref<Toggle>>& outer, const std::string& way) -> void {
        const std::vector<Ref<Toggle>> shown = shownTabs();
        const auto isNew = [&](const Ref<Toggle>& tab) { return tab && std::ranges::count(outer, tab) == 0; };
        const auto first = std::ranges::find_if(shown, isNew);
        if (first == shown.end()) return Look(way);
        const Object* row = (*first)->Parent();
        for (const Ref<Toggle>& tab : shown)
        {
            if (!tab || tab->Parent() != row) continue;
            tab->SetOn(true);
            _world->Advance(0.1);
            self(self, shown, way + "/" + tab->name);
        } };
    lookInto(lookInto, {}, path);
}

void Tour::Press(std::string_view button)
{
    _world->Advance(0.5);
    Tap(button);
}

void Tour::ClosePanels()
{
    // Each pass resets the flag, so the loop ends after one that found nothing open.
    for (bool wasOpen = true; std::exchange(wasOpen, false); _world->Advance(0.4)) // one may bring up the next
        for (UIPanelBaseHandler* panel : Engine::World::Current().FindAll<UIPanelBaseHandler>())
            if (panel->IsPanelActive()) panel->ClosePanel(), wasOpen = true;
}

void Tour::NotePanels()
{
    // Closed panels get an entry too, which is how Walk knows the unseen ones. Panels of the same
    // class share one, and once true it stays true.
    for (const UIPanelBaseHandler* panel : Engine::World::Current().FindAll<UIPanelBaseHandler>(true))
        _wasPanelSeen[typeid(*panel).name()] |= panel->Owner()->IsActiveInHierarchy() && WidgetOf(panel)->Alpha() > 0;
}
}
