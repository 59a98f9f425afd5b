#pragma once
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include <algorithm>
#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

namespace Engine
{
/// Keeps a listener of an event: when this goes, so does the listener. It may outlive the event.
class Subscription
{
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<bool> listening) : _listening(std::move(listening)) {}
    Subscription(Subscription&&) noexcept = default;
    Subscription& operator=(Subscription&& other) noexcept
    {
        if (this != &other)
        {
            End();
            _listening = std::move(other._listening);
        }
        return *this;
    }
    ~Subscription() { End(); }
    void End()
    {
        if (_listening) *_listening = false;
        _listening.reset();
    }
    explicit operator bool() const { return _listening && *_listening; }

private:
    std::shared_ptr<bool> _listening;
};

/// An event whose listeners answer: raising it gives the answer of the last one, or a default value when nobody listens.
///
/// Listeners are called in the order of adding; one added twice is called twice. Raising works on the list as it was when the
/// raise began, less those whose owner has died since. An error in one listener is logged and ends that listener only.
template <class Result, class... Args> class ResultEvent
{
public:
    ResultEvent() = default;
    ResultEvent(const ResultEvent&) = delete;

    /// Listens until the subscription ends.
    [[nodiscard]] Subscription Add(std::function<Result(Args...)> call)
    {
        auto listening = std::make_shared<bool>(true);
        Edit().push_back({std::move(call), listening, 0, 0, {}});
        return Subscription(std::move(listening));
    }

    /// Listens until `owner` (a component or object) dies or removes the operation.
    template <class T, class U> void Add(T* owner, Result (U::*operation)(Args...))
    {
        Edit().push_back({[owner, operation](Args... args) -> Result { return (owner->*operation)(std::forward<Args>(args)...); }, nullptr,
                          owner->Slot(), Tracked::GenerationOf(owner->Slot()), IdentityOf(operation)});
    }

    /// Takes out the entry that was added last; does nothing when there is none.
    template <class T, class U> void Remove(T* owner, Result (U::*operation)(Args...))
    {
        if (!_listeners) return;
        const Identity identity = IdentityOf(operation);
        List& list = Edit();
        const auto last = std::find_if(list.rbegin(), list.rend(), [&](const Listener& l) {
            return !l.listening && l.slot == owner->Slot() && l.identity == identity; });
        if (last != list.rend()) list.erase(std::next(last).base());
    }

    Result Raise(Args... args) const
    {
        const std::shared_ptr<const List> list = _listeners; // a listener may add, remove or destroy the event's owner
        if constexpr (std::is_void_v<Result>) CallEach(list, [&](const Listener& l) { l.call(args...); });
        else
        {
            Result result{};
            CallEach(list, [&](const Listener& l) { result = l.call(args...); });
            return result;
        }
    }

private:
    using Identity = std::array<char, 2 * sizeof(void*)>;
    struct Listener
    {
        std::function<Result(Args...)> call;
        std::shared_ptr<bool> listening; // of a subscription
        uint32_t slot, generation;       // of an owner
        Identity identity;
        bool IsAlive() const { return listening ? *listening : Tracked::IsAlive(slot, generation); }
    };
    using List = std::vector<Listener>;

    template <class M> static Identity IdentityOf(M operation)
    {
        Identity identity{};
        static_assert(sizeof(operation) <= sizeof(identity));
        std::memcpy(identity.data(), &operation, sizeof(operation));
        return identity;
    }

    /// The list to change: a copy while somebody raises the event.
    List& Edit()
    {
        if (!_listeners) _listeners = std::make_shared<List>();
        else if (_listeners.use_count() > 1) _listeners = std::make_shared<List>(*_listeners);
        std::erase_if(*_listeners, [](const Listener& l) { return !l.IsAlive(); });
        return *_listeners;
    }

    template <class F> static void CallEach(const std::shared_ptr<const List>& list, F&& call)
    {
        if (list) for (const Listener& l : *list) if (l.IsAlive()) Guard("A listener", [&] { call(l); });
    }

    std::shared_ptr<List> _listeners;
};

template <class... Args> using Event = ResultEvent<void, Args...>;
}
