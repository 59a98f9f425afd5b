/*
 * Builds the reticle, the hold ring and the action buttons, and decides which buttons fit what the
 * player holds and aims at. Layout has to come first, since it fills the references that the other
 * methods use. OnInteractionInView then recolours the reticle and passes held things other than a
 * trolley to ChooseForHeld. Presses go the other way, through Tell to the InteractionSystem or
 * through DoJump to the virtual controls.
 */
#include "game/game_ui/ActionPanelManager.h"
#include "engine/storage/Preferences.h"
#include "engine/tween/Tween.h"
#include "game/game_ui/GameplayPanelFade.h"
#include "game/game_ui/KeyShortcut.h"
#include "game/game_ui/UIManager.h"
#include "game/live_ops/CupidBuffUI.h"
#include "game/player/InteractionSystem.h"
#include "game/player/VirtualControlsInput.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kActionButton = 172, kSmallButton = 116;

// Around the large button, so that a thumb reaches them. Those that are never shown together share a place.
constexpr glm::vec2 kAbove{-28, 196}, kBeside{-194, 0}, kFarBeside{-334, 0}, kOblique{-172, 136}, kFarOblique{-312, 136};

// Makes a plain function out of each operation, so that a button needs no object to call. The
// system is looked up at the moment of the press, and without one the press does nothing.
template <void (InteractionSystem::*Operation)()> void Tell()
{
    if (InteractionSystem* interactions = InteractionSystem::Instance()) (interactions->*Operation)();
}

Node Mark(Surface look, float size, Ref<Image>* as)
{
    auto image = std::make_unique<Image>(std::string(), size);
    image->SetLook(look);
    // The marks lie in the same overlay as the buttons and must not take touches meant for other
    // things.
    image->SetCatchesTouches(false);
    if (look != Surface::Reticle) image->SetFillFrom(FillFrom::Clockwise); // a ring
    *as = image.get();
    return image;
}
}

Node ActionPanelManager::Layout()
{
    // Each button starts hidden and brings its own key. The reference is filled through `as` while
    // the button is built.
    const auto button = [](const char* name, const char* icon, Key key, const char* keyName, const glm::vec2& place, Action press,
                           Button& as) {
        Node round = RoundButton{.name = name, .icon = icon, .press = std::move(press), .size = kSmallButton, .shown = false, .as = &as};
        round->Add<KeyShortcut>(key, keyName);
        return At{kBottomRight, place}(std::move(round)); };
    using Hub = InteractionSystem;
    // Buttons that share a place must not be shown together: Jump and LeaveTrolley, Open and
    // CloseBox, and Throw with the two exits for mop and litter. Some share a key as well, F for
    // opening and closing and X for the three exits.
    Node panel = Overlay{.width = kFill, .height = kFill, .as = &gameplayPanel}(
        Mark(Surface::Halo, 52, &ActionOutLine), Mark(Surface::Reticle, 18, &CrossHair), Mark(Surface::Ring, 92, &_holdFill),
        At{kBottomRight}(Overlay{.width = kActionButton, .height = kActionButton, .as = &ActionButton}),
        button("Jump", "up", Key::Space, "Space", kAbove, {this, &ActionPanelManager::DoJump}, jumpButton),
        button("LeaveTrolley", "🛒", Key::X, "X", kAbove, Tell<&Hub::ExitTrolley>, trolleyExitButton),
        button("Open", "✂️", Key::F, "F", kBeside, Tell<&Hub::OpenClicked>, OpenButton),
        button("CloseBox", "📦", Key::F, "F", kBeside, Tell<&Hub::CloseClicked>, CloseButton),
        button("Throw", "🤾", Key::Q, "Q", kOblique, Tell<&Hub::DropClicked>, ThrowButton),
        button("LeaveMop", "🧹", Key::X, "X", kOblique, Tell<&Hub::LeaveMop>, mopExitButton),
        button("LeaveLitter", "🗑️", Key::X, "X", kOblique, Tell<&Hub::LeaveLitter>, litterExitButton),
        button("SetDown", "set down", Key::R, "R", kFarBeside, Tell<&Hub::BoxPlaceClicked>, BoxPlaceButton),
        button("PutBack", "back", Key::G, "G", kFarOblique, Tell<&Hub::PlaceBackClicked>, PutBackButton));
    // The outline begins transparent, so that the first thing in view fades it in.
    ActionOutLine->SetColour(Colour().WithAlpha(0));
    _holdFill->SetFill(0);
    jumpButton->SetActive(true);
    return panel;
}

