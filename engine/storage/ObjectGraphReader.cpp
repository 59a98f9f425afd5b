/*
 * Takes the bytes of an object graph apart into objects and gives the typed reading in the header
 * the lookups it needs. The constructor consumes records up to the end record: NextRecord and
 * NextValue call each other to follow nested records, and PlaceOf ties the file's object numbers
 * to positions in _objects. Records are filled only after that, so references may point forwards
 * or backwards. Damage throws ObjectGraphError, while a value of an unexpected form makes a lookup
 * return nothing and is counted by LeaveOut. Names, texts and numbers stay views into the file,
 * which must outlive the reader.
 */
#include "engine/storage/ObjectGraphReader.h"
#include "engine/core/Log.h"

namespace Engine
{
using Graph::Record;

namespace
{
// A few bytes can stand for much memory: runs of nulls, and many references to the same array. Saves need some kilobytes.
constexpr size_t kLargestFile = 16 << 20, kMostNulls = 1 << 20, kLargestResult = 64 << 20;

[[noreturn]] void Fail(const char* reason) { throw ObjectGraphError(reason); }

/// "Kitchen.Pot" and "Pot" mean the same record: namespaces and libraries get renamed.
std::string_view WithoutNamespace(std::string_view name)
{
    // A point and a plus both end a qualifier, so "Kitchen.Shop+Pot" gives "Pot".
    const size_t point = name.find_last_of(".+");
    return point == std::string_view::npos ? name : name.substr(point + 1);
}
}

ObjectGraphReader::ObjectGraphReader(std::string_view file) : _rest(file)
{
    if (file.size() > kLargestFile) Fail("it is too large");
    if (file.empty() || Next<Record>() != Record::Header) Fail("it doesn't begin like an object graph");
    const int32_t root = Next<int32_t>();
    NextBytes(12); // header object and version
    for (Record record = Next<Record>(); record != Record::End; record = Next<Record>()) NextRecord(record);
    // The root's record may stand anywhere in the file. If none had its number, PlaceOf adds an
    // object that is still Missing, and Read reports another form.
    _root = {.kind = Value::Object, .object = PlaceOf(root)};
}

// Null stands for any other form: nothing, a number, an object of another kind, or one that was
// referred to but never described.
const ObjectGraphReader::Object* ObjectGraphReader::ObjectOf(const Value& value, Object::Kind kind) const
{
    if (value.kind != Value::Object) return nullptr;
    const Object& object = _objects[value.object];
    return object.kind == kind ? &object : nullptr;
}

// Finds the elements behind a plain array or a list and sets count to how many of them are in use.
// Callers may rely on count only when the result isn't null.
const ObjectGraphReader::Object* ObjectGraphReader::ArrayOf(const Value& value, size_t& count) const
{
    if (value.kind != Value::Object) return nullptr;
    const Object* array = &_objects[value.object];
    std::optional<int32_t> size;
    // The name is cut at the backtick first, because the element type behind it has points of its
    // own: "System.Collections.Generic.List`1[[...]]" must shorten to "List".
    if (array->kind == Object::Record && WithoutNamespace(array->type->name.substr(0, array->type->name.find('`'))) == "List")
    {
        const Value *items = MemberOf(*array, "_items"), *used = MemberOf(*array, "_size");
        if (!items || !used || items->kind != Value::Object || used->kind != Value::Number || used->primitive != Primitive::Int32)
            return nullptr;
        size = NumberAt<int32_t>(used->number);
        array = &_objects[items->object];
    }
    // The size is tested before dividing by it, since it is 0 for characters and decimals.
    if (array->kind == Object::Array) count = array->values.size();
    else if (array->kind == Object::ArrayOfNumbers && Graph::SizeOf(array->primitive) > 0)
        count = array->bytes.size() / Graph::SizeOf(array->primitive);
    else return nullptr;
    // A list may hold more room than it uses: 4 items with a _size of 3 give 3 elements. A _size
    // beyond the items would lead past their end.
    if (size && (*size < 0 || size_t(*size) > count)) return nullptr;
    if (size) count = size_t(*size);
    return array;
}

// The values stand in the order of the class's members, so the position of the name is also that
// of the value. Null means that the file's class lacks the member; Take then keeps the default
// without logging it.
const ObjectGraphReader::Value* ObjectGraphReader::MemberOf(const Object& record, std::string_view name) const
{
    const auto found = std::ranges::find(record.type->members, name);
    return found == record.type->members.end() ? nullptr : &record.values[size_t(found - record.type->members.begin())];
}

std::optional<int32_t> ObjectGraphReader::EnumValue(const Value& value) const
{
    // The number may stand in a record's value__ or directly in the value. Either way it must be
    // an Int32.
    const Object* object = ObjectOf(value, Object::Record);
    const Value* number = object ? MemberOf(*object, "value__") : &value;
    if (!number || number->kind != Value::Number || number->primitive != Primitive::Int32) return std::nullopt;
    return NumberAt<int32_t>(number->number);
}

bool ObjectGraphReader::IsNamed(const Class& type, std::string_view name) { return WithoutNamespace(type.name) == WithoutNamespace(name); }

// Counts what is built, not what is read: a text of 1 MiB that 65 members refer to costs 65 MiB
// and fails, though the file holds it once. Callers spend before they copy or reserve, so the
// limit acts before the memory is taken.
void ObjectGraphReader::Spend(size_t bytes)
{
    _spent += bytes;
    if (_spent > kLargestResult) Fail("it unfolds to too much data");
}

// Keeps the text of the first entry only, such as "prices of Pottery.Pot", so that a file with
// thousands of them gives a single line in the log.
void ObjectGraphReader::LeaveOut(std::string_view type, std::string_view what)
{
    if (_leftOut++ == 0) _firstLeftOut = fmt::format("{} of {}", what, type);
}

void ObjectGraphReader::LogLeftOut() const
{
    if (_leftOut > 0)
        Log::Warning("A saved file has {} entries of an unexpected form, first {}: they are left out", _leftOut, _firstLeftOut);
}

// Reading goes through here, so this check keeps each read within the file. The result points into
// the file and isn't a copy.
std::string_view ObjectGraphReader::NextBytes(size_t count)
{
    if (count > _rest.size()) Fail("it ends too early");
    const std::string_view bytes = _rest.substr(0, count);
    _rest.remove_prefix(count);
    return bytes;
}

std::string_view ObjectGraphReader::NextText()
{
    uint64_t length = 0;
    // Each byte gives seven bits, the lowest first, and a set top bit says that another follows:
    // 0xC8 0x01 is 72 + 128 = 200. The sixth byte is refused. Five bytes can hold 35 bits, hence
    // the 64-bit length; NextBytes then compares it with what is left.
    for (int shift = 0;; shift += 7)
    {
        if (shift > 28) Fail("the length of a text is too large");
        const uint8_t part = Next<uint8_t>();
        length |= uint64_t(part & 0x7f) << shift;
        if (part < 0x80) break;
    }
    return NextBytes(length);
}

std::string_view ObjectGraphReader::NextNumbers(Primitive primitive, size_t count)
{
    const size_t size = Graph::SizeOf(primitive);
    // Dividing avoids a product that could overflow. With 10 bytes left, 10 / 4 = 2, so 3 numbers
    // of four bytes fail.
    if (size > 0 && count > _rest.size() / size) Fail("it ends too early");
    if (size > 0) return NextBytes(count * size);

    // Characters and decimals vary in length. No record of ours has them, but the file goes on after them.
    const char* from = _rest.data();
    // Each turn takes at least a byte, so a huge count ends with the file.
    for (size_t i = 0; i < count; ++i)
    {
        if (primitive == Primitive::Decimal) NextText();
        else
        {
            // The first byte of a UTF-8 character tells how many follow: 0xE2 lies between 0xe0
            // and 0xf0, so two more are taken.
            const uint8_t first = Next<uint8_t>();
            NextBytes(first < 0xc0 ? 0 : first < 0xe0 ? 1 : first < 0xf0 ? 2 : 3);
        }
    }
    return {from, size_t(_rest.data() - from)};
}

/// A count of things that take at least a byte each.
size_t ObjectGraphReader::NextCount()
{
    // The check comes before NextClass resizes its members by this count, so a short file can't
    // ask for room for thousands of millions.
    const int32_t count = Next<int32_t>();
    if (count < 0 || size_t(count) > _rest.size()) Fail("a count is larger than the file");
    return size_t(count);
}

ObjectGraphReader::Primitive ObjectGraphReader::NextPrimitive()
{
    const uint8_t primitive = Next<uint8_t>();
    // 0 and 4 lie within the range but name no type that a number can have, so a comparison with
    // the last one isn't enough.
    if (primitive == 0 || primitive == 4 || primitive > uint8_t(Primitive::UInt64)) Fail("a number has an unknown type");
    return Primitive(primitive);
}

// Reads what follows a declared kind. Class names and library numbers are read only to get past
// them: Take compares the name of the record itself, not the declared one. The callers check the
// kind's range before the cast.
ObjectGraphReader::Declaration ObjectGraphReader::NextDetails(Declaration::Kind kind)
{
    switch (kind)
    {
    case Declaration::Number: case Declaration::ArrayOfNumbers: return {kind, NextPrimitive()};
    case Declaration::SystemClass: NextText(); break;
    case Declaration::Class: NextText(); NextBytes(4); break; // its library may have any name
    case Declaration::Text: case Declaration::Object: case Declaration::ArrayOfObjects: case Declaration::ArrayOfTexts: break;
    }
    return {kind};
}

ObjectGraphReader::Value ObjectGraphReader::NextValue(const Declaration& type)
{
    // A run of nulls is handed out one by one. A run of 3 returns a null and leaves 2, and the
    // next two calls return nulls without touching the file.
    if (_nullsLeft > 0)
    {
        --_nullsLeft;
        return {};
    }
    if (type.kind == Declaration::Number)
    {
        // A declared number has no record byte in front; its bytes follow directly.
        return {.kind = Value::Number, .primitive = type.primitive, .number = NextNumbers(type.primitive, 1).data()};
    }
    Record record = Next<Record>();
    // A library may be introduced right before the value that needs it, so it is passed over and
    // doesn't count as the value.
    while (record == Record::Library)
    {
        NextRecord(record);
        record = Next<Record>();
    }
    if (record == Record::Nulls256 || record == Record::Nulls)
    {
        const int32_t run = record == Record::Nulls ? Next<int32_t>() : Next<uint8_t>();
        // The total is kept over all runs, so two runs of 600000 fail just as one of 1200000 does.
        // The sign is tested first, as a negative run would turn into a huge size.
        if (run <= 0 || (_nulls += size_t(run)) > kMostNulls) Fail("a run of nothing is too long");
        _nullsLeft = size_t(run) - 1;
        return {};
    }
    return NextRecord(record);
}

// Reads the rest of a record whose kind byte is already taken. An object is stored in _objects and
// only its position is returned, so nested objects and references look alike to the reading that
// follows.
ObjectGraphReader::Value ObjectGraphReader::NextRecord(Record record)
{
    switch (record)
    {
    case Record::Null: return {};
    // The object may not have been read yet; PlaceOf keeps a position for it that its record fills
    // later.
    case Record::Reference: return {.kind = Value::Object, .object = PlaceOf(Next<int32_t>())};
    case Record::TypedNumber:
    {
        const Primitive primitive = NextPrimitive();
        return {.kind = Value::Number, .primitive = primitive, .number = NextNumbers(primitive, 1).data()};
    }
    case Record::Library:
        NextBytes(4);
        NextText();
        return {};
    case Record::Text: case Record::ClassWithId: case Record::SystemClass: case Record::Class:
    case Record::Array: case Record::ArrayOfNumbers: case Record::ArrayOfObjects: case Record::ArrayOfTexts: break;
    case Record::Header: case Record::End: case Record::Nulls256: case Record::Nulls: Fail("a record stands in the wrong place");
    default: Fail("it has an unknown kind of record");
    }

    const int32_t id = Next<int32_t>();
    const uint32_t place = PlaceOf(id);
    Object& object = _objects[place];
    // The kind is set before the contents are read, so an object that holds another with its own
    // number is caught too.
    if (object.kind != Object::Missing) Fail("two objects have the same number");
    // Nested records recurse through NextValue, so this bounds the stack: 64 levels pass and the
    // 65th fails.
    if (++_depth > kDeepest) Fail("its objects are nested too deeply");
    if (record == Record::Text)
    {
        object.kind = Object::Text;
        object.bytes = NextText();
    }
    else if (record == Record::ClassWithId || record == Record::SystemClass || record == Record::Class)
    {
        object.kind = Object::Record;
        object.type = NextClass(record, id);
        object.values.reserve(object.type->types.size());
        for (const Declaration& type : object.type->types) object.values.push_back(NextValue(type));
    }
    else NextArray(object, record);
    // A run has to end within the object it began in. Otherwise its rest would be taken for the
    // first members of the next object.
    if (_nullsLeft > 0) Fail("a run of nothing is too long");
    --_depth;
    return {.kind = Value::Object, .object = place};
}

const ObjectGraphReader::Class* ObjectGraphReader::NextClass(Record record, int32_t id)
{
    if (record == Record::ClassWithId)
    {
        // The number is that of the object whose record described the class, not one of the class
        // itself.
        const auto known = _describedBy.find(Next<int32_t>());
        if (known == _describedBy.end()) Fail("a class is used before it is described");
        return known->second;
    }
    Class& type = _classes.emplace_back();
    type.name = NextText();
    type.members.resize(NextCount());
    for (std::string_view& member : type.members) member = NextText();
    // All kinds come first and all details after them, so this needs two passes over the members.
    for (size_t i = 0; i < type.members.size(); ++i)
    {
        const uint8_t kind = Next<uint8_t>();
        if (kind > Declaration::ArrayOfNumbers) Fail("a member has an unknown kind of type");
        type.types.push_back({Declaration::Kind(kind)});
    }
    for (Declaration& declared : type.types) declared = NextDetails(declared.kind);
    if (record == Record::Class) NextBytes(4);
    // Registered before the object's values are read, so a member of the same class can already
    // refer to this description.
    _describedBy[id] = &type;
    return &type;
}

void ObjectGraphReader::NextArray(Object& array, Record record)
{
    Declaration element{record == Record::ArrayOfTexts ? Declaration::Text : Declaration::Object};
    size_t count = 0;
    if (record == Record::Array)
    {
        const uint8_t shape = Next<uint8_t>();
        if ((shape != 0 && shape != 1) || Next<int32_t>() != 1) Fail("it has an array of several dimensions");
    }
    // The length stands before the element type in each kind of array, but an Array has its shape
    // and number of dimensions in front of it.
    const int32_t length = Next<int32_t>();
    if (length < 0) Fail("an array has a negative length");
    count = size_t(length);
    if (record == Record::Array)
    {
        const uint8_t kind = Next<uint8_t>();
        if (kind > Declaration::ArrayOfNumbers) Fail("an array has an unknown kind of elements");
        element = NextDetails(Declaration::Kind(kind));
    }
    if (record == Record::ArrayOfNumbers) element = {Declaration::Number, NextPrimitive()};
    // An Array declared with number elements ends up in the same form as an ArrayOfNumbers, so
    // TakeVector needs to know only one.
    if (element.kind == Declaration::Number)
    {
        array.kind = Object::ArrayOfNumbers;
        array.primitive = element.primitive;
        array.bytes = NextNumbers(element.primitive, count);
        return;
    }
    array.kind = Object::Array; // its length can only be checked while reading: a run of nulls takes no bytes
    // Nothing is reserved for count, which the file may overstate. Each element takes a byte or
    // counts against kMostNulls, so a false length soon fails.
    for (size_t i = 0; i < count; ++i) array.values.push_back(NextValue(element));
}

// Gives the position of an object by its number in the file and adds a Missing one at the first
// mention. Positions are handed out in sequence, so numbers that are negative or far apart cost no
// extra room.
uint32_t ObjectGraphReader::PlaceOf(int32_t id)
{
    const auto [place, isNew] = _places.try_emplace(id, uint32_t(_objects.size()));
    if (isNew) _objects.emplace_back();
    return place->second;
}
}
