#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// Of customers and employees.
ENGINE_ENUM(GenderType, Female, Male);
constexpr std::string_view GraphNameOf(GenderType) { return "Marrowby.AI.GenderType"; }
}
