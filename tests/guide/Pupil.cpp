/*
 * Plays the tutorial as an obedient beginner would, by following the hand, the pin and the
 * assistant's words. PlayUntil repeats Act until the wanted step is active; Act picks one deed
 * from what is on show and passes it on to a helper such as Use, Fill, Sell or Build. Nothing is
 * remembered between deeds, so one that failed or was cut short is simply chosen again while the
 * advice stays the same. Work at the till goes through _server, and the helpers press keys, mouse
 * or touch screen depending on its hands.
 */
#include "tests/guide/Pupil.h"
#include "engine/physics/Collider.h"
#include "engine/time/Time.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"
#include "engine/walking/Footprint.h"
#include "game/computer/MarketItem.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/guide/Assistant.h"
#include "game/guide/GuideHand.h"
#include "game/guide/GuidePin.h"
#include "game/guide/StoreFacts.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/tutorial/AlertStep.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/ActionPanelManager.h"
#include "game/play/Gate.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
bool CanTap(std::string_view term) { return WhyNotTap(static_cast<const Widget*>(nullptr), term).empty(); }

/// A piece of litter can lie under another, where nobody could point at it.
Interactable* TopOfPile(Interactable& piece)
{
    // The ray starts 1 above the piece's centre and points down, so the first thing it meets is
    // the top of the pile. If that isn't litter, the piece itself is kept.
    const Hit hit = Physics::Raycast(piece.Get<Collider>()->WorldBounds().Centre() + glm::vec3(0, 1, 0), {0, -1, 0}, 2);
    auto* onTop = hit ? hit.collider->Get<Interactable>() : nullptr;
    return onTop && onTop->interactionType == InteractionType::Litter ? onTop : &piece;
}

/// None when the pin marks a mere place.
Interactable* ThingAt(const glm::vec3& pin)
{
    Interactable* nearest = nullptr;
    float least = 0.4f;
    for (Interactable* thing : World::Current().FindAll<Interactable>())
    {
        const glm::vec3 at = dynamic_cast<Gate*>(thing) ? thing->Get<Collider>()->WorldBounds().Centre() : thing->Owner()->Position();
        // Distance counts on the floor, and height adds a hundredth: a thing 2 higher is 0.02
        // further away. That decides between things above one another, while anything 0.4 or more
        // away is ignored.
        const float distance = glm::distance(Flat(at), Flat(pin)) + 0.01f * std::abs(pin.y - at.y);
        const bool isInTheWay = thing->interactionType == InteractionType::Litter && !Pupil::Says("Litter!");
        // Shelves are passed over so that the pin leads to their rack, and the thing in hand so
        // that it doesn't hide the target.
        if (distance >= least || isInTheWay || dynamic_cast<Shelf*>(thing) || InteractionSystem::Get().interactionPicked == thing) continue;
        least = distance;
        nearest = thing;
    }
    return nearest && nearest->interactionType == InteractionType::Litter ? TopOfPile(*nearest) : nearest;
}
}

std::string Pupil::Said()
{
    const std::vector<std::string> texts = ShownTexts(World::Current().Find<Assistant>());
    return texts.empty() ? "" : texts.front();
}

std::optional<glm::vec3> Pupil::Pin() { return World::Current().Find<GuidePin>()->Tip(); }
Widget* Pupil::Hand() { return World::Current().Find<GuideHand>()->Pressed(); }

// Without a step, this plays on until the whole tutorial is done. The limit counts unscaled time
// spent in Act, not in beforeEachDeed, and is checked between deeds, so the last deed can run past
// it.
bool Pupil::PlayUntil(std::optional<AlertName> step, double longest)
{
    const auto isThere = [step] { return step ? AlertSystem::Get().IsActive(*step) : AlertSystem::Get().IsAllStepCompleted_FTUE(); };
    for (double spent = 0; !isThere();)
    {
        if (spent > longest) return false;
        beforeEachDeed();
        const double began = Time::UnscaledNow();
        Act();
        spent += Time::UnscaledNow() - began;
    }
    return true;
}

