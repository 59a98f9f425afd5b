#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Asks for the password of the developers' panel after eleven quick taps on the day's clock. Only test builds have it, and only
/// those with a password in their settings.
class DeveloperPrompt : public Engine::Component
{
public:
    Engine::Node Layout();

    void EnableCheatPanel(); ///< a tap
    void CheckCheatPassword();
    void CloseCheatPanel();

private:
    Engine::Ref<Engine::Widget> cheatPanel;
    Engine::Ref<Engine::InputField> passwordInputField;
    int _clickCount = 0;
    double _lastClickTime = 0;
};
}
