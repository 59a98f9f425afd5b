/*
 * Chooses which action buttons are shown for what the player holds and aims at, and draws the
 * reticle with its outline and hold ring. Layout builds the buttons and lists them in _deeds.
 * OnInteractionInView switches them when the view or the held thing changes, while LateUpdate
 * places the active ones each frame, around the thumb or as lines of key names. Presses go to
 * InteractionSystem, except for the jump, which goes to the virtual controls. Layout has to come
 * before Awake, which hands out the ring it made.
 */
#include "game/play/ActionPanelManager.h"
#include "engine/input/Input.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Interface.h"
#include "game/kit/ControlsPanelManager.h"
#include "game/kit/DeedFace.h"
#include "game/kit/GameplayPanelFade.h"
#include "game/kit/hands/VirtualControlsInput.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/rewards/season/CupidBuffUI.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kSmallButton = 124, kCaptionWidth = 100;
constexpr Key kPutBackKey = Key::G;

// Around the large button, so that a thumb reaches them. Those that are never shown together share a place.
// The far ones are raised, because on a narrow screen the banner reaches below them.
constexpr glm::vec2 kAbove{-24, 200}, kBeside{-194, 0}, kFarBeside{-330, 104}, kOblique{-172, 158}, kFarOblique{-290, 272};

bool IsDecoration(InteractionType kind) { return kind == InteractionType::GroundDecor || kind == InteractionType::WallDecor; }

// Makes an image at the reticle that lets touches through to what lies below. The handle is taken
// before ownership passes to the returned node.
Node Mark(Surface look, float size, Ref<Image>* as)
{
    auto image = std::make_unique<Image>(std::string(), size);
    image->SetLook(look);
    image->SetCatchesTouches(false);
    if (look != Surface::Reticle) image->SetFillFrom(FillFrom::Clockwise); // a ring
    *as = image.get();
    return image;
}
}

Node ActionPanelManager::Layout()
{
    const auto button = [this](const char* name, const char* icon, Key key, const char* keyName, const glm::vec2& place, Action press,
                               Button& as) {
        Node round = RoundButton{.name = name, .icon = "", .press = std::move(press), .size = kSmallButton, .shown = false, .as = &as};
        as->SetKey(key);
        as->Icon()->SetActive(false); // the faces have their own
        DeedFace::AddTo(*round, {icon, key, keyName, kSmallButton, 52, kCaptionWidth, TextRole::Small, true},
                        fmt::format("Button{}", name));
        // LateUpdate goes through this list to place the buttons, so a button that isn't entered
        // here would stay at its thumb place when keys are used.
        _deeds.push_back({as, place});
        return At{kBottomRight, place}(std::move(round)); };
    using Hub = InteractionSystem;
    Node panel = Overlay{.width = kFill, .height = kFill, .as = &_gameplayPanel}(
        Mark(Surface::Halo, 52, &_actionOutLine), Mark(Surface::Reticle, 18, &_crossHair),
        Mark(Surface::RingTrack, 124, &_holdTrack), Mark(Surface::Ring, 124, &_holdFill),
        At{kBottomRight}(Overlay{.as = &ActionButton}),
        button("Jump", "up", Key::Space, "Space", kAbove, {this, &ActionPanelManager::DoJump}, _jumpButton),
        button("LeaveTrolley", "🛒", Key::X, "X", kAbove, Tell<&Hub::ExitTrolley>, _trolleyExitButton),
        button("Open", "✂️", Key::F, "F", kBeside, Tell<&Hub::OpenClicked>, _openButton),
        button("CloseBox", "📦", Key::F, "F", kBeside, Tell<&Hub::CloseClicked>, _closeButton),
        button("Throw", "🤾", Key::Q, "Q", kOblique, Tell<&Hub::DropClicked>, _throwButton),
        button("LeaveMop", "🧹", Key::X, "X", kOblique, Tell<&Hub::LeaveMop>, _mopExitButton),
        button("LeaveLitter", "🗑️", Key::X, "X", kOblique, Tell<&Hub::LeaveLitter>, _litterExitButton),
        button("SetDown", "set down", Key::R, "R", kFarBeside, Tell<&Hub::BoxPlaceClicked>, _boxPlaceButton),
        button("Pack", "📦", Key::G, "G", kOblique, Tell<&Hub::PlaceBackClicked>, _packButton), // clear of the build buttons
        button("PutBack", "back", kPutBackKey, "G", kFarOblique, Tell<&Hub::PlaceBackClicked>, _putBackButton));
    _putBackButton->SetRepeats(true); // as for filling
    // The outline starts transparent and is faded in by OnInteractionInView when there is
    // something to act on.
    _actionOutLine->SetColour(Colour().WithAlpha(0));
    _holdFill->SetFill(0);
    _holdTrack->SetActive(false);
    return panel;
}

