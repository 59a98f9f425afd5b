/*
 * Puts the tutorial's guide into a scene that already has its canvases, action button, interaction
 * system and UI manager. The helpers are made first, since Guide takes the assistant, the pin and
 * the hand in its constructor.
 */
#include "game/tutorial_tasks/guide/guide_scene.h"
#include "game/game_ui/ActionPanelManager.h"
#include "game/game_ui/OverlayFade.h"
#include "game/game_ui/UIManager.h"
#include "game/player/InteractionSystem.h"
#include "game/tutorial_tasks/GuideParts.h"
#include "game/tutorial_tasks/TutorialDrawings.h"
#include "game/tutorial_tasks/guide/Assistant.h"
#include "game/tutorial_tasks/guide/Guide.h"
#include "game/tutorial_tasks/guide/GuideHand.h"
#include "game/tutorial_tasks/guide/GuidePin.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
void AddActionHand(Object& scene)
{
    constexpr float kFromAboveLeft = 200; // degrees: the button is in the screen's corner, and Jump is above it
    Widget& button = *scene.GetInChildren<ActionPanelManager>(true)->ActionButton;
    button.MoveToFront(); // the hand reaches over the buttons around
    // The hand starts hidden, and InteractionSystem keeps the pointer to it.
    scene.GetInChildren<InteractionSystem>()->actionTutorialHand =
        button.Put(At{kMiddle, {-36, 30}}(TappingHand{.turn = kFromAboveLeft, .shown = false}));
}
}

void AddGuide(Object& scene, const GameCanvases& canvases)
{
    AddTutorialDrawings();
    AddActionHand(scene);

    auto* pin = AddHud<GuidePin>(*canvases.hud, scene);
    pin->Owner()->Add<OverlayFade>(FullScreenType::ControlsUIDisable);

    // This layer fills the HUD and carries the assistant and the guide; UIManager gets it as well.
    Widget* layer = canvases.hud->Put(Overlay{.width = kFill, .height = kFill});
    scene.GetInChildren<UIManager>()->tutorialLayer = layer;
    auto* assistant = AddHud<Assistant>(*layer);
    assistant->Owner()->Add<OverlayFade>(FullScreenType::HudUIDisable);

    Node hand = Made<GuideHand>();
    // The size is set before the node is moved into the messages canvas, because `hand` is empty
    // afterwards.
    hand->SetSize({kFill, kFill}); // the dark reaches the screen's edges
    AddHud<Guide>(*layer, assistant, pin, canvases.messages->Attach(std::move(hand))->Get<GuideHand>());
}
}
