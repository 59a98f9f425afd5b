// Keys, mouse and what the screen says about them, in the whole game.
#include "engine/ui/Interface.h"
#include "engine/ui/Panel.h"
#include "engine/visual/Camera.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/models/street/StoreSign.h"
#include "game/play/DayEndPanelHandler.h"
#include "game/play/Gate.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/Kitten.h"
#include "game/play/UIManager.h"
#include "game/play/hands/UIVirtualActionButton.h"
#include "game/store/ShopLaptop.h"
#include "tests/texts/Words.h"
#include "tests/world/TestWorld.h"

using namespace Marrowby;
using Engine::Key;
using testing::ElementsAre;

namespace
{
struct ControlsTest : testing::Test
{
    ControlsTest()
    {
        world.WaitForSplash();
        world.Advance(1);
    }
    template <class T> static T* Find() { return Engine::World::Current().Find<T>(); }
    // Brings the day to the point where Enter opens the panel that ends it.
    void EndTheDaysHours()
    {
        Find<Gate>()->ShopOpenClose(true, true);
        UIManager::Get().SkipShopHours(20);
        world.Advance(2);
    }

    TestWorld world;
};
}

TEST_F(ControlsTest, TheClickThatLocksTheMouseDoesNothingElse)
{
    const Gate* gate = world.WalkUpTo<Gate>();
    Engine::Input& input = Engine::Input::Current();
    // Both clicks are the same and the player stays where he is. So the second one, which opens
    // the gate, shows that the first could have done so too and was used up by locking the mouse.
    const auto click = [&] {
        input.PointerDown(Engine::kMouse, {960, 540});
        world.Advance(0.1);
        input.PointerUp(Engine::kMouse);
        world.Advance(0.1); };
    click();
    EXPECT_TRUE(input.IsMouseLocked());
    EXPECT_FALSE(gate->IsOpen());
    click();
    EXPECT_TRUE(gate->IsOpen());
}

TEST_F(ControlsTest, EnterEndsTheDayAndBeginsTheNextButNotFromBelowAPanel)
{
    UIManager& hub = UIManager::Get();
    EndTheDaysHours();
    world.Strike(Key::M, 0.5);
    ASSERT_TRUE(hub.hasSettingsOpened);
    world.Strike(Key::Escape, 0.5);
    hub.ShowSellRackPanel(10, LocalizationType::SellFurniture, "🗄️"); // leaves the HUD in sight
    world.Advance(0.5);
    world.Strike(Key::Enter, 0.5);
    // The hours are over by now, so only the rack panel can hold Enter back. The same key works
    // below, once Escape has closed that panel.
    EXPECT_FALSE(hub.dayEndPanelHandlerBasic->IsPanelActive());

    world.Strike(Key::Escape, 0.5);
    world.Strike(Key::Enter, 0.5);
    EXPECT_TRUE(hub.dayEndPanelHandlerBasic->IsPanelActive());
    // Opening the summary doesn't change the day yet; the next Enter, pressed in the summary,
    // takes the count from 1 to 2.
    EXPECT_EQ(Prefs::DayCount(), 1);
    world.Strike(Key::Enter, 2);
    EXPECT_EQ(Prefs::DayCount(), 2);
}

TEST_F(ControlsTest, TheActionButtonSaysWhatItWouldDo)
{
    const auto written = [] { return Engine::ShownTexts(Find<UIVirtualActionButton>()); };
    // At the start nothing is within reach, so the button shows neither key nor action.
    EXPECT_THAT(written(), ElementsAre());
    world.WalkUpTo<ShopLaptop>();
    EXPECT_THAT(written(), ElementsAre("E", "ActionUse"_text));
    world.WalkUpTo<Kitten>();
    EXPECT_THAT(written(), ElementsAre("E", "ActionPet"_text));
    Gate* gate = world.WalkUpTo<Gate>();
    world.Advance(5); // the toast has gone
    EXPECT_THAT(written(), ElementsAre("E", "ActionOpen"_text));
    gate->ShopOpenCloseClicked();
    world.WalkUpTo<Gate>();
    EXPECT_THAT(written(), ElementsAre("E", "ActionClose"_text));
    // The test doesn't walk him away from the gate after "ActionClose", so the button has to empty
    // because the hours are over.
    EndTheDaysHours();
    EXPECT_THAT(written(), ElementsAre());
}

TEST_F(ControlsTest, InTheFirstViewTheSignStandsBelowTheBalances)
{
    // Taken from the view right after the splash: walking or looking around first would move the
    // live camera and with it the projected point.
    const glm::vec3 top = Find<StoreSign>()->Owner()->Position() + glm::vec3(0, 0.68f, -0.18f); // of its logo
    const float height = Engine::Camera::Live()->WorldToScreen(top).y;
    Engine::WidgetOf(Find<HUDPanelManager>())->VisitShown([&](const Engine::Widget& part) {
        // Screen heights grow upwards here, so the lower edge of each pill has to lie above the
        // top of the logo.
        if (part.Look() == Engine::Surface::Pill) EXPECT_GT(part.Area().low.y, height); });
}
