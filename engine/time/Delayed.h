#pragma once
#include "engine/core/Ref.h"
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{
class Component;

/// Calls that components asked for after some scaled time (Component::Delay).
class DelayedCalls
{
public:
    void Add(Component* owner, std::string_view name, double seconds, double every, std::function<void()> call);
    void Cancel(const Component* owner, std::string_view name); ///< an empty name: all of the owner
    bool IsWaiting(const Component* owner, std::string_view name) const;
    void Frame();

private:
    struct Call
    {
        Ref<Component> owner;
        std::string name;
        double due, every; // every: 0 for a single call
        uint64_t order;
        std::function<void()> call;
    };
    std::vector<Call> _calls; // unsorted: few wait at a time
    double _next = 1e300;     // the earliest that is due
    uint64_t _order = 0;
};
}
