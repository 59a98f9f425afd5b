#pragma once
#include "engine/core/NotBuilt.h"
#include "game/game_ui/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Where the player chooses the language.
class LanguagesPanel : public UIPanelBaseHandler
{
public:
    void Open(UIPanelBaseHandler* followUp) { NOT_BUILT("the panel of languages"); }
};
}
