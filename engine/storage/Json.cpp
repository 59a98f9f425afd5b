/*
 * Does the parts of reading and writing JSON that don't depend on the type read, for the templates
 * in the header to call. ParseJson turns text into a tree, refusing deep nesting first. The
 * readers then take single values out of it, each with a JsonPlace, a chain of links up to the
 * file, from which Fail builds its message. Failures in parsing and reading leave here as
 * JsonError.
 */
#include "engine/storage/Json.h"
#include "engine/core/Content.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Files.h"

namespace Engine
{
namespace
{
constexpr int kDeepestNesting = 64; // copying and printing a value recurse, so a forged text could use up the stack

/// Brackets in texts and in comments don't count.
bool IsNestedTooDeeply(std::string_view text)
{
    int depth = 0;
    // Stops at the first bracket beyond the limit: 64 levels pass, the 65th doesn't.
    for (size_t at = 0; at < text.size() && depth <= kDeepestNesting; ++at)
    {
        // Each skip ends on the last character of what it skips, as the loop itself steps past
        // that. In a text, a backslash also skips the character after it, so an escaped quote
        // doesn't end the text. If a comment or a text is never closed, `at` runs to the end and
        // the loop stops.
        const std::string_view rest = text.substr(at);
        if (rest[0] == '[' || rest[0] == '{') ++depth;
        else if (rest[0] == ']' || rest[0] == '}') --depth;
        else if (rest.starts_with("//")) at = std::min(text.find_first_of("\n\r", at), text.size());
        else if (rest.starts_with("/*")) at = std::min(text.find("*/", at + 2), text.size()) + 1;
        else if (rest[0] == '"')
            while (++at < text.size() && text[at] != '"') at += text[at] == '\\';
    }
    return depth > kDeepestNesting;
}

bool HasName(std::string_view names, std::string_view name)
{
    // `names` is a copy, which TakeName shortens from the front until it is used up.
    while (!names.empty())
        if (Detail::TakeName(names) == name) return true;
    return false;
}

/// Numbers may stand in quotes.
template <class T> void ReadWhole(const Json& json, T& value, const Detail::JsonPlace& place)
{
    double number = 0;
    Detail::ReadNumber(json, number, place);
    // The limit is minus the lowest, one above the highest: with 64 bits, the highest itself isn't a double.
    if (std::trunc(number) != number || number < double(std::numeric_limits<T>::min()) || number >= -double(std::numeric_limits<T>::min()))
        place.Fail(json, "a whole number");
    // An integer is taken from the JSON itself, since a double is exact only up to 2^53:
    // 9007199254740993 would come out one lower. Other numbers, such as 2.0 or "2", go through the
    // double.
    value = json.is_number_integer() ? json.get<T>() : T(number);
}
}

const Limits kAuthoredNumbers{"", 0, std::numeric_limits<double>::infinity()}, kOutsideNumbers{"", 0, 1'000'000};

Json ParseJson(std::string_view text, std::string_view source)
{
    // Has to come before the parsing, so that no deep tree is ever built.
    if (IsNestedTooDeeply(text)) throw JsonError(fmt::format("{} is nested more than {} deep", source, kDeepestNesting));
    // The two flags let the parser throw and make it skip comments.
    try { return Json::parse(text, nullptr, true, true); }
    catch (const Json::parse_error& e)
    {
        const auto line = 1 + std::ranges::count(text.substr(0, e.byte), '\n');
        throw JsonError(fmt::format("{}, line {}: {}", source, line, e.what()));
    }
    catch (const Json::exception& e) { throw JsonError(fmt::format("{}: {}", source, e.what())); }
}

Json LoadContentJson(std::string_view name)
{
    const std::optional<std::string> text = ReadFile(ContentPath(name));
    // A missing file throws the same type as a malformed one, so callers have one error to handle.
    if (!text) throw JsonError(fmt::format("{} is missing in the folder \"content\"", name));
    return ParseJson(*text, name);
}

std::string Detail::JsonPlace::Text() const
{
    // The outermost place is the file. What stands directly in it follows a colon, and deeper
    // members follow a dot, so `above->above` tells the two apart.
    if (!above) return std::string(name);
    const std::string before = above->Text() + (above->above ? "" : ": ");
    if (index >= 0) return fmt::format("{}[{}]", before, index);
    return before + (above->above ? "." : "") + std::string(name);
}

void Detail::JsonPlace::Fail(const Json& found, std::string_view expected) const
{
    constexpr size_t kShown = 60;
    // With `replace`, bytes that aren't valid UTF-8 can't make `dump` throw an error of its own in
    // place of this one.
    std::string text = found.dump(-1, ' ', false, Json::error_handler_t::replace);
    if (text.size() > kShown) text = text.substr(0, kShown) + "...";
    throw JsonError(fmt::format("{} is {}, not {}", Text(), text, expected));
}

void Detail::ReadNumber(const Json& json, double& value, const JsonPlace& place)
{
    std::optional<double> number;
    if (json.is_number()) number = json.get<double>();
    else if (json.is_string()) number = ParseDouble(json.get_ref<const std::string&>());
    if (!number) place.Fail(json, "a number");
    // Put as "not within" rather than "outside", so that a NaN, for which every comparison is
    // false, is refused too.
    if (const Limits* limits = place.limits; limits && !(*number >= limits->least && *number <= limits->most))
        place.Fail(json, std::isinf(limits->most) ? fmt::format("{} or more", limits->least)
                                                  : fmt::format("{} to {}", limits->least, limits->most));
    value = *number;
}

void Detail::ReadNumber(const Json& json, float& value, const JsonPlace& place)
{
    double number = 0;
    ReadNumber(json, number, place);
    value = float(number);
    // A double may be too large for a float: 1e39 turns into infinity and is refused here.
    if (!std::isfinite(value)) place.Fail(json, "a number of that size");
}

void Detail::ReadNumber(const Json& json, int32_t& value, const JsonPlace& place) { ReadWhole(json, value, place); }
void Detail::ReadNumber(const Json& json, int64_t& value, const JsonPlace& place) { ReadWhole(json, value, place); }

bool Detail::ReadBool(const Json& json, const JsonPlace& place)
{
    if (json.is_boolean()) return json.get<bool>();
    // Numbers come as their printed form, so 1 and 0 are taken, but 1.0 becomes "1.0" and fails.
    const std::string text = ReadText(json, place);
    if (EqualsIgnoringCase(text, "true") || text == "1") return true;
    if (!EqualsIgnoringCase(text, "false") && text != "0") place.Fail(json, "true or false");
    return false;
}

std::string Detail::ReadText(const Json& json, const JsonPlace& place)
{
    if (json.is_string()) return json.get<std::string>();
    if (!json.is_primitive()) place.Fail(json, "a text");
    // Numbers and booleans are taken as they are printed: 12 gives "12".
    return json.dump();
}

std::span<const Json> Detail::EntriesOf(const Json& json, const JsonPlace& place)
{
    if (!json.is_array()) place.Fail(json, "a list");
    // The span points into `json`, which must outlive it and stay unchanged meanwhile. The same
    // goes for MembersOf and Find.
    return json.get_ref<const Json::array_t&>();
}

Detail::Members Detail::MembersOf(const Json& json, const JsonPlace& place)
{
    if (!json.is_object()) place.Fail(json, "a record");
    return json.get_ref<const Json::object_t&>();
}

const Json* Detail::Find(Members members, std::string_view name)
{
    const auto found = std::ranges::find(members, name, &Members::value_type::first);
    return found == members.end() || found->second.is_null() ? nullptr : &found->second;
}

void Detail::JsonPlace::CheckNames(Members members, std::string_view known) const
{
    // Only the outermost place carries the origin; those below it keep the default, so asking
    // `origin` directly would skip the check in nested records.
    if (Whole().origin != Origin::Authored) return;
    for (const auto& [name, value] : members)
    {
        if (!HasName(known, name)) throw JsonError(fmt::format("{} has no member \"{}\"", Text(), name));
        // Find treats null as missing, so without this a null in an authored file would pass
        // unnoticed.
        if (value.is_null()) JsonPlace{this, name}.Fail(value, "a value");
    }
}

const Limits* Detail::FindLimits(std::span<const Limits> all, std::string_view member)
{
    // The first match wins, and limits without members match every name, so they must stand after
    // the more specific ones.
    const auto found =
        std::ranges::find_if(all, [member](const Limits& limits) { return limits.members.empty() || HasName(limits.members, member); });
    return found == all.end() ? nullptr : &*found;
}

// `emplace` keeps the first value if the name is already there.
void Detail::Add(Json& record, std::string_view name, Json value) { record.emplace(name, std::move(value)); }
void Detail::Add(Json& list, Json entry) { list.push_back(std::move(entry)); }
// Widening the float 0.1 directly would give 0.10000000149011612, so it goes through its text.
// JSON has no infinity or NaN, so these become 0.
double Detail::ShortestDouble(float value) { return std::isfinite(value) ? *ParseDouble(NumberText::Exact(value)) : 0; }
void Detail::LogLeftOut(const JsonError& error) { Log::Error("{}: left out", error.what()); }
}
