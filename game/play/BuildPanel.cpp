/*
 * Shows the buttons for placing a box or furniture and passes each press to InteractionSystem.
 * ShowButtonsFor stores the type and picks the buttons from kRules. LateUpdate then uses the same
 * type to decide which collision blocks placing, and Cancel to decide which placement to call off.
 */
#include "game/play/BuildPanel.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/Panels.h"
#include "game/kit/tutorial/TutorialOverlay.h"
#include "game/play/hands/InteractionSystem.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// IfSellable leaves the choice to the caller's isSellAble; the other two ignore it.
enum class Sale : uint8_t { Never, Always, IfSellable };

struct ButtonRule { BuildPanelType type; bool turns; Sale sale; };
constexpr ButtonRule kRules[] = {
    {BuildPanelType::Box, true, Sale::Never},
    {BuildPanelType::Rack, true, Sale::Always},
    {BuildPanelType::SpecialFurniture, true, Sale::Never},
    {BuildPanelType::CashCounter, true, Sale::IfSellable},
    {BuildPanelType::GroundDecor, true, Sale::Never},
    {BuildPanelType::ArcadeMachine, true, Sale::Never},
    {BuildPanelType::WallDecor, false, Sale::IfSellable}, // it follows the wall
    {BuildPanelType::SelfCheckout, true, Sale::Never}};

Node WithKey(Key key, const char* name, Node button)
{
    button->Add<KeyShortcut>(key, name);
    return button;
}
}

Node BuildPanel::Layout()
{
    using Hub = InteractionSystem;
    // Made ahead of the row so that the tutorial can mark it before it is moved in.
    Node place = PushButton{.term = "PlaceHere", .press = Tell<&Hub::RackPlaceClicked>, .icon = "tick", .as = &_place};
    MarkForTutorial(*place, AlertSubStepName::Select);
    return AtBottomCentre(BottomMessage::BuildButtons, Row{.gap = 24, .as = &_buttons}(
        WithKey(Key::V, "V", RoundButton{.name = "Sell", .icon = "💰", .press = Tell<&Hub::DeleteRackShowPanelClicked>, .as = &_sell}),
        WithKey(Key::Z, "Z", RoundButton{.name = "TurnLeft", .icon = "turn left", .press = Tell<&Hub::RotateLeftClicked>, .as = &_leftRot}),
        std::move(place),
        WithKey(Key::C, "C",
                RoundButton{.name = "TurnRight", .icon = "turn right", .press = Tell<&Hub::RotateRightClicked>, .as = &_rightRot}),
        WithKey(Key::X, "X", RoundButton{.name = "Cancel", .icon = "❌", .press = {this, &BuildPanel::Cancel}})));
}

void BuildPanel::ShowButtonsFor(BuildPanelType type, bool isSellAble)
{
    _type = type;
    // The result is used without a check, so every type passed in needs a row in kRules. Wall
    // decoration that can be sold, for example, gets the sell button but no turning.
    const ButtonRule& rule = *std::ranges::find(kRules, type, &ButtonRule::type);
    _leftRot->SetActive(rule.turns);
    _rightRot->SetActive(rule.turns);
    _sell->SetActive(rule.sale == Sale::Always || (rule.sale == Sale::IfSellable && isSellAble));
}

void BuildPanel::LateUpdate()
{
    const InteractionSystem& hub = InteractionSystem::Get();
    _buttons->SetActive(!Panels::FullScreenVisible()); // hidden while the player is asked about selling
    // Asked every frame, because the thing being placed moves with the view. A box heeds its own
    // collision flag; all other types share the one for racks.
    _place->SetInteractable(_type == BuildPanelType::Box ? !hub.isBoxCollidingWall : !hub.isRackColliding);
}

void BuildPanel::Cancel()
{
    if (_type == BuildPanelType::Box) Tell<&InteractionSystem::BoxCancelPlaceClicked>();
    else Tell<&InteractionSystem::RackCancelPlaceClicked>();
}
}
