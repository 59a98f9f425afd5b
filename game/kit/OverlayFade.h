#pragma once
#include "engine/objects/Component.h"
#include "game/foundation/types/FullScreenType.h"

namespace Marrowby
{
/// Fades its widget out while the store is covered by a panel that hides everything or this kind of thing.
class OverlayFade : public Engine::Component
{
public:
    explicit OverlayFade(FullScreenType hiddenBy) : _hiddenBy(hiddenBy) {}

protected:
    void Awake() override;

private:
    void OnPanelOverlaysStatusChange(bool status, FullScreenType type);

    FullScreenType _hiddenBy;
};
}
