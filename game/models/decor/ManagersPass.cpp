/*
 * Builds the sixteen decorations that ManagersPass() lists with their type, place and builder.
 * Still pieces are functions that return solids; the others receive the body, give it its fixed
 * solids through Show and hang moving parts on it through Moving, or place whole cabinets, people
 * and kittens made elsewhere and then scale, recolour or animate them. A part added to another
 * part moves along with it, and its coordinates start at that part's own pivot. HappyFace, Plaque,
 * Medal and AddCat are shared by several builders.
 */
#include "engine/text/Texts.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/models/arcade/CabinetModel.h"
#include "game/models/decor/DecorParts.h"
#include "game/models/goods/ProductModel.h"
#include "game/models/people/PersonModel.h"
#include "game/models/street/Furniture.h"
#include "game/models/street/Greenery.h"
#include "game/models/street/Houses.h"

namespace Marrowby::Decors
{
namespace
{
constexpr Colour kSlate = 0x34303F;

/// Two eyes, cheeks and an open smile, one unit wide, for something more or less flat.
Solids HappyFace()
{
    // Only the right half of the eyes and cheeks is given, as Mirrored adds the left. The dome is
    // turned upside down so that its flat side becomes the upper edge of the mouth. Callers scale
    // the face to fit, by 0.44 for the mascot and 0.28 for the wavy man.
    return Join(
        {Mirrored({Ball({0.2f, 0.14f, 0}, {0.28f, 0.34f, 0.12f}, kSnow, 0.5f), Ball({0.4f, -0.12f, -0.03f}, {0.18f, 0.12f, 0.08f}, kPink)}),
         Eyes({0.19f, 0.12f, 0.05f}, 0.19f),
         {Turned(Part(Shape::Dome, {0, -0.22f, 0}, {0.42f, 0.22f, 0.12f}, kWine), {0, 0, 180}),
          Ball({0, -0.27f, 0.03f}, {0.2f, 0.09f, 0.06f}, kPink)}});
}

Solids Chalkboard()
{
    // Positions and sizes on a face are fractions of the sheet, with y counted from the top: the
    // heading is at 0.2 and the last line at 0.83.
    const Picture::Face board{
        .ground = 0x2F4A40,
        .marks = {Picture::Text{.text = Engine::LiveTerm("DecorOrganic"), .at = {0.5f, 0.2f}, .size = {0.84f, 0.17f}, .colour = 0xC8F59B},
                  Picture::Box{.at = {0.5f, 0.33f}, .size = {0.7f, 0.012f}, .colour = kCream},
                  Picture::Text{.text = "🥕 🥦 🍅 🍐", .at = {0.5f, 0.55f}, .size = {0.8f, 0.28f}},
                  Picture::Text{.text = Engine::LiveTerm("DecorPicked"), .at = {0.5f, 0.83f}, .size = {0.7f, 0.11f}, .colour = kCream}}};
    // The sheet is 0.11 smaller than the wood both ways, which leaves a frame of 0.055 all round.
    // The ledge's top is at -0.4 + 0.015 = -0.385, the height at which the plant pot is placed;
    // move them together.
    return Join({{Block({0, 0, 0.02f}, {1.2f, 0.84f, 0.04f}, 0.018f, kWood), Printed({0, 0, 0.038f}, {1.09f, 0.73f}, board),
                  Block({0, -0.4f, 0.05f}, {1.1f, 0.03f, 0.1f}, 0.012f, kWood),
                  Pill({0.3f, -0.375f, 0.075f}, {0.38f, -0.375f, 0.07f}, 0.01f, kSnow)},
                 At(PlantInPot(PottedPlant::Leafy, 1, 0xD9774A, 0.24f), {-0.47f, -0.385f, 0.1f}),
                 Mirrored(At(Fanned(3, {0, 0, 55}, {Ball({-0.08f, 0, 0}, {0.18f, 0.08f, 0.025f}, kLeaf, 0.3f)}), {0.57f, 0.39f, 0.055f}))});
}

void FruityMascot(Object& body)
{
    constexpr Colour kPeel = 0xFFC233, kScale = 0xE8961F;
    // Legs and shoes stay still while the body sways above them. The legs reach up to 0.5, into
    // the body, whose underside is at 0.42 + 0.44 - 0.45 = 0.41, so no gap opens between them.
    Show(body, Mirrored({Pill({0.13f, 0.5f, 0}, {0.15f, 0.1f, 0}, 0.045f, kPine),
                         Block({0.16f, 0.07f, 0.06f}, {0.19f, 0.14f, 0.32f}, 0.068f, kRed, 0.5f)}));
    // Four rows of five, each row spread over 200 degrees from 68 onwards, which leaves 160 free
    // at the front for the face. Odd rows are shifted by 24, about half a step, so that the scales
    // interlock. Number 7 is in row 1, third in line: height 0.37, angle 68 + 100 + 24 = 192.
    const Solids scales = Times(20, [&](int i) { // all around, except for the face
        const int row = i / 5;
        return At({Turned(Block({0, 0.17f * float(row) + 0.2f, 0.31f}, {0.1f, 0.1f, 0.04f}, 0.018f, kScale), {0, 0, 45})}, {},
                  {0, 68 + 50 * float(i % 5) + 24 * float(row % 2), 0});
    });
    // Three more scales below the face, at -36, 0 and 36 degrees. They are tipped by 24 degrees to
    // follow the body as it curves in underneath.
    const Solids belly = Fanned(
        3, {0, 36, 0}, At({Turned(Block({0, 0.18f, 0.295f}, {0.085f, 0.085f, 0.04f}, 0.018f, kScale), {24, 0, 45})}, {}, {0, -36, 0}));
    // Starts at its own origin, the shoulder, so that it can be turned there. It is used twice:
    // one copy is among the fruit's solids and keeps its pose, the other is a moving part.
    const Solids arm{Pill({}, {0.22f, 0.16f, 0.04f}, 0.04f, kPine), Orb({0.27f, 0.22f, 0.05f}, 0.17f, kSnow)};
    Object* fruit =
        Moving(body,
               Join({{Block({0, 0.44f, 0}, {0.66f, 0.9f, 0.64f}, 0.31f, kPeel, 0.3f)},
                     scales,
                     belly,
                     At(HappyFace(), {0, 0.47f, 0.315f}, {}, 0.44f),
                     At(Join({Fanned(6, {0, 60, 0}, At({Ball({0, 0.2f, 0}, {0.15f, 0.44f, 0.06f}, kPine, 0.3f)}, {}, {42, 0, 0})),
                              Fanned(3, {0, 120, 0}, At({Ball({0, 0.27f, 0}, {0.15f, 0.56f, 0.07f}, kLeaf, 0.3f)}, {}, {14, 0, 0}))}),
                        {0, 0.83f, 0}),
                     At(arm, {-0.31f, 0.4f, 0}, {0, 180, -85})}),
               {0, 0.42f, 0}, {Sway, {0, 0, 3}, 2.8f});
    // Added to the fruit and not to the body, so the shoulder follows the sway. At half the
    // fruit's period it waves twice for each sway.
    Moving(*fruit, arm, {0.31f, 0.42f, 0}, {Sway, {0, 0, 18}, 1.4f});
}

// `rank` is the key of a term, not the text itself. The emblem has its back at z = 0 and is moved
// to 0.05, just in front of the board's surface at 0.048. The board is 0.05 smaller than the metal
// behind it, which shows as a rim of 0.025.
Solids Plaque(const char* rank, Colour board, Colour metal, int stars, const Solids& emblem)
{
    const Picture::Face plate{
        .ground = Mix(metal, kSnow, 0.3f),
        .below = metal,
        .marks = {Picture::Text{.text = Engine::LiveTerm(rank), .at = {0.5f, 0.36f}, .size = {0.8f, 0.38f}, .colour = kSlate},
                  Picture::Text{.text = Engine::LiveTerm("DecorManager"), .at = {0.5f, 0.76f}, .size = {0.8f, 0.17f}, .colour = kSlate}}};
    // The right half of the wreath. Each leaf starts 0.21 below the emblem's centre and is swung
    // round it, to 18, 39, 60, 81, 102 and 123 degrees from the bottom, so the wreath stays open
    // at the top.
    const Solids laurel = Times(6, [&](int i) {
        return At({Turned(Ball({0, -0.21f, 0}, {0.1f, 0.045f, 0.025f}, metal, 0.9f), {0, 0, -25})}, {0, 0.09f, 0.055f},
                  {0, 0, 18 + 21 * float(i)});
    });
    return Join({{Block({0, 0, 0.015f}, {0.66f, 0.86f, 0.03f}, 0.014f, metal, 0.9f),
                  Block({0, 0, 0.028f}, {0.61f, 0.81f, 0.04f}, 0.018f, board, 0.5f), Printed({0, -0.27f, 0.05f}, {0.48f, 0.18f}, plate)},
                 Mirrored(laurel),
                 At(emblem, {0, 0.09f, 0.05f}),
                 Times(stars, [&](int i) {
                     // Keeps the row centred for any count: one star sits at 0, two at -0.06 and
                     // 0.06, three at -0.12, 0 and 0.12. Up to five fit on the board's width of
                     // 0.61.
                     return At(Star(metal), {0.12f * float(i) - 0.06f * float(stars - 1), 0.33f, 0.055f}, {}, 0.1f);
                 })});
}
Solids Medal(Colour metal, const char* emoji)
{
    // Each layer ends a little in front of the last, with fronts at 0.025 and 0.031 and the emoji
    // at 0.034; at equal depths they would hide each other or flicker.
    return {Disc({0, 0, 0.01f}, 0.3f, 0.03f, metal, 0.9f), Disc({0, 0, 0.016f}, 0.24f, 0.03f, Mix(metal, kSnow, 0.4f), 0.9f),
            Lettering({0, 0, 0.034f}, {0.17f, 0.17f}, emoji)};
}
Solids SilverPlaque() { return Plaque("DecorSilver", 0x3D5A8C, kSteel, 1, Medal(kSteel, "🛒")); }
Solids GoldPlaque() { return Plaque("TierPro", kWine, kGold, 2, Medal(kGold, "🏆")); }
Solids DiamondPlaque()
{
    return Plaque("TierElite", 0x4A2F86, 0xFFDD7A, 3, {Glowing(Lettering({0, -0.01f, 0.01f}, {0.3f, 0.3f}, "💎"), 1.05f)});
}

void ArcadeReplica(Object& body)
{
    const Picture::Face screen{
        .ground = 0x4DB5F5,
        .below = 0xD9F4FF,
        .marks = {Picture::Wave{.y = 0.8f, .colour = kLeaf}, Picture::Text{.text = "☁️", .at = {0.8f, 0.42f}, .size = {0.2f, 0.2f}},
                  Picture::Text{.text = "✈️", .at = {0.4f, 0.52f}, .size = {0.3f, 0.36f}},
                  Picture::Text{.text = Engine::LiveTerm("SignBest") + " 9999", .at = {0.5f, 0.14f}, .size = {0.8f, 0.1f},
                                .colour = kSnow}}};
    // Smaller than the machines that can be played, so that nobody mistakes it for one.
    Object* cabinet = Place(body, BuildCabinet(ArcadeMachineType::FlappyPlane), {0, 0, -0.08f});
    cabinet->SetLocalScale(0.78f);
    // The picture goes on the cabinet, not on the body, because ArcadePlaces gives its measures
    // for a cabinet of full size. This way it is shrunk and moved with the cabinet.
    Show(*cabinet, {Glowing(Printed({0, ArcadePlaces::kScreenHeight, 0.2f}, ArcadePlaces::kScreen, screen), 1)});
}

Solids ProductStandees()
{
    // Uses the same solids as ordinary products, only with sizes of half a metre and more. The
    // 0.12 in the positions below is the top of the platform.
    const auto giant = [](const ProductLook& look, const glm::vec3& at, float yaw) { return At(ProductSolids(look), at, {0, yaw, 0}); };
    // A square looks the same after 90 degrees, so three of them 30 degrees apart make an even
    // star with twelve points. The pole's lower end comes to a height of about 0.46, within the
    // can, which reaches from 0.12 to 0.66; if the can moves, the sign has to follow.
    const Solids sign = Join({Fanned(3, {0, 0, 30}, {Block({}, {0.34f, 0.34f, 0.02f}, 0.008f, kRed)}),
                              {Lettering({0, 0, 0.014f}, {0.3f, 0.15f}, Engine::LiveTerm("DecorNew")),
                               Pill({0, -0.7f, -0.02f}, {0, 0, -0.02f}, 0.012f, kSnow)}});
    return Join({{Block({0, 0.06f, 0}, {1.5f, 0.12f, 0.62f}, 0.04f, kOrange)},
                 giant({Engine::LiveTerm("Milk"), "🥛", ProductForm::Carton, {0.46f, 1.15f, 0.36f}, kSnow, kBlue}, {0, 0.12f, -0.08f}, 0),
                 giant({Engine::LiveTerm("Cereal_Fruit_Loops"), "🥣", ProductForm::Box, {0.48f, 0.72f, 0.18f}, kGold, kRed},
                       {0.48f, 0.12f, 0.1f}, -14),
                 giant({Engine::LiveTerm("Tomato"), "🍅", ProductForm::Can, {0.42f, 0.54f, 0.42f}, kRed, kSteel}, {-0.48f, 0.12f, 0.06f},
                       10),
                 At(sign, {-0.52f, 1.15f, -0.1f}, {0, 0, 8})});
}

void PromoScreen(Object& body)
{
    // The strip for the ticker is centred at 0.92 and 0.16 high, so it covers the sheet from 0.84
    // down to its lower edge.
    const Picture::Face show{
        .ground = 0xFF9A4D,
        .below = 0xF0476F,
        .marks = {Picture::Disc{.at = {0.23f, 0.43f}, .radius = 0.33f, .colour = kCream},
                  Picture::Text{.text = Engine::LiveTerm("DecorDeals"), .at = {0.7f, 0.42f}, .size = {0.46f, 0.56f}, .colour = kSnow},
                  Picture::Box{.at = {0.5f, 0.92f}, .size = {1, 0.16f}, .colour = 0x2B3A78},
                  Picture::Text{
                      .text = Engine::LiveTerm("DecorTicker"), .at = {0.5f, 0.92f}, .size = {0.92f, 0.1f}, .colour = kGold}}};
    // The small block is the wall mount, from z = 0 to 0.05. The screen's case starts at 0.045, so
    // the two overlap and no gap shows from the side.
    Show(body,
         {Block({0, 0, 0.025f}, {0.5f, 0.36f, 0.05f}, 0.01f, kSlate), Block({0, 0, 0.07f}, {1.36f, 0.8f, 0.05f}, 0.022f, kSlate, kShiny),
          Glowing(Printed({0, 0.005f, 0.092f}, {1.28f, 0.71f}, show), 1), Bulb({-0.6f, -0.375f, 0.095f}, 0.014f, kJade)});
    Moving(body, {Glowing(Lettering({}, {0.34f, 0.34f}, "🍉"), 1)}, {0.345f, 0.055f, 0.102f}, {Sway, {0, 0, 14}, 1.8f});
}

/// The old owner in his beach clothes, on cardboard.
void HeroStandee(Object& body)
{
    constexpr Colour kStraw = 0xF2CB6E;
    Object* figure =
        Place(body, BuildPerson({.hair = kSnow, .shirt = kTeal, .trousers = 0xE8D2A0, .style = PersonLook::Hair::Flat}), {0, 0.08f, 0.02f});
    // Flattens the whole figure to cardboard, including whatever is placed on its joints. The hat
    // and flowers are therefore given with full depth: the brim's 0.6 becomes 0.18.
    figure->SetLocalScale({1, 1, 0.3f});
    const PersonJoints& joints = *figure->Get<PersonJoints>();
    Place(*joints.head,
          Thing("Hat", Join({{Ball({0, 0.13f, 0}, {0.66f, 0.09f, 0.6f}, kStraw),
                              Part(Shape::Dome, {0, 0.23f, 0}, {0.4f, 0.2f, 0.42f}, kStraw), Drum({0, 0.18f, 0}, 0.42f, 0.05f, 0xE8562A)},
                             Mirrored({Turned(Ball({0.052f, -0.065f, 0.2f}, {0.12f, 0.05f, 0.06f}, kSnow), {0, 0, -14})})})),
          {});
    Place(*joints.body,
          Thing("Flowers", {Lettering({0.08f, 0.38f, 0.16f}, {0.1f, 0.1f}, "🌼"), Lettering({-0.08f, 0.27f, 0.16f}, {0.11f, 0.11f}, "🌺"),
                            Lettering({0.07f, 0.15f, 0.16f}, {0.1f, 0.1f}, "🌸")}),
          {});
    // Turned about z only, the axis that is squashed, so the arm keeps its length and shape. A
    // turn about x or y would distort it under the uneven scale.
    joints.shoulders[PersonJoints::kRight]->SetLocalEuler({0, 0, 130});
    Show(body,
         Join({{Block({0, 0.04f, 0}, {0.9f, 0.08f, 0.42f}, 0.025f, kOrange), Block({0, 0.7f, -0.06f}, {0.12f, 1.3f, 0.03f}, 0.01f, kWood),
                Block({-0.55f, 1.72f, 0}, {0.5f, 0.26f, 0.03f}, 0.014f, kSnow),
                Turned(Block({-0.34f, 1.6f, 0}, {0.16f, 0.07f, 0.026f}, 0.01f, kSnow), {0, 0, -35}),
                Lettering({-0.55f, 1.72f, 0.018f}, {0.43f, 0.2f}, Engine::LiveTerm("DecorBestStore"), kTeal)}}));
}

/// The store's kitten with its head and tail in motion.
Object* AddCat(Object& body, const glm::vec3& at, float size)
{
    Object* cat = Place(body, BuildKitten(), at);
    cat->SetLocalScale(size);
    // The parts are found by name, so these names have to match the ones BuildKitten gives. The
    // head takes 6 seconds and the tail 2.2, which keeps them from moving in step.
    Animate(cat->FindChild("Head"), {Sway, {0, 18, 7}, 6});
    Animate(cat->FindChild("Tail"), {Sway, {0, 16, 0}, 2.2f});
    return cat;
}

void CatStatue(Object& body)
{
    // Of these solids only the slab at 0.66 is centred above 0.5 and casts no shadow; the base,
    // the block and the sign do.
    Show(body, ShadowBelow(0.5f, {Block({0, 0.05f, 0}, {0.76f, 0.1f, 0.72f}, 0.025f, 0xE6DCCB, 0.5f),
                                  Block({0, 0.36f, 0}, {0.6f, 0.56f, 0.56f}, 0.025f, kSnow, 0.5f),
                                  Block({0, 0.66f, 0}, {0.76f, 0.07f, 0.72f}, 0.025f, 0xE6DCCB, 0.5f),
                                  Printed({0, 0.38f, 0.282f}, {0.44f, 0.22f},
                                          {.ground = kGold,
                                           .marks = {Picture::Text{.text = Engine::LiveTerm("DecorBoss"), .size = {0.8f, 0.7f},
                                                                   .colour = kBark}}})}));
    // Placed directly and not through AddCat, since a statue must not move its head and tail.
    Object* cat = Place(body, BuildKitten(), {0, 0.69f, 0});
    cat->SetLocalScale(1.3f);
    for (Engine::Model* model : cat->GetAllInChildren<Engine::Model>())
    {
        // Changes a copy of the solids and hands it back as a whole. The red of the old colour
        // picks the new one: none gives the dark brown, full red the bright gold, and values
        // between give a blend.
        Solids cast = model->Solids();
        for (Solid& solid : cast) // light and dark stay, so that it keeps its face
        {
            solid.colour = Mix(Colour(0x3A2005), 0xFFD24D, solid.colour.r);
            solid.gloss = 0.9f;
        }
        model->SetSolids(std::move(cast));
    }
}

void CatCompanion(Object& body)
{
    const Solids bowl{Drum({0, 0.035f, 0}, 0.22f, 0.07f, kRed, kShiny), Drum({0, 0.068f, 0}, 0.17f, 0.01f, kSnow, 0.9f)};
    // The rim is a ring of twelve straight pieces, each 0.22 long and 0.41 from the centre. Since
    // 0.41 * tan(15°) is 0.11, half a piece, their ends just meet; another count or radius needs
    // another length.
    Show(body, Join({{Drum({0, 0.04f, 0}, 0.86f, 0.08f, kWood)},
                     Fanned(12, {0, 30, 0}, {Pill({-0.11f, 0.12f, 0.41f}, {0.11f, 0.12f, 0.41f}, 0.06f, 0xE3B277)}),
                     At(bowl, {-0.46f, 0, 0.42f})}));
    for (Engine::Model* model : AddCat(body, {0, 0.05f, 0}, 1.25f)->GetAllInChildren<Engine::Model>())
        for (size_t i = 0; i < model->Solids().size(); ++i) // grey for ginger: it isn't the kitten
            if (const Colour fur = model->Solids()[i].colour; fur.r > fur.b + 0.5f) model->SetColour(i, Mix(kSlate, 0xB8BCCC, fur.g));
}

void WavyMan(Object& body)
{
    // Upright, the tubes reach 0.24 + 5 * 0.38 = 2.14 metres.
    constexpr int kJoints = 5;
    constexpr float kJoint = 0.38f, kRound = 1.9f; // metres, seconds
    Show(body, {Drum({0, 0.13f, 0}, 0.56f, 0.26f, kSlate, 0.4f), Drum({0, 0.27f, 0}, 0.42f, 0.05f, kGold, 0.4f)});
    Object* joint = &body;
    for (int i = 0; i < kJoints; ++i)
    {
        // Runs from the joint's pivot at its lower end up to the place where the next joint is
        // attached.
        Solids tube{Pill({}, {0, kJoint, 0}, 0.16f, kRed)};
        if (i == 1) tube.push_back(Lettering({0, 0.19f, 0.163f}, {0.24f, 0.14f}, Engine::LiveTerm("DecorSale")));
        // The last tube is the head: it gets the face and five strands of hair, fanned from -40 to
        // 40 degrees.
        if (i == kJoints - 1)
            tube = Join({tube, At(HappyFace(), {0, 0.24f, 0.152f}, {}, 0.28f),
                         At(Fanned(5, {0, 0, 20}, {Pill({}, {0, 0.24f, 0}, 0.022f, kGold)}), {0, kJoint + 0.06f, 0}, {0, 0, -40})});
        // Each tube hangs on the one before, so the angles add up along the chain: 4, 7.5, 11,
        // 14.5 and 18 degrees. The shift of 0.2 per joint lets the bend travel instead of tilting
        // the whole man at once. All share kRound, or the wave would fall apart.
        joint = Moving(*joint, std::move(tube), {0, i ? kJoint : 0.24f, 0}, {Sway, {2, 0, 4 + 3.5f * float(i)}, kRound, 0.2f * float(i)});
        // Only the tube below the head has arms.
        if (i != kJoints - 2) continue;
        for (const float side : {-1.0f, 1.0f})
        {
            // From shoulder to elbow. The forearm is added to the upper arm with its pivot at this
            // point, so it follows the swing and bends on top of it.
            const glm::vec3 reach(side * 0.27f, 0.13f, 0);
            Object* arm =
                Moving(*joint, {Pill({}, reach, 0.065f, kRed)}, {side * 0.13f, 0.2f, 0}, {Sway, {0, 0, 28}, kRound / 2, side * 0.15f});
            Moving(*arm, {Pill({}, reach * 0.8f, 0.06f, kRed), Orb(reach, 0.14f, kGold)}, reach,
                   {Sway, {0, 0, 40}, kRound / 2, 0.25f + side * 0.15f});
        }
    }
}

void FishTank(Object& body)
{
    // Three blades at -16, 0 and 16 degrees. Each is centred at half its height, so they spring
    // from one root at `at`.
    const auto weed = [](const glm::vec3& at, float height) {
        return At(Fanned(3, {0, 0, 16}, {Ball({0, height / 2, 0}, {0.06f, height, 0.025f}, kLeaf)}), at, {0, 0, -16});
    };
    Show(
        body,
        Join({{Block({0, 0.36f, 0}, {1.3f, 0.72f, 0.54f}, 0.03f, kWood), Block({0, 0.75f, 0}, {1.34f, 0.06f, 0.58f}, 0.02f, kSlate, 0.5f),
               Block({0, 1.45f, 0}, {1.34f, 0.07f, 0.58f}, 0.025f, kSlate, 0.5f),
               Block({0, 0.81f, 0}, {1.24f, 0.07f, 0.48f}, 0.02f, 0xF7E0A8),
               Glowing(Printed({0, 1.1f, -0.235f}, {1.25f, 0.64f}, {.ground = 0x7FE0F0, .below = 0x1F86C8}), 1),
               Ball({0.22f, 0.87f, -0.06f}, {0.24f, 0.17f, 0.18f}, 0x9AA3B5), Ball({0.08f, 0.855f, 0.04f}, {0.13f, 0.09f, 0.12f}, 0xB8BCCC),
               Block({0, 1.1f, 0}, {1.28f, 0.64f, 0.52f}, 0.01f, {0x8FE0FF, 0.2f}, 1)},
              Mirrored({Block({0.31f, 0.37f, 0.27f}, {0.57f, 0.58f, 0.025f}, 0.012f, 0xE3B277),
                        Orb({0.08f, 0.42f, 0.295f}, 0.04f, kGold, kShiny)}),
              weed({0.46f, 0.83f, -0.13f}, 0.44f),
              weed({-0.47f, 0.83f, -0.12f}, 0.36f),
              At(Fanned(4, {0, 0, 26}, {Pill({}, {0, 0.16f, 0}, 0.02f, kPink)}), {-0.2f, 0.84f, -0.06f}, {0, 0, -39}),
              At(Star(kOrange), {-0.36f, 0.875f, 0.16f}, {-50, 0, 0}, 0.12f)}));
    constexpr struct
    {
        // Of the circle it swims, whose radius is 0.16. Circle and bobbing must stay within the
        // glass, 0.64 to either side: for 0.32 that makes 0.32 + 0.16 + 0.1 = 0.58.
        glm::vec3 centre;
        // For one round; a negative value swims the other way.
        float seconds;
        Colour colour;
    } kFish[] = {
        {{0.32f, 1.08f, 0}, 7, kOrange}, {{-0.3f, 1.2f, 0}, -9, kGold}, {{0.06f, 1.3f, 0}, 11, kRose}, {{-0.1f, 1.04f, 0}, -6, 0x8E5BD0}};
    for (const auto& [centre, seconds, colour] : kFish)
    {
        // The fish looks towards +x. The white ball is slightly thicker than the body, so it shows
        // as a stripe around it, and one dark ball sticks out on both sides as the two eyes.
        const Solids fish{Glowing(Ball({}, {0.16f, 0.1f, 0.05f}, colour), 1),
                          Glowing(Ball({-0.01f, 0, 0}, {0.03f, 0.103f, 0.054f}, kSnow), 1),
                          Glowing(Turned(Part(Shape::Cone, {-0.09f, 0, 0}, {0.1f, 0.08f, 0.02f}, colour), {0, 0, -90}), 1),
                          Ball({0.045f, 0.012f, 0}, {0.018f, 0.018f, 0.048f}, kInk)};
        // A positive turn carries the fish at z = 0.16 towards +x, the way it looks. For the other
        // direction it is turned round first, or it would swim backwards.
        Object* circling = Moving(body, At(fish, {0, 0, 0.16f}, {0, seconds > 0 ? 0 : 180, 0}), centre, {Turn, {0, 360, 0}, seconds});
        // Added to the circling on the same object. With a period 1.7 times as long, the path
        // repeats only after 17 rounds.
        Animate(circling, {Bob, {0.1f, 0.025f, 0}, seconds * 1.7f});
    }
}

void Turntables(Object& body)
{
    const Picture::Face front{.ground = 0x4A2F86,
                              .below = 0xD93A8B,
                              .marks = {Picture::Text{.text = "🎧", .at = {0.5f, 0.33f}, .size = {0.4f, 0.42f}},
                                        Picture::Text{.text = Engine::LiveTerm("DecorBeets"), .at = {0.5f, 0.75f}, .size = {0.86f, 0.2f},
                                                      .colour = kSnow}}};
    // One speaker, standing on its origin. Mirrored makes the pair below, with both turned inwards
    // by 8 degrees.
    const Solids speaker{Block({0, 0.55f, 0}, {0.38f, 1.1f, 0.4f}, 0.04f, kSlate, 0.3f), Disc({0, 0.34f, 0.2f}, 0.3f, 0.02f, kTeal, 0.5f),
                         Ball({0, 0.34f, 0.21f}, {0.2f, 0.2f, 0.05f}, kInk, kShiny), Disc({0, 0.8f, 0.2f}, 0.22f, 0.02f, kGold, 0.5f),
                         Ball({0, 0.8f, 0.21f}, {0.14f, 0.14f, 0.04f}, kInk, kShiny)};
    Show(body, Join({{Block({0, 0.41f, 0}, {1.14f, 0.82f, 0.52f}, 0.03f, kSlate, 0.3f),
                      Glowing(Printed({0, 0.42f, 0.26f}, {1.02f, 0.66f}, front), 1),
                      Block({0, 0.84f, 0}, {1.2f, 0.04f, 0.58f}, 0.018f, kWood), Block({0, 0.89f, 0}, {0.2f, 0.07f, 0.4f}, 0.015f, kInk)},
                     Mirrored(Join({At(speaker, {0.82f, 0, 0}, {0, -8, 0}),
                                    {Block({0.35f, 0.885f, 0}, {0.45f, 0.06f, 0.44f}, 0.015f, kSteel, kShiny),
                                     Pill({0.54f, 0.95f, -0.17f}, {0.46f, 0.95f, 0.06f}, 0.008f, kSnow),
                                     Drum({0.54f, 0.935f, -0.17f}, 0.045f, 0.05f, kInk), Bulb({0.045f, 0.93f, 0.12f}, 0.035f, kJade),
                                     Bulb({0.045f, 0.93f, 0}, 0.035f, kGold), Bulb({0.045f, 0.93f, -0.12f}, 0.035f, kRose)}}))}));
    for (const float side : {-1.0f, 1.0f})
    {
        // The white mark lies off the centre, as a plain round record would not show that it
        // turns. One turn in 1.8 seconds is about 33 a minute. The record's underside is at 0.916,
        // just above the deck at 0.915.
        Moving(body,
               {Drum({}, 0.36f, 0.016f, kInk, 0.9f), Drum({0, 0.003f, 0}, 0.13f, 0.016f, side > 0 ? kRose : kGold),
                Block({0.11f, 0.006f, 0}, {0.08f, 0.008f, 0.015f}, 0, kSnow)},
               {side * 0.34f, 0.924f, 0}, {Turn, {0, 360, 0}, 1.8f});
        Moving(body, {Glowing(Lettering({}, {0.2f, 0.2f}, "♪", side > 0 ? kRose : kTeal), 1)}, {side * 0.82f, 1.28f, 0},
               {Bob, {0, 0.04f, 0}, 0.9f, side / 4});
    }
}

void CatPlayArea(Object& body)
{
    constexpr Colour kSisal = 0xE8CB96, kPlush = 0x83C3EE;
    // A post between two heights, with wooden bands at a quarter, half and three quarters of it.
    // They are 0.01 wider than the post, otherwise they would vanish inside it.
    const auto post = [&](float x, float z, float from, float to) {
        return Join({{Drum({x, (from + to) / 2, z}, 0.11f, to - from, kSisal, 0)}, Times(3, [&](int i) {
                         return Solids{Drum({x, glm::mix(from, to, 0.25f * float(i + 1)), z}, 0.12f, 0.03f, kWood, 0)};
                     })});
    };
    Show(body, Join({{Block({0, 0.03f, 0}, {1.2f, 0.06f, 0.75f}, 0.028f, kPlush),
                      Block({0.28f, 0.28f, -0.04f}, {0.52f, 0.46f, 0.5f}, 0.07f, kCream),
                      Disc({0.28f, 0.26f, 0.208f}, 0.34f, 0.012f, kPink), Disc({0.28f, 0.26f, 0.212f}, 0.28f, 0.012f, kInk),
                      Drum({-0.32f, 0.74f, 0}, 0.5f, 0.07f, kPink), Drum({0.24f, 1.1f, -0.08f}, 0.62f, 0.05f, kCream),
                      Orb({-0.14f, 0.135f, 0.25f}, 0.15f, kRose), Pill({-0.14f, 0.066f, 0.28f}, {0.1f, 0.066f, 0.33f}, 0.006f, kRose)},
                     At(Mirrored({Bulb({0.04f, 0, 0}, 0.03f, kGold)}), {0.28f, 0.27f, 0.215f}), // somebody is at home
                     post(-0.32f, -0.08f, 0.05f, 0.72f),
                     post(0.24f, -0.08f, 0.5f, 1.1f)}));
    // The pivot is at the upper end of the string, just under the pink platform, so the ball
    // swings like a pendulum.
    Moving(body, {Pill({}, {0, -0.3f, 0}, 0.004f, kSnow), Orb({0, -0.33f, 0}, 0.08f, kGold)}, {-0.46f, 0.71f, 0.14f},
           {Sway, {0, 0, 16}, 1.5f});
    AddCat(body, {0.24f, 1.11f, -0.08f}, 0.85f);
}

Solids Diorama()
{
    const auto house = [](const glm::vec3& size, Colour wall, Colour roof) {
        Picture::Face front{.ground = wall, .marks = {Picture::Box{.at = {0.5f, 0.87f}, .size = {0.24f, 0.26f}, .colour = kBark}}};
        // Numbers 0 and 1 are the lower windows, 2 and 3 the upper ones, as y counts from the top.
        // The lower pair ends at 0.61, above the door, which starts at 0.74.
        for (int i = 0; i < 4; ++i)
            front.marks.push_back(Picture::Box{
                .at = {i % 2 ? 0.28f : 0.72f, i / 2 ? 0.2f : 0.52f}, .size = {0.24f, 0.18f}, .colour = 0xFFF3B8, .rounding = 0.02f});
        return Solids{Block({0, size.y / 2, 0}, size, 0.008f, wall),
                      Printed({0, size.y / 2, size.z / 2}, glm::vec2(size) - 0.01f, std::move(front)),
                      Part(Shape::Roof, {0, size.y + 0.06f, 0}, {size.x + 0.03f, 0.12f, size.z + 0.05f}, roof)};
    };
    const Solids store = Join(
        {{Block({0, 0.16f, 0}, {0.46f, 0.32f, 0.28f}, 0.01f, kCream), Block({0, 0.325f, 0}, {0.49f, 0.025f, 0.31f}, 0.008f, kOrange),
          Glowing(Block({0, 0.085f, 0.14f}, {0.38f, 0.13f, 0.008f}, 0, 0xBFE6F5), 1),
          Block({0, 0.07f, 0.143f}, {0.08f, 0.14f, 0.01f}, 0, kPine),
          Printed({0, 0.26f, 0.142f}, {0.38f, 0.085f},
                  {.ground = kPine, .marks = {Picture::Text{.text = Engine::LiveTerm("TabMarket"), .colour = kSnow}}})},
         At(Awning(2.2f, kRed), {0, 0.18f, 0.135f}, {}, 0.12f)});
    // Two discs make four wheels: each is 0.082 deep, more than the body's 0.075, and so sticks
    // out on both sides.
    const Solids van = Join({{Block({0, 0.05f, 0}, {0.17f, 0.07f, 0.075f}, 0.02f, kGold, 0.5f),
                              Block({-0.05f, 0.063f, 0}, {0.05f, 0.028f, 0.078f}, 0.008f, kBlue)},
                             Mirrored({Disc({0.05f, 0.018f, 0}, 0.036f, 0.082f, kInk)})});
    const Solids tree{Pill({}, {0, 0.1f, 0}, 0.01f, kBark), Orb({0, 0.15f, 0}, 0.14f, kLeaf, 0)};
    // The layers of the ground differ in height to stay visible: the road ends at 0.006, its white
    // dashes at 0.008 and the pavement at 0.01.
    const Solids town = Join(
        {At(store, {0, 0, -0.16f}),
         At(house({0.24f, 0.38f, 0.24f}, 0xF7A98B, kWine), {0.38f, 0, -0.18f}),
         At(house({0.24f, 0.3f, 0.24f}, 0x9FD0EE, 0x3D5A8C), {-0.38f, 0, -0.18f}),
         {Block({0, 0.002f, 0.24f}, {1.14f, 0.008f, 0.18f}, 0, 0x77788A), Block({0, 0.004f, 0.06f}, {1.14f, 0.012f, 0.16f}, 0, 0xEADFC8)},
         Times(5,
               [](int i) {
                   return Solids{Block({0.22f * float(i - 2), 0.006f, 0.24f}, {0.09f, 0.004f, 0.012f}, 0, kSnow)};
               }),
         At(van, {0.2f, 0.005f, 0.28f}),
         Mirrored(At(tree, {0.5f, 0.01f, 0.08f})),
         {Pill({-0.2f, 0.025f, 0.1f}, {-0.2f, 0.05f, 0.1f}, 0.015f, kRose), Orb({-0.2f, 0.078f, 0.1f}, 0.032f, 0xFFCFA3)}});
    // Mirrored only doubles things from right to left, so the front and the back leg are both
    // given. The town stands at 0.845, the top of the lawn: 0.83 + 0.015.
    return Join({{Block({0, 0.76f, 0}, {1.24f, 0.14f, 0.8f}, 0.025f, kWood), Block({0, 0.83f, 0}, {1.16f, 0.03f, 0.72f}, 0.012f, 0x8CCB5E),
                  Lettering({0, 0.76f, 0.403f}, {0.6f, 0.09f}, Engine::LiveTerm("MSP_Marrowby_Diorama"))},
                 Mirrored({Drum({0.52f, 0.35f, 0.3f}, 0.07f, 0.7f, kBark), Drum({0.52f, 0.35f, -0.3f}, 0.07f, 0.7f, kBark)}),
                 At(town, {0, 0.845f, 0})});
}
}

Looks ManagersPass()
{
    using enum DecorType;
    // Builders that return solids need Still, while those that take the body are listed as they
    // are. A piece that gains a moving part has to change from the first kind to the second.
    return {{MSP_Organic_Chalkboard, Wall, Still(Chalkboard)},
            {MSP_Silver_Plaque, Wall, Still(SilverPlaque)},
            {MSP_Pro_Plaque, Wall, Still(GoldPlaque)},
            {MSP_Elite_Plaque, Wall, Still(DiamondPlaque)},
            {MSP_Promo_TV, Wall, PromoScreen},
            {MSP_Fruity_Mascot, Ground, FruityMascot},
            {MSP_Arcade_Machine, Ground, ArcadeReplica},
            {MSP_Product_Standees, Ground, Still(ProductStandees)},
            {MSP_Ravo_Standee, Ground, HeroStandee},
            {MSP_Cat_Statue, Ground, CatStatue},
            {MSP_Cat_Companion, Ground, CatCompanion},
            {MSP_Wavy_Man, Ground, WavyMan},
            {MSP_Fish_Tank, Ground, FishTank},
            {MSP_Turntable_Setup, Ground, Turntables},
            {MSP_Cat_Play_Area, Ground, CatPlayArea},
            {MSP_Marrowby_Diorama, Ground, Still(Diorama)}};
}
}
