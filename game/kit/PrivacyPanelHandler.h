#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Asks for consent once, before anything else, and hands over to the choice of the language. Then its object is destroyed.
class PrivacyPanelHandler : public UIPanelBaseHandler
{
public:
    static constexpr const char* PrivacyPolicyAcceptedKey = "PrivacyPolicyAccepted"; ///< only its presence counts

    Engine::Node Layout();

    /// Players who have agreed before see nothing. `onOpened` is called at once in either case.
    void OpenPrivacyPolicyPanel(Engine::Action onOpened = {});

private:
    void ClosePrivacyPolicyPanel();
    void AcceptPrivacyPolicy();
};
}
