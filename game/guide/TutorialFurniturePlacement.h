#pragma once

namespace Marrowby::TutorialFurniturePlacement
{
/// Whether the rack in the player's hands may be set down, and would stand in the place that the tutorial has marked for it.
bool IsHeldRackInPlace();
}
