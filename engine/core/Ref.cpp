/*
 * Hands out slots to tracked things, the last freed one first, and raises a slot's generation on
 * death so that older references to it no longer match.
 */
#include "engine/core/Ref.h"

namespace Engine
{
std::vector<uint32_t> Tracked::s_generations{1};
std::vector<uint32_t> Tracked::s_free;

Tracked::Tracked()
{
    if (s_free.empty())
    {
        _slot = uint32_t(s_generations.size());
        s_generations.push_back(1);
    }
    else
    {
        _slot = s_free.back();
        s_free.pop_back();
    }
}

Tracked::~Tracked()
{
    ++s_generations[_slot];
    s_free.push_back(_slot);
}
}
