#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// The board above the door: logo and name on a banner, all of which the player may choose.
class StoreSign : public Engine::Component
{
public:
    static constexpr float kWidth = 7.2f, kHeight = 1.16f;
    static constexpr Colour kRim = 0xFFE39A;

    static Colour Ink(bool white) { return white ? 0xFFFFFF : 0x2B1A14; }
    /// The name is set as large as it fits. `width` is relative to the height.
    static Picture BannerFace(const std::string& name, Colour banner, bool whiteLetters, float width);
    static Picture LogoFace(const std::string& emoji);

    void SetName(std::string name);
    void SetWhiteLetters(bool white);
    void SetLogo(std::string emoji);
    void SetBanner(Colour colour);

protected:
    void Awake() override { Draw(); }

private:
    void Draw();

    std::string _name = "MARROWBY", _logo = "🛒";
    Colour _banner = 0xF5712C;
    bool _whiteLetters = true;
};

/// Faces -z, centred on its origin.
Engine::Tree BuildStoreSign();
}
