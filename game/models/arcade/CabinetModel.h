#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
enum class ArcadeMachineType : int32_t;

struct CabinetLook
{
    const char* emoji;
    Colour body, trim, accent;
    struct { Colour above, below, disc; } sky = {}; ///< behind the moving things on the screen
};
const CabinetLook& LookOf(ArcadeMachineType kind);

/// Its front faces +z. In the child "Body" everything is as the player sees it: x is right and the front faces -z. There, "Field" is the
/// middle of the screen, "Button" or "Stick" moves with the player's keys, and coins fall into "Slot".
Engine::Tree BuildCabinet(ArcadeMachineType kind);
Engine::Tree BuildBackdrop(ArcadeMachineType kind); ///< behind the moving things on the screen
Solids Invitation(ArcadeMachineType kind, int highScore, float cost); ///< in front of them, to be seen from afar

namespace ArcadePlaces
{
constexpr glm::vec2 kScreen{0.68f, 0.51f};
constexpr float kScreenHeight = 1.335f;
constexpr float kHidden = 0.42f;            ///< this far from the middle, something 9 cm wide is behind the frame
constexpr glm::vec3 kEye{0, 1.292f, 1.1f};  ///< looks straight at the machine
constexpr float kNarrowest = 1.7f;          ///< aspect ratio with room for buttons at the sides; below it, all is smaller
float EyeField(float screenShape);          ///< vertical, in degrees
}
}
