/*
 * Gives models a look that can be changed after they are built. Painted makes an object with a
 * Paintable beside its Model and remembers the surface. Later PaintAll walks a tree and calls
 * Paint on what matches, which takes a copy of the model's solids, recolours it and hands it back.
 */
#include "game/models/street/Paintable.h"

namespace Marrowby
{
namespace
{
constexpr float kBoards = 0.8f; // metres after which they repeat

/// Upright boards with fine grooves.
Picture Panelling(Colour colour)
{
    constexpr int kCount = 6;
    constexpr float kGroove = 0.016f, kEdge = 0.012f;
    std::vector<Picture::Mark> marks;
    for (int i = 0; i < kCount; ++i)
    {
        // The grooves sit at 1/12, 3/12 and so on to 11/12 of the picture, so none is cut at the
        // edge where it repeats.
        const float x = (float(i) + 0.5f) / kCount;
        marks.push_back(Picture::Box{.at = {x, 0.5f}, .size = {kGroove, 1}, .colour = Mix(colour, 0x3A2010, 0.22f)});
        marks.push_back(Picture::Box{.at = {x + (kGroove + kEdge) / 2, 0.5f}, .size = {kEdge, 1}, .colour = Mix(colour, 0xFFFFFF, 0.16f)});
    }
    return Picture({.ground = colour, .marks = std::move(marks)});
}
}

void Paintable::Paint(const Material& material)
{
    const bool isPanel = surface == StoreSurface::InteriorPanel, isFrieze = surface == StoreSurface::InteriorFrieze;
    const Colour colour = isPanel ? material.second : isFrieze ? Mix(material.colour, 0xFFFFFF, 0.45f) : material.colour;
    auto* model = Get<Engine::Model>();
    Solids solids = model->Solids();
    for (Solid& solid : solids)
    {
        solid.colour = colour;
        solid.picture = isPanel ? Panelling(colour) : isFrieze ? Picture() : material.picture;
        // A plain colour has no picture and so gets 0, as the frieze does.
        solid.repeat = isPanel ? kBoards : solid.picture ? material.repeat : 0;
        solid.gloss = material.gloss;
    }
    model->SetSolids(std::move(solids));
}

Engine::Tree Painted(std::string name, StoreSurface surface, Solids solids)
{
    Engine::Tree thing = Thing(std::move(name), std::move(solids));
    thing->Add<Paintable>(surface);
    return thing;
}

void PaintAll(Engine::Object& top, StoreSurface surface, const Material& material)
{
    for (Paintable* paintable : top.GetAllInChildren<Paintable>(true))
    {
        // Panels and friezes answer to InteriorWall alone; called with either of their own
        // surfaces, this paints nothing.
        const bool isOfWall = paintable->surface == StoreSurface::InteriorPanel || paintable->surface == StoreSurface::InteriorFrieze;
        if ((isOfWall ? StoreSurface::InteriorWall : paintable->surface) == surface) paintable->Paint(material);
    }
}
}
