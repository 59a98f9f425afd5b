/*
 * Measures where the parts of the HUD lie, so that none covers what the player has to read. The
 * fixture fills the HUD with a long balance, an awaited delivery and a speaking assistant; the
 * tests then point the arrow, show a toast or open a panel, let time pass and compare areas. Some
 * repeat this on several screen sizes. The search for a free place is also tested alone, with
 * plain rectangles.
 */
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/guide/Assistant.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/ToastPanel.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/NextDeliveryPopUp.h"
#include "game/ordering/OrderSystem.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/UIManager.h"
#include "tests/guide/Tasks.h"

namespace Marrowby
{
namespace
{
/// A rich store that waits for a delivery, while Zadoz has something to say.
class HudPlacesTest : public testing::Test
{
protected:
    HudPlacesTest()
    {
        world.WaitForSplash();
        ReachLevel(world, 3);
        // Six digits and cents make the balance wide, which leaves the other parts less room.
        UIManager::Get().HUDPanelManager->AddUpdate_CashCount(123456.75f, false);
        const OrderItem order[] = {{int(ItemType::Flour), 9, OrderType::Product}};
        OrderSystem::Get().OrderItems(order);
        AlertSystem::Get().ShowUrgentZadozAlert(LocalizationType::Onboarding34);
        world.Advance(2);
    }
    // The screen size isn't part of the world, so it is set back for the tests that follow.
    ~HudPlacesTest() override { Engine::Screen::SetSize(kScreens[0]); }

    template <class Part> static Engine::Widget& Hud() { return *Engine::WidgetOf(Engine::World::Current().Find<Part>()); }
    // Clamping gives the nearest point of the area, so a point inside has distance 0. From (0, 10)
    // to an area from (30, 0) to (100, 20) that point is (30, 10) and the distance 30.
    static float Distance(const glm::vec2& at, const Engine::Rect& area) { return glm::distance(at, glm::clamp(at, area.low, area.high)); }

