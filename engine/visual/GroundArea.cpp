/*
 * Keeps a short list of rectangles by joining a new one with a neighbour or, when the list is
 * full, with the one that grows least by it.
 */
#include "engine/visual/GroundArea.h"
#include <algorithm>

namespace Engine
{
void NoteArea(std::vector<GroundArea>& areas, const GroundArea& area)
{
    constexpr size_t kMost = 8;
    constexpr float kNeighbourly = 1; // metres
    const auto size = [](const GroundArea& a) { return (a.high.x - a.low.x) * (a.high.y - a.low.y); };
    auto joined = std::ranges::find_if(areas, [near = area.Grown(kNeighbourly)](const GroundArea& a) { return a.Touches(near); });
    if (joined == areas.end() && areas.size() == kMost)
        joined = std::ranges::min_element(areas, {}, [&](const GroundArea& a) { return size(a.With(area)) - size(a); });
    if (joined == areas.end()) return areas.push_back(area);
    const GroundArea both = joined->With(area); // may reach others now
    areas.erase(joined);
    // One area was taken out before, so the list gets shorter with each round and this ends.
    NoteArea(areas, both);
}
}
