#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"
#include <glm/vec3.hpp>
#include <nlohmann/json.hpp>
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

// Written and read are records (Fields.h), lists, maps by text, optional values, vectors, enumerations, numbers and texts. Members
// are written by their names, in order; enumerations as numbers.
//
// Reading is lenient where the meaning is certain: what is missing or null keeps its value, unknown members are ignored, numbers may
// stand in quotes, enumerations may be named. Anything else throws a JsonError, and the value stays as it was.

template <class T> Json ToJson(const T& value);
template <class T> std::string ToJsonText(const T& value) { return ToJson(value).dump(-1, ' ', false, Json::error_handler_t::replace); }

Json ParseJson(std::string_view text, std::string_view source);
template <class T> void ReadJson(const Json& json, T& value, std::string_view source);
template <class T> T FromJson(const Json& json, std::string_view source);
template <class T> T FromJsonText(std::string_view text, std::string_view source) { return FromJson<T>(ParseJson(text, source), source); }

/// A list from a save or from outside: entries that can't be read are logged and left out.
template <class T> std::vector<T> ReadEntries(const Json& json, std::string_view source);

/// Unknown members are ignored while reading. In files that people write, they are misspelt: this throws at the first.
template <class T> void CheckMembers(const Json& json, std::string_view source, std::initializer_list<std::string_view> others = {})
{
    for (const auto& member : json.items())
    {
        bool known = std::ranges::find(others, member.key()) != others.end();
        T{}.EachField([&](std::string_view name, const auto&) { known |= name == member.key(); });
        if (!known) throw JsonError(fmt::format("{} has no member \"{}\"", source, member.key()));
    }
}

/// The file of that name in the folder `content`.
Json LoadContentJson(std::string_view name);
template <class T> T LoadContent(std::string_view name) { return FromJson<T>(LoadContentJson(name), name); }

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
    std::string Text() const;
    [[noreturn]] void Fail(const Json& found, std::string_view expected) const;
};

void ReadNumber(const Json& json, int32_t& value, const JsonPlace& place);
void ReadNumber(const Json& json, int64_t& value, const JsonPlace& place);
void ReadNumber(const Json& json, float& value, const JsonPlace& place);
void ReadNumber(const Json& json, double& value, const JsonPlace& place);
bool ReadBool(const Json& json, const JsonPlace& place);
std::string ReadText(const Json& json, const JsonPlace& place);
double ShortestDouble(float value); // so that 0.1 is written as 0.1
void LogLeftOut(const JsonError& error);

template <class T> void Read(const Json& json, T& value, const JsonPlace& place)
{
    const auto expect = [&](bool kind, std::string_view expected) { if (!kind) place.Fail(json, expected); };
    if constexpr (std::same_as<T, Json>) value = json;
    else if constexpr (std::same_as<T, bool>) value = ReadBool(json, place);
    else if constexpr (std::same_as<T, std::string>) value = ReadText(json, place);
    else if constexpr (NamedEnum<T>)
    {
        const std::optional<T> known = ParseEnum<T>(ReadText(json, place));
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
        expect(json.is_object(), "a vector");
        for (int i = 0; i < 3; ++i) Read(json.value(std::string(1, char('x' + i)), Json(0)), value[i], place);
    }
    else if constexpr (Record<T>)
    {
        expect(json.is_object(), "a record");
        value.EachField([&](std::string_view name, auto& member) {
            const auto found = json.find(name);
            if (found != json.end() && !found->is_null()) Read(*found, member, JsonPlace{&place, name}); });
    }
    else if constexpr (Optional<T>) Read(json, value.emplace(), place);
    else if constexpr (MapByText<T>)
    {
        expect(json.is_object(), "a record");
        value.clear();
        for (const auto& member : json.items()) Read(member.value(), value[member.key()], JsonPlace{&place, member.key()});
    }
    else if constexpr (List<T> || Array<T>)
    {
        expect(json.is_array(), "a list");
        if constexpr (Array<T>) expect(json.size() == value.size(), fmt::format("a list of {}", value.size()));
        else value.assign(json.size(), {});
        for (size_t i = 0; i < json.size(); ++i) Read(json[i], value[i], JsonPlace{&place, {}, int(i)});
    }
    else ReadNumber(json, value, place);
}
}

template <class T> Json ToJson(const T& value)
{
    if constexpr (std::is_enum_v<T>) return int32_t(value);
    else if constexpr (std::same_as<T, float>) return Detail::ShortestDouble(value);
    else if constexpr (std::same_as<T, glm::vec3>) return {{"x", ToJson(value.x)}, {"y", ToJson(value.y)}, {"z", ToJson(value.z)}};
    else if constexpr (std::same_as<T, Json> || std::is_arithmetic_v<T> || std::same_as<T, std::string>) return value;
    else if constexpr (Detail::Optional<T>) return value ? ToJson(*value) : Json();
    else if constexpr (Detail::Record<T>)
    {
        Json json = Json::object();
        value.EachField([&](std::string_view name, const auto& member) { json[std::string(name)] = ToJson(member); });
        return json;
    }
    else if constexpr (Detail::MapByText<T>)
    {
        Json json = Json::object();
        for (const auto& [name, member] : value) json[name] = ToJson(member);
        return json;
    }
    else
    {
        Json json = Json::array();
        for (const auto& entry : value) json.push_back(ToJson(entry));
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

template <class T> std::vector<T> ReadEntries(const Json& json, std::string_view source)
{
    const Detail::JsonPlace place{nullptr, source};
    if (!json.is_array()) place.Fail(json, "a list");
    std::vector<T> entries;
    for (size_t i = 0; i < json.size(); ++i)
    {
        try
        {
            T value{};
            Detail::Read(json[i], value, {&place, {}, int(i)});
            entries.push_back(std::move(value));
        }
        catch (const JsonError& e) { Detail::LogLeftOut(e); }
    }
    return entries;
}
}
