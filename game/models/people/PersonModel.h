#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
struct PersonLook
{
    enum class Hair : uint8_t { Short, Long, Bob, Bun, Curly, Tail, Pigtails, Quiff, Cap, Bald, Flat }; ///< the last is worn under a hat
    enum class Mood : uint8_t { Content, Sad, Angry, Happy, Puzzled, Asleep };
    enum class Hat : uint8_t { None, Beanie, SunHat, TopHat, Bow, Headphones, Tiara };
    enum class Top : uint8_t { Plain, Striped, Jacket, Dungarees, Scarf, Tie, Pearls };

    static constexpr Colour kSkins[] = {0xFFCFA3, 0x9A613A, 0xF2BE92, 0xE0A878, 0x7A4A2E, 0xFFDDBF};
    static constexpr Colour kHairs[] = {0x6B3A1E, 0x2A1A14, 0xE2A33B, 0x3B2A22, 0xA8502A, 0xC9C4BE};

    Colour skin = 0xFFCFA3, hair = 0x6B3A1E, shirt = 0x2FA7A0, trousers = 0x3D4F7C, shoes = 0xF6F1E8;
    Hair style = Hair::Short;
    bool skirt = false, glasses = false, beard = false;
    Mood mood = Mood::Content;
    float height = 1; ///< 1 is 1.7 m
    Hat hat = Hat::None;
    Top top = Top::Plain;
    Colour accent = 0xFFF6E6; ///< of the hat and of the decoration on the top
    bool moustache = false, sunglasses = false;
};

/// The joints of a person, one below another, so that an animation can turn them. Left and right are the person's own.
class PersonJoints : public Engine::Component
{
public:
    using Joint = Engine::Ref<Engine::Object>;
    enum Side : uint8_t { kLeft, kRight };

    Joint hips, body, head;
    Joint shoulders[2], elbows[2], hands[2]; ///< things are carried by the hands
    Joint legs[2], knees[2];

    void Stand();
};

/// Stands on its origin and faces +z.
Engine::Tree BuildPerson(const PersonLook& look);

// A person's solids, for putting clothes on top.
Solids HeadOf(const PersonLook& look);
Solids BodyOf(const PersonLook& look);

/// Head and shoulders for a picture of that person; the middle of the head is at the origin.
Engine::Tree BuildBust(const PersonLook& look);

/// A red basket for a hand.
Engine::Tree BuildBasket();
}
