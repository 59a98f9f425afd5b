#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

namespace Engine
{
/// An advertisement over the whole screen. One that pays a reward can be closed at any time, but pays only if it was watched to the end;
/// others can only be closed then.
class AdScreen : public Canvas
{
public:
    AdScreen(bool isRewarded, float length, Action earned, Action closed);

protected:
    void OnActiveChanged() override;
    bool Animate(float seconds) override;

private:
    Node Picture(const struct AdProduct& product);
    Node Praise(const AdProduct& product) const;
    Node Controls();
    void ShowSecondsLeft();
    void End();
    void AskToLeave();
    void KeepWatching();
    void Leave();

    const bool _isRewarded;
    float _left, _time = 0; // seconds
    Action _earned, _closed;
    Ref<Text> _countdown;
    Ref<Button> _close;
    Ref<Widget> _picture, _question;
};
}
