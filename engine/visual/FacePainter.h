#pragma once
#include "engine/visual/Picture.h"
#include <cstdint>
#include <vector>

typedef struct _PangoLanguage PangoLanguage;

namespace Engine
{
/// Paints a face in the language that the player has now. It keeps all that it needs: another thread can do the painting.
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
