#pragma once
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
/// The season's boost: for a while, customers bring twice the experience.
class CupidBuff
{
public:
    static bool BuffActive() { NOT_BUILT("the season's boost"); return false; }
};
}
