/*
 * Checks in one running world that the HUD changes from keys to touch: the menu grows from at most
 * 60 to at least 104, and the letter M gives way to the jump label.
 */
#include "game/play/HUDPanelManager.h"
#include "game/play/UIManager.h"
#include "tests/texts/Words.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
using testing::AllOf;
using testing::Contains;
using testing::Not;

TEST(HudIconTest, KeysGetSmallIconsWithTheirNamesAndAFingerGetsLargeButtons)
{
    TestWorld world;
    world.WaitForSplash();
    const auto heightOfMenu = [] { return UIManager::Get().HUDPanelManager->MenuArea().Size().y; };
    EXPECT_LE(heightOfMenu(), 60);
    EXPECT_THAT(Engine::ShownTexts(), AllOf(Contains("M"), Not(Contains("ButtonJump"_text))));

    // This single touch causes the change.
    world.Touch(world.At() + glm::vec3(0, 1.6f, 3));
    world.Advance(0.2);
    EXPECT_GE(heightOfMenu(), 104);
    EXPECT_THAT(Engine::ShownTexts(), AllOf(Contains("ButtonJump"_text), Not(Contains("M"))));
}
}
