// A new player's opening, and what the tutorial asks for beyond the daily work.
#include "bench/shopkeeper/Auditor.h"
#include "bench/shopkeeper/Chores.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"
#include "game/foundation/types/AlertName.h"
#include "game/guide/GuideHand.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/UIManager.h"

namespace Marrowby::Chores
{
namespace
{
using Engine::Key;

Engine::Widget* PointedAt()
{
    const auto* hand = Engine::World::Current().Find<GuideHand>();
    return hand ? hand->Pressed() : nullptr;
}

void MoveTheMouse(Keeper& keeper)
{
    Engine::Input& input = Engine::Input::Current();
    const glm::vec2 middle = Engine::Screen::Units() / 2.0f;
    input.PointerDown(Engine::kMouse, middle); // locks it
    keeper.world.Frame();
    input.PointerUp(Engine::kMouse);
    for (int frame = 0; frame < 80; ++frame)
    {
        input.MouseMove(middle, {frame < 40 ? 4 : -4, 0});
        keeper.world.Frame();
    }
}
}

/// Until he may touch something, there is nothing else to do.
bool GetThroughOpening(Keeper& keeper)
{
    const AlertSystem& tutorial = AlertSystem::Get();
    if (tutorial.CanStartInteractions()) return false;
    for (const char* button : {"PrivacyAgree", "LanguageUse", "IntroSkip"})
        if (Keeper::CanTap(button)) keeper.Tap(button);
    if (tutorial.IsActive(AlertName::LookAround)) MoveTheMouse(keeper);
    if (tutorial.IsActive(AlertName::MoveAround)) keeper.world.Strike(Key::W, 0.4);
    keeper.world.Advance(0.5);
    return true;
}

/// The first customers wait until he stands there.
bool TryTheTill(Keeper& keeper)
{
    if (!AlertSystem::Get().IsActive(AlertName::StartCheckOut)) return false;
    keeper.server.StepBehindTheTill();
    return true;
}

/// He presses what the hand taps on for as long as it leads him.
bool FollowHand(Keeper& keeper)
{
    constexpr int kMostPresses = 8;
    const AlertSystem& tutorial = AlertSystem::Get();
    const bool isAtLaptopStep =
        tutorial.activeAlert >= AlertName::LaptopInteractToOpenShop && tutorial.activeAlert <= AlertName::BuyProduct;
    if (isAtLaptopStep && !UIManager::Get().IsAnyPanelActive()) keeper.UseLaptop();
    else if (!PointedAt()) return false;
    for (int presses = 0; presses < kMostPresses && keeper.world.AdvanceUntil(PointedAt, 1); ++presses)
    {
        keeper.world.AwaitPressAt(PointedAt()->Centre());
        if (Engine::Widget* button = PointedAt()) Engine::Interface::Current().Tap(*button);
        keeper.world.Advance(0.5 + keeper.habit.hesitation);
        keeper.auditor.ExpectWhatIsOnOrder();
    }
    return true;
}
}
