#pragma once
#include <filesystem>
#include <optional>
#include <string>

namespace Engine
{
/// None when there is no such file.
std::optional<std::string> ReadFile(const std::filesystem::path& path);

enum class Safety : uint8_t { Kill, PowerCut };

/// Writes beside the file; RenameToFile then puts it in its place. Missing folders are made. Throws std::system_error.
void WriteBeside(const std::filesystem::path& path, const std::string& content, Safety safety);
void RenameToFile(const std::filesystem::path& path, Safety safety);

/// Both at once: whoever reads the file finds the old content or the new.
void ReplaceFile(const std::filesystem::path& path, const std::string& content);
}
