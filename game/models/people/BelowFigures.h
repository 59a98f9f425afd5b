#pragma once
#include "engine/ui/Widget.h"

namespace Marrowby
{
/// Of the HUD, which tells them here.
inline Engine::Ref<Engine::Widget> lowestFigures;

/// The height on the screen below which people's signs and words are free of the HUD's figures and icons.
float BelowFigures();

/// How far down a sign that is pinned to the store has to be moved from its own place to stay there; 0 or less.
float MoveBelowFigures(const Engine::Widget& sign);
}
