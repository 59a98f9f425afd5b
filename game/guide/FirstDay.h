// Keeps new players from getting stuck: skips needless steps, and gives a crate to those who have nothing to sell.
#pragma once
#include "game/foundation/types/AlertName.h"

namespace Marrowby::FirstDay
{
/// Whether the store shows that the step is already done, given that those before it are.
bool IsWorkDone(AlertName name);

int CratesGiven();
void GiveCrate(); ///< of apples, in front of the entrance
/// The tutorial is still running, but there is nothing to sell, and the player can't order or afford a box yet. Another crate is due when
/// the first is sold.
bool NeedsAnotherCrate();

/// Stores the marks of a player who has accepted the privacy policy, seen the story and done every step of the main list. Tests and
/// measurements call it before the scene is loaded.
void MarkAsDone();
}
