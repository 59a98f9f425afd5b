#pragma once
#include "engine/core/Colour.h"

namespace Engine
{
/// What the invented advertisements are for. The texts are terms.
struct AdProduct
{
    const char* icon;
    Colour colour; ///< of the ground behind it
    const char *name, *promise;
    struct Reason { const char *icon, *text; } reasons[3];
};

/// The next one at each call.
const AdProduct& NextAdProduct();
}
