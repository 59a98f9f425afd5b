/*
 * Puts the visible parts of the tutorial into the scene: a tapping hand on the action button, a
 * pin on the HUD, and a full-size HUD layer for the assistant and the guide. The guide comes last,
 * because it is handed the assistant, the pin and the pointing hand that are made before it. The
 * scene must already have its action panel, Hands and UIManager, which are looked up here without
 * a check.
 */
#include "game/scene/guide_scene.h"
#include "game/guide/Assistant.h"
#include "game/guide/Guide.h"
#include "game/guide/GuideHand.h"
#include "game/guide/GuidePin.h"
#include "game/kit/FollowsControls.h"
#include "game/kit/OverlayFade.h"
#include "game/kit/tutorial/GuideParts.h"
#include "game/kit/tutorial/TutorialDrawings.h"
#include "game/play/ActionPanelManager.h"
#include "game/play/UIManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
void AddActionHand(Object& scene)
{
    constexpr float kFromAboveLeft = 200; // degrees: the button is in the screen's corner, and Jump is above it
    Widget& button = *scene.GetInChildren<ActionPanelManager>(true)->ActionButton;
    button.MoveToFront(); // the hand overlaps the buttons around it
    Ref<Widget> hand;
    Node place = At{kMiddle, {-36, 30}}(Overlay{}(TappingHand{.turn = kFromAboveLeft, .shown = false, .as = &hand}));
    place->Add<OnlyForFingers>();
    button.Put(std::move(place));
    // Hands gets the reference that `.as` has filled in. The hand itself starts hidden.
    scene.GetInChildren<Hands>()->actionTutorialHand = hand;
}
}

void AddGuide(Object& scene, const GameCanvases& canvases)
{
    AddTutorialDrawings();
    AddActionHand(scene);

    auto* pin = AddHud<GuidePin>(*canvases.hud, scene);
    pin->Owner()->Add<OverlayFade>(FullScreenType::ControlsUIDisable);

    Widget* layer = canvases.hud->Put(Overlay{.width = kFill, .height = kFill});
    scene.GetInChildren<UIManager>()->tutorialLayer = layer;
    auto* assistant = AddHud<Assistant>(*layer);
    assistant->Owner()->Add<OverlayFade>(FullScreenType::HudUIDisable);

    Node hand = Made<GuideHand>();
    hand->SetSize({kFill, kFill}); // the dark reaches the screen's edges
    AddHud<Guide>(*layer, assistant, pin, canvases.messages->Attach(std::move(hand))->Get<GuideHand>());
}
}
