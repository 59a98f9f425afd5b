#pragma once

namespace Marrowby
{
/// Adds icons: "zadoz happy", "zadoz blink", "zadoz talk", "zadoz worried", "ravo", "pointing hand", "guide drop" (points to the
/// right), "speech tail" and "speech tail urgent".
void AddTutorialDrawings();
}
