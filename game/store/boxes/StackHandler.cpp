/*
 * Keeps a pile of carried boxes as a list from bottom to top. Push marks the box as owned,
 * switches its collider off and parents it to this object; Pop reverses the mark and the collider
 * but leaves the parent to the caller. Throw is a Pop followed by the drop.
 */
#include "game/store/boxes/StackHandler.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "game/store/BoxDataManager.h"
#include "game/store/boxes/ProductBox.h"

namespace Marrowby
{
namespace
{
constexpr float kOntoPileSeconds = 0.36f;
constexpr float kOffset = -0.035f; // metres: a box is a little smaller while it is carried
}

std::vector<ProductBox*> StackHandler::Boxes() const
{
    std::vector<ProductBox*> boxes;
    for (const auto& box : _items) if (box) boxes.push_back(box.Get());
    return boxes;
}

ProductBox* StackHandler::Peek() const
{
    const std::vector<ProductBox*> boxes = Boxes();
    return boxes.empty() ? nullptr : boxes.back();
}

void StackHandler::Push(ProductBox& box)
{
    if (IsStackFull()) return;
    // Summed before the new box joins the list, so its own height isn't counted. Boxes 0.4 and 0.3
    // high put the next one at 0.365 + 0.265 = 0.63.
    float top = 0;
    for (const ProductBox* below : Boxes()) top += below->Collider()->Size().y + kOffset;
    _items.emplace_back(&box);

    box.hasOwner = true;
    box.Collider()->SetEnabled(false);
    box.Owner()->SetParent(Owner());
    box.OnBoxPicked(true);
    Engine::Tween::LocalPosition(box.Owner(), {0, top, 0}, kOntoPileSeconds);
    BoxDataManager::Get().BoxDataChanged();
}

ProductBox* StackHandler::Pop()
{
    // References to boxes that are gone are erased first, so the last entry is a live box.
    std::erase(_items, nullptr);
    if (_items.empty()) return nullptr;
    ProductBox* box = _items.back().Get();
    _items.pop_back();
    box->hasOwner = false;
    box->Collider()->SetEnabled(true);
    return box;
}

void StackHandler::Throw(const glm::vec3& force)
{
    ProductBox* box = Pop();
    if (!box) return;
    box->OnBoxDroped(force);
    box->hasThrown = true;
    BoxDataManager::Get().BoxDataChanged();
}
}
