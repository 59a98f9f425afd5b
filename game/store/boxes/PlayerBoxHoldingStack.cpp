/*
 * Keeps the carried boxes in a list whose last entry is the one in the hands. AddBox lands a new
 * box on the old one, which sinks and is switched off; RemoveBox takes the last entry off and
 * brings the next one back. Entries turn null when their box is destroyed elsewhere, so they are
 * swept out and tested before use. Changes to the list are passed on to the display.
 */
#include "game/store/boxes/PlayerBoxHoldingStack.h"
#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "game/kit/hands/Hands.h"
#include "game/store/boxes/CarryingHands.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/boxes/StackDisplay.h"

namespace Marrowby
{
namespace
{
/// The new box lands on the one in the hands; then the pile slides down until that is out of view.
void LandOnPile(ProductBox& box, ProductBox& below)
{
    using Engine::Tween;
    constexpr float kSeconds = 0.18f;
    Engine::Object *top = box.Owner(), *under = below.Owner();
    // The lower box may still be gliding from its own pick-up, and old tweens would pull against
    // the new ones.
    Tween::StopAll(top);
    Tween::StopAll(under);
    box.SetGliding(true);
    Tween::Scale(top, 1, kSeconds);
    Tween::LocalRotation(top, glm::vec3(0), kSeconds);
    // The target is the lower box's height: 0.4 if that is 0.4 high. After 0.18 seconds the upper
    // box glides down as the lower one sinks, and at 0.36 the lower one is hidden.
    Tween::LocalPosition(top, {0, below.Collider()->Size().y, 0}, kSeconds, {.ease = Engine::Ease::InQuad})
        .Then([&box] { GlideIntoHands(box, kSeconds); });
    Tween::LocalPosition(under, {0, -1, 0}, kSeconds, {.delay = kSeconds}).Then([under] { under->SetActive(false); });
}
}

void PlayerBoxHoldingStack::SetMaxStackSize(int size)
{
    if (size < 1) return Engine::Log::Warning("Max stack size must be at least 1.");
    _maxStackSize = size;
    Hands::Get().canCarryMultiplexes = Capacity() > 1;
}

void PlayerBoxHoldingStack::SetLeastStackSize(int size)
{
    // Needs no lower limit: Capacity takes the larger size, and the other one is at least 1.
    _leastStackSize = size;
    Hands::Get().canCarryMultiplexes = Capacity() > 1;
}

ProductBox* PlayerBoxHoldingStack::PeekBox() const { return HasItem() ? _productBoxStack.back().Get() : nullptr; }

void PlayerBoxHoldingStack::AddBox(ProductBox& box)
{
    if (IsStackFull()) return Engine::Log::Info("Stack is full! Cannot carry more boxes.");
    // Must be looked up before the push, after which PeekBox would return the new box.
    if (ProductBox* below = PeekBox()) LandOnPile(box, *below);
    else GlideIntoHands(box);
    box.hasOwner = true;
    _productBoxStack.push_back(&box);
    Engine::Log::Info("Box added. Current stack size: {}", StackCount());
    VisualizeStack();
}

ProductBox* PlayerBoxHoldingStack::RemoveBox()
{
    if (!HasItem())
    {
        Engine::Log::Info("No boxes to remove.");
        return nullptr;
    }
    // Null if the box was destroyed meanwhile; its entry is removed all the same.
    ProductBox* box = PeekBox();
    if (box) box->hasOwner = false;
    _productBoxStack.pop_back();
    std::erase(_productBoxStack, nullptr);
    if (ProductBox* next = PeekBox())
    {
        next->Owner()->SetActive(true);
        GlideIntoHands(*next);
    }
    Engine::Log::Info("Box removed. Remaining stack size: {}", StackCount());
    VisualizeStack();
    return box;
}

/// Boxes can also be cleared away by others, as when a season ends. Losing the top one is the controller's business.
void PlayerBoxHoldingStack::Update()
{
    // A null on top stays until RemoveBox pops it.
    if (PeekBox() && std::erase(_productBoxStack, nullptr) > 0) VisualizeStack();
}

void PlayerBoxHoldingStack::VisualizeStack()
{
    std::vector<StackItemDisplay> kinds;
    std::string names;
    // Runs from bottom to top, so each name goes in front of the earlier ones. Apples, milk,
    // apples gives the kinds apples 2 and milk 1.
    for (const Engine::Ref<ProductBox>& box : _productBoxStack)
    {
        if (!box) continue;
        const auto kind = std::ranges::find(kinds, box->GetItemType(), &StackItemDisplay::type);
        if (kind == kinds.end()) kinds.push_back({.type = box->GetItemType(), .count = 1});
        else ++kind->count;
        names = fmt::format("\n- {}{}", box->Owner()->name, names);
    }
    if (stackDisplay) stackDisplay->UpdateStackDisplayer(kinds);
    Engine::Log::Info("Stack Contents (Top to Bottom): {}", names);
}
}
