#pragma once
#include "tests/world/TestWorld.h"
#include <map>

namespace Marrowby
{
/// Walks through everything that the interface shows: each panel with its tabs, the cards, the states of the HUD, the messages.
///
///     Tour(look).Walk();             // `look` is called wherever there is something new on the screen
///     Tour(look).Walk("Computer");   // only the stops whose names contain that
class Tour
{
public:
    using Visitor = std::function<void(const std::string& sight, TestWorld& world)>;
    /// `leave` is called at the end of each stop; the tour closes what it leaves open.
    explicit Tour(Visitor visit, Visitor leave = {}) : _visit(std::move(visit)), _leave(std::move(leave)) {}

    /// The test fails when a stop can't be reached, or when a whole tour leaves a panel of the game unseen.
    void Walk(std::string_view only = {});

    // For the stops
    TestWorld& World() { return *_world; }
    void Look(std::string_view detail = {}); ///< once it stands still
    void LookThroughTabs(const Engine::Component& panel, const std::string& path = {});
    void Press(std::string_view button);

private:
    void ClosePanels();
    void NotePanels();

    Visitor _visit, _leave;
    std::optional<TestWorld> _world;
    std::string _stop;
    std::map<std::string, bool> _wasPanelSeen;
};

/// One store of the tour, and what there is to see in it.
struct Leg
{
    struct Stop { const char* name; void (*go)(Tour& tour); };
    Engine::Tree (*scene)();
    void (*prepare)(Tour& tour) = nullptr;
    std::vector<Stop> stops;
    bool isNewPlayer = false;
};
const std::vector<Leg>& LegsOfTour();
}