// The first branch that fits wins, so their order is the priority: opening, hand, panels, till,
// spoken advice, and the pin last. AnswerPanel acts while it is being asked, which is why its
// branch is empty.
void Pupil::Act()
{
    if (GetThroughOpening()) return;
    const bool isAtTill = CashCounterManager::anyCounterActivatedByUser;
    if (Hand()) Press(*Hand());
    else if (AnswerPanel()) {}
    else if (isAtTill && Server::Till().NextDeed() == TillDeed::Rouse) _world.Strike(Key::E);
    else if (isAtTill && Server::Till().NextDeed() != TillDeed::None) // he may have scanned all already
    {
        if (Server::Till().HasItems()) _server.WaitForGoods();
        _server.Serve();
    }
    else if (isAtTill && (Pin() || Says("closed")) && !Server::Till().IsSaleUnderWay()) _server.Leave();
    else if (Says("No shelf has room") || Says("needs a rack first") || Says("Drop that")) _world.Strike(Key::Q);
    else if (Says("Put the mop away") || Says("Leave the trolley") || Says("Press X")) _world.Strike(Key::X);
    else if (Says("then sell it"))
    {
        if (const auto* rack = dynamic_cast<ProductRack*>(Pin() ? ThingAt(*Pin()) : nullptr)) Sell(*rack);
    }
    else if (Says("puddle") || Says("Mop")) TrashManager::Get().DiscardAllLitterAndSpill(); // the cleaning tests scrub
    else if (Says("look around") || Says("I'll watch")) Practise(Says("I'll watch"));
    else if (dynamic_cast<FixtureBox*>(InteractionSystem::Get().interactionPicked.Get())) Build();
    else if (Pin() && !isAtTill && Pin()->y < 2.5f) // not while it falls
    {
        if (Interactable* thing = ThingAt(*Pin())) Use(*thing);
    }
    _world.Advance(0.7); // for the advice to follow
}

bool Pupil::GetThroughOpening()
{
    if (SplashScreenManager::isLoading) _world.Advance(0.5);
    else if (CanTap("PrivacyAgree") || CanTap("LanguageUse")) Press(*Interface::Current().ShownControls().back()); // the last of its card
    else return false;
    return true;
}

bool Pupil::AnswerPanel()
{
    if (StoreFacts::IsComputerOpen())
    {
        // The hand may take a moment to appear. Once it does, true ends this deed and the next Act
        // presses it; otherwise the computer is closed.
        if (_world.AdvanceUntil([] { return Hand(); }, 2.5)) return true;
        if (Says("swaps energy for cash")) Tap("Exchange");
        Tap(UIManager::Get().shopExperienceManager.Get(), "Close");
        return true;
    }
    for (const char* wayOn : {"EndTheDay", "SetPrice"})
    {
        if (!CanTap(wayOn)) continue;
        Tap(wayOn);
        _world.Advance(1);
        return true;
    }
    const std::vector<Widget*> controls = Interface::Current().ShownControls();
    // A way out is any pressable button that answers to Escape, except TillLeave, because leaving
    // the till is decided in Act.
    const auto isWayOut = [](const Widget* control) {
        const auto* button = dynamic_cast<const Button*>(control);
        return button && button->AnswersTo(Key::Escape) && button->name != "TillLeave" && Interface::Current().CanPress(*button); };
    const auto wayOut = std::ranges::find_if(controls, isWayOut);
    if (wayOut == controls.end() || AlertSystem::Get().IsActive(AlertName::Welcome3)) return false;
    Press(**wayOut);
    return true;
}

void Pupil::Practise(bool walks)
{
    Input& input = Input::Current();
    if (walks && _server.hands != PlaysBy::Thumb) return _world.Strike(Key::W, 0.4);
    const int pointer = _server.hands == PlaysBy::Thumb ? 0 : kMouse;
    glm::vec2 at = Screen::Units() * (walks ? glm::vec2(0.15f, 0.3f) : glm::vec2(0.7f, 0.4f));
    // Looking drags 4 a frame for 20 frames and then back, 80 each way, so the view ends where it
    // began. Walking by thumb drags 3 a frame upwards, 120 in all.
    input.PointerDown(pointer, at);
    for (int frame = 0; frame < 40; ++frame)
    {
        _world.Frame();
        const glm::vec2 by = walks ? glm::vec2(0, 3) : glm::vec2(frame < 20 ? 4 : -4, 0);
        if (pointer == kMouse) input.MouseMove(at, by);
        else input.PointerMove(pointer, at += by);
    }
    input.PointerUp(pointer);
}

