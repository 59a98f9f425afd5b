#pragma once

namespace Engine
{
/// Base of a class that has one object at a time, which everybody can find: `class Input : public Single<Input>`.
template <class T> class Single
{
public:
    Single(const Single&) = delete;
    static T& Current() { return *s_current; }
    static bool Exists() { return s_current; }

protected:
    Single() { s_current = static_cast<T*>(this); }
    ~Single() { s_current = nullptr; }

private:
    static inline T* s_current = nullptr;
};
}
