#pragma once
#include <optional>
#include <string>

namespace Engine
{
/// Files in the folder of the saves, by names like "shop.dat" or "BackUpFiles/shop.dat". Each is replaced whole at the end of the
/// frame (Storage.h).
namespace SaveFile
{
void Write(const std::string& name, std::string content);
std::optional<std::string> Read(const std::string& name);
bool Exists(const std::string& name);
void Delete(const std::string& name);

/// The copy of that file which a second save keeps.
inline std::string BackUpOf(const std::string& name) { return "BackUpFiles/" + name; }
}
}
