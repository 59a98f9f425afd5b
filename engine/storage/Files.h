#pragma once
#include <filesystem>
#include <optional>
#include <string>

namespace Engine
{
/// None when there is no such file.
std::optional<std::string> ReadFile(const std::filesystem::path& path);

enum class Safety : uint8_t { Kill, PowerCut };

/// Missing folders are made. Throws std::system_error.
void WriteFile(const std::filesystem::path& path, const std::string& content, Safety safety);
/// Makes the names in the folder, as they are now, survive a power cut.
void SyncFolder(const std::filesystem::path& folder);

/// Writes beside the file and renames: readers find either the old content or the new.
void ReplaceFile(const std::filesystem::path& path, const std::string& content);
}
