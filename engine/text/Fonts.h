#pragma once

typedef struct _PangoLanguage PangoLanguage;
typedef struct _PangoFontMap PangoFontMap;

namespace Engine
{
/// Makes the game's own fonts known, so that it looks the same on every machine. Call it before the first text is shaped or painted.
void UseOwnFonts();

/// For what is painted once and seldom again, in this thread. They go with it, and their glyphs, too: the large emoji of a store's signs take 50 MB.
PangoFontMap* FontsOfPictures();

/// The player's, not the machine's: it decides between Chinese and Japanese forms of the same character.
PangoLanguage* LanguageOfTexts();
}
