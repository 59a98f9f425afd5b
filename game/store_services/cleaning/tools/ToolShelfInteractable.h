#pragma once
#include "game/player/Interactable.h"

namespace Marrowby
{
/// The shelf that shows the tools for cleaning.
class ToolShelfInteractable : public Interactable
{
public:
    ToolShelfInteractable() : Interactable(InteractionType::CleaningToolShelf) {}

protected:
    LocalizationType Hint() const override { return LocalizationType::UseCleaningShelf; }
};
}
