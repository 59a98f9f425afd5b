/*
 * Puts altered copies of content tables into a temporary folder that goes before the shipped
 * content. Each change is read through the same content lookup, altered in memory and written to
 * that folder, so a later change to a table builds on an earlier one. A static remembers the
 * folder in force, which lets objects nest: a new one starts from a copy of the folder before it
 * and puts that back at its end, so they must end in reverse order.
 */
#include "tests/world/OwnTables.h"
#include "engine/core/Content.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/storage/Files.h"
#include <fstream>
#include <unistd.h>

namespace Marrowby
{
namespace
{
using Engine::Json;

std::filesystem::path s_folder; // of the tables in force

Json& PartOf(Json& whole, std::string_view name)
{
    if (name.empty()) return whole;
    if (!whole.is_array()) return whole[std::string(name)];
    if (const std::optional<int> index = Engine::ParseInt(name)) return whole.at(size_t(*index));
    for (Json& row : whole)
        for (const Json& member : row) if (member == name) return row;
    throw std::runtime_error(fmt::format("no row is named {}", name));
}

std::string Changed(const OwnTables::Change& change)
{
    if (change.table.ends_with(".csv"))
    {
        std::string text = Engine::ReadFile(Engine::ContentPath(change.table)).value();
        // A missing row gives npos, and npos + 1 is 0. Because of the leading newline the name
        // matches only at the start of a line, and never in the first line.
        const size_t line = text.find("\n" + change.place + ",") + 1;
        if (line == 0) throw std::runtime_error(fmt::format("no row is named {}", change.place));
        return text.replace(line, text.find('\n', line) - line, fmt::format("{},{}", change.place, change.value.get<std::string>()));
    }
    Json table = Engine::LoadContentJson(change.table);
    Json* part = table.contains("testVariants") ? &table["testVariants"][0] : &table;
    for (const std::string_view name : Engine::Split(change.place, '/')) part = &PartOf(*part, name);
    if (change.value.is_object()) part->update(change.value);
    else *part = change.value;
    return table.dump();
}
}

OwnTables::OwnTables(const std::vector<Change>& changes)
    : _before(s_folder), _folder(std::filesystem::temp_directory_path() / fmt::format("marrowby-tables-{}-{}", getpid(), fmt::ptr(this)))
{
    std::filesystem::create_directories(_folder);
    if (!_before.empty()) std::filesystem::copy(_before, _folder, std::filesystem::copy_options::recursive);
    Engine::PutBeforeContent(s_folder = _folder);
    for (const Change& change : changes)
    {
        // Made before the file is opened, as opening empties it and it may be the one just read.
        const std::string table = Changed(change);
        const std::filesystem::path file = _folder / change.table;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << table;
    }
}

OwnTables::~OwnTables()
{
    Engine::PutBeforeContent(s_folder = _before);
    std::filesystem::remove_all(_folder);
}

std::vector<int> WideLevels::Begins()
{
    // 0, 640, 1280 and so on, up to 31360 for the last.
    std::vector<int> begins(50);
    for (size_t i = 0; i < begins.size(); ++i) begins[i] = 640 * int(i);
    return begins;
}
}
