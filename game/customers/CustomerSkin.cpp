/*
 * Holds the cast of customers as compile-time tables that pair each identity with the look it is
 * drawn with, and serves the two halves separately. Identities go out as spans over arrays split
 * off from those tables; a caller picks an entry and passes its gender and type back to LookOf to
 * get the look. FaceSprite builds on that, registering an icon with the person's bust when its
 * name isn't known yet. The tables are constants, so the only state that changes here is the
 * engine's set of icons.
 */
#include "game/customers/CustomerSkin.h"
#include "engine/core/Assert.h"
#include "engine/text/Icons.h"
#include "engine/visual/ModelIcon.h"
#include "game/models/people/PersonModel.h"

namespace Marrowby
{
namespace
{
namespace Cast
{
using enum GenderType;
using enum CustomerSkinType;
using enum PersonLook::Hair;
using Hat = PersonLook::Hat;
using Top = PersonLook::Top;

// Skin tones from light to dark: red, green and blue each fall or stay level from one to the next.
// A new tone belongs at its place in that order.
constexpr Colour kPale = 0xFFDDBF, kFair = 0xFFCFA3, kPeach = 0xF2BE92, kTan = 0xE0A878, kBrown = 0xB0754A, kDeep = 0x8A5634;
constexpr Colour kBlack = 0x2A1A14, kChestnut = 0x6B3A1E, kBlond = 0xE2A33B, kGinger = 0xC2562A, kGrey = 0xD5D1CC;
constexpr Colour kRed = 0xE2483D, kOrange = 0xF2843A, kYellow = 0xF7BE38, kGreen = 0x6CB25A, kTeal = 0x2FA7A0, kBlue = 0x4C8FD9;
// Gold is worn by the VIPs alone; giving it to somebody in the street table would blur that
// difference.
constexpr Colour kViolet = 0x9A6FD0, kPink = 0xEE7A9B, kWhite = 0xF6F1E8, kGold = 0xFFC933;
constexpr Colour kNavy = 0x3D4F7C, kDenim = 0x4A6FB3, kCord = 0x7A533E, kSlate = 0x585B66, kSand = 0xD2AE78;

// Keeps identity and look in one row, so that neither can be changed or moved without the other.
// The looks use designated initialisers, which must follow the order in which PersonLook declares
// its fields; a field left out keeps its default from there.
struct Person
{
    CustomerSkinData data;
    PersonLook look;
};

// No two have the same hair and hat in the same colour: the photo on a coupon must tell them apart. All are shorter than the player,
// who can see the shelves over their heads.
constexpr Person kStreet[] = {
    {{Female, SkinA, ""}, {.skin = kFair, .hair = kBlond, .shirt = kPink, .trousers = kDenim, .style = Long, .skirt = true,
                           .height = 0.88f}},
    {{Male, SkinA, ""}, {.skin = kFair, .hair = kChestnut, .shirt = kTeal, .trousers = kNavy, .height = 0.9f, .top = Top::Striped}},
    {{Female, SkinB, "Skip"}, {.skin = kDeep, .hair = kBlack, .shirt = kYellow, .trousers = kTeal, .style = Curly, .height = 0.87f,
                               .top = Top::Pearls, .accent = kRed}},
    {{Male, SkinB, "Hurry"}, {.skin = kTan, .hair = kBlack, .shirt = kNavy, .trousers = kNavy, .shoes = kCord, .style = Quiff,
                              .height = 0.92f, .top = Top::Tie, .accent = kRed}},
    {{Female, SkinC, "Plod"}, {.skin = kPale, .hair = kGrey, .shirt = kViolet, .trousers = kSlate, .shoes = kCord, .style = Bun,
                               .skirt = true, .glasses = true, .height = 0.85f, .top = Top::Pearls}},
    {{Male, SkinC, "Plod"}, {.skin = kPeach, .hair = kGrey, .shirt = kGreen, .trousers = kCord, .shoes = kSlate, .style = Bald,
                             .glasses = true, .height = 0.86f, .top = Top::Jacket, .moustache = true}},
    {{Female, SkinD, "Swagger"}, {.skin = kTan, .hair = kBlack, .shirt = kRed, .trousers = kRed, .shoes = kBlack, .style = Bob,
                                  .skirt = true, .height = 0.9f, .top = Top::Scarf}},
    {{Male, SkinD, "Swagger"}, {.skin = kDeep, .hair = kBlack, .shirt = kOrange, .trousers = kSlate, .style = Cap, .height = 0.92f,
                                .top = Top::Jacket}},
    {{Female, SkinE, "Skip"}, {.skin = kPale, .hair = kGinger, .shirt = kWhite, .trousers = kDenim, .shoes = kYellow, .style = Pigtails,
                               .height = 0.85f, .top = Top::Dungarees, .accent = kYellow}},
    {{Male, SkinE, ""}, {.skin = kPale, .hair = kGinger, .shirt = kRed, .trousers = kDenim, .shoes = kCord, .style = Flat, .beard = true,
                         .height = 0.91f, .hat = Hat::Beanie, .top = Top::Jacket, .accent = kNavy}},
    {{Female, SkinF, "Hurry"}, {.skin = kBrown, .hair = kBlack, .shirt = kTeal, .trousers = kSlate, .shoes = kPink, .style = Tail,
                                .height = 0.89f, .top = Top::Jacket, .accent = kPink}},
    {{Male, SkinF, "Skip"}, {.skin = kBrown, .hair = kBlack, .shirt = kViolet, .trousers = kSand, .shoes = kRed, .height = 0.87f,
                             .hat = Hat::Headphones, .accent = kYellow}},
    {{Female, SkinG, ""}, {.skin = kPeach, .hair = kChestnut, .shirt = kGreen, .trousers = kWhite, .shoes = kOrange, .style = Long,
                           .skirt = true, .height = 0.87f, .hat = Hat::SunHat, .accent = kPink}},
    {{Male, SkinG, "Plod"}, {.skin = kTan, .hair = kChestnut, .shirt = kYellow, .trousers = kDenim, .shoes = kCord, .style = Flat,
                             .height = 0.89f, .hat = Hat::SunHat, .top = Top::Dungarees, .accent = kRed, .moustache = true}},
    {{Female, SkinH, "Swagger"}, {.skin = kFair, .hair = 0xF08CB8, .shirt = kSlate, .trousers = kViolet, .style = Bob, .height = 0.88f,
                                  .hat = Hat::Headphones, .top = Top::Striped, .accent = 0x8FE0D8}},
    {{Male, SkinH, "Swagger"}, {.skin = kPeach, .hair = kBlond, .shirt = kBlue, .trousers = kSand, .style = Quiff, .height = 0.93f,
                                .top = Top::Jacket, .sunglasses = true}},
    {{Female, SkinI, "Hurry"}, {.skin = kDeep, .hair = kBlack, .shirt = kWhite, .trousers = kNavy, .shoes = kRed, .style = Bun,
                                .skirt = true, .glasses = true, .height = 0.9f, .top = Top::Jacket, .accent = kBlue}},
    {{Male, SkinI, "Hurry"}, {.skin = kFair, .hair = kChestnut, .shirt = kViolet, .trousers = kGreen, .shoes = kCord, .style = Curly,
                              .glasses = true, .height = 0.88f, .top = Top::Scarf, .accent = kRed}},
    {{Female, SkinJ, "Skip"}, {.skin = kTan, .hair = kChestnut, .shirt = kBlue, .trousers = kYellow, .shoes = kRed, .style = Bob,
                               .skirt = true, .height = 0.85f, .hat = Hat::Bow, .accent = kRed}},
    {{Male, SkinJ, ""}, {.skin = kBrown, .hair = kBlack, .shirt = kPink, .trousers = kNavy, .style = Bald, .beard = true, .height = 0.92f}},
    {{Female, SkinK, ""}, {.skin = kPale, .hair = kBlack, .shirt = kOrange, .trousers = kNavy, .shoes = kCord, .style = Long,
                           .height = 0.88f, .hat = Hat::Beanie, .top = Top::Scarf, .accent = kTeal}},
    {{Male, SkinK, "Skip"}, {.skin = kPale, .hair = kBlond, .shirt = kGreen, .trousers = kDenim, .shoes = kOrange, .style = Cap,
                             .height = 0.85f, .top = Top::Striped, .accent = kYellow}},
    {{Female, SkinL, "Plod"}, {.skin = kBrown, .hair = kGrey, .shirt = kPink, .trousers = kViolet, .style = Curly, .skirt = true,
                               .height = 0.85f, .top = Top::Jacket}},
    {{Male, SkinL, "Plod"}, {.skin = kFair, .hair = kGrey, .shirt = kWhite, .trousers = kNavy, .shoes = kBlack, .style = Flat,
                             .beard = true, .height = 0.88f, .hat = Hat::Beanie, .top = Top::Striped, .accent = kRed}},
    {{Female, SkinM, "Hurry"}, {.skin = kPeach, .hair = kBlond, .shirt = kViolet, .trousers = kSlate, .shoes = kTeal, .style = Tail,
                                .height = 0.9f, .top = Top::Striped, .sunglasses = true}},
    {{Male, SkinM, "Swagger"}, {.skin = kDeep, .hair = kGrey, .shirt = kNavy, .trousers = kSand, .shoes = kCord, .height = 0.9f,
                                .top = Top::Tie, .accent = kTeal, .moustache = true}},
};

// Both rows have the type Vip, so gender alone tells them apart. LookOf takes the first match: a
// second man added here would be listed by VipSkins but be drawn with the look of the first.
constexpr Person kVips[] = {
    {{Male, Vip, "Swagger"}, {.skin = kPeach, .hair = kGrey, .shirt = 0x6A36B5, .trousers = 0x2E2A3C, .shoes = kGold, .style = Flat,
                              .height = 0.93f, .hat = Hat::TopHat, .top = Top::Tie, .accent = kGold, .moustache = true,
                              .sunglasses = true}},
    {{Female, Vip, "Swagger"}, {.skin = kBrown, .hair = kBlack, .shirt = 0x6A36B5, .trousers = kGold, .shoes = kGold, .style = Long,
                                .skirt = true, .height = 0.93f, .hat = Hat::Tiara, .top = Top::Pearls, .accent = kGold,
                                .sunglasses = true}},
};

// Copies the identities out of a table, because in the table they lie between the looks and a span
// needs them side by side. Count is deduced from the array, so a new row is picked up without a
// number to update. The order is kept: row 5 of the street, the man of SkinC, is also entry 5 of
// the result, which is what a saved index relies on.
template <size_t Count> constexpr std::array<CustomerSkinData, Count> DataOf(const Person (&people)[Count])
{
    std::array<CustomerSkinData, Count> data;
    // A pointer to a member serves as the function here: it is applied to each person and yields
    // that person's identity.
    std::ranges::transform(people, data.begin(), &Person::data);
    return data;
}
// Worked out at compile time and kept for the whole run, so the spans handed out below stay valid
// however long a caller holds them. The animator names are views of string literals, which live as
// long.
constexpr auto kStreetData = DataOf(kStreet);
constexpr auto kVipData = DataOf(kVips);
}
}

// A view of the constant array, not a copy; calling it repeatedly costs nothing and gives the same
// entries in the same order.
std::span<const CustomerSkinData> CustomerSkins() { return Cast::kStreetData; }
std::span<const CustomerSkinData> VipSkins() { return Cast::kVipData; }

// Searches the table row by row for the pair of gender and type. The pair must exist, so each new
// skin type needs a row for every gender it is asked for with. The reference points into a
// constant table and doesn't expire.
const PersonLook& LookOf(GenderType genderType, CustomerSkinType skinType)
{
    using People = std::span<const Cast::Person>;
    // The two arrays have different lengths and thus different types, so both are turned into
    // spans before the conditional can choose between them. The type alone picks the table: a Vip
    // row put among the street's people would never be found.
    const People people = skinType == CustomerSkinType::Vip ? People(Cast::kVips) : People(Cast::kStreet);
    const auto found = std::ranges::find_if(
        people, [&](const Cast::Person& person) { return person.data.genderType == genderType && person.data.skinType == skinType; });
    // Has to come before the result is used, since the end of the range refers to no person.
    ENGINE_ASSERT(found != people.end(), "a skin type has no look");
    return found->look;
}

// The name doubles as the key of a cache: the same person gives the same name, so the icon is
// added by the first call and found by later ones. Callers need not register anything beforehand.
std::string FaceSprite(GenderType genderType, CustomerSkinType skinType)
{
    // The space between the numbers keeps the pairs apart: 1 and 12 give "customer 1 12", while 11
    // and 2 give "customer 11 2". Without it both would end in 112 and share a face.
    std::string name = fmt::format("customer {} {}", int(genderType), int(skinType));
    // The function that builds the bust captures gender and type by value, so it doesn't depend on
    // this call's parameters still being there when it runs. The look is fetched inside it, not
    // before.
    if (!Engine::Icons::Find(name)) Engine::AddModelIcon(name, {"", [=] { return BuildBust(LookOf(genderType, skinType)); }}, 0, 3);
    return name;
}
}
