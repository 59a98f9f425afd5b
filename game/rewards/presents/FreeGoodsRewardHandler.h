#pragma once
#include "game/foundation/types/ActionVerb.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
class ThingTag;
enum class ItemType : int32_t;

/// The stand: it shows a box of any product, and another one when its time is up.
class FreeGoodsRewardHandler : public Interactable
{
public:
    explicit FreeGoodsRewardHandler(ThingTag* popup);

    void Initialize(); ///< draws the goods and begins the countdown
    void SpawnProductBoxes() const;
    ItemType Product() const { return _selectedItem; }

    void BaseInteract(bool status) override;
    void DeInteract() override;
    ActionVerb Verb() const override { return ActionVerb::Claim; }

protected:
    LocalizationType Hint() const override;
    void Awake() override;
    void Update() override;
    void OnPointerClick(const Engine::Pointer& pointer) override;

private:
    int EnergyPrice() const; // 0 when ordering it would cost less
    void UpdateTimerText() const;

    const Engine::Ref<ThingTag> _productTimerInfoPopup;
    ItemType _selectedItem{};
    int _boxCount = 0;
    float _currentTime = 0; // seconds left
};
}
