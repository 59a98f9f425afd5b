#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// Base of the scene's managers: `class UIManager : public AbstractSingleton<UIManager>`.
///
/// The first manager of a kind that wakes is the live one. The object of a later one is destroyed and nothing on it wakes. After a
/// reload of the scene, its new manager takes over.
template <class T> class AbstractSingleton : public Engine::Component
{
public:
    static T* Instance() { return S_Instance.Get(); } ///< none without a live manager; never creates one

protected:
    void Awake() final
    {
        if (S_Instance)
        {
            Owner()->SetActive(false);
            Owner()->Destroy();
            return;
        }
        S_Instance = static_cast<T*>(this);
        OnAwake();
    }

    /// The manager's own start. Others may not have woken yet.
    virtual void OnAwake() = 0;

private:
    static inline Engine::Ref<T> S_Instance;
};
}
