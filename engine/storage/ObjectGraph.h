#pragma once
#include "engine/storage/ObjectGraphReader.h"
#include "engine/storage/ObjectGraphWriter.h"

/// Saves records in the [MS-NRBF] format for object graphs and reads them back.
///
///     struct Pot
///     {
///         int32_t size = 0;
///         std::vector<float> prices;
///         std::shared_ptr<Owner> owner;   // a class record: may be none, may be shared
///         ENGINE_FIELDS(size, prices, owner)
///         static constexpr auto kGraph = Engine::ValueRecord("Pottery.Pot");
///     };
///     const std::string file = Engine::WriteObjectGraph(pot);
///     pot = Engine::ReadObjectGraph<Pot>(file);
///
/// A member may be a number, a bool, a text, an enumeration with a `GraphNameOf`, a record, a vector of any of these or a shared
/// pointer to a class record. A vector or text that is null in a file is read as empty.
namespace Engine
{
/// `root` is a record or a vector of records.
template <class T> std::string WriteObjectGraph(const T& root) { return ObjectGraphWriter().Write(root); }

/// Throws ObjectGraphError when the file is damaged or its root is another record. What has an unexpected form further in (a member of
/// another type, an enumeration value that isn't declared) keeps its default value and is logged. Whatever a file holds, only the
/// expected record types are built.
template <class T> T ReadObjectGraph(std::string_view file) { return ObjectGraphReader(file).Read<T>(); }
}
