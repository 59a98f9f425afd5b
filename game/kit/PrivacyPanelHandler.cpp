/*
 * Asks for consent and then starts the choice of the language. Opening looks for the stored key:
 * if it is there, the language step begins at once and the object is destroyed, otherwise the
 * panel opens. Agreeing records the tutorial step, begins the language step and closes the panel,
 * handing AcceptPrivacyPolicy to ClosePanel to store the key and destroy the object.
 */
#include "game/kit/PrivacyPanelHandler.h"
#include "engine/services/Services.h"
#include "engine/services/Settings.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/LanguagesPanel.h"
#include "game/kit/Panels.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/kit/tutorial/TutorialDrawings.h"
#include "game/kit/tutorial/TutorialSequence.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
struct ConsentPoint { const char *icon, *term; };
// Each entry becomes one line of the card, in this order, so a further point needs only an entry
// here and its term.
constexpr ConsentPoint kConsentPoints[] = {{"💾", "PrivacySaves"}, {"📊", "PrivacyAnalytics"}, {"📺", "PrivacyAdvertisements"}};

Node ConsentLine(const ConsentPoint& point)
{
    return Row{.look = Surface::Well, .height = 104, .gap = 22, .padX = 26}(
        Icon{.icon = point.icon, .size = 56},
        Column{.width = kFill, .align = Align::Start}(Label{.term = point.term, .align = Align::Start, .wrap = true}));
}

Node LinkButton(const char* term, const char* setting)
{
    // The press keeps the pointer `setting`, not a copy of the text, so it must outlive the
    // button, as the string literals in Layout() do.
    return PushButton{.term = term, .press = [setting] { Services::ThisDevice().OpenUrl(Settings::Text(setting)); }, .look = Surface::Chip,
                      .role = TextRole::Chip, .height = Theme::kTouch};
}

void BeginLanguageStep() { SceneRef<LanguagesPanel>()->HandleCloudConnectionStatusUpdate(); }
}

Node PrivacyPanelHandler::Layout()
{
    AddTutorialDrawings();
    Node agree = PushButton{.term = "PrivacyAgree", .press = {this, &PrivacyPanelHandler::ClosePrivacyPolicyPanel}, .width = 420};
    agree->Add<KeyShortcut>(Key::Enter, "Enter");
    return Card{.title = "PrivacyTitle", .width = 1260, .gap = 30}(
        Row{.gap = 36}(
            Icon{.icon = "zadoz happy", .size = 300},
            Column{.width = kFill, .gap = 18, .align = Align::Stretch}(Each(kConsentPoints, ConsentLine))),
        Row{.gap = 20}(LinkButton("PrivacyNotice", "linkPrivacyNotice"), LinkButton("UserAgreement", "linkUserAgreement")),
        std::move(agree));
}

void PrivacyPanelHandler::OpenPrivacyPolicyPanel(Action onOpened)
{
    if (Preferences::Has(PrivacyPolicyAcceptedKey))
    {
        BeginLanguageStep();
        Owner()->Destroy();
    }
    else
    {
        // Whatever the time scale was before, the panel opens with the game time at normal speed.
        Time::SetScale(1);
        OpenPanel();
    }
    // Runs in both cases, so it doesn't tell the caller that the panel is open. After the first
    // branch this object is already given up to destruction.
    onOpened();
}

void PrivacyPanelHandler::ClosePrivacyPolicyPanel()
{
    // This entry belongs to the alert and doesn't prevent the question at the next start. Only
    // PrivacyPolicyAcceptedKey does, which AcceptPrivacyPolicy stores.
    Preferences::SetInt(NameOf(AlertName::PrivacyPolicy), 1);
    AlertSystem::Get().TrackTutorialStep(TutorialStepType::privacyPolicyAccepted);
    BeginLanguageStep();
    ClosePanel({this, &PrivacyPanelHandler::AcceptPrivacyPolicy});
    // The story comes next and will uncover the screen: the HUD mustn't flash up before it.
    if (!AlertSystem::Get().IsStepCompleted(AlertName::Welcome3)) Panels::SetFullScreen(true, FullScreenType::AllUIDisable);
}

void PrivacyPanelHandler::AcceptPrivacyPolicy()
{
    // Until this has run the player counts as not having agreed: if the game ends before it, the
    // panel opens again at the next start.
    Time::SetScale(1);
    Preferences::SetInt(PrivacyPolicyAcceptedKey, 1);
    Owner()->Destroy();
}
}
