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

/// Its front looks towards +z. In the child "Body" all is as the player sees it: x is right, the front towards -z. There "Field" is the
/// middle of the screen, "Button" or "Stick" moves with the player's keys, coins fall into "Slot".
Engine::Tree BuildCabinet(ArcadeMachineType kind);
Engine::Tree BuildBackdrop(ArcadeMachineType kind); ///< behind the moving things on the screen
Solids Invitation(ArcadeMachineType kind, int highScore, float cost); ///< before them, for who looks from afar

namespace ArcadePlaces
{
constexpr glm::vec2 kScreen{0.68f, 0.51f};
constexpr float kScreenHeight = 1.335f;
constexpr float kHidden = 0.42f;            ///< so far from the middle, what is 9 cm wide is behind the frame
constexpr glm::vec3 kEye{0, 1.292f, 1.1f};  ///< looks at the machine, level
constexpr float kNarrowest = 1.7f;          ///< picture with room for buttons beside the screen: else all is smaller
float EyeField(float screenShape);          ///< vertical, in degrees
}
}
