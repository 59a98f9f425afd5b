/*
 * Dresses one part of a step bar according to its state, and can be called again whenever that
 * state changes.
 */
#include "game/kit/StatsBarUIData.h"
#include "engine/tween/Tween.h"

namespace Marrowby
{
using namespace Engine;

void StatsBarUIData::UpdateStatBar(Image& image, StatsBarType type, bool playIndicationAnim) const
{
    // Indexed by the enum's value, so the order must match StatsBarType.
    const Look* const looks[] = {&filledBar, &indicationBar, &upcomingBar, &fullStatsBar};
    const Look& look = *looks[size_t(type)];
    image.SetLook(look.surface);
    image.SetColour(look.colour);

    // An earlier pulse repeats forever and would otherwise keep fading a part that is now reached.
    Tween::StopAll(&image);
    image.SetAlpha(1);
    const TweenSettings pulsing{.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true};
    if (playIndicationAnim && type == StatsBarType::Indication) Tween::Alpha(&image, 0.3f, 0.6f, pulsing);
}
}
