#pragma once
#include "engine/objects/Object.h"
#include <typeinfo>

namespace Marrowby
{
[[noreturn]] void FailForMissingManager(const std::type_info& kind);

/// Base of the scene's managers: `class UIManager : public AbstractSingleton<UIManager>`.
///
/// The first manager of a kind to wake is the live one. The object of any later one is destroyed, and nothing else on it wakes. After a
/// scene reload, the new scene's manager takes over.
template <class T> class AbstractSingleton : public Engine::Component
{
public:
    /// The scene has every manager. Asking for one before it has woken means that their order is wrong (see AddManagers).
    static T& Get()
    {
        T* live = Instance();
        if (!live) [[unlikely]] FailForMissingManager(typeid(T));
        return *live;
    }
    using Component::Get; // Get<Other>(), a component of the same object

    /// Only where the rules allow for there being none.
    static T* Instance() { return s_instance.Get(); }

protected:
    void Awake() final
    {
        if (s_instance)
        {
            Owner()->SetActive(false);
            Owner()->Destroy();
            return;
        }
        s_instance = static_cast<T*>(this);
        OnAwake();
    }

    /// The manager's own start. Only managers before it have woken.
    virtual void OnAwake() = 0;

private:
    static inline Engine::Ref<T> s_instance;
};
}
