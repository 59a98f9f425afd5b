#pragma once
#include <utility>

namespace Marrowby
{
/// Resets every `Static` to its first value, as if the program had just started. For tests.
void ResetStatics();

namespace Detail
{
class StaticBase
{
public:
    StaticBase(const StaticBase&) = delete;

protected:
    StaticBase();
    ~StaticBase() = default;

private:
    friend void Marrowby::ResetStatics();
    virtual void Reset() = 0;
    StaticBase* _next;
};
}

/// A value that outlives reloads of the scene: declare it `static inline Static<bool> IsConnectThisSession;`.
template <class T> class Static : Detail::StaticBase
{
public:
    Static(T first = {}) : _first(first), _value(std::move(first)) {}
    T& operator=(T value) { return _value = std::move(value); }
    operator const T&() const { return _value; }
    T& operator*() { return _value; }
    T* operator->() { return &_value; }

private:
    void Reset() override { _value = _first; }
    const T _first;
    T _value;
};
}
