#include "game/arcade/arcade_scene.h"
#include "engine/core/NotBuilt.h"
#include "game/arcade/flyers/FlappyPlaneArcade.h"
#include "game/arcade/flyers/SantaFlightArcade.h"
#include "game/arcade/snake/ZodiacSnakeArcade.h"

namespace Marrowby
{
ArcadeGame* AddArcadeGame(Engine::Object& screen, ArcadeMachineType type)
{
    switch (type)
    {
    case ArcadeMachineType::SantaFlight: return screen.Add<SantaFlightArcade>();
    case ArcadeMachineType::FlappyPlane: return screen.Add<FlappyPlaneArcade>();
    case ArcadeMachineType::ZodiacSnake: return screen.Add<ZodiacSnakeArcade>();

    case ArcadeMachineType::LovePop: break;
    }
    NOT_BUILT("the game of this arcade machine");
    return screen.Add<ArcadeGame>(ArcadeGame::Manner{"ArcadeTapToFly", "ArcadeSpaceToFly"});
}
}
