#pragma once

typedef struct _PangoLanguage PangoLanguage;

namespace Engine
{
/// Makes the game's own fonts known, so that it looks the same on every machine. Call it before the first text is shaped or painted.
void UseOwnFonts();

/// The player's, not the machine's: it decides between Chinese and Japanese forms of the same character.
PangoLanguage* LanguageOfTexts();
}
