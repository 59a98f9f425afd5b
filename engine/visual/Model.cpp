/*
 * Keeps a model's solids, tint and opacity and reports their changes to the current stage. Setters
 * of a single value compare first, so that setting the same value again doesn't reach the stage.
 * Opacity only stirs the model, while all else goes through Changed. Without a stage the values
 * are stored all the same.
 */
#include "engine/visual/Model.h"
#include "engine/core/Assert.h"
#include "engine/objects/Object.h"
#include "engine/visual/Stage.h"

namespace Engine
{
void Model::SetSolids(std::vector<Solid> solids)
{
    // After the swap the parameter holds the old solids, which go to the stage as what was there
    // before.
    std::swap(_solids, solids);
    Changed(std::move(solids));
}

void Model::Add(Solid solid)
{
    _solids.push_back(std::move(solid));
    Changed();
}

void Model::SetPicture(size_t index, Picture picture)
{
    ENGINE_ASSERT(index < _solids.size(), "the model of \"{}\" has no solid {}", Owner()->name, index);
    if (_solids[index].picture == picture) return;
    // The old list must be copied before the picture is replaced. Add, SetColour and SetTint hand
    // over an empty list instead.
    std::vector<Solid> before = _solids;
    _solids[index].picture = std::move(picture);
    Changed(std::move(before));
}

void Model::SetColour(size_t index, Colour colour)
{
    ENGINE_ASSERT(index < _solids.size(), "the model of \"{}\" has no solid {}", Owner()->name, index);
    if (_solids[index].colour == colour) return;
    _solids[index].colour = colour;
    Changed();
}

void Model::SetTint(Colour tint)
{
    if (_tint == tint) return;
    _tint = tint;
    Changed();
}

void Model::SetOpacity(float opacity)
{
    if (std::exchange(_opacity, opacity) == opacity) return;
    if (Stage* stage = Stage::Current()) stage->Stir(*this);
}

void Model::OnEnable() { if (Stage* stage = Stage::Current()) stage->Enter(*this); }
void Model::OnDisable() { if (Stage* stage = Stage::Current()) stage->Leave(*this); }
void Model::Changed(std::vector<Solid> before) { if (Stage* stage = Stage::Current()) stage->Change(*this, std::move(before)); }

void TintAll(Object& top, Colour tint)
{
    for (Model* model : top.GetAllInChildren<Model>(true)) model->SetTint(tint);
}

void SetOpacityOfAll(const Object& top, float opacity)
{
    for (Model* model : top.GetAllInChildren<Model>(true)) model->SetOpacity(opacity);
}
}
