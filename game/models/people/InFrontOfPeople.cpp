/*
 * Keeps a list of the enabled parts that cover people, and works out their areas on the screen
 * when asked. Widgets know their area; for a thing in the store it is the box around its projected
 * corners.
 */
#include "game/models/people/InFrontOfPeople.h"
#include "engine/visual/Camera.h"

namespace Marrowby
{
namespace
{
// Holds bare pointers, so whoever is switched on must leave the list when switched off.
std::vector<const InFrontOfPeople*> inFrontOfPeople;
}

void InFrontOfPeople::OnEnable() { inFrontOfPeople.push_back(this); }
void InFrontOfPeople::OnDisable() { std::erase(inFrontOfPeople, this); }

std::vector<Engine::Rect> InFrontOfPeople::Areas()
{
    std::vector<Engine::Rect> areas;
    for (const InFrontOfPeople* part : inFrontOfPeople)
        if (const auto* widget = dynamic_cast<const Engine::Widget*>(part->Owner()); !widget || IsSeen(*widget)) areas.push_back(part->Area());
    return areas;
}

Engine::Rect InFrontOfPeople::Area() const
{
    if (const auto* widget = dynamic_cast<const Engine::Widget*>(Owner())) return widget->Area();
    // A thing in the store needs a live camera here.
    const Engine::Camera& camera = *Engine::Camera::Live();
    // Starts inside out, so that the first corner sets both ends.
    Engine::Rect area{glm::vec2(std::numeric_limits<float>::max()), glm::vec2(std::numeric_limits<float>::lowest())};
    for (const glm::vec2 corner : {glm::vec2(-1, -1), {-1, 1}, {1, -1}, {1, 1}})
    {
        const glm::vec2 seen(camera.WorldToScreen(Owner()->ToWorld(glm::vec3(_size / 2.0f * corner, 0))));
        area = {glm::min(area.low, seen), glm::max(area.high, seen)};
    }
    return area;
}

bool IsSeen(const Engine::Widget& part)
{
    if (!part.IsActiveInHierarchy()) return false;
    // A single hidden or flattened parent is enough to hide the part.
    for (const Engine::Widget* widget = &part; widget; widget = widget->ParentWidget())
        if (widget->Alpha() == 0 || widget->LocalScale().y == 0) return false;
    return true;
}
}
