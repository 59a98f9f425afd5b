#pragma once

namespace Engine
{
/// Makes the game's own fonts known, so that it looks the same on every machine. Call it before the first text is shaped or painted.
void UseOwnFonts();
}
