/*
 * Adds the account and survey panels to a canvas.
 */
#include "game/foundation/foundation_scene.h"
#include "game/foundation/cloud/SaveAndLoadPanel.h"
#include "game/foundation/cloud/SignInPanel.h"
#include "game/foundation/survey/NpsPanels.h"

namespace Marrowby
{
void AddAccountPanels(Engine::Canvas& panels)
{
    using Engine::AddPanel;
    AddPanel<SignInPanel>(panels);
    AddPanel<SaveAndLoadPanel>(panels);
    // The innermost call runs first: thanks panel, then NpsPanel, then the offer, each receiving
    // the one before.
    AddPanel<NpsOfferPanel>(panels, AddPanel<NpsPanel>(panels, AddPanel<NpsThanksPanel>(panels)));
}
}
