#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Asks for the password of the developers' panel after eleven quick taps on the day's clock.
class DeveloperPrompt : public Engine::Component
{
public:
    explicit DeveloperPrompt(Engine::Action openTools) : _openTools(std::move(openTools)) {}
    Engine::Node Layout();
    static bool IsOffered(); ///< only when the settings have a password

    void EnableCheatPanel(); ///< a tap
    void CheckCheatPassword();
    void CloseCheatPanel();

private:
    const Engine::Action _openTools;
    Engine::Ref<Engine::Widget> _cheatPanel;
    Engine::Ref<Engine::InputField> _passwordInputField;
    int _clickCount = 0;
    double _lastClickTime = 0;
};
}
