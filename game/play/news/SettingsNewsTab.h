#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The news among the settings: a button for each page, and the chosen one's text.
class SettingsNewsTab : public Engine::Component
{
public:
    Engine::Node Layout();

private:
    void UpdateChangelogDetails(const char* newKey, bool isChosen);

    Engine::Ref<Engine::Widget> _textHolderRt;
};
}
