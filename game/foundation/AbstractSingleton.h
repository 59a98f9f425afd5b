#pragma once
#include "engine/objects/Object.h"
#include <typeinfo>

namespace Marrowby
{
[[noreturn]] void FailForMissingManager(const std::type_info& kind);

/// Base of the scene's managers: `class UIManager : public AbstractSingleton<UIManager>`.
///
/// The first manager of a kind that wakes is the live one. The object of a later one is destroyed and nothing on it wakes. After a
/// reload of the scene, its new manager takes over.
template <class T> class AbstractSingleton : public Engine::Component
{
public:
    /// Every manager stands in the scene. To ask for one before it has woken is a mistake in their order (see AddManagers).
    static T& Get()
    {
        T* live = Instance();
        if (!live) [[unlikely]] FailForMissingManager(typeid(T));
        return *live;
    }
    using Component::Get; // Get<Other>(), a component of the same object

    /// Only for where "none" is a state that the rules name.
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

    /// The manager's own start. Only those before it have woken.
    virtual void OnAwake() = 0;

private:
    static inline Engine::Ref<T> s_instance;
};
}
