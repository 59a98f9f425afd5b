#pragma once
#include "engine/ui/Widget.h"

namespace Marrowby
{
/// Fades a part of the controls in or out. One that is hidden is switched off at the end and takes no touches from the beginning.
void FadeGameplayPanel(Engine::Widget& panel, bool shown);
}
