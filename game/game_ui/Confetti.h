#pragma once
#include "engine/ui/Widget.h"

namespace Marrowby
{
/// Coloured paper that falls over the whole of what it lies in.
class Confetti : public Engine::Widget
{
public:
    Confetti() : Widget({.width = Engine::kFill, .height = Engine::kFill}) {}
    void Play();

protected:
    void Draw(Engine::DrawList& list) const override;
    bool Animate(float seconds) override;

private:
    float _time = 1e9f; // seconds since it began
};
}
