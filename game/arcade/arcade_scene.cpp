#include "game/arcade/arcade_scene.h"
#include "engine/core/NotBuilt.h"
#include "game/arcade/ArcadeGame.h"

namespace Marrowby
{
ArcadeGame* AddArcadeGame(Engine::Object& screen, ArcadeMachineType type)
{
    switch (type)
    {
    case ArcadeMachineType::SantaFlight:
    case ArcadeMachineType::FlappyPlane:
    case ArcadeMachineType::ZodiacSnake: break;

    case ArcadeMachineType::LovePop: break;
    }
    NOT_BUILT("the game of this arcade machine");
    return screen.Add<ArcadeGame>(ArcadeGame::Manner{"ArcadeTapToFly", "ArcadeSpaceToFly"});
}
}
