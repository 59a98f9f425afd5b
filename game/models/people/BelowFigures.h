#pragma once
#include "engine/ui/Widget.h"

namespace Marrowby
{
/// Set by the HUD.
inline Engine::Ref<Engine::Widget> lowestFigures;

/// The height on the screen below which people's signs and words are free of the HUD's figures and icons.
float BelowFigures();

/// How far a sign pinned to the store has to move down from its own place to stay below that height; 0 or less.
float MoveBelowFigures(const Engine::Widget& sign);
}
