/*
 * Leads the player to the cloud copy by way of the platform's sign-in. A press and an unasked
 * offer run the same coroutine and differ only in the manner they pass on. Success isn't read from
 * the status that the coroutine gets back, but from the cloud's event, which opens the save panel
 * and closes this one. The returned status only decides whether the failure line is shown.
 */
#include "game/play/cloud/SignInPanel.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/kit/Burst.h"
#include "game/kit/OfferParts.h"
#include "game/play/cloud/SaveAndLoadPanel.h"

namespace Marrowby
{
using namespace Engine;

Node SignInPanel::Layout()
{
    return Ask{.title = "KeepStoreSafe", .icon = "☁️", .no = {.term = "Later", .press = {this, &SignInPanel::Later}, .as = &_closeBtn},
               .yes = {{.term = "SignIn", .press = {this, &SignInPanel::SignInWithPlatformButton}, .icon = "🔑", .as = &_signInBtn}}}(
        Told{.picture = "zadoz happy", .heading = "CopyInCloud", .text = "WhySignIn"},
        Row{.gap = 16, .shown = false, .as = &_signInLoadingHolder}(Spinner(56), Label{.term = "SigningIn"}),
        Label{.term = "SignInFailed", .tint = Tint::Bad, .wrap = true, .shown = false, .as = &_failure});
}

void SignInPanel::Open()
{
    if (CloudFileStorageHandler::Get().IsConnected()) return _saveLoadPanel->Open();
    SetWaiting(false);
    OpenPanel();
}

/// The panel stays shut: the platform shows a form of its own, and a player who didn't ask needn't hear that there is none.
void SignInPanel::Offer() { SignIn(Engine::SignIn::Manner::Offered); }

void SignInPanel::SignInWithPlatformButton() { SignIn(Engine::SignIn::Manner::Asked); }

Task<> SignInPanel::SignIn(Engine::SignIn::Manner manner)
{
    const Ref self(this);
    CloudFileStorageHandler& cloud = CloudFileStorageHandler::Get();
    // Subscribed before the request goes out, or a change reported during it would be missed.
    _signedIn = cloud.OnUserSignInStatusChanged.Add([this](bool isSignedIn) { UserSignInStatusChanged(isSignedIn); }); // even a late one
    SetWaiting(true);
    const SignInStatus status = co_await cloud.InitializeGamesPlatformSignInManually(manner);
    if (!self) co_return;
    SetWaiting(false);
    // Has to follow SetWaiting(), which hides this line each time. A status other than these two
    // leaves it hidden.
    _failure->SetActive(status == SignInStatus::Failed || status == SignInStatus::NotAvailable);
}

void SignInPanel::UserSignInStatusChanged(bool isSignedIn)
{
    // Only a sign-in leads on; any other change leaves both panels as they are.
    if (!isSignedIn) return;
    _saveLoadPanel->Open();
    ClosePanel();
}

void SignInPanel::SetWaiting(bool isWaiting)
{
    _closeBtn->SetInteractable(!isWaiting);
    _signInBtn->SetInteractable(!isWaiting);
    _signInLoadingHolder->SetActive(isWaiting);
    _failure->SetActive(false);
}

void SignInPanel::Later() { ClosePanel(); }
}
