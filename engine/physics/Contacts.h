#pragma once
#include "engine/core/Ref.h"
#include "engine/objects/Component.h"
#include <vector>

namespace Engine
{
struct Body;

/// Who touches whom, and who is told.
class Contacts
{
public:
    uint64_t Step() const { return _step; } ///< the one that runs or comes next

    // In each step: every two bodies near each other, then who touches whom, then the news.
    void Consider(const Body& a, const Body& b);
    void Update();
    void Tell();

    /// A collider that is switched off or destroyed leaves what it touched at once. It isn't told itself.
    void Leave(Collider& gone);

    static bool CanMeet(const Body& a, const Body& b);

private:
    enum class Change : uint8_t { Enter, Stay, Exit };
    struct Touch
    {
        Collider *a, *b; // in the order of their slots
        bool trigger;
    };
    struct News
    {
        Ref<Collider> a, b;
        Component::Contact contact;
    };

    static int Heard(const Collider& a, const Collider& b);
    void Note(const Touch& touch, Change change);
    static void TellCollider(const Collider& hearing, Collider& other, Component::Contact contact);
    static void TellObject(Object& object, Collider& other, Component::Contact contact);

    std::vector<std::pair<const Body*, const Body*>> _near;
    std::vector<Touch> _touches; // sorted
    std::vector<News> _news, _told;
    uint64_t _step = 1;
};
}
