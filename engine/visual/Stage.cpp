#include "engine/visual/Stage.h"
#include "engine/visual/Model.h"

namespace Engine
{
namespace
{
Stage* s_current = nullptr;
}

Stage::Stage() { s_current = this; }
Stage::~Stage() { s_current = nullptr; }
Stage* Stage::Current() { return s_current; }

void Stage::Enter(Model& model)
{
    model._place = uint32_t(_models.size());
    _models.push_back(&model);
}

void Stage::Leave(Model& model)
{
    if (model._place >= _models.size()) return;
    _models[model._place] = _models.back();
    _models[model._place]->_place = model._place;
    _models.pop_back();
    model._place = ~0u;
}

void Stage::Change(Model&) {}
}
