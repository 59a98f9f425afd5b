#include "game/store_world/models/BoxModel.h"

namespace Marrowby
{
namespace
{
constexpr float kWall = 0.012f;

Picture LabelPicture(const BoxLook& look)
{
    return Picture({.ground = 0xFFFDF6, .width = 1.3f, .marks = {
        Picture::Box{.at = {0.5f, 0.11f}, .size = {1, 0.22f}, .colour = look.label},
        Picture::Text{.text = look.name, .at = {0.5f, 0.115f}, .size = {0.86f, 0.15f}},
        Picture::Text{.text = look.emoji, .at = {0.5f, 0.61f}, .size = {0.6f, 0.66f}}}});
}

/// A half of the lid; its object stands on the hinge and it reaches along its own +z.
Engine::Object* AddFlap(Engine::Object& box, const BoxLook& look, const glm::vec3& hinge, float yaw, float width, float length)
{
    Engine::Tree flap = Thing("Flap",
                              {{.position = {0, 0, length / 2}, .size = {width, kWall, length}, .rounding = 0.004f,
                                .colour = Mix(look.colour, 0xFFFFFF, 0.1f), .gloss = 0}});
    return Place(box, std::move(flap), hinge, yaw);
}
}

Engine::Tree BuildBox(const BoxLook& look)
{
    const glm::vec3 size = look.size;
    const Colour inside = Mix(look.colour, 0x6B4630, 0.25f);
    Solids solids{{.position = {0, kWall / 2, 0}, .size = {size.x, kWall, size.z}, .rounding = 0, .colour = inside, .gloss = 0}};
    for (const float side : {-1.0f, 1.0f})
    {
        solids.push_back({.position = {0, size.y / 2, side * (size.z - kWall) / 2}, .size = {size.x, size.y, kWall}, .rounding = 0.005f,
                          .colour = look.colour, .gloss = 0});
        solids.push_back({.position = {side * (size.x - kWall) / 2, size.y / 2, 0}, .size = {kWall, size.y, size.z}, .rounding = 0.005f,
                          .colour = look.colour, .gloss = 0});
        solids.push_back({.position = {0, size.y * 0.48f, side * (size.z / 2 + 0.002f)}, .size = {size.y * 0.86f, size.y * 0.66f, 0.006f},
                          .rounding = 0, .colour = 0xFFFFFF, .gloss = 0, .picture = LabelPicture(look)});
    }
    Engine::Tree box = Thing("Box", std::move(solids));
    box->SetLayer(Engine::kLayerPlaced);
    box->Add<Engine::BoxCollider>(size, glm::vec3(0, size.y / 2, 0));
    if (look.crate) return box;
    for (const float side : {-1.0f, 1.0f})
    {
        AddFlap(*box, look, {0, size.y + 0.004f, side * size.z / 2}, side < 0 ? 0 : 180, size.x, size.z / 2 - 0.003f);
        AddFlap(*box, look, {side * size.x / 2, size.y - 0.008f, 0}, side < 0 ? 90 : -90, size.z - 0.01f, size.x * 0.36f);
    }
    return box;
}

void OpenFlaps(Engine::Object& box, float share)
{
    for (Engine::Object* child : box.Children())
        if (child->name == "Flap") child->SetLocalEuler({-share * 215, child->LocalEuler().y, 0});
}
}
