#pragma once
#include "game/arcade/flyers/FlyerArcade.h"

namespace Marrowby
{
/// The store's cat flies a sleigh through a snowy night. With each hop it drops a present and calls "Ho!".
class SantaFlightArcade : public FlyerArcade
{
public:
    SantaFlightArcade() : FlyerArcade(Craft::Sleigh) {}

    void ResetGameSettings() override;
    void Animate(float seconds) override;

protected:
    void Awake() override;
    void OnJump() override;

private:
    struct FallingGift { Engine::Ref<Engine::Object> object; glm::vec2 velocity; };
    struct HoText { Engine::Ref<Engine::Object> object; float age = 0; };
    struct Snowflake { Engine::Ref<Engine::Object> object; float seconds, share; }; // for its way down, and the share of it already covered

    void CallGreeting();
    // These return false once the thing is gone.
    bool Move(FallingGift& gift, float seconds) const;
    bool Move(HoText& text, float seconds) const;
    static void Move(Snowflake& flake, float seconds);

    std::vector<FallingGift> _gifts;
    std::vector<HoText> _hoTexts;
    std::vector<Snowflake> _snow;
    int _jumpCount = 0; // since the last greeting
};
}
