#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"
#include <glm/vec3.hpp>
#include <nlohmann/json.hpp>
#include <span>
#include <stdexcept>
#include <vector>

namespace Engine
{
/// Keeps its members in order.
using Json = nlohmann::ordered_json;

/// The text names the file, the entry and the field: "prices.json: rows[3].price is "abc", not a number".
class JsonError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// What can be written and read: records (Fields.h), lists, maps by text, optional values, vectors, enumerations, numbers and texts.
// Members are written by their names, in order; enumerations as numbers.
//
// Reading is lenient where the meaning is certain: what is missing or null keeps its value, unknown members are ignored, numbers may
// stand in quotes, enumerations may be named. Anything else throws a JsonError, and the value stays as it was.
//
// Two kinds of text are read differently:
// - In what people write for the game, an unknown member must be misspelt, so it throws as well. Numbers are 0 or more.
// - In what comes from outside, like remote values, a member that is wrong is logged and keeps its value; the others are read. Numbers are
//   0 to a million, and the names of enumerations may be written in any case.
// A record may set other limits for its numbers (Fields.h).

enum class Origin : uint8_t { Saved, Authored, Outside };
extern const Limits kAuthoredNumbers, kOutsideNumbers;

template <class T> Json ToJson(const T& value);
template <class T> std::string ToJsonText(const T& value) { return ToJson(value).dump(-1, ' ', false, Json::error_handler_t::replace); }

Json ParseJson(std::string_view text, std::string_view source);
template <class T> void ReadJson(const Json& json, T& value, std::string_view source);
template <class T> T FromJson(const Json& json, std::string_view source);
template <class T> T FromJsonText(std::string_view text, std::string_view source) { return FromJson<T>(ParseJson(text, source), source); }

/// A list from a save or from outside: entries that can't be read are logged and left out.
template <class T> std::vector<T> ReadEntries(const Json& json, std::string_view source, const Limits* numbers = nullptr);

template <class T> void ReadAuthored(const Json& json, T& value, std::string_view source);
template <class T> T FromAuthored(const Json& json, std::string_view source);
template <class T> void ReadOutside(const Json& json, T& value, std::string_view source); ///< throws only if it isn't a record

/// The file of that name in the folder `content`.
Json LoadContentJson(std::string_view name);
template <class T> T LoadContent(std::string_view name) { return FromAuthored<T>(LoadContentJson(name), name); }

namespace Detail
{
template <class T> concept Record = requires(T t) { t.EachField([](std::string_view, auto&) {}); };
template <class T> concept Optional = requires(T t) { t.has_value(); t.emplace(); };
template <class T> concept MapByText = requires(T t) { t[std::string()]; typename T::mapped_type; };
template <class T> concept List = requires(T t) { t.begin(); t.resize(1); } && !std::same_as<T, std::string>;
template <class T> concept Parsed = requires { { T::Parse(std::string_view()) } -> std::same_as<std::optional<T>>; }; // from a text of its own
template <class T> concept Array = requires(T t) { std::tuple_size<T>::value; t.begin(); };

/// Where in a file a value stands.
struct JsonPlace
{
    const JsonPlace* above = nullptr;
    std::string_view name; // of the file or the member
    int index = -1;        // of the entry
    const Limits* limits = nullptr; // of the numbers in it; none: any number will do
    Origin origin = Origin::Saved;  // of the whole

