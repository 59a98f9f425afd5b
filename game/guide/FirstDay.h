// What keeps a new player from being held up: steps that are needless, and a crate for who has nothing to sell.
#pragma once
#include "game/foundation/types/AlertName.h"

namespace Marrowby::FirstDay
{
/// The store shows that there is nothing left to do in that step, given that those before it are done.
bool IsWorkDone(AlertName name);

int CratesGiven();
void GiveCrate(); ///< of apples, before the entrance
/// The tutorial goes on, but there is nothing to sell, and the player can't order a box yet or can't pay it. One more comes when he
/// has sold the first.
bool NeedsAnotherCrate();

/// Writes the marks of a player who has agreed, seen the story and done every step of the main list. Tests and measurements call it
/// before the scene is loaded.
void MarkAsDone();
}
