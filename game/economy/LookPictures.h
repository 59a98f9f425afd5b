#pragma once
#include "game/economy/StoreLooks.h"

namespace Marrowby
{
/// The icon of an option: a piece of the sign, or a pale model of the store on which only that surface is covered.
std::string LookIcon(const LookOption& option);
}
