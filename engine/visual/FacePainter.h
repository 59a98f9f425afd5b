#pragma once
#include "engine/visual/Picture.h"
#include <cstdint>
#include <vector>

typedef struct _PangoLanguage PangoLanguage;

namespace Engine
{
/// Paints a face in the player's present language. It holds all that it needs, so another thread can do the painting.
class FacePainter
{
public:
    explicit FacePainter(Picture::Face face);
    /// Red, green, blue and opacity, from the top; colours times opacity.
    std::vector<uint8_t> Paint(int width, int height) const;

private:
    Picture::Face _face;
    PangoLanguage* _language;
};
}
