#pragma once
#include "engine/services/SignIn.h"
#include "engine/ui/Panel.h"
#include "game/foundation/SceneRef.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
class SaveAndLoadPanel;

/// Asks the player to sign in, and leads on to the cloud copy.
class SignInPanel : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();
    void Open();  ///< a signed-in player gets the cloud copy at once
    void Offer(); ///< lets the games platform ask, which it may decline to do

private:
    void SignInWithPlatformButton();
    Engine::Task<> SignIn(Engine::SignIn::Manner manner);
    void UserSignInStatusChanged(bool isSignedIn);
    void SetWaiting(bool isWaiting);
    void Later();

    Engine::Subscription _signedIn;
    Engine::Ref<Engine::Button> _closeBtn, _signInBtn;
    Engine::Ref<Engine::Widget> _signInLoadingHolder;
    Engine::Ref<Engine::Text> _failure;
    SceneRef<SaveAndLoadPanel> _saveLoadPanel;
};
}
