/*
 * Tells the current stage, if any, when an outline comes and goes.
 */
#include "engine/visual/Outline.h"
#include "engine/visual/Stage.h"

namespace Engine
{
void Outline::OnEnable() { if (Stage* stage = Stage::Current()) stage->Enter(*this); }
void Outline::OnDisable() { if (Stage* stage = Stage::Current()) stage->Leave(*this); }
}
