/*
 * Plays the part of a network's consent service, with the player's answer kept in the preferences.
 * Update only tells whether the question has to be asked. ShowForm asks it: it pauses the
 * application, puts up a form, waits for one of the two buttons, stores the answer and lets the
 * application go on.
 */
#include "engine/services/AdConsent.h"
#include "engine/Application.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Parts.h"

namespace Engine
{
namespace
{
constexpr std::string_view kAllowedKey = "LocalAdConsent";
constexpr int kFormOrder = 100; // even above the splash

/// Both answers look the same, so that neither seems the one we hope for.
Node ConsentForm(const std::function<void(bool)>& answer)
{
    const auto button = [&](const char* term, bool allows) {
        // Each button keeps its own copy of the callback, since it is pressed after ConsentForm
        // has returned.
        return PushButton{.term = term, .press = [answer, allows] { answer(allows); }, .look = Surface::Plain, .role = TextRole::Heading,
                          .width = kFill, .height = 120, .leaves = !allows}; };
    Node form = std::make_unique<SafeArea>(Surface::Shade);
    form->Put(Card{.title = "ConsentTitle", .icon = "📺", .width = 1100}(
        Label{.term = "ConsentQuestion", .role = TextRole::Heading, .wrap = true},
        Label{.term = "ConsentMeaning", .role = TextRole::Label, .wrap = true},
        Row{.gap = 24}(button("ConsentNo", false), button("ConsentYes", true))));
    return form;
}
}

std::optional<bool> LocalAdConsent::Allowed()
{
    // A missing key means not yet asked, which differs from a stored refusal.
    return Preferences::Has(kAllowedKey) ? std::optional(Preferences::GetInt(kAllowedKey) == 1) : std::nullopt;
}

Task<AdConsent::Reply> LocalAdConsent::Update(Request request)
{
    return Answer<Reply>(script, [request, works = script.works]() -> Reply {
        if (!works) return {.error = "the network can't be reached"};
        if (request.isUnderAge || request.geography == DebugGeography::Elsewhere) return {ConsentStatus::NotRequired};
        // Asks whether there is an answer, not which one: a stored no counts as obtained too.
        return {Allowed() ? ConsentStatus::Obtained : ConsentStatus::Required}; });
}

Task<AdConsent::Reply> LocalAdConsent::ShowForm()
{
    const TaskSource<bool> allows;
    Application::Current().SetPaused(Application::kAdvertisement, true);
    Input::Current().SetMouseLocked(false);
    const Ref<Canvas> screen = World::Current().Attach(std::make_unique<Canvas>(kFormOrder));
    // The application was paused just above, and the form must still take presses.
    screen->SetWorksWhilePaused(true);
    // Posted rather than finished at once, so that the coroutine doesn't go on to destroy the form
    // from inside its own button's press.
    screen->Put(ConsentForm([allows](bool yes) { MainThread::Post([allows, yes] { allows.Finish(yes); }); }));

    Preferences::SetInt(kAllowedKey, co_await allows.Get());
    // The canvas may have gone while the answer was awaited.
    if (screen) screen->DestroyImmediate();
    Application::Current().SetPaused(Application::kAdvertisement, false);
    co_return Reply{ConsentStatus::Obtained};
}
}
