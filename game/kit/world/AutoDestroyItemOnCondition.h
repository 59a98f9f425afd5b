#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Removes its Christmas decoration when a season's state changes and it isn't Christmas.
class AutoDestroyItemOnCondition : public Engine::Component
{
protected:
    void Awake() override;

private:
    void HandleOnSeasonStatusChanged(bool status);
};
}
