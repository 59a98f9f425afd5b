/*
 * Puts the single records of an object graph into _file, byte by byte in the order that the reader
 * expects. The templates in the header decide what is written when; these methods give the
 * headers, class descriptions, enumerations and texts their form. They share _nextId for object
 * numbers and _classes, which lets a class be described once and referred to afterwards.
 */
#include "engine/storage/ObjectGraphWriter.h"
#include <bit>

namespace Engine
{
using Graph::Record;

static_assert(std::endian::native == std::endian::little, "numbers are stored with their lowest byte first");

void ObjectGraphWriter::Begin()
{
    Raw(Record::Header);
    Raw(kRoot);
    Raw(int32_t(-1)); // no header object
    Raw(int32_t(1));  // version 1.0
    Raw(int32_t(0));
    Raw(Record::Library);
    // The number by which class records name the library; Graph::kLibrary below is its text.
    Raw(kLibrary);
    LengthAndText(Graph::kLibrary);
}

// Moves the text out, so a writer serves for one graph.
std::string ObjectGraphWriter::End()
{
    Raw(Record::End);
    return std::move(_file);
}

// For a known class this writes the whole start of the record, and the values can follow. For a
// new one it writes nothing, and the caller must call DescribeClass with the same id first.
bool ObjectGraphWriter::BeginClass(int32_t id, std::string_view name)
{
    const auto known = _classes.find(name);
    if (known == _classes.end()) return true;
    Raw(Record::ClassWithId);
    Raw(id);
    Raw(known->second);
    return false;
}

void ObjectGraphWriter::DescribeClass(int32_t id, std::string_view name, bool isSystem, const std::vector<std::string_view>& members,
                                      const std::vector<Declaration>& types)
{
    _classes.emplace(name, id);
    Raw(isSystem ? Record::SystemClass : Record::Class);
    Raw(id);
    LengthAndText(name);
    Raw(int32_t(members.size()));
    for (const std::string_view member : members) LengthAndText(member);
    // The format wants all kinds before the first detail, so the loops can't be joined.
    for (const Declaration& type : types) Raw(type.kind);
    for (const Declaration& type : types) Details(type);
    if (!isSystem) Raw(kLibrary);
}

// Writes only the start of the array; exactly count elements have to follow.
void ObjectGraphWriter::BeginArray(int32_t id, size_t count, const Declaration& element)
{
    if (element.kind == Declaration::Number)
    {
        Raw(Record::ArrayOfNumbers);
        Raw(id);
        Raw(int32_t(count));
        Raw(element.primitive);
    }
    else if (element.kind == Declaration::Text)
    {
        Raw(Record::ArrayOfTexts);
        Raw(id);
        Raw(int32_t(count));
    }
    else
    {
        Raw(Record::Array);
        Raw(id);
        Raw(uint8_t(0)); // one dimension
        Raw(int32_t(1));
        Raw(int32_t(count));
        Raw(element.kind);
        Details(element);
    }
}

// Relies on a declaration having only the fields that its kind needs: a number has a primitive, a
// class a name, a text neither.
void ObjectGraphWriter::Details(const Declaration& type)
{
    if (type.primitive != Graph::Primitive::None) Raw(type.primitive);
    if (!type.name.empty()) LengthAndText(type.name);
    if (type.kind == Declaration::Class) Raw(kLibrary);
}

void ObjectGraphWriter::Enum(std::string_view type, int32_t value)
{
    // The negative number is taken from the same counter: 5 gives -5, and the next object gets 6.
    const int32_t id = -_nextId++;
    if (BeginClass(id, type)) DescribeClass(id, type, false, {"value__"}, {Graph::DeclarationOf<int32_t>()});
    Raw(value);
}

void ObjectGraphWriter::Text(std::string_view text)
{
    Raw(Record::Text);
    Raw(_nextId++);
    LengthAndText(text);
}

void ObjectGraphWriter::Reference(int32_t id)
{
    Raw(Record::Reference);
    Raw(id);
}

void ObjectGraphWriter::LengthAndText(std::string_view text)
{
    size_t length = text.size(); // seven bits a byte, the lowest first
    // 300 becomes 0xAC 0x02: the low seven bits with the top bit set, then 300 >> 7 = 2.
    for (; length >= 0x80; length >>= 7) Raw(uint8_t(length | 0x80));
    Raw(uint8_t(length));
    _file.append(text);
}
}
