/*
 * Holds the tables that tie each primitive of the format to its size in bytes and its system name,
 * and joins a type name with its library. The reader relies on the sizes to step through numbers,
 * while the names end up in the type names built by NameOfType.
 */
#include "engine/storage/ObjectGraphTypes.h"

namespace Engine::Graph
{
namespace
{
constexpr std::string_view kSystemLibrary = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";
}

std::string TypeName::Qualified() const { return fmt::format("{}, {}", name, isSystem ? kSystemLibrary : kLibrary); }

// For a primitive with a C++ type in kPrimitive this must equal the sizeof of that type: ArrayOf
// counts elements with this size, and TakeVector steps by sizeof(T).
size_t SizeOf(Primitive primitive)
{
    switch (primitive)
    {
    case Primitive::Boolean: case Primitive::Byte: case Primitive::SByte: return 1;
    case Primitive::Int16: case Primitive::UInt16: return 2;
    case Primitive::Int32: case Primitive::UInt32: case Primitive::Single: return 4;
    case Primitive::Int64: case Primitive::UInt64: case Primitive::Double: case Primitive::TimeSpan: case Primitive::DateTime: return 8;
    case Primitive::None: case Primitive::Char: case Primitive::Decimal: break;
    }
    return 0;
}

// None gives an empty name; NameOfType asks only for types that satisfy Number.
std::string_view SystemNameOf(Primitive primitive)
{
    switch (primitive)
    {
    case Primitive::None: break;
    case Primitive::Boolean: return "System.Boolean";
    case Primitive::Byte: return "System.Byte";
    case Primitive::Char: return "System.Char";
    case Primitive::Decimal: return "System.Decimal";
    case Primitive::Double: return "System.Double";
    case Primitive::Int16: return "System.Int16";
    case Primitive::Int32: return "System.Int32";
    case Primitive::Int64: return "System.Int64";
    case Primitive::SByte: return "System.SByte";
    case Primitive::Single: return "System.Single";
    case Primitive::TimeSpan: return "System.TimeSpan";
    case Primitive::DateTime: return "System.DateTime";
    case Primitive::UInt16: return "System.UInt16";
    case Primitive::UInt32: return "System.UInt32";
    case Primitive::UInt64: return "System.UInt64";
    }
    return {};
}
}