    // Wide, very wide and nearly square. The first is the one that the destructor restores.
    static constexpr glm::ivec2 kScreens[] = {{1280, 720}, {2340, 1080}, {1024, 768}};
    TestWorld world;
};

TEST(NearestFreePlaceTest, ItLeavesWhatIsTakenByTheShortestWayThatStaysInTheRoom)
{
    // A place needs 50 units around it. From (280, 950) the shortest way out of the corner is to
    // the right, to 300 + 50 = 350. From (20, 900) the left side would be nearest but lies outside
    // the room, so it goes to 749, just under 800 - 50. With the second area in the way too, it
    // also moves right to 100 + 50 = 150. If the whole room is taken, the wanted place stays.
    const Engine::Rect room{{0, 0}, {1000, 1000}}, corner{{0, 800}, {300, 1000}}, below{{0, 600}, {100, 790}};
    const struct { glm::vec2 wanted; std::vector<Engine::Rect> taken; glm::vec2 found; } rows[] = {
        {{500, 900}, {corner}, {500, 900}},
        {{280, 950}, {corner}, {350, 950}},
        {{20, 900}, {corner}, {20, 749}},          // not out of the room
        {{20, 900}, {corner, below}, {150, 749}},  // nor onto the next
        {{20, 900}, {room}, {20, 900}}};
    for (const auto& row : rows) EXPECT_EQ(NearestFreePlace(row.wanted, 50, room, row.taken), row.found) << row.wanted.x;
}

TEST_F(HudPlacesTest, TheArrowAtTheEdgeLiesOnNoTextNorUnderZadozWhereverItPoints)
{
    ScreenArrowHandler& handler = *AlertSystem::Get().screenArrowHandler;
    const auto& arrow = static_cast<const Engine::Widget&>(*handler.Owner()->Child(0));
    Engine::Object* target = Engine::World::Current().Create("Target");
    for (const glm::ivec2 size : kScreens)
    {
        Engine::Screen::SetSize(size);
        for (float degrees = 0; degrees < 360; degrees += 15)
        {
            // In the camera's own axes: 20 units to the side and 2 along the third, which is far
            // off the middle of the view. So the arrow has to point from the edge, in 24
            // directions for each screen.
            const glm::vec3 way{20 * std::cos(glm::radians(degrees)), 20 * std::sin(glm::radians(degrees)), 2};
            target->SetPosition(Engine::Camera::Live()->Owner()->ToWorld(way));
            handler.PointTowards(target);
            world.Advance(0.4);
            // A hidden arrow would make the distances below meaningless, so the test ends here
            // without one.
            ASSERT_TRUE(arrow.IsActiveInHierarchy());
            Hud<HUDPanelManager>().ParentWidget()->VisitShown([&](Engine::Widget& part) {
                const auto* text = dynamic_cast<Engine::Text*>(&part);
                // Texts without height take no room and have nothing to cover.
                if (!text || text->Area().Size().y == 0) return;
                EXPECT_GT(Distance(arrow.Centre(), text->Area()), 55) << text->Shown() << " at " << degrees << " on " << size.x; });
            // Found by its position among the children, so a change in the order of the
            // assistant's parts has to be followed here.
            const auto& face = static_cast<const Engine::Widget&>(*Hud<Assistant>().Child(0)->Child(1));
            EXPECT_GT(Distance(arrow.Centre(), face.Area()), 55) << degrees << " on " << size.x;
        }
    }
}

TEST_F(HudPlacesTest, AToastLeavesTheBalancesInSight)
{
    for (const glm::ivec2 size : kScreens)
    {
        Engine::Screen::SetSize(size);
        UIManager::Get().ShowWarning(LocalizationType::NotEnoughEnergy);
        world.Advance(1);
        // The area of the frame around the text, which is larger than the words and is what would
        // hide the balances.
        const Engine::Rect toast = Engine::World::Current().Find<ToastPanel>()->ToastText->ParentWidget()->Area();
        EXPECT_GT(toast.low.x, UIManager::Get().HUDPanelManager->BalancesArea().high.x) << size.x;
        EXPECT_LT(toast.high.x, Engine::Screen::Units().x) << size.x;
    }
}

TEST_F(HudPlacesTest, ACardLeavesTheBalancesButNotTheHalvesOfWhatStandsBelowThem)
{
    // Makes sure that something is taken before the panel opens; otherwise the empty list at the
    // end would prove nothing.
    ASSERT_THAT(TakenPlaces(Hud<Assistant>()), testing::Not(testing::IsEmpty()));
    UIManager::Get().ShowSellRackPanel(120, LocalizationType::SellSelfCheckout, "📦");
    world.Advance(0.5);
    EXPECT_EQ(Hud<HUDPanelManager>().Alpha(), 1);
    // The delivery notice fades out as a whole instead of being half covered, and what has faded
    // no longer counts as taken, so the assistant is free to use the room.
    EXPECT_EQ(Hud<NextDeliveryPopUp>().Alpha(), 0);
    EXPECT_THAT(TakenPlaces(Hud<Assistant>()), testing::IsEmpty());
}

TEST_F(HudPlacesTest, TheIconsOfTheRowHaveTheirPlacesWhicheverComesFirst)
{
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    Engine::Widget* season = Hud<HUDButtonHolder>().Put(Engine::Icon{.icon = "🎄"});
    Engine::Widget* tree = Hud<HUDButtonHolder>().Put(Engine::Icon{.icon = "🌳"});
    // The season's icon is added first and yet has to end up to the right of the tree: the place
    // given here decides, not the order of the calls.
    holder.AddButtonToHorizontalGrid(season, HudRowPlace::Season);
    holder.AddButtonToHorizontalGrid(tree, HudRowPlace::RewardsTree);
    EXPECT_LT(tree->Centre().x, season->Centre().x);
}
}
}
