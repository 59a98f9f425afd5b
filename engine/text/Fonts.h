#pragma once

typedef struct _PangoLanguage PangoLanguage;
typedef struct _PangoFontMap PangoFontMap;

namespace Engine
{
/// Makes the game's own fonts known, so that it looks the same on every machine. Call it before the first text is shaped or painted.
void UseOwnFonts();

/// For what this thread paints once and rarely again. They go with the thread, and so do their glyphs: a store's signs take 50 MB.
PangoFontMap* FontsOfPictures();

/// The player's, not the machine's: it decides between the Chinese and the Japanese form of a character.
PangoLanguage* LanguageOfTexts();
}
