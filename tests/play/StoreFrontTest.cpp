// The gate, the laptop's table and the kitten, pressed as players press them.
#include "engine/Application.h"
#include "engine/audio/Audio.h"
#include "engine/audio/Sound.h"
#include "engine/physics/Collider.h"
#include "engine/visual/Camera.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/types/Places.h"
#include "game/guide/FirstDay.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/play/DayEndPanelHandler.h"
#include "game/play/Gate.h"
#include "game/play/Kitten.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/scene/GameScene.h"
#include "game/store/ShopLaptop.h"
#include "game/store/ShopManager.h"

using namespace Marrowby;
using Engine::Key;

namespace
{
// Members are initialised in the order they are declared, so the application exists before the
// reference to the current input is taken. hub and gate stay null until Begin has loaded a scene.
struct StoreFrontTest : testing::Test
{
    // The first day is marked as done before the scene is loaded, because the scene is built from
    // what is stored by then. Preferences that a test wants the game to start with have to be set
    // before this call as well.
    void Begin(double seconds = 3)
    {
        FirstDay::MarkAsDone();
        Engine::World::Current().LoadScene(BuildGameScene);
        app.Advance(seconds);
        hub = &UIManager::Get();
        gate = ShopManager::Get().shopGate.Get();
    }

    void Hold(Key key, double seconds)
    {
        input.Press(key);
        app.Advance(seconds);
        input.Release(key);
        app.Advance(0.1);
    }

    /// A finger on a point of the scene.
    void Touch(const glm::vec3& point, double seconds)
    {
        // The point is turned into a pixel once, when the finger goes down. If the view turns
        // during the touch, the finger stays on the old pixel.
        input.PointerDown(0, glm::vec2(Engine::Camera::Live()->WorldToScreen(point)));
        app.Advance(seconds);
        input.PointerUp(0);
        app.Advance(0.1);
    }

    static constexpr glm::vec3 kSign{-0.25f, 2.4f, 6.2f};
    Engine::Application app;
    Engine::Input& input = Engine::Input::Current();
    UIManager* hub = nullptr;
    Gate* gate = nullptr;
};
}

TEST_F(StoreFrontTest, ThePlayerWalksUpAndOpensTheStoreByKeyOrByFinger)
{
    Begin(9); // the splash is over
    Hold(Key::E, 0.1);
    EXPECT_FALSE(gate->IsOpen()); // too far away
    Hold(Key::W, 0.8);
    Hold(Key::E, 0.1);
    EXPECT_TRUE(gate->IsOpen());
    EXPECT_TRUE(hub->hasShopOpened);
    EXPECT_TRUE(ShopManager::Get().shopOpen);
    app.Advance(0.6);
    // The gate opened during the hold of 0.1 s, and 0.7 s have passed since its end, so the clock
    // has run for at most 0.8 s.
    EXPECT_EQ(hub->RemainingDayTime(), 719);

    gate->ShopOpenClose(false, true);
    app.Frame(0.02);
    // The rows share one gate and depend on their order: a touch of 0.6 s is too long to count as
    // a tap and must leave the gate closed, so that the tap of 0.3 s can be seen to open it.
    const struct { double seconds; bool opens; } rows[] = {{0.6, false}, {0.3, true}};
    for (const auto& row : rows)
    {
        Touch(kSign, row.seconds);
        EXPECT_EQ(gate->IsOpen(), row.opens) << row.seconds;
    }
}

TEST_F(StoreFrontTest, AFingerOpensTheGateFromWithinTheStoreToo)
{
    Begin(9);
    // This is the floor at (-0.25, 0, 8.7), 2.5 m behind the sign. The half turn makes the player
    // face back towards the gate.
    hub->PlayerTransform()->SetPose(kSign + glm::vec3(0, -kSign.y, 2.5f), Engine::FromEuler({0, 180, 0}));
    app.Advance(0.5);
    Touch(kSign, 0.1);
    EXPECT_TRUE(gate->IsOpen());
}

TEST_F(StoreFrontTest, ALookThroughTheClosedGateMeansItButNotWhenItFallsOnThePavement)
{
    Begin(9);
    auto& view = *hub->PlayerTransform()->Get<FirstPersonController>();
    // The second pitch is the angle from the eyes, 1.68 m up, down to the ground at z 5, which
    // lies beyond the gate. From z 8 that is atan2(1.68, 3), about 29 degrees. The line of sight
    // crosses the gate in both cases, but just the level look may count as aiming at it.
    for (const float from : {6.8f, 8.0f, 9.5f})
        for (const auto& [pitch, isMeant] : {std::pair(0.0f, true), {glm::degrees(std::atan2(1.68f, from - 5)), false}})
        {
            hub->PlayerTransform()->SetPose({0.3f, 0, from}, Engine::FromEuler({0, 180, 0}));
            view.SetLookPitch(pitch);
            app.Advance(0.3);
            EXPECT_EQ(gate->IsAimedAt(), isMeant) << from << " " << pitch;
        }
}

