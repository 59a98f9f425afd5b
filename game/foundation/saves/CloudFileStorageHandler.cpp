/*
 * Signs the player in with the platform, a social network or a web account, and raises the signal
 * that tells others to load. OnAwake first puts a downloaded copy in place, then takes over the
 * current user, activates the providers, and raises the signal once the shared half second is
 * over. Every sign-in runs through SignInWith, which links the provider to a user who is already
 * there or else enters the account. CloudAuthStateChanged keeps _isConnected and _userId in step
 * with the account, and the transfers rely on both.
 */
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "engine/services/Services.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/saves/LastCopy.h"
#include "game/foundation/saves/RestoredCopy.h"

namespace Marrowby
{
using Engine::SignIn;
using Engine::SignInProvider;
using Engine::SignInStatus;
using Engine::Task;

namespace
{
constexpr int kLongestSignIn = 17000;    // milliseconds
constexpr double kUntilSocialSdk = 10;   // seconds after the data is loaded
constexpr const char* kSignedOutId = "xxxxxxxxxxxxxxxxxxxx";

template <class... A> void LogStep(fmt::format_string<A...> text, A&&... values)
{
    Engine::Log::Info("Authentication Step :: {}", fmt::format(text, std::forward<A>(values)...));
}

Task<> LetOthersWake()
{
    co_await Engine::Milliseconds(500);
}

// A provider already on the user's list counts as success without asking the service, so repeating
// a sign-in does no harm.
Task<SignInStatus> LinkAccountWithCredential(SignIn::User user, SignInProvider provider, std::string token)
{
    if (std::ranges::count(user.providers, provider) > 0)
    {
        Engine::Log::Warning("The account is already linked with this provider.");
        LogStep("Already Linked");
        co_return SignInStatus::Success;
    }
    const SignInStatus status = co_await Engine::Services::Account().Link(provider, std::move(token));
    LogStep("Link {}", status == SignInStatus::Success ? "Done" : "Failed");
    if (status != SignInStatus::Success) Engine::Log::Error("Failed to link account: {0}", status);
    co_return status;
}
}

// The start

CloudFileStorageHandler::CloudFileStorageHandler() : _wait(LetOthersWake()) {}

void CloudFileStorageHandler::OnAwake()
{
    LogStep("OnAwake()");
    RestoredCopy::PutInPlace();

    SignIn& account = Engine::Services::Account();
    _userChanged = account.onUserChanged.Add([this] { CloudAuthStateChanged(); });
    // The members start as signed out, so a user whom the account already knows has to be taken
    // over here, before IsConnected() is asked below.
    CloudAuthStateChanged();
    if (IsConnected())
    {
        account.Activate(SignInProvider::GamesPlatform);
        account.Authenticate(SignInProvider::GamesPlatform, SignIn::Manner::Silent); // the account keeps the result
    }
    account.Activate(SignInProvider::SocialNetwork);
    StartRoutine(ActivateSocialSdkLater());
    StartRoutine(NoteLoadedStore());
    ProceedToMainApp();
}

void CloudFileStorageHandler::Start() { LogStep("User {} Authenticated", IsConnected() ? "Already" : "Not"); }

void CloudFileStorageHandler::ProceedToMainApp()
{
    Engine::Log::Info("Proceeding to main app...");
    RaiseStartSignal(this);
}

// Static and given a Ref, because the handler may be destroyed during the wait. The task is copied
// out of it first for the same reason. All calls share one wait, so a call after the first half
// second raises the signal without a further delay.
Task<> CloudFileStorageHandler::RaiseStartSignal(Engine::Ref<CloudFileStorageHandler> self)
{
    const Task<> wait = self->_wait;
    co_await wait;
    if (self) self->OnCloudConnectionStatusUpdated.Raise();
}

Engine::Routine CloudFileStorageHandler::ActivateSocialSdkLater()
{
    co_await Engine::Until([] { return StaticDataManager::AllDataLoaded(); });
    co_await Engine::Seconds(kUntilSocialSdk);
    Engine::Services::Account().Activate(SignInProvider::SocialNetwork);
}

// Waits for the end of loading as well, since a fingerprint of a half-loaded store would later
// differ from the full one and look like a change by the player.
Engine::Routine CloudFileStorageHandler::NoteLoadedStore()
{
    co_await Engine::Until([] { return StaticDataManager::AllDataLoaded() && !StaticDataManager::isLoading; });
    LastCopy::NoteLoadedStore();
}

// Signing in

void CloudFileStorageHandler::CloudAuthStateChanged()
{
    LogStep("AuthStateChanged");
    const std::optional<SignIn::User> user = Engine::Services::Account().CurrentUser();
    // Leaves if nothing has changed: the same user is still signed in, or still nobody is. A
    // switch from user A to user B passes, although _isConnected is true before and after.
    if (user ? _isConnected && user->id == _userId : !_isConnected) return;

    // On a sign-out the account has no user any more, so the id comes from _userId, which is
    // overwritten only below. Both members are set before the event, so listeners already see the
    // new state.
    const std::string change = user ? "in" : "out", id = user ? user->id : _userId;
    LogStep("AuthStateChanged Signed {} user:{}", change, id);
    Engine::Log::Info("Signed {} user: {}", change, id);
    _isConnected = user.has_value();
    _userId = user ? user->id : kSignedOutId;
    OnUserSignInStatusChanged.Raise(_isConnected);
}

Task<SignInStatus> CloudFileStorageHandler::InitializeGamesPlatformSignInManually(SignIn::Manner manner)
{
    if (IsConnected()) co_return SignInStatus::Success;
    // Within takes seconds, so 17000 becomes 17.0. An empty result means that the time ran out,
    // and it is reported as Failed.
    const std::optional<SignInStatus> status =
        co_await Engine::Within(kLongestSignIn / 1000.0, SignInWith(SignInProvider::GamesPlatform, manner));
    if (!status) Engine::Log::Error("⏱️ ManuallyAuthenticate timed out after {}ms", kLongestSignIn);
    co_return status.value_or(SignInStatus::Failed);
}

Task<SignInStatus> CloudFileStorageHandler::AuthenticateWithSocial()
{
    return SignInWith(SignInProvider::SocialNetwork, SignIn::Manner::Asked);
}

Task<SignInStatus> CloudFileStorageHandler::AuthenticateWithOAuth()
{
    return SignInWith(SignInProvider::WebAccount, SignIn::Manner::Asked);
}

Task<SignInStatus> CloudFileStorageHandler::SignInWith(SignInProvider provider, SignIn::Manner manner)
{
    const Engine::Ref self(this);
    SignIn& account = Engine::Services::Account();
    SignIn::Proof proof = co_await account.Authenticate(provider, manner);
    if (proof.status != SignInStatus::Success)
    {
        LogStep("Status not successful {0}", proof.status);
        co_return proof.status;
    }
    if (!Engine::Services::ThisDevice().isNetworkReachable) co_return SignInStatus::Failed;
    // With a user present the provider is added to that account. Entering with it is only for a
    // player who is signed out.
    if (const auto user = account.CurrentUser()) co_return co_await LinkAccountWithCredential(*user, provider, std::move(proof.token));

    const bool isByPlatform = provider == SignInProvider::GamesPlatform;
    if (isByPlatform) IsConnectThisSession = true; // before the sign-in's listeners upload
    const SignInStatus status = co_await account.Enter(provider, std::move(proof.token));
    if (status != SignInStatus::Success) Engine::Log::Error("Signing in by {} failed: {}", provider, status);
    // Only the games platform raises the signal again. The handler may have gone while the service
    // was answering, hence the check of self.
    if (isByPlatform && self) ProceedToMainApp();
    co_return status;
}
}