void ActionPanelManager::Awake()
{
    // UIManager gets the ring itself, so progress set there shows up here: LateUpdate shows the
    // track whenever the fill is above 0.
    UIManager::Get().holdFill = _holdFill;
    InteractionSystem::Get().onHighlight.Add(this, &ActionPanelManager::SetColour);
    InteractionSystem::Get().onLitterTool.Add(this, &ActionPanelManager::SetLitterExitButton);
    if (const SceneRef<ControlsPanelManager> controls; controls)
        controls->OnControlsStatusChange.Add(this, &ActionPanelManager::EnableGameplayPanel);
    FollowsControls::Awake();
}

/// With keys, the main action is named beside the reticle, where the player is looking anyway.
void ActionPanelManager::ArrangeFor(ControlScheme scheme)
{
    constexpr float kBesideRing = 78, kLongest = 600;
    const bool isByKeys = scheme == ControlScheme::KeyboardMouse;
    Arrangement arrangement = ActionButton->GetArrangement();
    arrangement.anchor = isByKeys ? kMiddle : kBottomRight;
    arrangement.width = isByKeys ? kLongest : kFit;
    ActionButton->SetArrangement(arrangement);
    // The offset goes to the middle of the box, so half its width is added: 78 + 600 / 2 = 378
    // puts the left edge 78 from the reticle, clear of the ring.
    ActionButton->SetOffset({isByKeys ? kBesideRing + kLongest / 2 : 0, 0});
}

void ActionPanelManager::LateUpdate()
{
    constexpr float kBetweenLines = 8;
    FollowsControls::LateUpdate();
    RepeatPacking();
    _holdTrack->SetActive(_holdFill->Fill() > 0);
    // Jumping shares its place with leaving the trolley, so the two must not be shown together.
    _jumpButton->SetActive(!_hasTrolley && !IsPlayedWithKeys()); // everybody knows that key
    float height = 0;
    for (const auto& [button, place] : _deeds)
    {
        // Hidden buttons take no line, so the key names close up without gaps.
        if (!button->IsActive()) continue;
        // With keys, each active button goes above the one before it by a line's height plus 8;
        // with touch it keeps its own place.
        button->SetOffset(IsPlayedWithKeys() ? glm::vec2(0, height) : place);
        height += DeedFace::kLineHeight + kBetweenLines;
    }
}

/// Units go back into their box for as long as the key is held, as they do with touch.
void ActionPanelManager::RepeatPacking()
{
    constexpr float kFirst = 0.4f, kNext = 0.1f;
    // The button must be shown and pressable as well, so holding the key does nothing behind a
    // panel or when there is nothing to put back.
    const bool isHeld = Input::Current().IsHeld(kPutBackKey) && _putBackButton->IsActive() && Interface::Current().CanPress(*_putBackButton);
    if (!isHeld) _untilPacking = kFirst;
    else if ((_untilPacking -= Time::Delta()) <= 0)
    {
        _untilPacking = kNext;
        _putBackButton->Click();
    }
}

