/*
 * Dresses the plain person of PersonModel for work. PersonOf picks skin, hair and clothes,
 * CostumeOf gives what belongs to the kind and rank, and OnHead, Uniform and Collar turn that into
 * solids. BuildEmployee makes the joints and leaves the clothes to Dress, which can be called
 * again on the same joints when rank, mood or clothes change. BuildBust has no joints and adds hat
 * and collar to a single model.
 */
#include "game/models/people/EmployeeModel.h"
#include "game/foundation/types/StaffKind.h"

namespace Marrowby
{
namespace
{
constexpr Colour kGold = 0xFFC93C, kSilver = 0xF3F6F2, kKerchief = 0xFF6FA5;

Solid Dome(const glm::vec3& position, const glm::vec3& size, Colour colour, float gloss = 0.1f)
{
    return Part(Shape::Dome, position, size, colour, gloss);
}
Solid Band(float y, float z, const glm::vec3& size, Colour colour, float gloss = 0.1f)
{
    return Part(Shape::Cylinder, {0, y, z}, size, colour, gloss);
}

/// Silver around the body, whose sides are as round as it is deep, up to the shoulders.
Solids SilverStrips(float y)
{
    // A slab 0.132 wide between two cylinders 0.33 across, centred at 0.066 to each side, gives
    // 0.462 in all. The vest measures 0.44 by 0.316, so the strip stands out by 0.011 at the sides
    // and 0.007 in front and behind.
    constexpr float kDeep = 0.33f, kWide = 0.462f, kHigh = 0.055f;
    Solids strips{Glowing(Block({0, y, 0}, {kWide - kDeep, kHigh, kDeep}, 0, kSilver), 0.95f)};
    for (const float side : {-1.0f, 1.0f})
    {
        strips.push_back(Glowing(Part(Shape::Cylinder, {side * (kWide - kDeep) / 2, y, 0}, {kDeep, kHigh, kDeep}, kSilver), 0.95f));
        // These run up the front only, from the strip around the body to the shoulders.
        strips.push_back(Pill({side * 0.125f, y + 0.01f, 0.143f}, {side * 0.12f, 0.46f, 0.14f}, 0.026f, kSilver));
    }
    return strips;
}

/// What sets a kind apart, besides its colour and picture.
struct Costume
{
    Solids hat;          ///< gives each kind its own outline from afar; in the head's space, where hair reaches up to y 0.2
    Solids extras = {};  ///< on vest or apron
    bool isVest = false; ///< instead of an apron
    PersonLook::Hair hair = PersonLook::Hair::Flat;
    bool hasOpenHat = false; ///< the hair shows above it
    Colour shirt = Palette::kPaper, trousers = 0x3E4258;
    std::optional<Colour> gloves = {};
};

Costume CostumeOf(const EmployeeLook& look)
{
    const StaffKind& kind = KindOf(look.type);
    // The rank shows in this colour: gold, silver, or for beginners the kind's own deep tone. Two
    // of the hats below replace the beginner's colour with one that suits them.
    const Colour band = look.rank == Rank::Expert ? kGold : look.rank == Rank::Skilled ? kSilver : kind.deep;
    const auto peak = [&](float y, float width) { return Block({0, y, 0.225f}, {width, 0.028f, 0.19f}, 0.013f, kind.colour); };
    switch (look.type)
    {
    case EmployeeType::Cashier: // a sun visor, with the hair above it
        // The second ring is wider by 0.006 and less high, so it shows as a stripe in the middle
        // of the first.
        return {.hat = {Band(0.095f, -0.02f, {0.475f, 0.07f, 0.455f}, kind.colour), Band(0.095f, -0.02f, {0.481f, 0.026f, 0.461f}, band),
                        peak(0.08f, 0.36f)},
                .hasOpenHat = true};
    case EmployeeType::ShopShelver: // a cap, and a pocket
        // The dome's middle is at y 0.185 and its height 0.24, so the crown lies at 0.305, where
        // the ball sits. Move them together.
        return {.hat = {Dome({0, 0.185f, -0.02f}, {0.48f, 0.24f, 0.47f}, kind.colour), Band(0.08f, -0.02f, {0.486f, 0.036f, 0.476f}, band),
                        peak(0.075f, 0.34f), Ball({0, 0.305f, -0.02f}, glm::vec3(0.05f), band)},
                .extras = {Block({0, 0.1f, 0.155f}, {0.24f, 0.13f, 0.03f}, 0.014f, kind.deep)}};
    case EmployeeType::StorageShelver: // a helmet, and silver strips
        // The last dome is a ridge from front to back. It is 0.018 higher than the helmet and
        // centred 0.009 above it, so both start at y 0.06 and the ridge stands out at the top.
        return {.hat = {Dome({0, 0.2f, -0.02f}, {0.5f, 0.28f, 0.5f}, kind.colour, 0.7f),
                        Band(0.07f, 0.005f, {0.58f, 0.026f, 0.6f}, kind.colour, 0.7f), Band(0.098f, -0.02f, {0.507f, 0.034f, 0.507f}, band),
                        Dome({0, 0.209f, -0.02f}, {0.09f, 0.298f, 0.52f}, 0xFFE27A, 0.7f)},
                .extras = SilverStrips(0.13f),
                .isVest = true,
                .shirt = 0x3D6FB3};
    case EmployeeType::Cleaner: // a kerchief with its knot in front, and dungarees
        // A beginner's band has the colour of the kerchief and merges with it. The kind's colour
        // is on the trousers here.
        return {.hat = {Dome({0, 0.17f, -0.035f}, {0.485f, 0.23f, 0.47f}, kKerchief),
                        Band(0.07f, -0.035f, {0.488f, 0.05f, 0.474f}, look.rank == Rank::New ? kKerchief : band),
                        Ball({0, 0.12f, 0.2f}, glm::vec3(0.07f), 0xE0457B), Ball({-0.06f, 0.16f, 0.2f}, {0.12f, 0.08f, 0.06f}, kKerchief),
                        Ball({0.06f, 0.16f, 0.2f}, {0.12f, 0.08f, 0.06f}, kKerchief)},
                .shirt = 0xFFE9A8,
                .trousers = kind.colour,
                .gloves = 0xFFD23F};
    case EmployeeType::ShopAssistant: // a page's cap, and a bow tie
        // The cap starts at y 0.18, while Short hair reaches 0.266, so its lower edge sinks into
        // the hair and leaves no gap.
        return {.hat = {Band(0.245f, -0.03f, {0.3f, 0.13f, 0.3f}, kind.colour),
                        Band(0.2f, -0.03f, {0.31f, 0.04f, 0.31f}, look.rank == Rank::New ? kGold : band),
                        Ball({0, 0.31f, -0.03f}, glm::vec3(0.045f), kGold)},
                .extras = {Ball({-0.045f, 0.5f, 0.15f}, {0.085f, 0.06f, 0.04f}, 0xE8443A),
                           Ball({0.045f, 0.5f, 0.15f}, {0.085f, 0.06f, 0.04f}, 0xE8443A)},
                .isVest = true,
                .hair = PersonLook::Hair::Short}; // the cap stands on it
    }
    // Reached only by a type without a case above: no hat, an apron, and the default shirt and
    // trousers.
    return {};
}

PersonLook PersonOf(const EmployeeLook& look)
{
    constexpr Colour kOwnShirts[] = {Palette::kTeal, 0xE86A8A, 0x4C8FD9, 0x9A6FD0, 0x6CB25A};
    // One index picks skin, hair and own shirt, so they change together: faces 2 and 7 share all
    // three. It runs from 0 to 4, so kSkins and kHairs need at least five entries.
    const size_t i = size_t(look.face) % std::size(kOwnShirts);
    const Costume costume = CostumeOf(look);
    // Faces 2, 6 and 10 get a beard. These are even, and OnHead gives long hair to odd ones, so
    // nobody has both.
    PersonLook person{.skin = PersonLook::kSkins[i], .hair = PersonLook::kHairs[i], .shirt = costume.shirt, .trousers = costume.trousers,
                      .shoes = 0x2E3040,
                      .style = costume.hair, .beard = look.face % 4 == 2, .mood = look.mood, .height = 0.89f};
    // Candidates keep the costume's hairstyle, because they wear the kind's hat, which has to fit
    // on it.
    if (look.isCandidate)
    {
        person.shirt = kOwnShirts[i];
        person.trousers = 0x4A6FB3;
        person.shoes = 0xF6F1E8;
    }
    return person;
}

/// The hat, and hair that it doesn't hide.
Solids OnHead(const EmployeeLook& look, const PersonLook& person)
{
    const Costume costume = CostumeOf(look);
    Solids solids = costume.hat;
    // This hair goes up to y 0.252, well above the visor's edge at 0.13.
    if (costume.hasOpenHat) solids.push_back(Ball({0, 0.062f, -0.045f}, {0.45f, 0.38f, 0.43f}, person.hair, 0.25f));
    if (look.face % 2 == 0) return solids;
    for (const float side : {-1.0f, 1.0f}) // long hair with a bow
        solids.push_back(Pill({side * 0.205f, 0.03f, 0}, {side * 0.2f, -0.2f, 0.035f}, 0.048f, person.hair));
    solids.push_back(Pill({0, 0.02f, -0.22f}, {0, -0.25f, -0.27f}, 0.065f, person.hair));
    solids.push_back(Ball({0, 0, -0.235f}, glm::vec3(0.1f), KindOf(look.type).colour));
    return solids;
}

/// The kind's picture on chest and back; below the one on the back, stars for the rank.
void AddMarks(Solids& uniform, const EmployeeLook& look)
{
    const Picture emblem = Engine::Emblem(KindOf(look.type).emoji);
    // The bib's front is at z 0.163 and the vest's at 0.158. The pictures lie just outside, as
    // they would otherwise vanish in the cloth; the same holds for the back.
    uniform.push_back(Sticker({0, 0.34f, 0.174f}, glm::vec2(0.19f), emblem));
    // A sticker faces +z, so the ones on the back are turned by half a circle to be read from
    // behind.
    uniform.push_back(Turned(Sticker({0, 0.31f, -0.168f}, glm::vec2(0.25f), emblem), {0, 180, 0}));
    if (look.rank == Rank::New) return;
    // The picture is three times as wide as high, like the sticker of 0.2 by 0.067 that shows it,
    // so the stars keep their shape. If one changes, the other has to follow.
    const Picture stars({.ground = Palette::kClear, .width = 3, .marks = {
        Picture::Text{.text = look.rank == Rank::Expert ? "⭐⭐⭐" : "⭐⭐", .size = {1, 1}}}});
    uniform.push_back(Turned(Sticker({0, 0.14f, -0.168f}, {0.2f, 0.067f}, stars), {0, 180, 0}));
}

Solids Uniform(const EmployeeLook& look)
{
    const Colour colour = KindOf(look.type).colour;
    const Costume costume = CostumeOf(look);
    Solids uniform;
    // Encloses the shirt of BodyOf, which is 0.42 by 0.56 by 0.29: the vest is 0.01 wider on each
    // side and about as much higher and deeper. A larger shirt would come through.
    if (costume.isVest) uniform.push_back(Block({0, 0.27f, 0}, {0.44f, 0.585f, 0.316f}, 0.142f, colour));
    else // an apron with its bib and straps
    {
        uniform.push_back(Block({0, 0.13f, 0}, {0.44f, 0.46f, 0.316f}, 0.125f, colour));
        // Goes right through the body, so there is a panel on the back as well, under the picture
        // there.
        uniform.push_back(Block({0, 0.35f, 0}, {0.3f, 0.32f, 0.326f}, 0.045f, colour));
        for (const float side : {-0.1f, 0.1f}) uniform.push_back(Pill({side, 0.42f, 0.14f}, {side, 0.54f, 0.05f}, 0.02f, colour));
    }
    Append(uniform, costume.extras, {});
    AddMarks(uniform, look);
    return uniform;
}

/// What a portrait shows of the uniform.
Solids Collar(const EmployeeLook& look)
{
    // These places are in the head's space, since a bust has its origin in the head.
    const Colour colour = KindOf(look.type).colour;
    // Ends at y -0.235, below the bust's shoulders at -0.205, so that a rim of the shirt shows
    // above the vest.
    if (CostumeOf(look).isVest) return {Block({0, -0.31f, 0.01f}, {0.425f, 0.15f, 0.215f}, 0.07f, colour)};
    Solids collar{Block({0, -0.335f, 0.01f}, {0.3f, 0.1f, 0.215f}, 0.045f, colour)};
    for (const float side : {-1.0f, 1.0f})
        collar.push_back(Pill({side * 0.12f, -0.222f, 0.07f}, {side * 0.115f, -0.32f, 0.107f}, 0.022f, colour));
    return collar;
}

// Replaces whatever the part showed before. The solids come by value, so BuildBust can hand in the
// part's own list, which is copied before it is overwritten. The part needs a model.
void Show(Engine::Object& part, Solids solids, const Solids& onTop)
{
    Append(solids, onTop, {});
    part.Get<Engine::Model>()->SetSolids(std::move(solids));
}

/// Its solids, from the joint outwards.
void Paint(Engine::Object& limb, std::initializer_list<Colour> colours)
{
    // The first colour goes to the first solid, and so on, so the order has to match the lists in
    // BuildPerson: a knee has the shin before the shoe, an elbow the forearm before the hand.
    for (size_t part = 0; const Colour colour : colours) limb.Get<Engine::Model>()->SetColour(part++, colour);
}
}

Engine::Tree BuildEmployee(const EmployeeLook& look)
{
    Engine::Tree employee = BuildPerson(PersonOf(look));
    Dress(*employee, look);
    return employee;
}

Engine::Tree BuildBust(const EmployeeLook& look)
{
    const PersonLook person = PersonOf(look);
    Engine::Tree bust = BuildBust(person);
    Solids clothes = OnHead(look, person);
    // A candidate shows the shoulders of the plain bust, which already have the colour of their
    // own shirt.
    if (!look.isCandidate) Append(clothes, Collar(look), {});
    Show(*bust, bust->Get<Engine::Model>()->Solids(), clothes);
    return bust;
}

// Needs an object with the joints of BuildPerson. Head and body are made anew, because their
// solids depend on mood, kind and rank; the limbs keep their shape and only change colour.
void Dress(Engine::Object& employee, const EmployeeLook& look)
{
    const PersonLook person = PersonOf(look);
    const auto* joints = employee.Get<PersonJoints>();
    Show(*joints->head, HeadOf(person), OnHead(look, person));
    Show(*joints->body, BodyOf(person), look.isCandidate ? Solids() : Uniform(look));
    // Gloves cover forearm and hand alike. Without them, and for candidates, both are bare.
    const Colour forearm = look.isCandidate ? person.skin : CostumeOf(look).gloves.value_or(person.skin);
    for (const PersonJoints::Side side : {PersonJoints::kLeft, PersonJoints::kRight})
    {
        Paint(*joints->shoulders[side], {person.shirt});
        Paint(*joints->elbows[side], {forearm, forearm});
        Paint(*joints->legs[side], {person.trousers});
        Paint(*joints->knees[side], {person.trousers, person.shoes});
    }
}
}
