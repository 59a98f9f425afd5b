#pragma once
#include <string>
#include <string_view>

namespace Engine
{
/// Addresses, keys and identifiers of services. They stand in no code and in no log, but in `settings.json`: one beside the saves,
/// for what is secret, and one in the folder `content`, for the rest.
namespace Settings
{
std::string Text(std::string_view name); ///< empty when it isn't set
void Set(std::string_view name, std::string value); ///< for tests
}
}
