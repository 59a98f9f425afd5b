#pragma once
#include "engine/ui/Widget.h"

namespace Marrowby
{
/// The front of a store in the morning sun, over the whole screen: the background of the splash.
class SplashPicture : public Engine::Widget
{
public:
    SplashPicture();

    static constexpr float kSignHeight = 96; ///< from the screen's middle up to that of what hangs on the ropes

protected:
    void Draw(Engine::DrawList& list) const override;
};
}
