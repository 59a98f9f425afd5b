/*
 * Keeps a local sign-in in the preferences: the user's id under one key, and a flag under a key of
 * its own for each linked provider. Authenticate hands out `player` as the token, Enter stores
 * that token as the id and links the provider, Link adds another provider, and CurrentUser
 * rebuilds the user from the keys.
 */
#include "engine/services/SignIn.h"
#include "engine/storage/Preferences.h"

namespace Engine
{
namespace
{
constexpr std::string_view kUserKey = "LocalSignInUser";
std::string LinkedKey(SignInProvider provider) { return fmt::format("LocalSignInBy{}", provider); }
}

std::optional<SignIn::User> LocalSignIn::CurrentUser() const
{
    if (!Preferences::Has(kUserKey)) return std::nullopt;
    User user{.id = Preferences::GetText(kUserKey)};
    for (const SignInProvider provider : ValuesOf<SignInProvider>())
        if (Preferences::Has(LinkedKey(provider))) user.providers.push_back(provider);
    return user;
}

Task<SignIn::Proof> LocalSignIn::Authenticate(SignInProvider, Manner manner)
{
    return Answer<Proof>(script, [this, manner]() -> Proof {
        // Silent and Offered get past here only if a user is already stored; Asked needs no more
        // than a `player`.
        if (player.empty() || (manner != Manner::Asked && !CurrentUser())) return {.status = SignInStatus::NotAvailable};
        if (!script.works) return {.status = SignInStatus::Failed};
        return {.status = SignInStatus::Success, .token = player}; });
}

Task<SignInStatus> LocalSignIn::Enter(SignInProvider provider, std::string token)
{
    return Answer<SignInStatus>(script, [this, provider, token = std::move(token)] {
        if (!script.works) return SignInStatus::Failed;
        Preferences::SetText(kUserKey, token);
        Preferences::SetInt(LinkedKey(provider), 1);
        // Raised after both keys are stored, so a listener that calls CurrentUser finds the user
        // with the provider.
        onUserChanged.Raise();
        return SignInStatus::Success; });
}

Task<SignInStatus> LocalSignIn::Link(SignInProvider provider, std::string)
{
    return Answer<SignInStatus>(script, [this, provider] {
        // Linking a provider a second time fails.
        if (!script.works || !CurrentUser() || Preferences::Has(LinkedKey(provider))) return SignInStatus::Failed;
        Preferences::SetInt(LinkedKey(provider), 1);
        return SignInStatus::Success; });
}

void LocalSignIn::Leave()
{
    if (!CurrentUser()) return;
    Preferences::Delete(kUserKey);
    for (const SignInProvider provider : ValuesOf<SignInProvider>()) Preferences::Delete(LinkedKey(provider));
    onUserChanged.Raise();
}
}