void Pupil::Use(Interactable& thing)
{
    if (dynamic_cast<PlayerCashCounter*>(&thing))
    {
        if (InteractionSystem::Get().interactionPicked) _world.Strike(Key::Q);
        return _server.StepBehindTheTill();
    }
    if (const auto* tag = dynamic_cast<PriceTag*>(&thing))
    {
        _world.WalkUpTo(*tag->productShelf->ParentRack()->Owner());
        _world.LookAt(tag->Owner()->GetInChildren<Collider>()->WorldBounds().Centre());
    }
    else
    {
        // The thing can vanish during the walk. The Ref tells the two failures apart: if the thing
        // still exists the path is at fault and the error goes on, otherwise the deed is dropped.
        const Ref<Interactable> aim(&thing);
        try { _world.WalkUpTo(*thing.Owner()); }
        catch (const std::runtime_error&)
        {
            if (aim) throw;
            return; // somebody took it meanwhile
        }
    }
    if (const auto* rack = dynamic_cast<ProductRack*>(&thing)) return Fill(*rack);
    if (dynamic_cast<TrashBin*>(&thing)) _world.LookAt(*Pin() - glm::vec3(0, 0.3f, 0)); // over what lies in front of it
    PressAction();
    _world.Advance(0.5);
}

void Pupil::Fill(const ProductRack& rack)
{
    const ProductBox* box = StoreFacts::HeldProductBox();
    if (!box) return;
    if (!box->IsOpen()) _world.Strike(Key::F, 0.6);
    for (const Ref<ProductShelf>& shelf : rack.GetShelves())
    {
        if (!shelf->NextPlaceFor(*box)) continue;
        const glm::vec3 middle = shelf->Owner()->GetInChildren<Collider>()->WorldBounds().Centre();
        const auto isInView = [&shelf] { return InteractionSystem::Get().interactionInView == shelf.Get(); };
        _world.LookAt(middle);
        if (!isInView()) // another one is in the way from here
        {
            // The front of a rack faces against its Forward, so this stands 1.9 before it; the
            // factor (1, 0, 1) brings the place down to the floor.
            _world.WalkTo(glm::vec3(1, 0, 1) * (rack.Owner()->Position() - 1.9f * rack.Owner()->Forward()));
            _world.LookAt(middle);
        }
        for (float lower = 0.05f; !isInView() && lower < 0.25f; lower += 0.05f) _world.LookAt(middle - glm::vec3(0, lower, 0)); // under its tag
        // Pressing goes on while it changes the count. With 8 in the box and 5 after the first
        // press, it presses again; if 5 remain, the shelf takes no more and the next one is tried.
        for (int left = 0; box->ItemsAvailable() && std::exchange(left, box->ItemsCount()) != box->ItemsCount();) PressAction(1.5);
        if (!box->ItemsAvailable()) return;
    }
}

void Pupil::Sell(const ProductRack& rack)
{
    try { _world.WalkUpTo(*rack.Owner()); }
    catch (const std::runtime_error&) { return _world.Advance(3); } // there is a crowd in front of it
    PressAction(2);
    _world.Strike(Key::V, 1);
    if (CanTap("Sell")) Tap("Sell");
    _world.Advance(1);
}

void Pupil::Build()
{
    const auto holdOver = [this](const glm::vec3& place, const glm::vec3& from) {
        _world.WalkTo(from);
        _world.LookAt(place);
        _world.Advance(1); };
    holdOver({6, 0, 15}, {6, 0, 11});
    _world.Strike(Key::F, 1.5);
    // The pin's place is tried first, from 2.5 to its side. If it isn't accepted, x goes from 6
    // down to -3 along z = 15 until PlaceHere can be tapped.
    if (Pin()) holdOver({Pin()->x, 0, Pin()->z}, {Pin()->x + 2.5f, 0, Pin()->z});
    for (float x = 6; !CanTap("PlaceHere") && x > -4; --x) holdOver({x, 0, 15}, {x, 0, 11}); // until it is green
    Tap("PlaceHere");
}

void Pupil::PressAction(double seconds)
{
    if (_server.hands == PlaysBy::Thumb) Press(*UIManager::Get().actionPanelManager->ActionButton, seconds);
    else _world.Strike(Key::E, seconds);
}

// The seconds matter for a thumb, which holds the control that long; otherwise it is a plain tap.
// The control isn't touched after the pointer goes down, so it may disappear during the press.
void Pupil::Press(Widget& control, double seconds)
{
    _world.AwaitPressAt(control.Centre());
    if (_server.hands != PlaysBy::Thumb) return Interface::Current().Tap(control), _world.Advance(0.3);
    Input::Current().PointerDown(0, control.Centre());
    _world.Advance(seconds);
    Input::Current().PointerUp(0);
    _world.Advance(0.3);
}
}
