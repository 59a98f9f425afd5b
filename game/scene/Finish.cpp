/*
 * Changes the look of models by rewriting colour, picture and repeat of their solids.
 * DefaultFinish supplies the first look, Painted applies it to a new object, and PaintAll repaints
 * matching objects in a tree later on.
 */
#include "game/scene/Finish.h"

namespace Marrowby
{
void Paintable::Paint(const Finish& finish)
{
    // Needs a Model on the same object. The solids are edited in a local list, so nothing changes
    // until SetSolids hands them back.
    auto* model = Get<Engine::Model>();
    Solids solids = model->Solids();
    for (Solid& solid : solids)
    {
        const bool plain = surface == Surface::InteriorPanel;
        solid.colour = plain ? finish.panel : finish.colour;
        solid.picture = plain ? Picture() : finish.picture;
        solid.repeat = solid.picture ? finish.repeat : 0;
    }
    model->SetSolids(std::move(solids));
}

void PaintAll(Engine::Object& top, Surface surface, const Finish& finish)
{
    for (Paintable* paintable : top.GetAllInChildren<Paintable>(true))
    {
        // A wall takes its panels along, but asking for InteriorPanel leaves the walls alone.
        if (paintable->surface == surface || (surface == Surface::InteriorWall && paintable->surface == Surface::InteriorPanel)) paintable->Paint(finish);
    }
}

Finish DefaultFinish(Surface surface)
{
    switch (surface)
    {
    case Surface::ExteriorTop: return {.colour = 0x2F9186, .panel = {}, .picture = {}};
    case Surface::ExteriorWall:
        return {.colour = 0xFFE3BF, .panel = {}, .picture = Picture({.ground = 0xFFE3BF, .marks = {
            Picture::Tiles{.columns = 4, .rows = 12, .joint = 0xF3D2A8, .jointWidth = 0.01f, .shift = 0.5f, .variation = 0.03f}}}), .repeat = 1.6f};
    case Surface::Floor: return {.colour = 0xF3E6D2, .panel = {}, .picture = Engine::FloorTiles(0xF3E6D2, 0xD9C6A8), .repeat = 2.4f};
    // Both share one finish; Paint picks `panel` or `colour` by surface.
    case Surface::InteriorWall:
    case Surface::InteriorPanel: return {.colour = 0xFFF1DC, .panel = 0x74C7B4, .picture = {}};
    }
    return {};
}

Engine::Tree Painted(std::string name, Surface surface, Solids solids)
{
    Engine::Tree thing = Thing(std::move(name), std::move(solids));
    thing->Add<Paintable>(surface)->Paint(DefaultFinish(surface));
    return thing;
}
}
