/*
 * Runs the computer from which the player opens the shop. The constructor gives every table an
 * outline, SetLevel() shows one table and makes its outline the current one, and taps reach
 * BaseInteract() by way of Hands.
 */
#include "game/store/ShopLaptop.h"
#include "engine/core/Assert.h"
#include "engine/physics/Collider.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/goods/CounterModel.h"

namespace Marrowby
{
ShopLaptop::ShopLaptop(std::vector<Engine::Object*> tables) : Interactable(InteractionType::Store)
{
    ENGINE_ASSERT(!tables.empty(), "the store's computer has no table");
    for (Engine::Object* table : tables) _levelWiseLaptopTables.push_back(table->Add<Engine::Outline>());
}

void ShopLaptop::OnEnable()
{
    constexpr float kAround = 0.7f; // metres
    // Measured only on enabling: if the table moves while enabled, the area stays where it was.
    const Engine::Bounds table = Get<Engine::BoxCollider>()->WorldBounds();
    _safeArea = {table.low.x - kAround, table.high.x + kAround, table.low.z - kAround, table.high.z + kAround};
}

void ShopLaptop::SetLevel(int level)
{
    constexpr size_t kLargest = 6;
    // With 4 tables this is index 3, with 8 it is 5. The level plays no part, and an empty list
    // would wrap around below zero, hence the constructor's assertion.
    const size_t shown = std::min(_levelWiseLaptopTables.size(), kLargest) - 1;
    for (size_t i = 0; i < _levelWiseLaptopTables.size(); ++i)
    {
        _levelWiseLaptopTables[i]->SetEnabled(false);
        _levelWiseLaptopTables[i]->Owner()->SetActive(i == shown);
    }
    _outline = _levelWiseLaptopTables[shown];
    ShowLevelStars(*_outline->Owner(), level);
}

bool ShopLaptop::CanBeAimedAt(float) const { return AlertSystem::Get().CanUseLaptop(); }

void ShopLaptop::BaseInteract(bool status)
{
    const Hands& hands = Hands::Get();
    // Only a press with free hands opens the shop; all else is left to the base class.
    if (!status || hands.interactionPicked || !hands.CanInteract()) return Interactable::BaseInteract(status);
    Interact(true);
    hands.ShowActionHandFor(AlertName::LaptopInteractToOpenShop);
}

void ShopLaptop::OnPointerClick(const Engine::Pointer& pointer)
{
    if (IsTap(pointer)) Hands::Get().Tapped(*this);
}

LocalizationType ShopLaptop::Hint() const { return LocalizationType::UseLaptop; }
}
