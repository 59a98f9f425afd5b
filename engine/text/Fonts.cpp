#include "engine/text/Fonts.h"
#include "engine/core/Content.h"
#include "engine/text/Scripts.h"
#include "engine/text/Texts.h"
#include <algorithm>
#include <cstdlib>
#include <pango/pango.h>

namespace Engine
{
void UseOwnFonts()
{
    [[maybe_unused]] static const int told = setenv("FONTCONFIG_FILE", ContentPath("fonts/fonts.conf").c_str(), 0);
}

PangoLanguage* LanguageOfTexts()
{
    return pango_language_from_string(NamesOfLanguage(Texts::Language()).code);
}
}