    const JsonPlace& Whole() const { return above ? above->Whole() : *this; }
    std::string Text() const;
    void CheckNames(std::span<const Json::object_t::value_type> members, std::string_view known) const; // if people wrote them
    [[noreturn]] void Fail(const Json& found, std::string_view expected) const;
};

void ReadNumber(const Json& json, int32_t& value, const JsonPlace& place);
void ReadNumber(const Json& json, int64_t& value, const JsonPlace& place);
void ReadNumber(const Json& json, float& value, const JsonPlace& place);
void ReadNumber(const Json& json, double& value, const JsonPlace& place);
bool ReadBool(const Json& json, const JsonPlace& place);
std::string ReadText(const Json& json, const JsonPlace& place);
std::span<const Json> EntriesOf(const Json& json, const JsonPlace& place);
using Members = std::span<const Json::object_t::value_type>;
Members MembersOf(const Json& json, const JsonPlace& place);
const Json* Find(Members members, std::string_view name); // none when it is missing or null
void LogLeftOut(const JsonError& error);

const Limits* FindLimits(std::span<const Limits> all, std::string_view member);
template <class T> const Limits* LimitsOf(std::string_view member, const JsonPlace& record)
{
    if constexpr (requires { T::kLimits; })
        if (const Limits* own = FindLimits(T::kLimits, member)) return own;
    return record.limits;
}

double ShortestDouble(float value); // so that 0.1 is written as 0.1
void Add(Json& record, std::string_view name, Json value);
void Add(Json& list, Json entry);

// What is compiled anew for each type only calls the functions above, so that a program with hundreds of records builds faster.
template <class T> void Read(const Json& json, T& value, const JsonPlace& place)
{
    const auto expect = [&](bool kind, std::string_view expected) { if (!kind) place.Fail(json, expected); };
    if constexpr (std::same_as<T, Json>) value = json;
    else if constexpr (std::same_as<T, bool>) value = ReadBool(json, place);
    else if constexpr (std::same_as<T, std::string>) value = ReadText(json, place);
    else if constexpr (NamedEnum<T>)
    {
        const std::optional<T> known =
            ParseEnum<T>(ReadText(json, place), place.Whole().origin == Origin::Outside ? Letters::AnyCase : Letters::Exact);
        expect(known.has_value(), "one of the known values");
        value = *known;
    }
    else if constexpr (Parsed<T>)
    {
        std::optional<T> parsed = T::Parse(ReadText(json, place));
        expect(parsed.has_value(), T::kExpected);
        value = std::move(*parsed);
    }
    else if constexpr (std::same_as<T, glm::vec3>)
    {
        const Members members = MembersOf(json, place);
        place.CheckNames(members, "x, y, z");
        value = {};
        for (int i = 0; i < 3; ++i)
            if (const Json* found = Find(members, std::string_view("xyz").substr(size_t(i), 1))) Read(*found, value[i], place);
    }
    else if constexpr (Record<T>)
    {
        const Members members = MembersOf(json, place);
        place.CheckNames(members, T::FieldNames());
        value.EachField([&](std::string_view name, auto& member) {
            if (const Json* found = Find(members, name)) Read(*found, member, JsonPlace{&place, name, -1, LimitsOf<T>(name, place)}); });
    }
    else if constexpr (Optional<T>) Read(json, value.emplace(), place);
    else if constexpr (MapByText<T>)
    {
        value.clear();
        for (const auto& [name, member] : MembersOf(json, place)) Read(member, value[name], JsonPlace{&place, name, -1, place.limits});
    }
    else if constexpr (List<T> || Array<T>)
    {
        const std::span<const Json> entries = EntriesOf(json, place);
        if constexpr (Array<T>) expect(entries.size() == value.size(), "a list of " + std::to_string(value.size()));
        else value.assign(entries.size(), {});
        for (size_t i = 0; i < entries.size(); ++i) Read(entries[i], value[i], JsonPlace{&place, {}, int(i), place.limits});
    }
    else ReadNumber(json, value, place);
}
}

template <class T> Json ToJson(const T& value)
{
    if constexpr (std::is_enum_v<T>) return int32_t(value);
    else if constexpr (std::same_as<T, float>) return Detail::ShortestDouble(value);
    else if constexpr (std::same_as<T, glm::vec3>)
    {
        Json json = Json::object();
        for (int i = 0; i < 3; ++i) Detail::Add(json, std::string_view("xyz").substr(size_t(i), 1), ToJson(value[i]));
        return json;
    }
    else if constexpr (std::same_as<T, Json> || std::is_arithmetic_v<T> || std::same_as<T, std::string>) return value;
    else if constexpr (Detail::Optional<T>) return value ? ToJson(*value) : Json();
    else if constexpr (Detail::Record<T>)
    {
        Json json = Json::object();
        value.EachField([&](std::string_view name, const auto& member) { Detail::Add(json, name, ToJson(member)); });
        return json;
    }
    else if constexpr (Detail::MapByText<T>)
    {
        Json json = Json::object();
        for (const auto& [name, member] : value) Detail::Add(json, name, ToJson(member));
        return json;
    }
    else
    {
        Json json = Json::array();
        for (const auto& entry : value) Detail::Add(json, ToJson(entry));
        return json;
    }
}

template <class T> void ReadJson(const Json& json, T& value, std::string_view source)
{
    T read = value;
    Detail::Read(json, read, {nullptr, source});
    value = std::move(read);
}

template <class T> T FromJson(const Json& json, std::string_view source)
{
    T value{};
    Detail::Read(json, value, {nullptr, source});
    return value;
}

template <class T> void ReadAuthored(const Json& json, T& value, std::string_view source)
{
    Detail::Read(json, value, {nullptr, source, -1, &kAuthoredNumbers, Origin::Authored});
}

template <class T> T FromAuthored(const Json& json, std::string_view source)
{
    T value{};
    ReadAuthored(json, value, source);
    return value;
}

template <class T> void ReadOutside(const Json& json, T& value, std::string_view source)
{
    const Detail::JsonPlace place{nullptr, source, -1, &kOutsideNumbers, Origin::Outside};
    const Detail::Members members = Detail::MembersOf(json, place);
    value.EachField([&]<class Member>(std::string_view name, Member& member) {
        const Json* found = Detail::Find(members, name);
        if (!found) return;
        try
        {
            Member read = member;
            Detail::Read(*found, read, {&place, name, -1, Detail::LimitsOf<T>(name, place)});
            member = std::move(read);
        }
        catch (const JsonError& e) { Detail::LogLeftOut(e); } });
}

template <class T> std::vector<T> ReadEntries(const Json& json, std::string_view source, const Limits* numbers)
{
    const Detail::JsonPlace place{nullptr, source};
    const std::span<const Json> read = Detail::EntriesOf(json, place);
    std::vector<T> entries;
    for (size_t i = 0; i < read.size(); ++i)
    {
        try
        {
            T value{};
            Detail::Read(read[i], value, {&place, {}, int(i), numbers});
            entries.push_back(std::move(value));
        }
        catch (const JsonError& e) { Detail::LogLeftOut(e); }
    }
    return entries;
}
}
