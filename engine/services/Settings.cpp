/*
 * Merges the two files into one map on the first call of Text or Set and answers later calls from
 * memory, so a change to the files on disk goes unnoticed until the next start.
 */
#include "engine/services/Settings.h"
#include "engine/core/Content.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/storage/Storage.h"

namespace Engine
{
namespace
{
using Values = std::map<std::string, std::string, std::less<>>;

void Add(Values& values, const std::filesystem::path& path)
{
    const std::optional<std::string> text = ReadFile(path);
    if (!text) return;
    // `merge` takes only the names that the map doesn't hold yet, so the file added first, the one
    // in the user's folder, wins.
    try { values.merge(FromJsonText<Values>(*text, path.filename().string())); }
    catch (const JsonError&) { Log::Error("{} can't be read as a record of texts", path.string()); } // not its content, which may be secret
}

Values& All()
{
    static Values values = [] {
        Values all;
        Add(all, Storage::UserFolder() / "settings.json");
        Add(all, ContentPath("settings.json"));
        return all; }();
    return values;
}
}

std::string Settings::Text(std::string_view name)
{
    const auto found = All().find(name);
    return found == All().end() ? std::string() : found->second;
}

void Settings::Set(std::string_view name, std::string value) { All().insert_or_assign(std::string(name), std::move(value)); }
}
