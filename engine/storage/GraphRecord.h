#pragma once
#include "engine/core/Fields.h"
#include <string_view>
#include <vector>

namespace Engine
{
/// How a record stands in an object graph (ObjectGraph.h): a value is part of what holds it, a class is referred to.
struct GraphRecord
{
    std::string_view name; ///< with its namespace
    bool isClass;
};
constexpr GraphRecord ValueRecord(std::string_view name) { return {name, false}; }
constexpr GraphRecord ClassRecord(std::string_view name) { return {name, true}; }

/// A vector that is stored in an object graph as a list, not as an array. Reading takes either.
template <class T> class GraphList : public std::vector<T>
{
public:
    using std::vector<T>::vector;
};
}
