/*
 * Maps C++ types to the names, kinds and numbers that an object graph uses for them, at compile
 * time where it can. The concepts sort a type into number, text, enumeration, record, pointer,
 * list or vector, and both the reader and the writer branch on them. NameOfType builds type names
 * recursively, and DeclarationOf uses it to say how a member is declared.
 */
#pragma once
#include "engine/core/Enum.h"
#include "engine/storage/GraphRecord.h"
#include <cstdint>
#include <memory>
#include <string>

/// What the types of records are called in an object graph.
namespace Engine::Graph
{
// The byte that begins each record. The values are part of the format, so they can't be
// renumbered.
enum class Record : uint8_t
{
    Header = 0, ClassWithId = 1, SystemClass = 4, Class = 5, Text = 6, Array = 7, TypedNumber = 8, Reference = 9, Null = 10, End = 11,
    Library = 12, Nulls256 = 13, Nulls = 14, ArrayOfNumbers = 15, ArrayOfObjects = 16, ArrayOfTexts = 17
};

// Written and read as a single byte. 4 is unused, which NextPrimitive has to check for.
enum class Primitive : uint8_t
{
    None = 0, Boolean = 1, Byte = 2, Char = 3, Decimal = 5, Double = 6, Int16 = 7, Int32 = 8, Int64 = 9, SByte = 10, Single = 11,
    TimeSpan = 12, DateTime = 13, UInt16 = 14, UInt32 = 15, UInt64 = 16
};
size_t SizeOf(Primitive primitive); ///< 0 when it varies
std::string_view SystemNameOf(Primitive primitive);

// None marks a type that isn't a number. The match is exact, so a type without a line here, such
// as an enumeration, falls to the other branches.
template <class T> inline constexpr Primitive kPrimitive = Primitive::None;
template <> inline constexpr Primitive kPrimitive<bool> = Primitive::Boolean;
template <> inline constexpr Primitive kPrimitive<uint8_t> = Primitive::Byte;
template <> inline constexpr Primitive kPrimitive<double> = Primitive::Double;
template <> inline constexpr Primitive kPrimitive<int16_t> = Primitive::Int16;
template <> inline constexpr Primitive kPrimitive<int32_t> = Primitive::Int32;
template <> inline constexpr Primitive kPrimitive<int64_t> = Primitive::Int64;
template <> inline constexpr Primitive kPrimitive<int8_t> = Primitive::SByte;
template <> inline constexpr Primitive kPrimitive<float> = Primitive::Single;
template <> inline constexpr Primitive kPrimitive<uint16_t> = Primitive::UInt16;
template <> inline constexpr Primitive kPrimitive<uint32_t> = Primitive::UInt32;
template <> inline constexpr Primitive kPrimitive<uint64_t> = Primitive::UInt64;

template <class T> inline constexpr bool kIsVector = false;
template <class T> inline constexpr bool kIsVector<std::vector<T>> = true;
// A GraphList doesn't match kIsVector, so it is declared and written as a list record that holds
// an array, not as a bare array.
template <class T> inline constexpr bool kIsList = false;
template <class T> inline constexpr bool kIsList<GraphList<T>> = true;
template <class T> inline constexpr bool kIsPointer = false;
template <class T> inline constexpr bool kIsPointer<std::shared_ptr<T>> = true;

template <class T> concept Number = kPrimitive<T> != Primitive::None;
template <class T> concept Text = std::same_as<T, std::string>;
template <class T> concept Described = requires { { T::kGraph } -> std::convertible_to<GraphRecord>; };

/// The name of a type, and whether the format's platform defines it rather than the game.
struct TypeName
{
    std::string name;
    bool isSystem;
    std::string Qualified() const; ///< with its library
};
constexpr std::string_view kLibrary = "Marrowby, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";

// Builds the name from the inside out: a vector of float gives "System.Single[]". A pointer has
// the name of its record, since the format has no type for pointers.
template <class T> TypeName NameOfType()
{
    if constexpr (Number<T>) return {std::string(SystemNameOf(kPrimitive<T>)), true};
    else if constexpr (Text<T>) return {"System.String", true};
    else if constexpr (NamedEnum<T>) return {std::string(GraphNameOf(T{})), false};
    else if constexpr (Described<T>) return {std::string(T::kGraph.name), false};
    else if constexpr (kIsPointer<T>) return NameOfType<typename T::element_type>();
    else if constexpr (kIsList<T>)
        return {"System.Collections.Generic.List`1[[" + NameOfType<typename T::value_type>().Qualified() + "]]", true};
    else
    {
        // An array belongs to the library of its elements.
        const TypeName element = NameOfType<typename T::value_type>();
        return {element.name + "[]", element.isSystem};
    }
}

/// How a class of the file declares one of its members.
struct Declaration
{
    // The values are bytes of the file. ArrayOfNumbers has to stay the last, as the reader refuses
    // larger bytes by comparing with it.
    enum Kind : uint8_t { Number, Text, Object, SystemClass, Class, ArrayOfObjects, ArrayOfTexts, ArrayOfNumbers };
    Kind kind;
    Primitive primitive = Primitive::None; // of numbers
    std::string name = {};                 // of classes
};

// Numbers, texts and vectors of either have kinds of their own. The rest goes by name: a vector of
// pointers to Owner records is a Class named after the record with "[]" added.
template <class T> Declaration DeclarationOf()
{
    if constexpr (Number<T>) return {Declaration::Number, kPrimitive<T>};
    else if constexpr (Text<T>) return {Declaration::Text};
    else if constexpr (kIsVector<T>)
    {
        if constexpr (Number<typename T::value_type>) return {Declaration::ArrayOfNumbers, kPrimitive<typename T::value_type>};
        else if constexpr (Text<typename T::value_type>) return {Declaration::ArrayOfTexts};
    }
    const TypeName type = NameOfType<T>();
    return {type.isSystem ? Declaration::SystemClass : Declaration::Class, Primitive::None, type.name};
}
}
