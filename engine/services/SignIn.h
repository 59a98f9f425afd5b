#pragma once
#include "engine/core/Event.h"
#include "engine/services/Answer.h"
#include <optional>
#include <string>
#include <vector>

namespace Engine
{
/// Who plays. First the player proves it to a provider, then the account of the cloud takes the provider's token.
class SignIn
{
public:
    enum class Provider : uint8_t { GamesPlatform, SocialNetwork, WebAccount };
    enum class Status : uint8_t { Success, NotAvailable, Cancelled, Failed };
    struct Proof { Status status = Status::NotAvailable; std::string token; }; ///< the token is never logged
    struct User { std::string id; std::vector<Provider> providers; };

    virtual ~SignIn() = default;
    virtual const std::optional<User>& CurrentUser() const = 0;
    Event<> onUserChanged;

    /// Silently, or with whatever the provider shows.
    virtual Task<Proof> Authenticate(Provider provider, bool silent) = 0;
    virtual Task<Status> Enter(Provider provider, std::string token) = 0;
    virtual Task<Status> Link(Provider provider, std::string token) = 0; ///< to the current user
    virtual void Leave() = 0;
};

/// No provider is available on one machine, and it says so at once. A test may give one a player.
class LocalSignIn : public SignIn
{
public:
    Script script{.seconds = 0};
    std::optional<std::string> player; ///< whom a provider knows

    const std::optional<User>& CurrentUser() const override { return _user; }
    Task<Proof> Authenticate(Provider provider, bool silent) override;
    Task<Status> Enter(Provider provider, std::string token) override;
    Task<Status> Link(Provider provider, std::string token) override;
    void Leave() override;

private:
    std::optional<User> _user;
};
}
