/*
 * Adds falling presents, shrinking words and snow to the flyer game. OnJump puts a present and a
 * word beside the sleigh and may play a greeting; Animate then moves them until their Move returns
 * false and MoveOrDestroy removes them. The snowflakes are made once in Awake and fall again and
 * again.
 */
#include "game/arcade/flyers/SantaFlightArcade.h"
#include "engine/core/Random.h"
#include "engine/text/Texts.h"
#include "game/kit/SoundManager.h"
#include "game/models/arcade/CabinetModel.h"
#include "game/models/arcade/ToyModels.h"

namespace Marrowby
{
namespace Random = Engine::Random;

namespace
{
constexpr int kSnowflakes = 14;
constexpr glm::vec3 _fallingGiftSpawnPoint{-0.03f, 0.02f, 0.018f}, _hoSpawnPoint{-0.02f, 0.085f, -0.045f}; // from the sleigh
constexpr float kGiftKick = 0.5f; // metres a second, upwards
constexpr float kHoSeconds = 1.25f;

/// Moves the toys, and destroys those for which `move` returns false.
template <class Toy, class F> void MoveOrDestroy(std::vector<Toy>& toys, F move)
{
    // The erase below knows destroyed toys by their empty Ref, so the destruction has to take
    // effect at once.
    for (Toy& toy : toys)
        if (!move(toy)) toy.object->DestroyImmediate();
    std::erase_if(toys, [](const Toy& toy) { return !toy.object; });
}
}

void SantaFlightArcade::Awake()
{
    FlyerArcade::Awake();
    for (int i = 0; i < kSnowflakes; ++i)
    {
        // Each flake keeps to a column of its own, from -0.46 to 0.46 of the screen's width.
        const float x = ArcadePlaces::kScreen.x * ((float(i) + 0.5f) / kSnowflakes - 0.5f);
        Engine::Object* flake = Place(*Owner(), Thing("Snowflake", {Emoji("❄️", 0.014f + 0.012f * Variation(i))}), {x, 0, 0.022f});
        _snow.push_back({.object = flake, .seconds = float(Random::Int(3, 7)), .share = Variation(i + 20)});
    }
}

void SantaFlightArcade::ResetGameSettings()
{
    // The base's reset ends in Animate(0), which comes back to the override here, so the lists are
    // emptied first.
    const auto never = [](const auto&) { return false; };
    MoveOrDestroy(_gifts, never);
    MoveOrDestroy(_hoTexts, never);
    FlyerArcade::ResetGameSettings();
}

void SantaFlightArcade::OnJump()
{
    SoundManager::Get().PlaySound(SoundType::Arcade_Flappy_Jump);
    CallGreeting();
    const glm::vec3 sleigh = _player->LocalPosition();
    Engine::Object* gift = Place(*Owner(), BuildToyGift(Random::Int(0, 4)), sleigh + _fallingGiftSpawnPoint);
    // The sideways speed lies between -0.1 and 0.01, so nearly all presents drift backwards.
    _gifts.push_back({gift, {-Random::Float(-0.01f, 0.1f), kGiftKick}});
    const Picture::Text word{.text = Engine::LiveTerm("ArcadeHo"), .size = {0.9f, 0.9f}};
    const Picture ho({.ground = Palette::kClear, .width = 2, .marks = {word}});
    _hoTexts.push_back({Place(*Owner(), Thing("Ho", {Glowing(Sticker({}, {0.06f, 0.03f}, ho), 1)}), sleigh + _hoSpawnPoint)});
}

/// After the long greeting, the next one takes ten more hops.
void SantaFlightArcade::CallGreeting()
{
    // The limit is drawn anew at each hop, from 10 to 15. Counting from 0, a greeting can come at
    // the tenth hop and comes by the fifteenth. The count carries over into the next run.
    if (++_jumpCount < Random::Int(10, 16)) return;
    const bool isLong = Random::Int(0, 3) == 0;
    SoundManager::Get().PlaySound(isLong ? SoundType::Arcade_Santa_MerryXMas : SoundType::Arcade_Santa_HoHo);
    _jumpCount = isLong ? -10 : 0;
}

void SantaFlightArcade::Animate(float seconds)
{
    FlyerArcade::Animate(seconds);
    const auto move = [&](auto& toy) { return Move(toy, seconds); };
    MoveOrDestroy(_gifts, move);
    MoveOrDestroy(_hoTexts, move);
    for (Snowflake& flake : _snow) Move(flake, seconds);
}

bool SantaFlightArcade::Move(FallingGift& gift, float seconds) const
{
    constexpr float kLanded = Flight::kGround + kToyGiftSize / 2, kSpin = 3000; // degrees for each metre sideways
    constexpr float kHighest = 0.3f;                                            // the cabinet ends above it
    glm::vec3 at = gift.object->LocalPosition();
    // In the air a present has only its own speed. The clamp below sets it exactly on kLanded, and
    // from then on it moves with the ground.
    if (at.y <= kLanded) at.x -= Scrolled(seconds);
    else
    {
        gift.velocity.y += Flight::_gravity * seconds;
        at += glm::vec3(gift.velocity * seconds, 0);
        at.y = std::clamp(at.y, kLanded, kHighest);
        // The angle follows from the place: 0.03 m behind the craft, where it starts, gives 90
        // degrees.
        gift.object->SetLocalEuler({0, 0, kSpin * (Flight::kCraftX - at.x)});
    }
    gift.object->SetLocalPosition(at);
    return at.x > -ArcadePlaces::kHidden;
}

bool SantaFlightArcade::Move(HoText& text, float seconds) const
{
    text.age += seconds;
    text.object->SetLocalPosition(text.object->LocalPosition() - glm::vec3(Scrolled(seconds) / 2, 0, 0));
    // Shrinks slowly at first: at half time three quarters of the size are left, at the end
    // nothing.
    text.object->SetLocalScale(1 - std::pow(text.age / kHoSeconds, 2.0f));
    return text.age < kHoSeconds;
}

void SantaFlightArcade::Move(Snowflake& flake, float seconds)
{
    // Past the ground a flake starts again at the top. Its size has shrunk to nothing by then, so
    // the jump doesn't show.
    flake.share = std::fmod(flake.share + seconds / flake.seconds, 1.0f);
    glm::vec3 at = flake.object->LocalPosition();
    at.y = std::lerp(0.29f, Flight::kGround, flake.share);
    flake.object->SetLocalPosition(at);
    flake.object->SetLocalScale(1 - flake.share * flake.share);
}
}
