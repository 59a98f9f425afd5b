#pragma once
#include "game/player/Interactable.h"

namespace Marrowby
{
/// Takes boxes and litter. The one for recycling pays for them.
class TrashBin : public Interactable
{
public:
    explicit TrashBin(bool isRecycleBin) : Interactable(InteractionType::TrashBin), isRecycleBin(isRecycleBin) {}

    void DumpItem(Engine::Object* thing); ///< it flies in and is destroyed

    const bool isRecycleBin;
    bool isInTransition = false; ///< something is flying in
};
}
