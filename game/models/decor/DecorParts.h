#pragma once
#include "game/models/decor/DecorLooks.h"
#include "game/models/goods/DecorMotion.h"

/// The parts of decorations. All of them face +z.
namespace Marrowby::Decors
{
using Engine::Object;
using Move = DecorMotion::Move;
using enum DecorMotion::Kind;
using enum DecorPlace;

constexpr Colour kRed = 0xE03A30, kWine = 0xA8232A, kGold = 0xFFC43D, kSnow = 0xFFFDF8, kCream = 0xFFF1D6, kInk = 0x33262A;
constexpr Colour kPine = 0x2F8E4B, kLeaf = 0x5DB24E, kWood = 0xC98F55, kBark = 0x7F5236, kPink = 0xFF9DB8, kRose = 0xF0476F;
constexpr Colour kOrange = 0xFF8E2B, kBlue = 0x4FA9EE, kTeal = 0x2FA7A0, kJade = 0x6FD1A4, kSteel = 0xD5DCE2;
constexpr float kShiny = 0.7f;

Recipe Still(Solids (*solids)()); ///< of a decoration without moving parts
void Show(Object& body, Solids solids);
void Animate(Object* part, const Move& move);
/// Adds a part that moves about the point `at`.
Object* Moving(Object& parent, Solids solids, const glm::vec3& at, const Move& move);

Solids Join(std::initializer_list<Solids> groups);
Solids At(const Solids& solids, const glm::vec3& position, const glm::vec3& euler = {}, float size = 1);
Solids Mirrored(const Solids& side); ///< that side and its mirror image
Solids Times(int count, const std::function<Solids(int)>& make);
Solids Fanned(int count, const glm::vec3& step, const Solids& first); ///< each turned by `step` more degrees
/// A small solid is lit as a whole, so a hat's shadow would turn a snowman grey: only solids centred below that height cast one.
Solids ShadowBelow(float height, Solids solids);

Solid Orb(const glm::vec3& at, float across, Colour colour, float gloss = 0.1f);
Solid Drum(const glm::vec3& at, float across, float height, Colour colour, float gloss = 0.1f); ///< upright
Solid Disc(const glm::vec3& at, float across, float depth, Colour colour, float gloss = 0.1f);  ///< facing the front
Solid Cone(const glm::vec3& at, float across, float height, Colour colour, float gloss = 0.1f);
Solid Bulb(const glm::vec3& at, float across, Colour colour = 0xFFE9A0);
Solids Rope(const std::vector<glm::vec3>& points, float radius, Colour colour);

Solid Printed(const glm::vec3& at, const glm::vec2& size, Picture::Face face); ///< a thin sheet; the face gets its proportions
Solid Lettering(const glm::vec3& at, const glm::vec2& size, std::string text, Colour ink = kSnow); ///< may contain emoji; has no background

Solids Eyes(const glm::vec3& one, float height);
// These are one unit wide, centred on the origin.
Solids Bow(Colour colour);
Solids Star(Colour colour);
Solids PlumpHeart(Colour colour, float gloss = kShiny);

Solids Parcel(const glm::vec3& size, Colour paper, Colour ribbon); ///< stands on its origin
Solids Tassel(float length, Colour colour = kRed);                 ///< hangs from its origin
Solids Rabbit(Colour fur, Colour ears, float gloss = 0.1f);        ///< sits on its origin, one unit high including the ears
}
