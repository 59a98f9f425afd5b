#include "game/scene/Paintable.h"

namespace Marrowby
{
void Paintable::Paint(const Material& material)
{
    const bool panel = surface == StoreSurface::InteriorPanel;
    auto* model = Get<Engine::Model>();
    Solids solids = model->Solids();
    for (Solid& solid : solids)
    {
        solid.colour = panel ? material.second : material.colour;
        solid.picture = panel ? Picture() : material.picture;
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
        const bool isPanel = paintable->surface == StoreSurface::InteriorPanel;
        if ((isPanel ? StoreSurface::InteriorWall : paintable->surface) == surface) paintable->Paint(material);
    }
}
}
