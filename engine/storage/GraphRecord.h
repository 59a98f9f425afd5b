#pragma once
#include "engine/core/Fields.h"
#include <string_view>
#include <vector>

namespace Engine
{
/// How a record stands in an object graph (ObjectGraph.h): others hold a value and refer to a class.
struct GraphRecord
{
    std::string_view name; ///< with its namespace
    bool isClass;
};
constexpr GraphRecord ValueRecord(std::string_view name) { return {name, false}; }
constexpr GraphRecord ClassRecord(std::string_view name) { return {name, true}; }

/// A vector that an object graph has as a list, not as an array. Reading takes either for either.
template <class T> class GraphList : public std::vector<T>
{
public:
    using std::vector<T>::vector;
};
}
