/*
 * Checks that records survive being written as an object graph and read back, with shared objects
 * still shared and missing ones still null. The types in Pottery are the records, FullShelf fills
 * one with the awkward cases, and one test builds a file byte by byte as another writer might. The
 * other tests feed in mismatched, damaged and oversized data, where the reader may leave parts out
 * or throw ObjectGraphError, but must not fail in another way.
 */
#include "engine/storage/ObjectGraph.h"
#include "engine/core/Log.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace Pottery
{
// Value 4 is free, and a later test uses it as a glaze that doesn't exist.
ENGINE_ENUM(Glaze, Clear, Blue, Red = 5);
constexpr std::string_view GraphNameOf(Glaze) { return "Pottery.Glaze"; }

struct Owner
{
    std::string name;
    GraphList<int32_t> years;
    ENGINE_FIELDS(name, years)
    static constexpr auto kGraph = ClassRecord("Pottery.Owner");
};

struct Place
{
    float x = 0, y = 0;
    ENGINE_FIELDS(x, y)
    static constexpr auto kGraph = ClassRecord("Pottery.Place");
};

struct Pot
{
    uint8_t size = 0;
    bool sold = false;
    Glaze glaze = Glaze::Clear;
    std::vector<float> prices;
    std::vector<bool> cracks;
    std::vector<std::string> marks;
    Place place; // a class that is never none
    std::shared_ptr<Owner> owner;
    ENGINE_FIELDS(size, sold, glaze, prices, cracks, marks, place, owner)
    static constexpr auto kGraph = ValueRecord("Pottery.Pot");
};

struct Shelf
{
    std::vector<Pot> pots;
    std::vector<std::shared_ptr<Owner>> owners;
    // In a file this can be a list object with _items and _size, as a test below writes it, while
    // owners is read there from a plain array.
    GraphList<Pot> broken;
    int32_t number = 7;
    ENGINE_FIELDS(pots, owners, broken, number)
    static constexpr auto kGraph = ValueRecord("Pottery.Shelf");
};

/// The same shelf as an older or a damaged game would have saved it.
struct OtherShelf
{
    // Shelf expects pots here and a number in the next member, so both have the wrong form;
    // unknown has no counterpart in Shelf.
    std::vector<int32_t> pots;
    std::string number;
    std::vector<std::shared_ptr<Owner>> owners;
    int64_t unknown = 5;
    ENGINE_FIELDS(pots, number, owners, unknown)
    static constexpr auto kGraph = ValueRecord("Elsewhere.Shelf");
};
}

namespace
{
using namespace Pottery;

Shelf FullShelf()
{
    // The same owner goes into the first pot and into owners, to show that sharing survives. Its
    // name mixes letters of one, two, three and four bytes in UTF-8.
    const auto owner = std::make_shared<Owner>(Owner{.name = "Ærøskøbing 陶器 🏺", .years = {1999, 2001}});
    Shelf shelf{.number = -12};
    shelf.pots = {{.size = 200,
                   .sold = true,
                   .glaze = Glaze::Red,
                   .prices = {1.5f, 0.1f},
                   .cracks = {true, false, true},
                   .marks = {"a", ""},
                   .place = {1, 2},
                   .owner = owner},
                  {.size = 3}};
    // Two missing owners stand in a row, and the last one exists but is empty, which must not come
    // back as null.
    shelf.owners = {owner, nullptr, nullptr, std::make_shared<Owner>()};
    shelf.broken = {{.glaze = Glaze::Blue}};
    return shelf;
}
}

TEST(ObjectGraphTest, ARecordComesBackAsItWasWrittenWithItsSharedAndMissingParts)
{
    const Shelf shelf = ReadObjectGraph<Shelf>(WriteObjectGraph(FullShelf()));
    EXPECT_EQ(shelf.number, -12);
    ASSERT_EQ(shelf.pots.size(), 2u);
    const Pot& pot = shelf.pots[0];
    EXPECT_EQ(pot.size, 200);
    EXPECT_TRUE(pot.sold);
    EXPECT_EQ(pot.glaze, Glaze::Red);
    EXPECT_THAT(pot.prices, ElementsAre(1.5f, 0.1f));
    EXPECT_THAT(pot.cracks, ElementsAre(true, false, true));
    EXPECT_THAT(pot.marks, ElementsAre("a", ""));
    EXPECT_EQ(pot.place.y, 2);
    EXPECT_EQ(pot.owner->name, "Ærøskøbing 陶器 🏺");
    EXPECT_THAT(pot.owner->years, ElementsAre(1999, 2001));
    EXPECT_EQ(shelf.pots[1].size, 3);
    EXPECT_EQ(shelf.pots[1].owner, nullptr);
    ASSERT_EQ(shelf.owners.size(), 4u);
    EXPECT_EQ(shelf.owners[0], pot.owner); // the same one, not a copy
    EXPECT_EQ(shelf.owners[1], nullptr);
    EXPECT_NE(shelf.owners[3], nullptr);
    EXPECT_EQ(shelf.broken[0].glaze, Glaze::Blue);

    EXPECT_EQ(ReadObjectGraph<std::vector<Pot>>(WriteObjectGraph(shelf.pots))[0].owner->years.size(), 2u);
}