void ActionPanelManager::Awake()
{
    if (UIManager* hub = UIManager::Instance()) hub->holdFill = _holdFill;
}

void ActionPanelManager::EnableGameplayPanel(bool enable)
{
    // There is no panel before Layout has run.
    if (!gameplayPanel) return;
    FadeGameplayPanel(*gameplayPanel, enable);
    // This call has the opposite sense: enabling the panel passes false.
    if (_cupidBuffUI) _cupidBuffUI->TurnOffCupidBuffUI(!enable);
}

void ActionPanelManager::SetColour(const Colour& colour)
{
    CrossHair->SetColour(colour);
    // Keeps the present alpha, since a fade started by OnInteractionInView may have brought it
    // only part of the way.
    ActionOutLine->SetColour(colour.WithAlpha(ActionOutLine->Colour().a));
}

void ActionPanelManager::OnInteractionInView(const InteractionProperties& properties)
{
    constexpr float kSeconds = 0.1f;
    const bool canAct = properties.canHighlight && properties.hasInteraction;
    SetColour(canAct ? InteractionSystem::Instance()->CurrentInteractionColor() : Colour());
    // An older fade would go on pulling towards its own target, so it ends before the new one
    // starts. The colour is already set by then, and the tween has only the alpha left to change.
    Tween::StopAll(ActionOutLine.Get());
    Tween::Tint(ActionOutLine.Get(), ActionOutLine->Colour().WithAlpha(canAct ? 1 : 0), kSeconds);

    if (!properties.isHolding)
    {
        // With empty hands none of these five applies. Jump and the exits from trolley, mop and
        // litter aren't touched here.
        for (const Button& button : {PutBackButton, BoxPlaceButton, ThrowButton, OpenButton, CloseButton}) button->SetActive(false);
        return;
    }
    if (properties.interactionType == InteractionType::Trolley || properties.isTrolleyInHand)
    {
        if (properties.trolleyHasBoxes) ThrowButton->SetActive(true);
    }
    else ChooseForHeld(properties.interactionType);

    // What can't be closed, such as an empty box, leaves the fitting button as it was.
    const auto& [fitting, other] = properties.isOpen ? std::pair(CloseButton, OpenButton) : std::pair(OpenButton, CloseButton);
    // For an open box CloseButton is the fitting one and OpenButton goes; for a closed one it is
    // the other way round. Hiding comes first because both have the same place.
    other->SetActive(false);
    if (properties.isCloseable) fitting->SetActive(true);
}

void ActionPanelManager::ChooseForHeld(InteractionType held)
{
    using enum InteractionType;
    constexpr InteractionType kNeverThrown[] = {Rack, CashCounter, ArcadeMachine, SpecialFurniture, Litter, LitterBag, Mop};
    const bool isDecor = held == GroundDecor || held == WallDecor;
    if (isDecor || std::ranges::find(kNeverThrown, held) != std::end(kNeverThrown))
    {
        ThrowButton->SetActive(false);
        BoxPlaceButton->SetActive(false);
        // Decor can be put back where it came from, but the other things in this branch can't.
        PutBackButton->SetActive(isDecor);
        return;
    }
    // Until this preference exists, the player is offered neither setting down nor putting back.
    const bool knowsBoxes = Preferences::Has("FirstTimeBoxOpen");
    PutBackButton->SetActive(knowsBoxes && InteractionSystem::Instance()->IsProductBoxPicked());
    // A ball leaves the buttons for setting down and throwing as they were.
    if (held == BasketBall) return;
    BoxPlaceButton->SetActive(knowsBoxes);
    ThrowButton->SetActive(!UIManager::Instance()->IsBoxBeingPlaced());
}

void ActionPanelManager::OnUITrolleyClickedAction(bool status)
{
    // Both buttons have the same place, so exactly one of them is shown.
    jumpButton->SetActive(!status);
    trolleyExitButton->SetActive(status);
}

void ActionPanelManager::DoJump()
{
    if (_virtualControls) _virtualControls->VirtualJumpInput(true);
}
}
