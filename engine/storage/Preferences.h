#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Engine
{
/// Small values under text keys that outlive the program. A read costs one look-up in memory. What changes in a frame is saved
/// together, and with the files of the same moment (Storage.h).
///
/// A value keeps the type it was set with: reading it as another type gives the default.
namespace Preferences
{
int32_t GetInt(std::string_view key, int32_t whenAbsent = 0);
float GetFloat(std::string_view key, float whenAbsent = 0);
std::string GetText(std::string_view key, std::string_view whenAbsent = {});
std::optional<std::string> FindText(std::string_view key); ///< tells an absent text from an empty one

void SetInt(std::string_view key, int32_t value);
void SetFloat(std::string_view key, float value);
void SetText(std::string_view key, std::string_view value);

bool Has(std::string_view key);
void Delete(std::string_view key);
}
}
