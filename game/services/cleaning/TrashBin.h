#pragma once
#include "engine/objects/Object.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
class Box;
enum class CashSourceType : int32_t;

/// Takes boxes and litter, from the hands or thrown. The recycling bin pays the player for them. Boxed furniture is sold, at any bin;
/// what the player couldn't get again is refused.
class TrashBin : public Interactable
{
public:
    /// `model`, a child, is what BuildBin() makes.
    TrashBin(bool isRecycleBin, Engine::Object* model);

    void DumpItem(Engine::Object* thing);        ///< from the player: it flies in and is destroyed. A box has already left its registry
    void ShelverDumpItem(Engine::Object* thing); ///< from the staff: silently, and without pay
    void AwaitThrow(Box& box);                   ///< the player aimed here and has just thrown it: makes its arc end in the bin
    static inline Engine::Event<const Box&> onSold; ///< with its contents

    void BaseInteract(bool status) override;
    void BaseInteract(Interactable* interactionPicked) override;

    const bool isRecycleBin;
    bool isInTransition = false; ///< something is flying in

protected:
    void Awake() override;
    void OnCollisionEnter(Engine::Collider& other) override;
    LocalizationType Hint() const override;

private:
    Engine::Routine FlyIn(Engine::Ref<Engine::Object> thing);
    Engine::Routine TakeFromPlayer(Engine::Ref<Engine::Object> thing);
    bool WasThrownAtBin(const Box& box) const;
    void Catch(Box& box);
    void Gulp();
    bool Pays() const;
    void ChecKRecycleBin(const Engine::Object& thing);
    bool Sell(const Box& box); // false: nothing in it can be sold
    void PayOut(float amount, CashSourceType source);
    void SlideLid(float to);
    void CloseLidAfter(float seconds);
    glm::vec3 DumpTarget() const;

    Engine::Ref<Engine::Object> _model, _trashLid, _cashText;
    Engine::Ref<Box> _awaited;    // while it flies
    bool _isLitterThrown = false; // the last thing it paid for was the litter tool
};
}
