#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/types/SettingsTypes.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Where the player chooses the language. A choice shows at once, but is kept only if it is confirmed.
class LanguagesPanel : public UIPanelBaseHandler
{
public:
    LanguagesPanel(); ///< sets the stored language, or the device's, from here on: the splash and the consent use it as well

    Engine::Node Layout();
    void Open(UIPanelBaseHandler* followUp);

    /// The step after consent, at every start. A new player gets the device's language and confirms it. The tutorial begins when
    /// the language is known.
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
    Engine::Ref<Engine::Button> _backButton;
};
}
