#pragma once
#include "engine/objects/Component.h"
#include "engine/physics/Form.h"

namespace Engine
{
struct Body;
class RigidBody;

/// A shape that others bump into, or a trigger that only notices them.
///
/// It belongs to the rigid body on its object or the nearest one above. Without one it stands still: it may be moved, but two such
/// colliders never notice each other.
class Collider : public Component
{
public:
    bool IsTrigger() const { return _trigger; }
    void SetTrigger(bool trigger);
    RigidBody* GetBody() const { return _rigid; } ///< none while it stands still

    Bounds WorldBounds() const;
    glm::vec3 ClosestPoint(const glm::vec3& point) const; ///< the point itself when it lies inside
    const Form& GetForm() const { return _form; }         ///< before the object's scale
    PlacedForm Placed() const;

protected:
    explicit Collider(const Form& form) : _form(form) {}
    void SetForm(const Form& form);
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class PhysicsWorld;
    friend class Contacts;

    Form _form;
    RigidBody* _rigid = nullptr;
    Body* _body = nullptr;     // what stands for it in the simulation
    Collider* _next = nullptr; // on the same object
    glm::vec3 _builtScale{0};
    int _builtLayer = 0;
    bool _trigger = false, _changed = false;
};

class BoxCollider : public Collider
{
public:
    explicit BoxCollider(const glm::vec3& size = glm::vec3(1), const glm::vec3& centre = glm::vec3(0))
        : Collider({centre, size * 0.5f, 0}) {}
    glm::vec3 Size() const { return GetForm().core * 2.0f; }
    const glm::vec3& Centre() const { return GetForm().centre; }
    void SetBox(const glm::vec3& size, const glm::vec3& centre) { SetForm({centre, size * 0.5f, 0}); }
};

class SphereCollider : public Collider
{
public:
    explicit SphereCollider(float radius = 0.5f, const glm::vec3& centre = glm::vec3(0)) : Collider({centre, glm::vec3(0), radius}) {}
};

/// Upright; its height includes both caps.
class CapsuleCollider : public Collider
{
public:
    explicit CapsuleCollider(float radius = 0.3f, float height = 1.7f, const glm::vec3& centre = glm::vec3(0))
        : Collider(Upright(radius, height, centre)) {}
    static Form Upright(float radius, float height, const glm::vec3& centre)
    {
        return {centre, {0, glm::max(height * 0.5f - radius, 0.0f), 0}, radius};
    }
};
}
