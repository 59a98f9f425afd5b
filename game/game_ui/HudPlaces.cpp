/*
 * Stacks the parts at the bottom centre so that they don't cover each other. Each registers under
 * its rank on waking, and every frame it adds up the visible parts below it to find its own
 * height.
 */
#include "game/game_ui/HudPlaces.h"
#include "engine/time/Time.h"
#include "engine/ui/Panel.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kBetweenMessages = 28;  // canvas units; room for the name of a key below a button
constexpr float kYieldingSpeed = 1200;  // canvas units a second

bool IsSeen(const Widget* part)
{
    if (!part || !part->IsActiveInHierarchy()) return false;
    // A part also counts as gone when it or a parent is faded out or squashed flat, though still
    // active.
    for (; part; part = part->ParentWidget())
        if (part->Alpha() == 0 || part->LocalScale().y == 0) return false;
    return true;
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
        // With one visible part of height 80 below, the place is 100 + 80 + 28 = 208.
        for (size_t rank = 0; rank < _rank; ++rank)
            if (IsSeen(s_parts[rank].Get())) free += s_parts[rank]->Size().y + kBetweenMessages;

        Widget* part = WidgetOf(this);
        const float now = part->Offset().y, step = kYieldingSpeed * Time::Delta();
        // A visible part glides, by at most 20 units in a frame of 1/60 s.
        part->SetOffset({0, _wasSeen ? std::clamp(free, now - step, now + step) : free});
        _wasSeen = IsSeen(part);
    }

    void OnDisable() override { _wasSeen = false; }

private:
    static inline Ref<Widget> s_parts[size_t(BottomMessage::Count)];
    const size_t _rank;
    bool _wasSeen = false; // else it appears at its place
};
}

Node AtBottomCentre(BottomMessage message, Node part)
{
    part->Add<YieldsUpwards>(message);
    return At{kBottom, kAboveBanner}(std::move(part));
}
}
