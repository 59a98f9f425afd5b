/*
 * Lets players try out languages and keep one. Preview applies a language to the texts at once but
 * doesn't store it; closing with the use button does, and closing without it returns to the stored
 * one. On the first run the device's language is stored and the panel opens without a way back. On
 * later runs the tutorial's StartCustom is called straight away, which Close otherwise does, so
 * both ways lead on to the same call.
 */
#include "game/kit/LanguagesPanel.h"
#include "engine/services/Services.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Scripts.h"
#include "engine/text/Texts.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/OfferParts.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/kit/tutorial/TutorialSequence.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// StepLanguage adds this count before taking the remainder, so that a step back from 0 gives the
// last language and not a negative index.
constexpr int kLanguageCount = kCountOf<LanguageType>;

/// Each in its own language, so that players find theirs whatever is set.
std::string OwnName(LanguageType language) { return NamesOfLanguage(NameOf(language)).own; }

// This must be the key that Prefs::SetSelectedLanguage writes, or every run would count as the
// first.
bool IsLanguageStored() { return Preferences::Has("SelectedLanguage"); }
void ApplyLanguage(LanguageType language) { Texts::SetLanguage(NameOf(language)); }

LanguageType ConvertStringToEnum(const std::string& name)
{
    const std::optional<LanguageType> language = ParseEnum<LanguageType>(name, Letters::AnyCase);
    if (!language) Log::Error("Failed to convert string to enum: {}", name);
    // An unknown name is logged and falls back to English, so callers always get a valid value.
    return language.value_or(LanguageType::English);
}

LanguageType LanguageOfDevice()
{
    const std::string& name = Services::ThisDevice().language;
    // Checked against the list of languages first, so a device set to one that the game lacks gets
    // English without an error in the log.
    return std::ranges::count(Texts::Languages(), name) > 0 ? ConvertStringToEnum(name) : LanguageType::English;
}
}

// The slots are made up front because LanguageButton hands out their addresses, which a growing
// vector would invalidate.
LanguagesPanel::LanguagesPanel() : _languagesButton(kLanguageCount)
{
    // The device's language is applied here but not stored, so that
    // HandleCloudConnectionStatusUpdate can still recognise a first run.
    ApplyLanguage(IsLanguageStored() ? Prefs::SelectedLanguage() : LanguageOfDevice());
}

Node LanguagesPanel::Layout()
{
    const auto arrow = [this](const char* name, const char* icon, int by) {
        return RoundButton{.name = name, .icon = icon, .press = {this, &LanguagesPanel::StepLanguage, by}, .size = Theme::kTouch}; };
    Ref<Button> use;
    Node card = Ask{.title = "Language", .icon = "🌐",
                    .no = {.term = "LanguageBack", .press = {this, &LanguagesPanel::Close, false}, .as = &_backButton},
                    .yes = {{.term = "LanguageUse", .press = {this, &LanguagesPanel::Close, true}, .as = &use}}, .width = 1180}(
        Row{.gap = 20}(
            arrow("PrevLanguage", "left", -1),
            Column{.width = 420}(Label{.term = "", .role = TextRole::Heading, .as = &_languageName}),
            arrow("NextLanguage", "right", 1)),
        Grid{.columns = 3, .gap = 14}(
            Each(ValuesOf<LanguageType>(), [this](LanguageType language) { return LanguageButton(language); })));
    // The card has filled this ref by now; Enter then does the same as pressing the use button.
    use->Add<KeyShortcut>(Key::Enter, "Enter");
    return card;
}

Node LanguagesPanel::LanguageButton(LanguageType language)
{
    Ref<Button>& button = _languagesButton[size_t(language)];
    Node node = PushButton{.term = "-", .press = {this, &LanguagesPanel::SelectLanguage, language}, .look = Surface::Chip,
                           .role = TextRole::Chip, .icon = "✅", .width = kFill, .height = Theme::kTouch,
                           .name = std::string(NameOf(language)), .as = &button};
    // Set as a text and not as a term, so that the name doesn't depend on the language in use.
    button->Caption()->SetText(OwnName(language));
    return node;
}

void LanguagesPanel::Open(UIPanelBaseHandler* followUp)
{
    // Starts from the stored language, whatever was previewed last. It has to come first, because
    // the next two calls read the _language it sets.
    Preview(Prefs::SelectedLanguage());
    HighlightButton(_language);
    SelectedButton(_language);
    // A first run may have hidden it.
    _backButton->SetActive(true);
    OpenPanel({}, followUp);
}

void LanguagesPanel::HandleCloudConnectionStatusUpdate()
{
    // Read before the next line stores a language, after which the answer would always be no.
    const bool isFirstRun = !IsLanguageStored();
    if (isFirstRun) Prefs::SetSelectedLanguage(LanguageOfDevice());
    Preview(Prefs::SelectedLanguage());
    if (!isFirstRun) return AlertSystem::Get().StartCustom();
    Open(nullptr);
    // Has to follow Open, which switches the button on.
    _backButton->SetActive(false); // the way leads into the store
}

void LanguagesPanel::SelectLanguage(LanguageType language)
{
    HighlightButton(language);
    Preview(language);
}

/// To the next or the previous one, wrapping around.
void LanguagesPanel::StepLanguage(int by) { Preview(LanguageType((int(_language) + by + kLanguageCount) % kLanguageCount)); }

void LanguagesPanel::Preview(LanguageType language)
{
    _language = language;
    _languageName->SetText(OwnName(language));
    ApplyLanguage(language);
}

void LanguagesPanel::HighlightButton(LanguageType language)
{
    // The chosen look follows the language being tried, unlike the tick, which SelectedButton
    // moves on its own.
    for (const Ref<Button>& button : _languagesButton)
    {
        const bool isChosen = button == _languagesButton[size_t(language)];
        button->SetLook(isChosen ? Surface::ChipOn : Surface::Chip);
        button->Caption()->SetTint(isChosen ? Tint::White : Tint::Default);
    }
}

/// The tick marks the stored one.
void LanguagesPanel::SelectedButton(LanguageType language)
{
    for (const Ref<Button>& button : _languagesButton) button->Icon()->SetActive(button == _languagesButton[size_t(language)]);
}

void LanguagesPanel::Close(bool save)
{
    // Storing comes first, so the preview below keeps a saved choice. Without saving, the same
    // call undoes whatever was tried, and the tick stays where it was.
    if (save) Prefs::SetSelectedLanguage(_language);
    Preview(Prefs::SelectedLanguage());
    SelectedButton(_language);
    ClosePanel();
    AlertSystem::Get().StartCustom();
    // Tracked on closing, whether a choice was saved or not.
    EventsTracker::Get().TrackTutorialStepStatus(TutorialStepType::languageSelected);
}
}
