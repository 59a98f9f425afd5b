#pragma once

namespace Marrowby::TutorialFurniturePlacement
{
/// The rack in the player's hands may be set down, and would stand within the place that the tutorial has marked for it.
bool IsHeldRackInPlace();
}
