#pragma once
#include "engine/objects/Component.h"
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <string>
#include <vector>

namespace Engine
{
struct Pose
{
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};
};
enum class KeepPose : uint8_t { World, Local };

/// A thing of the scene: a place in the tree, a pose, components.
///
/// A tree is built first and wakes when it is attached to the scene: then every component of it exists before the first `Awake`.
/// x is right, y up, z forward; positive pitch looks down, positive yaw turns right; lengths are metres.
class Object : public Tracked
{
public:
    /// An object that stands nowhere yet: attach it to the scene (World::Attach) or to another object.
    explicit Object(std::string name = {}) : name(std::move(name)) {}
    virtual ~Object();

    std::string name, tag;
    int Layer() const { return _layer; } ///< see Layers.h; of this object only
    void SetLayer(int layer);

    // Components
    template <class T, class... A> T* Add(A&&... arguments);
    template <class T> T* Get() const;
    template <class T> T* GetInParents() const;                              ///< this object first
    template <class T> T* GetInChildren(bool inactiveToo = false) const;     ///< this object first, then in hierarchy order
    template <class T> std::vector<T*> GetAllInChildren(bool inactiveToo = false) const;
    const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }

    // Tree
    Object* Parent() const;
    size_t ChildCount() const { return _children.size(); }
    Object* Child(size_t index) const { return _children[index]; }
    const std::vector<Object*>& Children() const { return _children; }
    Object* FindChild(std::string_view name) const; ///< a direct child
    Object* AddChild(std::string name = {});
    /// Takes a built tree; it wakes inside the call when this object is in the scene.
    template <class T> T* Attach(std::unique_ptr<T> child)
    {
        T* attached = child.get();
        AttachObject(std::move(child));
        return attached;
    }
    void SetParent(Object* parent, KeepPose keep = KeepPose::World); ///< none: the top of the scene
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void MoveToFront() { SetSiblingIndex(1 << 30); }
    bool IsIn(const Object* ancestor) const; ///< true for itself
    bool ComesBefore(const Object& other) const; ///< in hierarchy order

    // Switches
    bool IsActive() const { return _active; }
    bool IsActiveInHierarchy() const { return _inScene && _active && _ancestorsActive; }
    void SetActive(bool active);
    void Destroy();          ///< at the end of the frame
    void DestroyImmediate(); ///< inside the call

    // Pose
    const glm::vec3& LocalPosition() const { return _position; }
    const glm::quat& LocalRotation() const { return _rotation; }
    const glm::vec3& LocalScale() const { return _scale; }
    void SetLocalPosition(const glm::vec3& position) { _position = position; Moved(); }
    void SetLocalRotation(const glm::quat& rotation);
    void SetLocalScale(const glm::vec3& scale) { _scale = scale; Moved(); }
    void SetLocalScale(float scale) { SetLocalScale(glm::vec3(scale)); }
    glm::vec3 LocalEuler() const;
    void SetLocalEuler(const glm::vec3& degrees);

    const Pose& WorldPose() const;
    const glm::vec3& Position() const { return WorldPose().position; }
    const glm::quat& Rotation() const { return WorldPose().rotation; }
    const glm::vec3& Scale() const { return WorldPose().scale; }
    void SetPosition(const glm::vec3& position);
    void SetRotation(const glm::quat& rotation);
    void SetPose(const glm::vec3& position, const glm::quat& rotation) { SetPosition(position); SetRotation(rotation); }
    glm::vec3 Euler() const;
    void SetEuler(const glm::vec3& degrees);
    glm::vec3 Right() const { return Rotation() * glm::vec3(1, 0, 0); }
    glm::vec3 Up() const { return Rotation() * glm::vec3(0, 1, 0); }
    glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }
    glm::vec3 ToWorld(const glm::vec3& local) const { return Position() + Rotation() * (Scale() * local); }
    glm::vec3 ToLocal(const glm::vec3& world) const;

    /// Those that follow poses (the picture, the physics) hear of a change once, at their next turn. A new layer also counts as a change.
    enum Follower : uint8_t { kPicture, kPhysics, kFollowerCount };
    void Follow(Follower follower) { _followed |= uint8_t(1 << follower); Tell(); }
    void SetPose(const glm::vec3& position, const glm::quat& rotation, Follower writer); ///< by a follower, which needn't hear of it

protected:
    virtual void OnActiveChanged() {}   ///< active in the hierarchy or not
    virtual void OnChildrenChanged() {} ///< one came, left or changed places

private:
    friend class World;
    friend class Component;
    friend class Contacts;

    void AttachObject(std::unique_ptr<Object> child);
    Component* AddComponent(std::unique_ptr<Component> component, uint16_t hooks);
    void Append(Object* child);
    void Detach();
    void Settle();
    void Moved();
    void Tell();
    template <class F> bool Visit(bool inactiveToo, F&& f) const;

    Object* _parent = nullptr;
    std::vector<Object*> _children; // owned
    std::vector<std::unique_ptr<Component>> _components;
    glm::vec3 _position{0}, _scale{1};
    glm::quat _rotation{1, 0, 0, 0};
    mutable Pose _world;
    mutable bool _stale = false; // the world pose; if so, those of all descendants are stale as well
    bool _active = true, _ancestorsActive = true, _inScene = false, _dying = false, _buried = false, _isTop = false;
    uint8_t _followed = 0, _told = 0;
    uint16_t _hooks = 0; // overridden by any of its components
    int _layer = 0;
    uint32_t _rank = 0; // rises from sibling to sibling, with gaps
};

/// Rotation from angles in degrees: about z, then x, then y. Read back, each is within 0 to 360.
glm::quat FromEuler(const glm::vec3& degrees);
glm::vec3 ToEuler(const glm::quat& rotation);

template <class T> T* Component::Get() const { return _owner->Get<T>(); }

template <class T, class... A> T* Object::Add(A&&... arguments)
{
    auto component = std::make_unique<T>(std::forward<A>(arguments)...);
    T* added = component.get();
    AddComponent(std::move(component), HookProbe<T>::kOverridden);
    return added;
}

template <class T> T* Object::Get() const
{
    for (const auto& c : _components) if (T* found = dynamic_cast<T*>(c.get())) return found;
    return nullptr;
}

template <class T> T* Object::GetInParents() const
{
    for (const Object* o = this; o && !o->_isTop; o = o->_parent) if (T* found = o->Get<T>()) return found;
    return nullptr;
}

template <class F> bool Object::Visit(bool inactiveToo, F&& f) const
{
    if (!inactiveToo && !_active) return false;
    if (f(*this)) return true;
    for (const Object* c : _children) if (c->Visit(inactiveToo, f)) return true;
    return false;
}

template <class T> T* Object::GetInChildren(bool inactiveToo) const
{
    T* found = nullptr;
    Visit(inactiveToo, [&](const Object& o) { return (found = o.Get<T>()) != nullptr; });
    return found;
}

template <class T> std::vector<T*> Object::GetAllInChildren(bool inactiveToo) const
{
    std::vector<T*> found;
    Visit(inactiveToo, [&](const Object& o) {
        for (const auto& c : o._components) if (T* t = dynamic_cast<T*>(c.get())) found.push_back(t);
        return false; });
    return found;
}
}
