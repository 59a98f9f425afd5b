#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/types/AdCallLocation.h"

namespace Marrowby
{
/// For players whose interstitials earn cash: says how much, covers the screen with a black circle, and plays one. Switched on only while
/// it does so.
class SimpleAdBreak : public Engine::Component
{
public:
    Engine::Node Layout();
    void Show(AdCallLocation location, int cash);

private:
    Engine::Routine ShowAdBreak(AdCallLocation location);

    Engine::Ref<Engine::Widget> _card, _blackCircle;
    Engine::Ref<Engine::Text> _amount;
};
}
