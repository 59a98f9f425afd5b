#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
// What the balloon game shows beside its balloons and hearts.
Solids BalloonSpikes(); ///< across the screen; their tips are at the origin's height
Solids EmptyHeart(float size);
Solids RedFlash();
Solid BalloonPoints(int points);
Engine::Tree BuildBalloonLegend(); ///< each kind with what popping it brings
}