TEST(ObjectGraphTest, AFileOfAnotherProgramLoadsWhateverItsHabits)
{
    std::string file;
    const auto bytes = [&file](std::initializer_list<uint8_t> values) { file.append(values.begin(), values.end()); };
    const auto number = [&file](int32_t value) { file.append(reinterpret_cast<const char*>(&value), sizeof value); };
    const auto text = [&file](std::string_view value) { (file += char(value.size())) += value; };
    // An id may be used before its object is written: the shelf refers to 4 and 5, and both follow
    // after it.
    const auto reference = [&](int32_t id) { bytes({9}); number(id); };

    bytes({0}); number(1); number(-1); number(1); number(0);
    bytes({12}); number(2); text("Another library");

    // The shelf: its members in another order, one that we don't know, and everything else only referred to.
    bytes({5}); number(1); text("Renamed.Shelf"); number(4); text("number"); text("colour"); text("owners"); text("broken");
    bytes({0, 1, 4, 3, 8}); text("Renamed.Owner[]"); number(2); text("System.Collections.Generic.List`1[[Renamed.Pot, Another library]]");
    number(2);
    // Text 3 is the value of colour, a member that Shelf doesn't have, and yet the owner's name
    // refers to it later. The reader must therefore keep values that it has no member for.
    number(31); bytes({6}); number(3); text("Ida"); reference(4); reference(5);

    // Its owners: one, a run of nothing, and the same one again.
    bytes({7}); number(4); bytes({0}); number(1); number(302); bytes({4}); text("Renamed.Owner"); number(2);
    reference(6); bytes({14}); number(300); reference(6);

    // Its broken pots: a list with room to spare.
    bytes({4}); number(5); text("System.Collections.Generic.List`1[[Renamed.Pot, Another library]]"); number(3);
    text("_items"); text("_size"); text("_version"); bytes({4, 0, 0}); text("Renamed.Pot[]"); number(2); bytes({8, 8});
    // The array that follows has four entries but _size says 2, so the last two pots must not
    // appear in broken.
    reference(7); number(2); number(9);

    bytes({5}); number(6); text("Renamed.Owner"); number(1); text("name"); bytes({1}); number(2); reference(3); // the text of the colour

    bytes({7}); number(7); bytes({0}); number(1); number(4); bytes({4}); text("Renamed.Pot"); number(2);
    bytes({5}); number(-8); text("Renamed.Pot"); number(2); text("size"); text("prices"); bytes({0, 7, 2, 11}); number(2);
    bytes({200}); reference(9);
    // These pots name -8 instead of repeating the names of the members. The file grows with each
    // pass, so its negated length gives a new id each time.
    for (const uint8_t size : {3, 0, 0}) { bytes({1}); number(-int32_t(file.size())); number(-8); bytes({size, 10}); }
    bytes({15}); number(9); number(1); bytes({11, 0, 0, 0x20, 0x40});
    bytes({11});

    LogCapture log;
    const Shelf shelf = ReadObjectGraph<Shelf>(file);
    EXPECT_EQ(shelf.number, 31);
    ASSERT_EQ(shelf.owners.size(), 302u);
    EXPECT_EQ(shelf.owners[0]->name, "Ida");
    EXPECT_EQ(shelf.owners[300], nullptr);
    EXPECT_EQ(shelf.owners[301], shelf.owners[0]);
    ASSERT_EQ(shelf.broken.size(), 2u);
    EXPECT_EQ(shelf.broken[0].size, 200);
    EXPECT_THAT(shelf.broken[0].prices, ElementsAre(2.5f));
    EXPECT_EQ(shelf.broken[1].size, 3);
    EXPECT_FALSE(log.Contains("unexpected form"));
}

