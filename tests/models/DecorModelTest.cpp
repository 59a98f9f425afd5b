/*
 * Builds decorations and checks their size, the side they rest on and their motion. Two tests
 * place them in an Application, whose time they advance; the one between reads only the economy
 * content.
 */
#include "engine/Application.h"
#include "engine/visual/ModelBounds.h"
#include "game/economy/EconomyContent.h"
#include "game/foundation/types/Places.h"
#include "game/models/goods/DecorModel.h"
#include "game/models/goods/DecorMotion.h"

namespace Marrowby
{
TEST(DecorModelTest, EveryDecorationKeepsToItsGroundOrWallAndPassesTheDoorAlsoWhileItMoves)
{
    constexpr float kSlack = 0.04f; // the bounds of a tilted round solid are larger than it is
    Engine::Application app;
    for (const DecorType type : Engine::ValuesOf<DecorType>())
    {
        if (type == DecorType::None) continue;
        SCOPED_TRACE(Engine::NameOf(type));
        Engine::Object* decor = Engine::World::Current().Attach(BuildDecor(type));
        // Moving decorations change their bounds, so they are measured six times, 0.45 seconds
        // apart.
        for (int moment = 0; moment < 6; ++moment)
        {
            const Engine::Bounds bounds = Engine::LocalBoundsOf(*decor);
            // A wall piece has its back at z 0 and reaches towards smaller z; a ground piece
            // stands on y 0.
            EXPECT_NEAR(PlaceOf(type) == DecorPlace::Wall ? bounds.high.z : bounds.low.y, 0, kSlack);
            EXPECT_GT(bounds.Size().x, 0.3f);
            EXPECT_LT(bounds.Size().x, Places::kDoorway.Width());
            EXPECT_LT(bounds.Size().y, Places::kDoorTop);
            app.Advance(0.45);
        }
        decor->DestroyImmediate();
    }
}

TEST(DecorModelTest, AKindOfBoxHoldsDecorationsForTheGroundOrForAWallButNeverBoth)
{
    std::map<DecorBoxType, DecorPlace> places;
    const EconomyContent content = EconomyContent::Load();
    // The first decoration of a box sets its place, since try_emplace keeps an existing entry;
    // later ones are compared with it.
    for (const Decor& decor : content.shop.decors)
        EXPECT_EQ(PlaceOf(decor.decorType), places.try_emplace(decor.decorBoxType, PlaceOf(decor.decorType)).first->second) << decor.name;
    EXPECT_EQ(places.at(DecorBoxType::MSP_WallDecorBox), DecorPlace::Wall);
    EXPECT_EQ(places.at(DecorBoxType::MSP_GroundDecorBox), DecorPlace::Ground);
}

TEST(DecorModelTest, TheWavyManStandsStillWhileHisMotionIsDisabledAndGoesOnWithoutAJump)
{
    Engine::Application app;
    Engine::Object* man = Engine::World::Current().Attach(BuildDecor(DecorType::MSP_Wavy_Man));
    const Engine::Object* head = man->GetAllInChildren<Engine::Model>().back()->Owner();
    app.Advance(0.5);
    const glm::vec3 stopped = head->Position();

    man->Get<DecorMotion>()->SetEnabled(false);
    app.Advance(0.8);
    EXPECT_EQ(head->Position(), stopped);

    man->Get<DecorMotion>()->SetEnabled(true);
    // A single short frame: had the motion counted the 0.8 seconds of standing still, the head
    // would jump here.
    app.Frame(0.005);
    EXPECT_LT(glm::distance(head->Position(), stopped), 0.02f);
    app.Advance(0.8);
    EXPECT_GT(glm::distance(head->Position(), stopped), 0.05f);
}
}
