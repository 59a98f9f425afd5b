#pragma once
#include <string_view>

namespace Marrowby
{
/// The game's version, as players see it.
constexpr std::string_view kVersion = "1.0.0";
}
