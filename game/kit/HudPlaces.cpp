/*
 * Keeps parts of the HUD from covering each other, in two ways. Messages at the bottom centre
 * register under their rank, and each one moves up past the visible ones of lower rank. For other
 * things, the widget tree is reduced to a list of rectangles, and a search finds the nearest point
 * outside them.
 */
#include "game/kit/HudPlaces.h"
#include "engine/time/Time.h"
#include "engine/ui/Panel.h"
#include "game/models/people/InFrontOfPeople.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kBetweenMessages = 28;  // canvas units; room for the name of a key below a button
constexpr float kYieldingSpeed = 1200;  // canvas units a second

void AddTakenPlaces(const Widget& part, const Widget* except, std::vector<Rect>& places)
{
    // A part that is switched off, transparent or flattened is skipped with everything inside it.
    if (&part == except || !part.IsActive() || part.Alpha() == 0 || part.LocalScale().y == 0 || dynamic_cast<const WorldPin*>(&part)) return;
    // A part with a look or a picture counts as one rectangle and its children aren't visited;
    // only bare containers are searched further.
    if (part.Look() != Surface::None || dynamic_cast<const Image*>(&part)) return places.push_back(part.Area());
    for (int i = 0; i < int(part.ChildCount()); ++i)
        if (const auto* child = dynamic_cast<const Widget*>(part.Child(i))) AddTakenPlaces(*child, except, places);
}

class YieldsUpwards : public Component
{
public:
    explicit YieldsUpwards(BottomMessage message) : _rank(size_t(message)) {}

protected:
    void Awake() override { s_parts[_rank] = WidgetOf(this); }

    void LateUpdate() override
    {
        float free = kAboveBanner.y;
        // Hidden parts take no room. If only one part 96 high is shown before this one, it stands
        // at 100 + 96 + 28 = 224.
        for (size_t rank = 0; rank < _rank; ++rank)
            if (s_parts[rank] && IsSeen(*s_parts[rank])) free += s_parts[rank]->Size().y + kBetweenMessages;

        Widget* part = WidgetOf(this);
        const float now = part->Offset().y, step = kYieldingSpeed * Time::Delta();
        // Limits the move to 1200 units a second, which is 20 in a frame of 1/60 s, and never
        // overshoots the goal.
        part->SetOffset({0, _wasSeen ? std::clamp(free, now - step, now + step) : free});
        _wasSeen = IsSeen(*part);
    }

    void OnDisable() override { _wasSeen = false; }

private:
    static inline Ref<Widget> s_parts[size_t(BottomMessage::Count)];
    const size_t _rank;
    bool _wasSeen = false; // otherwise it appears at its place
};
}

Node AtBottomCentre(BottomMessage message, Node part)
{
    part->Add<YieldsUpwards>(message);
    return At{kBottom, kAboveBanner}(std::move(part));
}

std::vector<Rect> TakenPlaces(const Widget& hud, const Widget* except)
{
    std::vector<Rect> places;
    AddTakenPlaces(hud, except, places);
    return places;
}

/// Its column and its row are the wanted point's own, or run along a side of something in the way.
glm::vec2 NearestFreePlace(const glm::vec2& wanted, float distance, const Rect& room, std::vector<Rect> taken)
{
    std::vector<float> columns{wanted.x}, rows{wanted.y};
    for (Rect& place : taken)
    {
        // Growing the rectangles by the distance reduces the question to whether a point lies
        // outside them. The list is a copy, so the caller's stays as it was.
        place = {place.low - distance, place.high + distance};
        // The high side is used as it is, which relies on Contains counting that edge as outside.
        columns.insert(columns.end(), {place.low.x - 1, place.high.x});
        rows.insert(rows.end(), {place.low.y - 1, place.high.y});
    }
    std::optional<glm::vec2> nearest;
    for (const float x : columns)
        for (const float y : rows)
        {
            // Clamping can push a point into a taken place, so the test has to come after it.
            const glm::vec2 point = glm::clamp({x, y}, room.low, room.high);
            // The wanted point comes first, so nothing can replace it if it is free and in the
            // room.
            if (nearest && glm::distance(point, wanted) >= glm::distance(*nearest, wanted)) continue;
            if (std::ranges::none_of(taken, [&](const Rect& place) { return place.Contains(point); })) nearest = point;
        }
    return nearest.value_or(wanted);
}
}
