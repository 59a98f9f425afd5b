#include "engine/services/SignIn.h"
#include <algorithm>

namespace Engine
{
Task<SignIn::Proof> LocalSignIn::Authenticate(Provider, bool)
{
    return Answer<Proof>(script, [this]() -> Proof {
        if (!player) return {.status = Status::NotAvailable};
        if (!script.works) return {.status = Status::Failed};
        return {.status = Status::Success, .token = *player}; });
}

Task<SignIn::Status> LocalSignIn::Enter(Provider provider, std::string token)
{
    return Answer<Status>(script, [this, provider, token = std::move(token)] {
        if (!script.works) return Status::Failed;
        _user = User{token, {provider}};
        onUserChanged.Raise();
        return Status::Success; });
}

Task<SignIn::Status> LocalSignIn::Link(Provider provider, std::string)
{
    return Answer<Status>(script, [this, provider] {
        if (!script.works || !_user || std::ranges::count(_user->providers, provider)) return Status::Failed;
        _user->providers.push_back(provider);
        return Status::Success; });
}

void LocalSignIn::Leave()
{
    if (!_user) return;
    _user.reset();
    onUserChanged.Raise();
}
}
