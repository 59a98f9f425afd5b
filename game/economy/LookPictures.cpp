/*
 * Makes the icons of look options out of small 3D samples. LookIcon registers a builder under the
 * option's name term, and the builder calls BuildLookSample, which picks a board, a store front or
 * a room corner by type. Fronts and corners start out pale, then PaintAll covers the one surface
 * that the option is about.
 */
#include "game/economy/LookPictures.h"
#include "engine/text/Icons.h"
#include "engine/visual/ModelIcon.h"
#include "game/economy/ShopDataManager.h"
#include "game/models/street/Paintable.h"
#include "game/models/street/StoreSign.h"

namespace Marrowby
{
namespace
{
constexpr Colour kUnpainted = 0xF4EDE2, kModelGlass = 0xBFE3F5;

Engine::Tree SampleBoard(const glm::vec2& size, Picture face)
{
    // The rim is 0.08 wider than the face on each side, and the face stands 0.02 in front of it so
    // that the rim doesn't hide the picture.
    return Thing("Board", {Block({0, 0, 0}, {size + 0.16f, 0.16f}, 0.07f, StoreSign::kRim),
                           {.position = {0, 0, 0.05f}, .size = {size, 0.1f}, .rounding = 0, .glow = 1, .picture = std::move(face)}});
}

/// With sharp edges: only flat sides repeat a pattern.
Solid BareBlock(const glm::vec3& position, const glm::vec3& size) { return Block(position, size, 0, kUnpainted); }

// The models are only as large as a few tiles or bricks, so that a pattern can be made out on a card.

Engine::Tree SampleFront()
{
    // The wall's front is at z = 0.3, so the frames are half sunk into it. The glass sits 0.02
    // further out than its frame, which would otherwise cover it.
    Engine::Tree front = Thing("Front", {Block({-0.36f, 0.33f, 0.3f}, {0.4f, 0.66f, 0.06f}, 0.02f, Palette::kWhite),
                                         Block({-0.36f, 0.33f, 0.32f}, {0.3f, 0.56f, 0.06f}, 0.01f, kModelGlass),
                                         Block({0.3f, 0.48f, 0.3f}, {0.5f, 0.36f, 0.06f}, 0.02f, Palette::kWhite),
                                         Block({0.3f, 0.48f, 0.32f}, {0.4f, 0.26f, 0.06f}, 0.01f, kModelGlass)});
    front->Attach(Painted("Wall", StoreSurface::ExteriorWall, {BareBlock({0, 0.5f, 0}, {1.5f, 1, 0.6f})}));
    front->Attach(Painted("Top", StoreSurface::ExteriorTop, {BareBlock({0, 1.2f, 0}, {1.66f, 0.46f, 0.76f})}));
    return front;
}

Engine::Tree SampleCorner(float side, float height)
{
    constexpr float kThick = 0.08f;
    auto corner = std::make_unique<Engine::Object>("Corner");
    const auto walls = [&](float bottom, float top) {
        // Shifts the walls inwards by half their thickness, so that their outer sides end flush
        // with the floor's edge: for a side of 1.5 the centre is at 0.71 and the outer side at
        // 0.75.
        const float y = (bottom + top) / 2, back = -(side - kThick) / 2;
        return Solids{BareBlock({0, y, back}, {side, top - bottom, kThick}), BareBlock({-back, y, 0}, {kThick, top - bottom, side})}; };
    corner->Attach(Painted("Floor", StoreSurface::Floor, {BareBlock({0, -0.05f, 0}, {side, 0.1f, side})}));
    corner->Attach(Painted("Panel", StoreSurface::InteriorPanel, walls(-0.02f, height * 0.32f)));
    corner->Attach(Painted("Plaster", StoreSurface::InteriorWall, walls(height * 0.3f, height)));
    return corner;
}

Engine::Tree BuildLookSample(CustomizationType type, int index)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    const auto covered = [&](Engine::Tree model, StoreSurface surface) {
        PaintAll(*model, surface, CoveringOf(type, index));
        return model; };
    switch (type)
    {
    case CustomizationType::Logo: return SampleBoard({1.2f, 1.2f}, StoreSign::LogoFace(economy.GetCustomizationLogo(index).icon));
    case CustomizationType::Banner:
        return SampleBoard({1.6f, 1}, StoreSign::BannerFace("Abc", economy.GetCustomizationBanner(index).bannerColor, true, 1.6f));
    case CustomizationType::ExteriorTop: return covered(SampleFront(), StoreSurface::ExteriorTop);
    case CustomizationType::ExteriorWall: return covered(SampleFront(), StoreSurface::ExteriorWall);
    case CustomizationType::InteriorFloor: return covered(SampleCorner(1.5f, 0.35f), StoreSurface::Floor);
    case CustomizationType::InteriorWall: return covered(SampleCorner(1.2f, 1.1f), StoreSurface::InteriorWall);
    }
    return {};
}

struct SampleView { float yaw, pitch; };
// In the order of CustomizationType.
constexpr SampleView kSampleViews[] = {{14, 6}, {14, 6}, {22, 16}, {22, 10}, {32, 48}, {28, 16}};
}

std::string LookIcon(const LookOption& option)
{
    const std::string name = option.NameTerm();
    // An icon is built from the first option that asks for its name; later calls with the same
    // name term reuse it.
    if (Engine::Icons::Find(name)) return name;
    // The type is used as an index without a check, so a new CustomizationType needs a view here
    // as well as a case in BuildLookSample.
    const SampleView& view = kSampleViews[size_t(option.type)];
    // The builder holds its own copy of the option, so it doesn't depend on the caller's reference
    // staying alive.
    Engine::AddModelIcon(name, {name, [option] { return BuildLookSample(option.type, option.index); }}, view.yaw, view.pitch);
    return name;
}
}