TEST(ObjectGraphTest, WhatHasAnotherFormIsLeftOutAndTheRestIsKept)
{
    OtherShelf other{.pots = {1, 2}, .number = "seven"};
    other.owners = {std::make_shared<Owner>(Owner{.name = "Ida"})};
    LogCapture log;
    const Shelf shelf = ReadObjectGraph<Shelf>(WriteObjectGraph(other));
    EXPECT_THAT(shelf.pots, IsEmpty());
    EXPECT_EQ(shelf.number, 7);
    EXPECT_EQ(shelf.owners.at(0)->name, "Ida");
    EXPECT_TRUE(log.Contains("2 entries of an unexpected form, first pots of Pottery.Shelf"));

    std::string file = WriteObjectGraph(std::vector<Pot>{{.size = 9, .glaze = Glaze::Red}});
    // The length of 7 is needed because the bytes contain zeros, at which a plain C text would
    // end. The last byte is the 5 of Red.
    const std::string red = "value__" + std::string("\0\x08\x02\0\0\0\x05", 7);
    ASSERT_NE(file.find(red), std::string::npos);
    file[file.find(red) + red.size() - 1] = 4; // no glaze
    const std::vector<Pot> pots = ReadObjectGraph<std::vector<Pot>>(file);
    EXPECT_EQ(pots.at(0).size, 9);
    EXPECT_EQ(pots.at(0).glaze, Glaze::Clear);
}

TEST(ObjectGraphTest, ADamagedFileIsRefusedWhateverIsDamaged)
{
    const std::string file = WriteObjectGraph(FullShelf());
    EXPECT_THROW(ReadObjectGraph<Pot>(file), ObjectGraphError); // sound, but something else
    // The loop stops one short of the full size, so each text tried really lacks its end.
    for (size_t length = 0; length < file.size(); ++length)
    {
        EXPECT_THROW(ReadObjectGraph<Shelf>(file.substr(0, length)), ObjectGraphError) << length;
    }
    LogCapture log;
    for (size_t at = 0; at < file.size(); ++at)
    {
        // These flip the lowest bit, the highest bit and all bits. A damaged file may still be
        // readable, so a normal return passes as well.
        for (const int damage : {0x01, 0x80, 0xff})
        {
            std::string damaged = file;
            damaged[at] = char(damaged[at] ^ damage);
            try { ReadObjectGraph<Shelf>(damaged); }
            catch (const ObjectGraphError&) {} // anything else fails the test
        }
    }
}

namespace Pottery
{
struct Link
{
    std::shared_ptr<Link> next;
    ENGINE_FIELDS(next)
    static constexpr auto kGraph = ClassRecord("Pottery.Link");
};
struct Heap
{
    std::vector<std::vector<int32_t>> rows;
    ENGINE_FIELDS(rows)
    static constexpr auto kGraph = ValueRecord("Pottery.Heap");
};
}

TEST(ObjectGraphTest, ASmallFileCannotUnfoldToMuchMemoryOrADeepStack)
{
    // Three thousand rows that are all the same array of a million bytes.
    Heap heap{.rows = std::vector<std::vector<int32_t>>(3000)};
    // 250,000 numbers of four bytes make the million. Unfolded, 3000 such rows would take 3 GB,
    // from a file that holds the array once.
    heap.rows[0].resize(250'000);
    std::string file = WriteObjectGraph(heap);
    const std::string first = {9, 4, 0, 0, 0};
    const size_t references = file.find(first);
    ASSERT_NE(references, std::string::npos);
    // Five bytes are replaced by five, so the file keeps its length and the next reference stays
    // where it is expected.
    for (size_t i = 0; i < 3000; ++i) file.replace(references + i * 5, 5, first);
    EXPECT_THROW(ReadObjectGraph<Heap>(file), ObjectGraphError);

    auto chain = std::make_shared<Link>();
    // This makes 100,001 links. The test ends by taking them apart one at a time, because
    // destroying the head alone would destroy each next link inside the destructor of the one
    // before, down a very deep stack.
    for (int i = 0; i < 100'000; ++i) chain = std::make_shared<Link>(Link{chain});
    LogCapture log;
    // The long chain is no reason to throw: the read returns at least its beginning and the log
    // names the type.
    const Link link = ReadObjectGraph<Link>(WriteObjectGraph(*chain));
    EXPECT_NE(link.next, nullptr);
    EXPECT_TRUE(log.Contains("Pottery.Link"));
    while (chain) chain = std::exchange(chain->next, nullptr);
}
