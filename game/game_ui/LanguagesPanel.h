#pragma once
#include "engine/ui/Panel.h"
#include "game/game_ui/SettingsTypes.h"
#include "game/game_ui/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Where the player chooses the language. Only those that have a column in content/texts are offered. A choice shows at once, but is
/// kept only when it is confirmed.
class LanguagesPanel : public UIPanelBaseHandler
{
public:
    LanguagesPanel(); ///< the stored language holds from here on, so the splash speaks it, too

    Engine::Node Layout();
    void Open(UIPanelBaseHandler* followUp);

    /// The step after consent, at every start. A new player gets the device's language and confirms it if there is a choice. The
    /// tutorial begins when the language is known.
    void HandleCloudConnectionStatusUpdate();

private:
    Engine::Node LanguageButton(LanguageType language);
    void SelectLanguage(LanguageType language);
    void StepLanguage(int by);
    void Preview(LanguageType language);
    void HighlightButton(LanguageType language);
    void SelectedButton(LanguageType language);
    void Close(bool save);

    LanguageType _language = LanguageType::English; // shown now
    std::vector<Engine::Ref<Engine::Button>> _languagesButton; // by language
    Engine::Ref<Engine::Text> _languageName;
};
}