TEST_F(StoreFrontTest, ATapBesideTheReticleTurnsTheViewToWhatIsInReach)
{
    Begin(9);
    // The first row is a plain tap within reach. The second is the same tap dragged by 150 pixels,
    // and the third is a tap from 6 m, too far away to turn the view.
    const struct { float distance; glm::vec2 dragged; bool turns; } rows[] = {{3, {0, 0}, true}, {3, {150, 0}, false}, {6, {0, 0}, false}};
    for (const auto& row : rows)
    {
        hub->PlayerTransform()->SetPose(kSign - glm::vec3(0, kSign.y, row.distance), Engine::FromEuler({0, 35, 0}));
        app.Advance(0.5);
        ASSERT_FALSE(gate->IsAimedAt());
        const glm::vec2 at(Engine::Camera::Live()->WorldToScreen(kSign));
        input.PointerDown(0, at);
        // The frame between pressing and moving lets the game see the finger at its first place,
        // so that the later position counts as a drag.
        app.Frame(0.02);
        input.PointerMove(0, at + row.dragged);
        input.PointerUp(0);
        app.Advance(0.5);
        EXPECT_EQ(gate->IsAimedAt(), row.turns) << row.distance << " " << row.dragged.x;
        EXPECT_FALSE(gate->IsOpen());
    }
}

TEST_F(StoreFrontTest, TheGateStaysClosedBetweenTheEndOfADayAndTheNext)
{
    Begin(9);
    gate->ShopOpenClose(true, true);
    hub->SkipShopHours(20);
    app.Advance(1);
    EXPECT_TRUE(hub->dayEnded);
    EXPECT_FALSE(gate->IsOpen());
    gate->ShopOpenCloseClicked();
    EXPECT_FALSE(gate->IsOpen());
    gate->BaseInteract(true); // in view
    EXPECT_FALSE(InteractionSystem::Get().isPositiveInteraction);
    hub->ResetNewDayProperties();
    hub->StartNewDay();
    // BaseInteract isn't called again, so the new day itself has to refresh the answer for a gate
    // that was already in view.
    EXPECT_TRUE(InteractionSystem::Get().isPositiveInteraction);
    gate->ShopOpenCloseClicked();
    EXPECT_TRUE(gate->IsOpen());
}

TEST_F(StoreFrontTest, NobodyWalksBehindAPanel)
{
    Begin();
    hub->dayEndPanelHandlerBasic->DayCompleted();
    app.Advance(0.3);
    const glm::vec3 before = hub->PlayerTransform()->Position();
    Hold(Key::W, 0.5);
    EXPECT_EQ(hub->PlayerTransform()->Position(), before);
}

TEST_F(StoreFrontTest, AStoreThatWasLeftOpenIsOpenAgain)
{
    for (const bool isOpen : {true, false})
    {
        Prefs::SetRemainingDayTime(300);
        Prefs::SetShopIsOpened(isOpen);
        Begin(3);
        EXPECT_EQ(gate->IsOpen(), isOpen);
        EXPECT_EQ(hub->RemainingDayTime(), 300); // the clock waits for the splash
        app.Advance(6);
        EXPECT_EQ(hub->RemainingDayTime() < 300, isOpen);
        // The scene is torn down so that the next round loads from the preferences alone. hub and
        // gate point to destroyed objects from here until Begin sets them again.
        hub->Owner()->Parent()->DestroyImmediate();
    }
}

TEST_F(StoreFrontTest, CustomersPayForPettingTheKittenAndThePlayerDoesNot)
{
    Begin();
    auto* kitten = Engine::World::Current().Find<Kitten>();
    const struct { bool isPlayer; float cash; } rows[] = {{true, 40}, {false, 45}};
    for (const auto& row : rows)
    {
        kitten->Pet(row.isPlayer);
        // The second request comes while the first petting is still going on and must be ignored.
        // If it counted, the player's row would end at 45 instead of 40.
        kitten->TriggerCustomerPet(); // one at a time
        app.Advance(2.9);
        EXPECT_EQ(Prefs::UserCash(), 40);
        app.Advance(0.2);
        EXPECT_EQ(Prefs::UserCash(), row.cash);
    }
}

TEST_F(StoreFrontTest, TheKittenPurrsNoLouderThanThePlayerWantsEffectsToBe)
{
    Prefs::SetSoundVolLevel(0.25f);
    Begin(9); // the splash is over
    // No sound can be heard at -1, so the test also fails if the purr isn't played at all.
    float volume = -1;
    const Engine::Subscription listening = Engine::Audio::Current().onPlayed.Add([&](const Engine::Sound& sound, float heard) {
        if (sound.name == "Kitten_Purr") volume = heard; });
    Engine::World::Current().Find<Kitten>()->Pet(true);
    EXPECT_EQ(volume, 0.25f);
}

TEST_F(StoreFrontTest, TheLaptopHasTheLargestTableUpToTheSixthAndRoomAroundIt)
{
    // The shown index is the smaller of the number of tables and six, less one: 3 tables show
    // index 2, and 8 show index 5.
    for (const auto& [tables, shown] : {std::pair(1, 0), {3, 2}, {8, 5}})
    {
        auto table = std::make_unique<Engine::Object>();
        // The half width is 1 and the half depth 0.5. A point at x 1.6 is still inside the safe
        // area and one at 1.8 is not, so the margin lies between 0.6 and 0.8. The height of 9
        // shows that y doesn't count.
        table->Add<Engine::BoxCollider>(glm::vec3(2, 1, 1));
        std::vector<Engine::Object*> models;
        for (int i = 0; i < tables; ++i) models.push_back(table->AddChild());
        auto* laptop = table->Add<ShopLaptop>(models);
        Engine::World::Current().Attach(std::move(table));
        laptop->SetLevel(1);
        for (int i = 0; i < tables; ++i) EXPECT_EQ(models[size_t(i)]->IsActive(), i == shown) << tables << " " << i;
        EXPECT_TRUE(laptop->IsPointWithinSafeArea({1.6f, 9, 0}));
        EXPECT_FALSE(laptop->IsPointWithinSafeArea({1.8f, 0, 0}));
        EXPECT_FALSE(laptop->IsPointWithinSafeArea({0, 0, 1.3f}));
    }
}
