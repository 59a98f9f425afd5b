/*
 * Holds calls until their scaled time comes and then runs them by due time, equal ones in the
 * order they were added. Frame returns at once while the clock is before _next, so _next may be
 * too early but never too late.
 */
#include "engine/time/Delayed.h"
#include "engine/core/Log.h"
#include "engine/objects/Component.h"
#include "engine/time/Time.h"
#include <algorithm>

namespace Engine
{
void DelayedCalls::Add(Component* owner, std::string_view name, double seconds, double every, std::function<void()> call)
{
    const double due = Time::Now() + seconds;
    _calls.push_back({owner, std::string(name), due, every, _order++, std::move(call)});
    _next = std::min(_next, due);
}

void DelayedCalls::Cancel(const Component* owner, std::string_view name)
{
    // _next stays as it is: at worst Frame makes one idle pass and works it out anew.
    std::erase_if(_calls, [&](const Call& c) { return c.owner == owner && (name.empty() || c.name == name); });
}

bool DelayedCalls::IsWaiting(const Component* owner, std::string_view name) const
{
    return std::ranges::any_of(_calls, [&](const Call& c) { return c.owner == owner && c.name == name; });
}

void DelayedCalls::Frame()
{
    const double now = Time::Now() + Time::kSlack;
    if (now < _next) return;
    std::erase_if(_calls, [](const Call& c) { return !c.owner; });

    std::vector<std::pair<double, uint64_t>> due; // a call may add and cancel others
    for (const Call& c : _calls) if (c.due <= now) due.push_back({c.due, c.order});
    std::ranges::sort(due);
    for (const auto& [_, order] : due)
    {
        // Looked up by number, since earlier calls may have moved or cancelled it.
        const auto found = std::ranges::find(_calls, order, &Call::order);
        if (found == _calls.end() || !found->owner) continue;
        // A copy, because the call may change _calls while it runs.
        std::function<void()> call = found->call;
        // With every = 1 and due = 10, a frame at 10.02 sets 11, but one at 15.3 sets 15.3.
        if (found->every > 0) found->due = std::max(found->due + found->every, now); // keeps time, but missed calls aren't made up for
        else _calls.erase(found);
        Guard("A delayed call", call);
    }

    _next = 1e300;
    for (const Call& c : _calls) _next = std::min(_next, c.due);
}
}
