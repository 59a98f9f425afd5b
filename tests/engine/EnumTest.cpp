/*
 * Checks that an enum declared through the macro knows its values and names, and that text can be
 * turned back into a value.
 */
#include "engine/core/Enum.h"

using namespace Engine;
using testing::ElementsAre;

namespace
{
// The gaps, the comment and the comma at the end are part of the test. Apple follows None as 0 and
// Plum follows Pear as 7.
ENGINE_ENUM(Fruit, None = -1, Apple, Pear = 6, // a comment
            Plum, Cherry = 20, );
ENGINE_ENUM(Size, Small = 1, Medium = 1 << 1, Huge = 1 << 30);
}

TEST(EnumTest, NamesAndValuesFollowTheDeclarationWithItsGaps)
{
    static_assert(kCountOf<Fruit> == 5 && int(Fruit::Plum) == 7);
    EXPECT_THAT(ValuesOf<Fruit>(), ElementsAre(Fruit::None, Fruit::Apple, Fruit::Pear, Fruit::Plum, Fruit::Cherry));
    EXPECT_EQ(NameOf(Fruit::Apple), "Apple");
    EXPECT_EQ(NameOf(Fruit::Plum), "Plum");
    EXPECT_EQ(NameOf(Size::Huge), "Huge");
    EXPECT_EQ(int(Size::Huge), 1073741824);
    // A number that isn't declared has an empty name, and formatting falls back to the number.
    EXPECT_EQ(NameOf(Fruit(3)), "");
    EXPECT_EQ(fmt::format("{} {}", Fruit::Pear, Fruit(3)), "Pear 3");
}

TEST(EnumTest, ATextMeansADeclaredValueByNameOrNumber)
{
    // 5 lies in a gap, the row of nines doesn't fit 32 bits, and a name with its value attached is
    // no name.
    const struct { const char* text; Letters letters; std::optional<Fruit> meant; } cases[] = {
        {"Plum", Letters::Exact, Fruit::Plum},     {" Plum ", Letters::Exact, Fruit::Plum}, {"plum", Letters::Exact, {}},
        {"plUM", Letters::AnyCase, Fruit::Plum},   {"20", Letters::Exact, Fruit::Cherry},   {"-1", Letters::Exact, Fruit::None},
        {"5", Letters::Exact, {}},                 {"", Letters::AnyCase, {}},              {"99999999999", Letters::Exact, {}},
        {"Cherry = 20", Letters::Exact, {}},
    };
    for (const auto& c : cases) EXPECT_EQ(ParseEnum<Fruit>(c.text, c.letters), c.meant) << c.text;
}
