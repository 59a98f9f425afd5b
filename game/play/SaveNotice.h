#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Tells the player what became of damaged progress, when nothing can be saved, and when saving works again. It waits for the splash.
class SaveNotice : public Engine::Component
{
protected:
    void Update() override;

private:
    void Tell(std::string_view term);

    bool _toldFailure = false;
    double _quietUntil = 0; // a toast replaces the one before
};
}
