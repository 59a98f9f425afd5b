/*
 * Points fontconfig to the game's fonts and gives each thread that asks a font map of its own. The
 * map is made on first use and released when the thread ends. Only then are its fonts unused, so
 * cairo's cache is flooded after that and not before.
 */
#include "engine/text/Fonts.h"
#include "engine/core/Content.h"
#include "engine/text/Scripts.h"
#include "engine/text/Texts.h"
#include <algorithm>
#include <cstdlib>
#include <pango/pangocairo.h>

namespace Engine
{
namespace
{
/// Cairo keeps the last 256 unused fonts with their glyphs. As many without any push them out.
void DriveOutUnusedFonts()
{
    constexpr int kKept = 256;
    cairo_font_face_t* empty = cairo_user_font_face_create();
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_matrix_t asItIs, size;
    cairo_matrix_init_identity(&asItIs);
    for (int i = 1; i <= kKept; ++i)
    {
        // Each size makes a different font; equal ones would share one place in the cache.
        cairo_matrix_init_scale(&size, i, i);
        cairo_scaled_font_destroy(cairo_scaled_font_create(empty, &size, &asItIs, options));
    }
    cairo_font_options_destroy(options);
    cairo_font_face_destroy(empty);
}

struct PictureFonts
{
    ~PictureFonts()
    {
        if (!map) return;
        g_object_unref(map);
        DriveOutUnusedFonts();
    }
    PangoFontMap* map = nullptr;
};
thread_local PictureFonts s_fontsOfPictures;
}

void UseOwnFonts()
{
    // Runs once, and the 0 keeps a value that the environment already has.
    [[maybe_unused]] static const int told = setenv("FONTCONFIG_FILE", ContentPath("fonts/fonts.conf").c_str(), 0);
}

PangoFontMap* FontsOfPictures()
{
    // Fontconfig reads the variable when it starts, so this comes before the map.
    UseOwnFonts();
    if (!s_fontsOfPictures.map) s_fontsOfPictures.map = pango_cairo_font_map_new();
    return s_fontsOfPictures.map;
}

PangoLanguage* LanguageOfTexts()
{
    return pango_language_from_string(NamesOfLanguage(Texts::Language()).code);
}
}
