#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Event.h"
#include "engine/services/Answer.h"
#include <string>

namespace Engine
{
ENGINE_ENUM(SignInProvider, GamesPlatform, SocialNetwork, WebAccount);
ENGINE_ENUM(SignInStatus, Success, NotAvailable, Cancelled, Failed);

/// Who is playing. The player first proves it to a provider, then the cloud account takes the provider's token. The device remembers the
/// user until they sign out.
class SignIn
{
public:
    enum class Manner : uint8_t
    {
        Silent,  ///< nothing is shown
        Offered, ///< the provider may show its form, though the player hasn't asked for it
        Asked
    };
    struct Proof { SignInStatus status = SignInStatus::NotAvailable; std::string token; }; ///< the token is never logged
    struct User { std::string id; std::vector<SignInProvider> providers; };

    virtual ~SignIn() = default;
    virtual std::optional<User> CurrentUser() const = 0;
    Event<> onUserChanged;

    virtual void Activate(SignInProvider provider) = 0; ///< starts it, or tells it that the game is in use
    virtual Task<Proof> Authenticate(SignInProvider provider, Manner manner) = 0;
    virtual Task<SignInStatus> Enter(SignInProvider provider, std::string token) = 0;
    virtual Task<SignInStatus> Link(SignInProvider provider, std::string token) = 0; ///< to the current user
    virtual void Leave() = 0;
};

/// Takes the word of a player who asks to be signed in. It has no form, so there is nothing to offer to one who hasn't asked.
class LocalSignIn : public SignIn
{
public:
    Script script{.seconds = 0};
    std::string player = "player"; ///< whom the providers know; empty: nobody

    std::optional<User> CurrentUser() const override;
    void Activate(SignInProvider) override {}
    Task<Proof> Authenticate(SignInProvider provider, Manner manner) override;
    Task<SignInStatus> Enter(SignInProvider provider, std::string token) override;
    Task<SignInStatus> Link(SignInProvider provider, std::string token) override;
    void Leave() override;
};
}
