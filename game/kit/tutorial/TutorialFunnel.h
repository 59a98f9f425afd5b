// What analytics is told about the tutorial's steps.
#pragma once
#include "game/foundation/types/AlertName.h"

namespace Marrowby::TutorialFunnel
{
void StepCompleted(AlertName name);
void Progressed(AlertName name, float progress); ///< a step that counts has reached this value
}
