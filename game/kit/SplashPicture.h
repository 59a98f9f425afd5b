#pragma once
#include "engine/ui/Widget.h"

namespace Marrowby
{
/// The front of a store in the morning sun, over the whole screen: what the splash stands before.
class SplashPicture : public Engine::Widget
{
public:
    SplashPicture();

    static constexpr float kSignHeight = 96; ///< of the middle of what hangs on the ropes, above that of the screen

protected:
    void Draw(Engine::DrawList& list) const override;
};
}
