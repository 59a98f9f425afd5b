#pragma once
#include <string_view>

namespace Marrowby
{
/// Of the game, as players read it.
constexpr std::string_view kVersion = "1.0.0";
}
