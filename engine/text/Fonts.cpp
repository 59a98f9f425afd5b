#include "engine/text/Fonts.h"
#include "engine/core/Content.h"
#include <cstdlib>

namespace Engine
{
void UseOwnFonts()
{
    [[maybe_unused]] static const int told = setenv("FONTCONFIG_FILE", ContentPath("fonts/fonts.conf").c_str(), 0);
}
}
