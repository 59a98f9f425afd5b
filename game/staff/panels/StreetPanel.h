#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
struct EmployeeLook;
struct EmployeePlayerData;

/// Base of the panels for dealing with somebody in the street. They are low and don't dim the scene, so that the face stays in sight.
class StreetPanel : public UIPanelBaseHandler
{
public:
    StreetPanel() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}

    void ClosePanelClicked(); ///< does nothing when it isn't open

protected:
    void Open(std::shared_ptr<EmployeePlayerData> data);

    /// `person` is the place for ShowPerson(); the facts go beside it, and the actions below both.
    Engine::Node StreetCard(Engine::Ref<Engine::Widget>* person, Engine::Node facts, Engine::Node actions);
    void ShowPerson(Engine::Widget& place, const EmployeeLook& look, std::string headerTerm) const;
    static Engine::Node Fact(const char* icon, const char* term, const char* meaning, Engine::Ref<Engine::Text>* as);
    static constexpr float kButtonHeight = 116;

    std::shared_ptr<EmployeePlayerData> _currentEmpPlayerData;
};
}
