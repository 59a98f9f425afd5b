#include "game/foundation/Static.h"

namespace Marrowby
{
namespace
{
Detail::StaticBase* s_first = nullptr; // set before any static value is made
}

Detail::StaticBase::StaticBase() : _next(std::exchange(s_first, this)) {}

void ResetStatics()
{
    for (Detail::StaticBase* s = s_first; s; s = s->_next) s->Reset();
}
}
