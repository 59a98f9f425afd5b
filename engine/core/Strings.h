#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{
/// The parts between the separators, including empty ones: "a,,b" has three and "" has one.
std::vector<std::string_view> Split(std::string_view text, char separator);

std::string_view Trimmed(std::string_view text);

// For names and keys: only the letters A to Z have two cases.
bool EqualsIgnoringCase(std::string_view a, std::string_view b);
std::string LowerCase(std::string text);
}
