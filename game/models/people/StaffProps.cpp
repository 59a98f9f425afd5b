/*
 * Puts things into the hands of staff and builds the strike banner and the hiring board. Except
 * for litter, which hangs on the hand joint itself, a held thing becomes a child of the employee
 * and gets a component that poses it again in LateUpdate from the positions of the hand joints.
 * Give is the common path: it adds that component, then hands the tree to the employee and returns
 * a plain pointer to it. The trash bag has a longer life: GiveTrashBag makes it empty,
 * FillTrashBag gives it a shape, and LetGoOf stops it following the hand.
 */
#include "game/models/people/StaffProps.h"
#include "engine/text/Texts.h"
#include "game/foundation/types/StaffKind.h"
#include "game/models/people/PersonModel.h"
#include "game/models/services/DirtModel.h"
#include "game/models/services/LitterToolModel.h"
#include "game/models/services/MopModel.h"

namespace Marrowby
{
using Engine::FromEuler;
using Engine::Object;

namespace
{
/// Upright between both hands or in the left one, facing where the employee looks. It tilts while one hand is higher.
class Carried : public Engine::Component
{
public:
    enum class In : uint8_t { BothHands, LeftHand };
    explicit Carried(In in, const glm::vec3& offset = {}) : _in(in), _offset(offset) {}

protected:
    void LateUpdate() override
    {
        constexpr float kApart = 0.4f, kSway = 0.6f; // metres between the hands; a share
        // The parent must be the employee itself, with PersonJoints on it: both are used without a
        // check, so the thing cannot hang deeper in the tree.
        const Object& employee = *Owner()->Parent();
        const auto& hands = employee.Get<PersonJoints>()->hands;
        const glm::vec3 left = hands[PersonJoints::kLeft]->Position(), right = hands[PersonJoints::kRight]->Position();
        const bool isInBoth = _in == In::BothHands;
        // The hands count as 0.4 m apart however far they really are, which keeps the angle calm
        // when they come close. With the right hand 0.1 m higher, atan2(0.1, 0.4) is 14 degrees,
        // and the share of 0.6 leaves a roll of about 8.4. In one hand there is nothing to
        // compare, so the thing stays upright.
        const float roll = isInBoth ? glm::degrees(std::atan2(right.y - left.y, kApart)) * kSway : 0;
        Owner()->SetPose((isInBoth ? (left + right) * 0.5f : left) + employee.Rotation() * _offset,
                         employee.Rotation() * FromEuler({0, 0, roll}));
    }

private:
    const In _in;
    const glm::vec3 _offset;
};

/// The pole runs through both hands. Its head slides over the floor as far ahead as they push it.
class PushedMop : public Engine::Component
{
protected:
    void LateUpdate() override
    {
        const Object& employee = *Owner()->Parent();
        const auto& hands = employee.Get<PersonJoints>()->hands;
        const glm::vec3 middle = (hands[PersonJoints::kLeft]->Position() + hands[PersonJoints::kRight]->Position()) * 0.5f;
        // The middle of the hands in the employee's own frame, so that the reach below depends on
        // the arms and not on where the employee stands or looks.
        const glm::vec3 pushed = glm::inverse(employee.Rotation()) * (middle - employee.Position());
        // The head moves further than the hands: hands 0.4 m in front put it 0.25 + 0.4 * 1.5 =
        // 0.85 m ahead, and a sideways move counts three times. The height is fixed, so the head
        // stays at the floor while the hands go up and down.
        const glm::vec3 ahead(pushed.x * 3 + 0.05f, 0.012f, 0.25f + pushed.z * 1.5f);
        LeanMop(*Owner(), employee.Position() + employee.Rotation() * ahead, middle, employee.Euler().y);
    }
};

// T is the component that keeps the thing in place; the further arguments go to its constructor.
// The employee owns the thing afterwards.
template <class T, class... A> Object* Give(Object& employee, Engine::Tree thing, A&&... arguments)
{
    thing->Add<T>(std::forward<A>(arguments)...);
    return employee.Attach(std::move(thing));
}
}

Object* GiveMop(Object& employee)
{
    constexpr float kSize = 0.7f; // the player's is as long as an employee is tall
    Object* mop = Give<PushedMop>(employee, BuildMop(0));
    mop->SetLocalScale(kSize);
    return mop;
}

Object* GiveBoxes(Object& employee, Engine::Tree boxes)
{
    // The follower overwrites the pose of its owner every frame. This extra object takes that
    // pose, and the boxes keep their own place and scale inside it.
    auto carried = std::make_unique<Object>("Boxes");
    carried->Attach(std::move(boxes));
    return Give<Carried>(employee, std::move(carried), Carried::In::BothHands, glm::vec3(0, -0.06f, 0.14f));
}

Object* GiveStrikeBanner(Object& employee) { return Give<Carried>(employee, BuildStrikeBanner(), Carried::In::BothHands); }

Object* GiveResume(Object& candidate, EmployeeType type)
{
    const StaffKind kind = KindOf(type);
    Picture::Face face{.ground = Palette::kPaper, .width = 0.72f, .marks = {
        Picture::Box{.at = {0.5f, 0.2f}, .size = {1, 0.4f}, .colour = kind.colour},
        Picture::Disc{.at = {0.5f, 0.36f}, .radius = 0.25f, .colour = Palette::kPaper},
        Picture::Text{.text = kind.emoji, .at = {0.5f, 0.36f}, .size = {0.5f, 0.36f}}}};
    // Three bars stand for lines of writing; the last is shorter, like the end of a paragraph.
    for (const glm::vec2 line : {glm::vec2(0.72f, 0.7f), {0.72f, 0.79f}, {0.4f, 0.88f}}) // length, place
        face.marks.push_back(Picture::Box{.at = {0.5f, line.y}, .size = {line.x, 0.035f}, .colour = 0xCDB99B, .rounding = 0.01f});
    Solid paper = Glowing(Block({0, 0.1f, 0.06f}, {0.3f, 0.41f, 0.012f}, 0.004f, Palette::kPaper), 0.97f);
    paper.picture = Picture(std::move(face));
    return Give<Carried>(candidate, Thing("Resume", {Turned(std::move(paper), {-14, 0, 0})}), Carried::In::LeftHand);
}

Object* GiveLitter(Object& cleaner, LitterType type)
{
    Object& hand = *cleaner.Get<PersonJoints>()->hands[PersonJoints::kRight];
    // The litter is built as a whole object, but just its solids go into the hand. The temporary
    // tree ends with this statement.
    return hand.Attach(Thing("Litter", BuildLitter(type)->Get<Engine::Model>()->Solids()));
}

Object* GiveTrashBag(Object& cleaner)
{
    constexpr float kSize = 0.75f; // of the player's
    // It starts without solids until FillTrashBag sets them. The offset is applied by Carried in
    // the employee's frame, so the scale set below does not shrink it.
    Object* bag = Give<Carried>(cleaner, Thing("Trash bag", {}), Carried::In::LeftHand, glm::vec3(0, -0.17f, 0.1f));
    bag->SetLocalScale(kSize);
    return bag;
}

// Replaces the whole shape, so it can be called again with another share while the bag is being
// carried.
void FillTrashBag(Object& bag, float share, bool isTied) { bag.Get<Engine::Model>()->SetSolids(BagFoil(share, isTied)); }

Object* LetGoOf(Object& bag)
{
    // Without its follower the bag is no longer posed. Its parent is still the cleaner, so a
    // caller who wants it to stay behind must move it elsewhere in the tree.
    bag.Get<Carried>()->SetEnabled(false);
    return &bag;
}

Engine::Tree BuildStrikeBanner()
{
    Solid board = Glowing(Block({0, 0.35f, 0}, {0.78f, 0.52f, 0.03f}, 0.004f, Palette::kPaper), 0.98f);
    // The width of 1.5 matches the board, 0.78 by 0.52 m, so the picture is not stretched. The
    // paper box over the slightly larger red one leaves a red frame.
    board.picture = Picture({.ground = Palette::kPaper, .width = 1.5f, .sharpness = 2, .marks = {
        Picture::Box{.size = {0.95f, 0.92f}, .colour = 0xE8443A, .rounding = 0.08f},
        Picture::Box{.size = {0.87f, 0.8f}, .colour = Palette::kPaper, .rounding = 0.05f},
        Picture::Text{.text = "💵", .at = {0.34f, 0.5f}, .size = {0.5f, 0.56f}},
        Picture::Text{.text = "❓", .at = {0.74f, 0.5f}, .size = {0.4f, 0.6f}}}});
    return Thing("Strike banner", {std::move(board), Pill({-0.2f, -0.12f, -0.03f}, {-0.2f, 0.5f, -0.03f}, 0.016f, 0xC98F55),
                                   Pill({0.2f, -0.12f, -0.03f}, {0.2f, 0.5f, -0.03f}, 0.016f, 0xC98F55)});
}

Engine::Tree BuildHiringBoard()
{
    constexpr Colour kGreen = 0x2F7D6B, kCream = 0xFFF3DF;
    Solid side = Glowing(Block({0, 0.5f, 0}, {0.72f, 1, 0.035f}, 0.01f, kGreen), 0.95f);
    side.picture = Picture({.ground = kGreen, .width = 0.72f, .marks = {
        Picture::Box{.size = {0.9f, 0.93f}, .colour = 0x3C9A84, .rounding = 0.03f},
        Picture::Text{.text = Engine::LiveTerm("SignJobs"), .at = {0.5f, 0.2f}, .size = {0.74f, 0.22f}, .colour = kCream},
        Picture::Disc{.at = {0.5f, 0.62f}, .radius = 0.27f, .colour = kCream},
        Picture::Text{.text = "🤝", .at = {0.5f, 0.62f}, .size = {0.62f, 0.44f}}}});
    Solids board;
    // The same side twice, back to back: one at z = 0.13, the other turned by 180 degrees to z =
    // -0.13. The tilt brings their tops together, so the board stands like a tent and can be read
    // from both directions.
    for (const float yaw : {0.0f, 180.0f}) Append(board, {Turned(side, {-12, 0, 0})}, FromEuler({0, yaw, 0}) * glm::vec3(0, 0, 0.13f), yaw);
    return Thing("Jobs", std::move(board));
}
}
