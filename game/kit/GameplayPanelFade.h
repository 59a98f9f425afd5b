#pragma once
#include "engine/ui/Widget.h"

namespace Marrowby
{
/// Fades a part of the controls in or out. When hidden, it takes no touches from the start and is switched off at the end.
void FadeGameplayPanel(Engine::Widget& panel, bool shown);
}
