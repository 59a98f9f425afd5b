#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Base of the panels on which testers see and force the values that come from outside. Each has a line for its service's last message.
class TestersPanel : public UIPanelBaseHandler
{
public:
    void Open();

protected:
    explicit TestersPanel(std::string service) : _service(std::move(service)) {}

    /// The card around `body`; `actions` stand beside the status line.
    Engine::Node Frame(std::string title, Engine::Node body, Engine::Node actions);
    void SetStatus(const std::string& status);
    virtual void ShowValues() = 0; ///< as they are now

    static Engine::Node InfoLine(Engine::Ref<Engine::Text>* as);
    static std::string Titled(std::string_view title, std::string_view value); ///< for such a line

private:
    const std::string _service;
    Engine::Ref<Engine::Text> _statusText;
};
}
