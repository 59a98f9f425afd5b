/*
 * Builds the small pieces from which staff panels and signs are put together: portraits, stat rows
 * and the pin above a candidate. Portraits and the strike banner are registered as icons under a
 * name and reused when the same name is asked for again. A stat row turns an amount into pictures,
 * and Beat makes the whole ones hop in turn, relying on the order in which the row adds its
 * children.
 */
#include "game/staff/StaffParts.h"
#include "engine/text/Icons.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/visual/ModelIcon.h"
#include "game/foundation/types/StaffKind.h"
#include "game/models/people/StaffProps.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
/// Makes the pictures of a row hop one after the other, at the pace of the real work.
class Beat : public Component
{
public:
    // The count must be above 0, because the next picture is found modulo it.
    Beat(float seconds, size_t count) : _seconds(seconds), _count(count) {}

protected:
    void Update() override
    {
        if ((_since += Time::Delta()) < _seconds) return;
        // Starts again from 0 and drops the overshoot, so a long frame gives one hop and not
        // several to catch up.
        _since = 0;
        // The hop is kept shorter than the interval: at 0.2 seconds it lasts 0.16, and from 0.375
        // upwards it stays at 0.3.
        Tween::PunchScale(Owner()->Child(_next), glm::vec3(0.4f), std::min(0.3f, _seconds * 0.8f), {.frequency = 2});
        _next = (_next + 1) % _count;
    }

private:
    const float _seconds;
    const size_t _count;
    size_t _next = 0;
    float _since = 0;
};
}

std::string PortraitOf(const EmployeeLook& look)
{
    // The name is the key for reuse, so a look that differs in any of these values gets its own
    // picture. A new trait that changes the bust has to be added here, or the old picture is
    // shown.
    std::string name = fmt::format("staff {} {} {} {} {}", int(look.type), look.face, int(look.rank), int(look.mood), look.isCandidate);
    // The look is captured by value, since the bust may be built after this function has returned.
    if (!Icons::Find(name)) AddModelIcon(name, {"", [look] { return BuildBust(look); }}, -14, 3);
    return name;
}

std::string StrikeBannerIcon()
{
    const char* name = "strike banner";
    if (!Icons::Find(name)) AddModelIcon(name, {"", BuildStrikeBanner}, 0, 0);
    return name;
}

Node Portrait::Make() const
{
    return Overlay{.width = size, .height = size}(
        Patch{.look = Surface::Well, .colour = Mix(KindOf(look.type).colour, 0xFFFFFF, pale)},
        At{kBottom}(Icon{.icon = PortraitOf(look), .size = size - 4}));
}

Node StatRow::Make() const
{
    constexpr float kDot = 12, kSmallest = 0.45f; // share of a picture: cropped or faded ones look broken
    const auto partOf = [](float amount, int i) { // the last picture is smaller; almost nothing and almost everything are rounded
        // For an amount of 2.5 the pictures 0 and 1 give 1, picture 2 gives 0.5 and picture 3,
        // being negative, gives 0.
        const float part = amount - float(i);
        return part < 0.05f ? 0 : part > 0.95f ? 1 : part; };
    // Pictures overlap when the step is smaller than the size: ten of 44 at a step of 33 take 9 *
    // 33 + 44 = 341.
    Node row = Overlay{.width = float(most - 1) * step + size, .height = size + 2};
    const auto add = [&](int i, float part) {
        auto image = std::make_unique<Image>(icon, size);
        image->SetLocalScale(kSmallest + (1 - kSmallest) * part);
        return row->Put(At{kLeft, {float(i) * step, 0}}(std::move(image))); };
    size_t whole = 0;
    for (int i = 0; i < most; ++i)
    {
        const float has = partOf(now, i), gets = partOf(next, i);
        // Exact comparison works because partOf returns a plain 1 for anything above 0.95.
        whole += has == 1;
        if (gets > has)
        {
            // Added before the solid picture so that it lies behind it. With now 2.5 and next 3,
            // picture 2 pulses at full size behind one scaled to 0.45 + 0.55 * 0.5 = 0.725.
            Widget* added = add(i, gets);
            added->SetAlpha(0.2f);
            Tween::Alpha(added, 0.6f, 0.6f, {.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true});
        }
        if (has > 0) add(i, has);
        // A place with neither a present nor a coming share gets a small dot, centred where its
        // picture would be.
        if (has > 0 || gets > 0) continue;
        const float left = float(i) * step + (size - kDot) / 2;
        row->Put(At{kLeft, {left, 0}}(Column{.look = Surface::TrackLight, .width = kDot, .height = kDot}));
    }
    // Whole pictures come first and add one child each, as nothing can pulse behind a full one. So
    // the first `whole` children are exactly those that should hop.
    if (beat > 0 && whole > 0) row->Add<Beat>(beat, whole);
    return Column{.width = kFill, .align = Align::Start}(
        Label{.term = term, .role = TextRole::Small, .align = Align::Start}, std::move(row));
}

Node CandidatePin::Make() const
{
    const StaffKind kind = KindOf(type);
    Node pin = Column{.gap = -10}(
        Overlay{.width = 128, .height = 128}(
            Patch{.look = Surface::Knob, .colour = kind.colour},
            Column{.look = Surface::Knob, .width = 104, .height = 104}(Icon{.icon = kind.emoji, .size = 74})),
        Icon{.icon = "point", .size = 50});
    Tween::Offset(pin.get(), {0, 18}, 0.5f, {.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true});
    // The bobbing moves the inner pin, which leaves the offset of the outer node to whoever places
    // it.
    Node whole = Overlay{}(std::move(pin));
    whole->SetTakesTouches(false);
    return whole;
}
}
