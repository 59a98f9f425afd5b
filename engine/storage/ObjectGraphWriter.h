/*
 * Walks a record by its fields and turns it into an object graph. Numbers, texts, enumerations and
 * value records are written in place, while class records, lists and vectors leave a reference and
 * are queued in _later. Write begins the file, writes the root, works through the queue until
 * nothing is added and ends the file. The queue holds addresses, so the root and all it points to
 * must stay alive and unchanged meanwhile.
 */
#pragma once
#include "engine/storage/ObjectGraphTypes.h"
#include <functional>
#include <map>
#include <unordered_map>
#include <utility>

namespace Engine
{
/// Writes one object graph; call WriteObjectGraph instead.
class ObjectGraphWriter
{
public:
    template <class T> std::string Write(const T& root)
    {
        Begin();
        WriteObject(root, kRoot);
        // The function is moved out before it runs, because adding to _later can move its
        // elements, including the one being called. The size is read anew each turn to reach what
        // was added.
        for (size_t i = 0; i < _later.size(); ++i) std::exchange(_later[i], nullptr)(); // each may add more
        return End();
    }

private:
    using Declaration = Graph::Declaration;
    // The root and the library have fixed numbers, so the others start at 3.
    static constexpr int32_t kRoot = 1, kLibrary = 2;

    /// What stands in the place of a member or an element: the value itself, or a reference to an object that follows later.
    template <class T> void WriteValue(const T& value)
    {
        if constexpr (Graph::Number<T>) Raw(value);
        else if constexpr (Graph::Text<T>) Text(value);
        else if constexpr (NamedEnum<T>) Enum(GraphNameOf(value), int32_t(value));
        else if constexpr (Graph::kIsPointer<T>)
        {
            static_assert(T::element_type::kGraph.isClass, "a value record can't be none or shared");
            if (!value) return Raw(Graph::Record::Null);
            // The number noted here must be the one that Later uses, so nothing may take a number
            // in between. Two pots with the same owner give two references to one number and a
            // single queued object.
            const auto [known, isNew] = _shared.try_emplace(value.get(), _nextId);
            if (isNew) Later(*value);
            else Reference(known->second);
        }
        else if constexpr (Graph::Described<T>)
        {
            if (T::kGraph.isClass) Later(value);
            else WriteObject(value, -_nextId++); // its negative number says that nothing refers to it
        }
        else Later(value);
    }

    // Writes the reference now and fixes the object's number, so later objects can't change it.
    // Only the address of the object is kept.
    template <class T> void Later(const T& object)
    {
        Reference(_nextId);
        _later.push_back([this, &object, id = _nextId++] { WriteObject(object, id); });
    }

    template <class T> void WriteObject(const T& object, int32_t id)
    {
        if constexpr (Graph::Described<T>)
        {
            if (BeginClass(id, T::kGraph.name))
            {
                std::vector<std::string_view> names;
                std::vector<Declaration> types;
                // Describes the fields in the order in which EachField visits them below; the
                // reader matches values to names by that order alone.
                object.EachField([&]<class M>(std::string_view name, const M&) {
                    names.push_back(name);
                    types.push_back(Graph::DeclarationOf<M>()); });
                DescribeClass(id, T::kGraph.name, false, names, types);
            }
            object.EachField([this](std::string_view, const auto& member) { this->WriteValue(member); });
        }
        else if constexpr (Graph::kIsList<T>)
        {
            using Items = std::vector<typename T::value_type>;
            const std::string name = Graph::NameOfType<T>().name;
            if (BeginClass(id, name))
            {
                DescribeClass(id, name, true, {"_items", "_size", "_version"},
                              {Graph::DeclarationOf<Items>(), Graph::DeclarationOf<int32_t>(), Graph::DeclarationOf<int32_t>()});
            }
            // The cast picks the branch for plain vectors. Without it the list would be written as
            // its own _items without end.
            WriteValue(static_cast<const Items&>(object));
            // _items has no spare room here, so _size equals its length.
            Raw(int32_t(object.size()));
            Raw(int32_t(0));
        }
        else
        {
            // Number elements follow as bare values, others as records or references, as
            // WriteValue decides.
            BeginArray(id, object.size(), Graph::DeclarationOf<typename T::value_type>());
            for (const typename T::value_type& element : object) WriteValue(element);
        }
    }

    void Begin();
    std::string End();
    /// True when the class is new to the file and has to be described.
    bool BeginClass(int32_t id, std::string_view name);
    void DescribeClass(int32_t id, std::string_view name, bool isSystem, const std::vector<std::string_view>& members,
                       const std::vector<Declaration>& types);
    void BeginArray(int32_t id, size_t count, const Declaration& element);
    void Details(const Declaration& type);
    void Enum(std::string_view type, int32_t value);
    void Text(std::string_view text);
    void Reference(int32_t id);
    void LengthAndText(std::string_view text);
    // Copies the value with the width of its type, so counts need their cast to int32_t: a size_t
    // would put eight bytes where the reader takes four.
    template <class T> void Raw(T value) { _file.append(reinterpret_cast<const char*>(&value), sizeof(value)); }

    std::string _file;
    int32_t _nextId = kLibrary + 1;
    std::vector<std::function<void()>> _later;
    // Keyed by address, so only pointers to the same object share a number, not equal records.
    std::unordered_map<const void*, int32_t> _shared;
    std::map<std::string, int32_t, std::less<>> _classes; // by name: the object that described each
};
}
