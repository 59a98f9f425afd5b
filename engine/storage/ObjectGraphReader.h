#pragma once
#include "engine/storage/ObjectGraphTypes.h"
#include <cstring>
#include <deque>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>

namespace Engine
{
class ObjectGraphError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

/// Reads one object graph; call ReadObjectGraph instead.
///
/// The whole file is first taken apart into values and objects that know no record of ours. Records are then filled from them member by
/// member, so that a file can't make the game build anything else.
class ObjectGraphReader
{
public:
    explicit ObjectGraphReader(std::string_view file);

    template <class T> T Read()
    {
        T root{};
        if (!Take(_root, root)) throw ObjectGraphError("it holds something other than a " + Graph::NameOfType<T>().name);
        LogLeftOut();
        return root;
    }

private:
    using Declaration = Graph::Declaration;
    using Primitive = Graph::Primitive;

    /// One place of the graph: nothing, a number, or the position of an object.
    struct Value
    {
        enum Kind : uint8_t { Null, Number, Object };
        Kind kind = Null;
        Primitive primitive = Primitive::None;
        uint32_t object = 0;
        const char* number = nullptr;
    };
    struct Class
    {
        std::string_view name;
        std::vector<std::string_view> members;
        std::vector<Declaration> types;
    };
    struct Object
    {
        enum Kind : uint8_t { Missing, Text, Record, Array, ArrayOfNumbers };
        Kind kind = Missing;
        Primitive primitive = Primitive::None; // of an array of numbers
        const Class* type = nullptr;
        std::string_view bytes = {};    // a text, numbers
        std::vector<Value> values = {}; // members in the order of the class, elements
    };
    struct Built { std::type_index type; std::shared_ptr<void> record; };

    static constexpr int kDeepest = 64;

    /// False when the value has another form than the target, which then stays as it is.
    template <class T> bool Take(const Value& value, T& target)
    {
        if constexpr (Graph::Number<T>)
        {
            if (value.kind != Value::Number || value.primitive != Graph::kPrimitive<T>) return false;
            target = NumberAt<T>(value.number);
        }
        else if constexpr (Graph::Text<T>)
        {
            if (value.kind == Value::Null) return true;
            const Object* text = ObjectOf(value, Object::Text);
            if (!text) return false;
            Spend(text->bytes.size());
            target = text->bytes;
        }
        else if constexpr (NamedEnum<T>)
        {
            const std::optional<int32_t> number = EnumValue(value);
            if (!number || !IsDeclared(T(*number))) return false;
            target = T(*number);
        }
        else if constexpr (Graph::Described<T>)
        {
            if (value.kind == Value::Null && T::kGraph.isClass) return true;
            const Object* record = ObjectOf(value, Object::Record);
            if (!record || !IsNamed(*record->type, T::kGraph.name) || _depth == kDeepest) return false;
            ++_depth;
            target.EachField([&](std::string_view name, auto& member) {
                const Value* found = MemberOf(*record, name);
                if (found && !Take(*found, member)) LeaveOut(T::kGraph.name, name); });
            --_depth;
        }
        else if constexpr (Graph::kIsPointer<T>)
        {
            if (value.kind == Value::Null) return true;
            return TakeShared(value, target);
        }
        else
        {
            if (value.kind == Value::Null) return true;
            return TakeVector(value, target);
        }
        return true;
    }

    template <class T> bool TakeShared(const Value& value, std::shared_ptr<T>& target)
    {
        if (value.kind != Value::Object) return false;
        const auto known = _built.find(value.object);
        if (known != _built.end())
        {
            if (known->second.type != typeid(T)) return false;
            target = std::static_pointer_cast<T>(known->second.record);
            return true;
        }
        auto record = std::make_shared<T>();
        Spend(sizeof(T));
        _built.insert({value.object, {typeid(T), record}}); // first: its members may refer to it
        if (!Take(value, *record))
        {
            _built.erase(value.object);
            return false;
        }
        target = std::move(record);
        return true;
    }

    template <class T> bool TakeVector(const Value& value, std::vector<T>& target)
    {
        size_t count = 0;
        const Object* array = ArrayOf(value, count);
        if (!array || (array->kind == Object::ArrayOfNumbers) != Graph::Number<T> || _depth == kDeepest) return false;
        std::vector<T> elements;
        Spend(count * sizeof(T));
        if constexpr (Graph::Number<T>)
        {
            if (array->primitive != Graph::kPrimitive<T>) return false;
            elements.reserve(count);
            for (size_t i = 0; i < count; ++i) elements.push_back(NumberAt<T>(array->bytes.data() + i * sizeof(T)));
        }
        else
        {
            ++_depth;
            elements.resize(count);
            for (size_t i = 0; i < count; ++i)
            {
                if (!Take(array->values[i], elements[i])) LeaveOut(Graph::NameOfType<T>().name, "an element");
            }
            --_depth;
        }
        static_cast<std::vector<T>&>(target) = std::move(elements);
        return true;
    }

    template <class T> static T NumberAt(const char* bytes)
    {
        if constexpr (std::same_as<T, bool>) return *bytes != 0;
        else
        {
            T number;
            std::memcpy(&number, bytes, sizeof(T));
            return number;
        }
    }

    const Object* ObjectOf(const Value& value, Object::Kind kind) const;
    const Object* ArrayOf(const Value& value, size_t& count) const; ///< including that of a list
    const Value* MemberOf(const Object& record, std::string_view name) const;
    std::optional<int32_t> EnumValue(const Value& value) const;
    static bool IsNamed(const Class& type, std::string_view name);
    void Spend(size_t bytes);
    void LeaveOut(std::string_view type, std::string_view what);
    void LogLeftOut() const;

    // Taking the file apart.
    template <class T> T Next() { return NumberAt<T>(NextBytes(sizeof(T)).data()); }
    std::string_view NextBytes(size_t count);
    std::string_view NextNumbers(Primitive primitive, size_t count);
    std::string_view NextText();
    size_t NextCount();
    Primitive NextPrimitive();
    Declaration NextDetails(Declaration::Kind kind);
    Value NextValue(const Declaration& type);
    Value NextRecord(Graph::Record record);
    const Class* NextClass(Graph::Record record, int32_t id);
    void NextArray(Object& array, Graph::Record record);
    uint32_t PlaceOf(int32_t id);

    std::string_view _rest;
    std::deque<Object> _objects; // a deque: they stay where they are while others are added
    std::deque<Class> _classes;
    std::unordered_map<int32_t, uint32_t> _places;         // of objects, by their number in the file
    std::unordered_map<int32_t, const Class*> _describedBy; // classes, by the object that described them
    Value _root;
    int _depth = 0;
    size_t _nullsLeft = 0, _nulls = 0; // of the present run, of all runs
    size_t _spent = 0;
    std::unordered_map<uint32_t, Built> _built;
    int _leftOut = 0;
    std::string _firstLeftOut;
};
}
