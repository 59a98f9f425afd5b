/*
 * Lists the enabled virtual cameras in the order they were raised and finds the highest.
 */
#include "engine/camera/VirtualCamera.h"
#include <algorithm>

namespace Engine
{
namespace
{
std::vector<VirtualCamera*> s_enabled; // the last one raised comes last
}

void VirtualCamera::OnEnable() { s_enabled.push_back(this); }
void VirtualCamera::OnDisable() { std::erase(s_enabled, this); }

void VirtualCamera::SetPriority(int priority)
{
    const bool rises = priority > std::exchange(_priority, priority);
    // A disabled camera isn't in the list and must not enter it here.
    if (rises && std::erase(s_enabled, this)) s_enabled.push_back(this);
}

VirtualCamera* VirtualCamera::Highest()
{
    const auto lower = [](const VirtualCamera* a, const VirtualCamera* b) { return a->_priority < b->_priority; };
    // The first of equals wins, so searching backwards favours the last raised.
    const auto highest = std::max_element(s_enabled.rbegin(), s_enabled.rend(), lower);
    return highest == s_enabled.rend() ? nullptr : *highest;
}
}