void ActionPanelManager::EnableGameplayPanel(bool enable)
{
    // May be called before Layout has made the panel.
    if (!_gameplayPanel) return;
    FadeGameplayPanel(*_gameplayPanel, enable);
    if (_cupidBuffUI) _cupidBuffUI->TurnOffCupidBuffUI(!enable);
}

void ActionPanelManager::SetColour(const Colour& colour)
{
    _crossHair->SetColour(colour);
    // Keeps the outline's present alpha, so that a change of colour doesn't interrupt its fading
    // in or out.
    _actionOutLine->SetColour(colour.WithAlpha(_actionOutLine->Colour().a));
}

void ActionPanelManager::OnInteractionInView(const InteractionProperties& properties)
{
    constexpr float kSeconds = 0.1f;
    const bool canAct = properties.canHighlight && properties.hasInteraction;
    SetColour(canAct ? InteractionSystem::Get().CurrentInteractionColor() : Colour());
    // Views can change faster than the 0.1 seconds a fade takes; a fade still running would pull
    // the alpha against the new one.
    Tween::StopAll(_actionOutLine.Get());
    Tween::Tint(_actionOutLine.Get(), _actionOutLine->Colour().WithAlpha(canAct ? 1 : 0), kSeconds);

    // Decided before the early return below, because decorations are packed while the build panel
    // is open.
    _packButton->SetActive(properties.isHolding && IsDecoration(properties.interactionType));
    if (!properties.isHolding || UIManager::Get().IsBoxBeingPlaced()) // then the build panel has the buttons
    {
        for (const Button& button : {_putBackButton, _boxPlaceButton, _throwButton, _openButton, _closeButton}) button->SetActive(false);
        return;
    }
    // A trolley can be held while something else is in view, so the flag counts as well as the
    // type. There is something to throw only if it carries boxes.
    if (properties.interactionType == InteractionType::Trolley || properties.isTrolleyInHand)
    {
        _throwButton->SetActive(properties.trolleyHasBoxes);
    }
    else ChooseForHeld(properties.interactionType);

    // For things that can't be closed, such as an empty box, the fitting button stays as it was.
    const auto& [fitting, other] = properties.isOpen ? std::pair(_closeButton, _openButton) : std::pair(_openButton, _closeButton);
    // Opening and closing share a place and the F key, so the one that doesn't fit goes first,
    // whether or not the thing can be closed.
    other->SetActive(false);
    if (properties.isCloseable) fitting->SetActive(true);
}

void ActionPanelManager::ChooseForHeld(InteractionType held)
{
    using enum InteractionType;
    constexpr InteractionType kNeverThrown[] = {Rack, CashCounter, ArcadeMachine, SpecialFurniture, Litter, LitterBag, Mop};
    // Furniture, decorations and cleaning tools have buttons of their own elsewhere, so all three
    // box buttons go.
    if (IsDecoration(held) || std::ranges::find(kNeverThrown, held) != std::end(kNeverThrown))
    {
        _throwButton->SetActive(false);
        _boxPlaceButton->SetActive(false);
        _putBackButton->SetActive(false);
        return;
    }
    // Setting down and putting back wait until the player has opened a first box; throwing
    // doesn't.
    const bool knowsBoxes = Preferences::Has("FirstTimeBoxOpen");
    _putBackButton->SetActive(knowsBoxes && InteractionSystem::Get().IsProductBoxPicked());
    if (held == BasketBall) return;
    _boxPlaceButton->SetActive(knowsBoxes);
    _throwButton->SetActive(true);
}

void ActionPanelManager::OnUITrolleyClickedAction(bool status)
{
    // Remembered for LateUpdate, which hides the jump button as long as the trolley is held.
    _hasTrolley = status;
    _trolleyExitButton->SetActive(status);
}

void ActionPanelManager::DoJump()
{
    if (_virtualControls) _virtualControls->VirtualJumpInput(true);
}
}
