#pragma once
#include "game/scene/Solids.h"

namespace Marrowby
{
/// The board above the door: logo and name on a banner, all of which the player may choose.
class StoreSign : public Engine::Component
{
public:
    static constexpr float kWidth = 7.2f, kHeight = 1.16f;

    struct Banner { Colour ground = 0xF5712C, below = 0xFF9A4D, trim = 0xFFE39A; };

    void SetName(std::string name);
    void SetWhiteLetters(bool white);
    void SetLogo(std::string emoji);
    void SetBanner(const Banner& banner);

protected:
    void Awake() override { Draw(); }

private:
    void Draw();

    std::string _name = "MARROWBY", _logo = "🛒";
    Banner _banner;
    bool _whiteLetters = true;
};

/// Faces -z, centred on the object.
Engine::Tree BuildStoreSign();
}
