#pragma once
#include "engine/core/Enum.h"
#include "engine/ui/Image.h"

namespace Marrowby
{
/// A part of a bar of steps: reached, next, or still to come; `Full` when all are reached.
ENGINE_ENUM(StatsBarType, Filled, Indication, Upcoming, Full);

/// How the parts of a bar of steps look.
struct StatsBarUIData
{
    struct Look { Engine::Surface surface; Engine::Colour colour; };
    Look filledBar{Engine::Surface::FillGood, {}};
    Look indicationBar{Engine::Surface::FillGood, Engine::Colour().WithAlpha(0.5f)};
    Look upcomingBar{Engine::Surface::TrackLight, {}};
    Look fullStatsBar{Engine::Surface::Fill, {}};

    /// Gives one part its look; the next one may pulse.
    void UpdateStatBar(Engine::Image& image, StatsBarType type, bool playIndicationAnim) const;
};
}
