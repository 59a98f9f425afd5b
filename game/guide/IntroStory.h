#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Ravo hands the store over while the camera glides from the street to the player's eyes. It plays whenever its object is switched on.
///
/// At its end, or when it is skipped, it asks for the first crate and completes the step Welcome3. Leave it switched on then: the store is
/// still fading in, and afterwards nothing of it is visible.
class IntroStory : public UIPanelBaseHandler
{
public:
    static IntroStory* AddTo(Engine::Widget& canvas); ///< switched off
    Engine::Node Layout();

protected:
    void OnEnable() override;

private:
    void SetupIntro();
    Engine::Routine Play();
    void Skip();
    Engine::Routine SkipIntro();
    void FadeOverlay(float alpha);
    void SlideBars(float outBy, float seconds);

    Engine::Ref<Engine::Widget> _overlay, _ravoRT, _topImg, _bottomImg;
    Engine::Ref<Engine::Button> _skipBtn;
    Engine::RoutineHandle _playing;
};
}
