#include "game/models/goods/CouponModel.h"
#include "engine/text/Texts.h"
#include "engine/visual/Model.h"
#include "game/models/people/PersonModel.h"

namespace Marrowby
{
namespace
{
constexpr Colour kPaper = 0xFFFBF0, kField = 0xFCE9C8;
constexpr glm::vec2 kSize{0.3f, 0.19f};

// Places are as the reader sees them: x to the right, from the bottom centre.

Solid Plate(const glm::vec2& at, const glm::vec2& size, float front, Colour colour)
{
    return {.position = {-at.x, at.y, front - 0.002f}, .size = {size, 0.004f}, .rounding = 0.0018f, .colour = colour, .gloss = 0,
            .glow = 1};
}

/// A strip of paper with words.
Solid Strip(const glm::vec2& at, const glm::vec2& size, Colour ground, std::vector<Picture::Mark> marks)
{
    constexpr float kLayerWidth = 0.1f; // metres that one layer of a picture shows sharply, right in front of the eyes
    const int layers = std::max(int(std::lround(size.x / kLayerWidth)), 1);
    return {.position = {-at.x, at.y, 0.0025f}, .size = {size, 0.002f}, .rounding = 0, .colour = ground, .gloss = 0, .glow = 1,
            .picture = Picture({.ground = ground, .width = size.x / size.y, .sharpness = layers, .marks = std::move(marks)})};
}

/// The owner's actual head, pressed flat: a wrong face is obvious at once. Glasses and whatever else follows the curve of the face have to
/// lean less once it is flat, or they would cut into it.
Engine::Tree PhotoOf(const PersonLook& owner)
{
    constexpr glm::vec3 kPressed{0.152f, 0.152f, 0.02f};
    Engine::Tree photo = BuildBust(owner);
    auto* model = photo->Get<Engine::Model>();
    Solids solids = model->Solids();
    for (Solid& solid : solids)
    {
        const glm::mat3 axes = glm::mat3_cast(solid.rotation);
        glm::vec3 front = axes[2];
        for (const int i : {0, 1})
            if (std::abs(axes[i].z) > std::abs(front.z)) front = axes[i];
        solid.rotation = glm::quat(front, glm::normalize(front / kPressed)) * solid.rotation;
    }
    model->SetSolids(std::move(solids));
    photo->SetLocalScale(kPressed);
    return photo;
}
}

Engine::Tree BuildCoupon(const CouponText& text, const PersonLook& photo)
{
    constexpr glm::vec2 kPhoto{0.064f - kSize.x / 2, 0.083f};
    constexpr float kRight = kSize.x / 2 - 0.088f; // the middle of what stands beside the photo
    const auto field = [&](float y, const char* icon, const std::string& value) {
        return Strip({kRight, y}, {0.156f, 0.046f}, kField,
                     {Picture::Text{.text = icon, .at = {0.14f, 0.5f}, .size = {0.2f, 0.7f}},
                      Picture::Text{.text = value, .at = {0.61f, 0.5f}, .size = {0.64f, 0.6f}, .colour = Palette::kInk}}); };
    Solids paper{
        Plate({0, kSize.y / 2}, kSize + 0.01f, -0.001f, Palette::kOrange), Plate({0, kSize.y / 2}, kSize, 0.001f, kPaper),
        Plate(kPhoto, {0.1f, 0.11f}, 0.0025f, 0xBFE3F5),
        Strip({0, kSize.y - 0.02f}, {kSize.x, 0.04f}, Palette::kOrange, {Picture::Text{.text = text.store, .size = {0.8f, 0.7f}}}),
        Strip({kPhoto.x, 0.0145f}, {0.104f, 0.018f}, kPaper, {Picture::Text{.text = text.customer, .size = {0.98f, 0.9f},
                                                                            .colour = Palette::kInk}}),
        field(0.114f, "💵", text.balance), field(0.06f, "⌛", text.day),
        Strip({kRight, 0.018f}, {0.156f, 0.012f}, kPaper, {Picture::Box{.size = {1, 0.14f}, .colour = 0xE9CFAE}})};
    for (float y = 0.01f; y < kSize.y; y += 0.0158f) // torn from a block
        for (const float side : {-1.0f, 1.0f})
            paper.push_back({.shape = Shape::Ball, .position = {side * (kSize.x / 2 + 0.003f), y, 0.002f}, .size = {0.009f, 0.009f, 0.006f},
                             .colour = kPaper, .glow = 1});
    Engine::Tree coupon = Thing("Coupon", std::move(paper));
    Place(*coupon, PhotoOf(photo), {-kPhoto.x, kPhoto.y + 0.002f, 0.0085f}); // the hair at the back is still in front of the paper
    return coupon;
}

Engine::Tree BuildStamp(bool approved)
{
    const Colour ink = approved ? 0x3E9E2B : 0xE04A3C;
    const Picture word({.ground = Palette::kClear, .width = 3.06f, .sharpness = 2, .marks = {
        Picture::Box{.size = {0.99f, 0.97f}, .colour = ink, .rounding = 0.2f},
        Picture::Box{.size = {0.95f, 0.84f}, .colour = kPaper, .rounding = 0.14f},
        Picture::Text{.text = Engine::LiveTerm(approved ? "CouponApproved" : "CouponRejected"), .size = {0.84f, 0.6f}, .colour = ink}}});
    return Thing("Stamp", {{.size = {0.16f, 0.052f, 0.002f}, .rotation = Engine::FromEuler({0, 0, 8}), .rounding = 0, .colour = 0xFFFFFF,
                            .glow = 1, .picture = word}});
}
}
