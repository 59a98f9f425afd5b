#pragma once
#include "engine/services/AdService.h"
#include "engine/ui/Canvas.h"

namespace Engine
{
/// A small advertisement over the view of the store, below panels: a strip or a rectangle.
class AdBanner : public Canvas
{
public:
    AdBanner(AdFormat format, const AdPlace& place);
};
}
