/*
 * Gives the store's surfaces their material: `Painted` marks an object with its surface, and
 * `PaintAll` finds the marked ones and recolours each solid of their models.
 */
#include "game/scene/Paintable.h"

namespace Marrowby
{
void Paintable::Paint(const Material& material)
{
    const bool isPanel = surface == StoreSurface::InteriorPanel, isFrieze = surface == StoreSurface::InteriorFrieze;
    const Colour colour = isPanel ? material.second : isFrieze ? Mix(material.colour, 0xFFFFFF, 0.45f) : material.colour;
    auto* model = Get<Engine::Model>();
    Solids solids = model->Solids();
    for (Solid& solid : solids)
    {
        solid.colour = colour;
        // Panels and friezes stay plain whatever the material's picture, and without a picture
        // there is nothing to repeat.
        solid.picture = isPanel || isFrieze ? Picture() : material.picture;
        solid.repeat = solid.picture ? material.repeat : 0;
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
        // Panels and friezes go with the wall: `InteriorWall` reaches all three, while
        // `InteriorPanel` as the argument matches nothing.
        const bool isOfWall = paintable->surface == StoreSurface::InteriorPanel || paintable->surface == StoreSurface::InteriorFrieze;
        if ((isOfWall ? StoreSurface::InteriorWall : paintable->surface) == surface) paintable->Paint(material);
    }
}
}
