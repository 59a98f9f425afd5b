/*
 * Adds the account and survey panels to a canvas. The survey's calls are nested, so its thanks
 * panel exists before the panel that receives it.
 */
#include "game/play/cloud/account_scene.h"
#include "game/play/cloud/SaveAndLoadPanel.h"
#include "game/play/cloud/SignInPanel.h"
#include "game/play/survey/NpsPanels.h"

namespace Marrowby
{
void AddAccountPanels(Engine::Canvas& panels)
{
    using Engine::AddPanel;
    AddPanel<SignInPanel>(panels);
    AddPanel<SaveAndLoadPanel>(panels);
    AddPanel<NpsOfferPanel>(panels, AddPanel<NpsPanel>(panels, AddPanel<NpsThanksPanel>(panels)));
}
}
