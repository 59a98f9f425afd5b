#pragma once
#include "engine/ui/Canvas.h"

namespace Marrowby
{
/// The panels of the cloud copy and of the survey.
void AddAccountPanels(Engine::Canvas& panels);
}
