/*
 * Small helpers that pick a collider, copy a template under several parents, and record and
 * restore widget poses.
 */
#include "game/scene/dev/authoring/AuthoringAids.h"

namespace Marrowby
{
const Engine::BoxCollider* GetTheRackLargestCol(const Engine::Object& rack)
{
    // Pairs compare depth first and width only on a tie, so a box 1 wide and 2 deep beats one 3
    // wide and 1 deep. Of fully equal boxes the first stays.
    const auto rank = [](const Engine::BoxCollider* box) { return std::pair(box->Size().z, box->Size().x); };
    const Engine::BoxCollider* largest = nullptr;
    for (const auto& component : rack.Components())
    {
        const auto* box = dynamic_cast<const Engine::BoxCollider*>(component.get());
        if (box && (!largest || rank(box) > rank(largest))) largest = box;
    }
    return largest;
}

void CreateAll(const Engine::Template& item, Engine::Object& parent)
{
    for (Engine::Object* child : parent.Children()) item.Copy(child);
}

LayoutSnapshot::LayoutSnapshot(const std::vector<Engine::Widget*>& widgets)
{
    // Each pointer is read at once, so none may be null.
    for (Engine::Widget* widget : widgets) _poses.push_back({widget, widget->Offset(), widget->LocalRotation()});
}

void LayoutSnapshot::Apply() const
{
    for (const Pose& pose : _poses)
    {
        if (!pose.widget) continue;
        pose.widget->SetOffset(pose.offset);
        pose.widget->SetLocalRotation(pose.rotation);
    }
}
}
