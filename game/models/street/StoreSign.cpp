/*
 * Builds the sign from four stacked solids and repaints its two picture faces, the name and the
 * logo, whenever a choice changes. The tree starts with blank white faces; the component added to
 * it holds the choices and paints them in Draw, which Awake and every setter call. Builder and
 * painter share the part numbers, which tie a picture to its solid.
 */
#include "game/models/street/StoreSign.h"

namespace Marrowby
{
namespace
{
// The name gets what the logo and a margin of 0.1 at the right end leave: 7.2 - 1.36 - 0.1 = 5.74.
constexpr float kLogoSize = 1.36f, kNameWidth = StoreSign::kWidth - kLogoSize - 0.1f;
enum SignPart : size_t { kBoard, kName, kLogoRim, kLogo, kPartCount };
}

void StoreSign::SetName(std::string name)
{
    _name = std::move(name);
    Draw();
}

void StoreSign::SetWhiteLetters(bool white)
{
    _whiteLetters = white;
    Draw();
}

void StoreSign::SetLogo(std::string emoji)
{
    _logo = std::move(emoji);
    Draw();
}

void StoreSign::SetBanner(Colour colour)
{
    _banner = colour;
    Draw();
}

Picture StoreSign::BannerFace(const std::string& name, Colour banner, bool whiteLetters, float width)
{
    // The shade must stand out from the letters: a dark tone of the banner under white ones, a
    // light tone under dark ones.
    const Colour shade = whiteLetters ? Mix(banner, 0x5A1E00, 0.55f) : Mix(banner, 0xFFFFFF, 0.6f);
    return Picture({.ground = banner, .below = Mix(banner, 0xFFD08A, 0.36f), .width = width, .sharpness = 8, .marks = {
        Picture::Text{.text = name, .at = {0.504f, 0.535f}, .size = {0.9f, 0.66f}, .colour = shade},
        Picture::Text{.text = name, .at = {0.5f, 0.5f}, .size = {0.9f, 0.66f}, .colour = Ink(whiteLetters)}}});
}

Picture StoreSign::LogoFace(const std::string& emoji)
{
    return Picture({.ground = Palette::kPaper, .marks = {Picture::Text{.text = emoji, .size = {0.72f, 0.72f}}}});
}

void StoreSign::Draw()
{
    auto* model = Get<Engine::Model>();
    // The proportion must match the panel built below, here 5.74 / 1.02 or about 5.6, or the
    // letters would be distorted.
    model->SetPicture(kName, BannerFace(_name, _banner, _whiteLetters, kNameWidth / (kHeight - 0.14f)));
    model->SetPicture(kLogo, LogoFace(_logo));
}

Engine::Tree BuildStoreSign()
{
    Solids solids(kPartCount);
    const float left = -StoreSign::kWidth / 2;
    // Towards -z each part stands a little further out, with front faces at -0.07, -0.10, -0.15
    // and -0.18, so none hides the next.
    solids[kBoard] = {.size = {StoreSign::kWidth, StoreSign::kHeight, 0.14f}, .rounding = 0.06f, .colour = StoreSign::kRim,
                      .gloss = 0.3f};
    solids[kName] = {.position = {left + kLogoSize + kNameWidth / 2, 0, -0.05f}, .size = {kNameWidth, StoreSign::kHeight - 0.14f, 0.1f},
                     .rounding = 0, .colour = 0xFFFFFF, .glow = 1.05f};
    solids[kLogoRim] = {.position = {left + kLogoSize / 2, 0, -0.08f}, .size = {kLogoSize, kLogoSize, 0.14f}, .rounding = 0.07f,
                        .colour = StoreSign::kRim, .gloss = 0.3f};
    solids[kLogo] = {.position = {left + kLogoSize / 2, 0, -0.13f}, .size = {kLogoSize - 0.16f, kLogoSize - 0.16f, 0.1f}, .rounding = 0,
                     .colour = 0xFFFFFF, .glow = 1.05f};
    Engine::Tree sign = Thing("Sign", WithoutShadow(std::move(solids)));
    sign->Add<StoreSign>();
    return sign;
}
}
