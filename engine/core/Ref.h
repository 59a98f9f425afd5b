#pragma once
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <vector>

namespace Engine
{
/// Base of what can be referred to across frames. Each living thing holds a slot whose generation rises when it dies.
class Tracked
{
public:
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;
    uint32_t Slot() const { return _slot; }

    static bool IsAlive(uint32_t slot, uint32_t generation) { return s_generations[slot] == generation; }
    static uint32_t GenerationOf(uint32_t slot) { return s_generations[slot]; }

protected:
    Tracked();
    ~Tracked();

private:
    static std::vector<uint32_t> s_generations;
    static std::vector<uint32_t> s_free;
    uint32_t _slot;
};

/// Refers to an object or component without keeping it alive: none once it is destroyed. The only kind of reference that is
/// stored across frames.
template <class T> class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : _target(target), _slot(target ? target->Slot() : 0), _generation(target ? Tracked::GenerationOf(_slot) : 0) {}
    template <class U> requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

    T* Get() const { return Tracked::IsAlive(_slot, _generation) ? _target : nullptr; }
    explicit operator bool() const { return Get(); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a.Get(); }

private:
    T* _target = nullptr;
    uint32_t _slot = 0, _generation = 0; // slot 0 is never given out: its generation stays 1
};
}
