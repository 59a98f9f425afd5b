#pragma once
#include "engine/objects/World.h"
#include "engine/visual/WorldText.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
struct TipJarData;

/// The jar for tips on a counter. It shows what all jars hold, tells the amount to anyone looking at it, and blinks when it is full.
class TipJar : public Interactable
{
public:
    /// Its front faces +z. It is switched off and has no skin until the manager knows about it.
    static Engine::Tree Build();
    TipJar() : Interactable(InteractionType::TipJar) {}

    /// A customer has paid. `tipValue` is the share of the bill; 0 stands for the usual one.
    void CollectTip(float billAmount, float tipValue, bool isCustomerAssisted);
    void UpdateSkin(const TipJarData& skin);
    void DisableInfoPanel(); ///< at once
    const Engine::Object* ShownAmount() const { return _inView ? _infoPanel->Owner() : nullptr; } ///< the words above the jar

    using Interactable::BaseInteract;
    void BaseInteract(bool status) override;
    void DeInteract() override;
    ActionVerb Verb() const override { return ActionVerb::Claim; }

protected:
    void Awake() override;
    void OnEnable() override { ShowAmount(); }
    void LateUpdate() override;
    void OnDisable() override;
    void OnPointerDown(const Engine::Pointer& pointer) override;
    LocalizationType Hint() const override;

private:
    void ShowAmount();
    void EnableInfoPanel(bool enable);
    Engine::Routine Blink();
    Engine::Routine ThrowCoin(float tip);
    void ShowTip(float tip);

    Engine::Ref<Engine::Object> _meshParent, _coin;
    Engine::Ref<Engine::WorldText> _infoPanel, _tipAnimTxt;
    Engine::RoutineHandle _blinking, _throwing;
    bool _inView = false;
};
}
