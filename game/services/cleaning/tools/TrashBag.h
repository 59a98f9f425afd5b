#pragma once
#include "game/foundation/types/DirtTypes.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
enum class LitterTool : uint8_t;

/// What the player collects litter with: depending on the upgrade level, the bare hand, a bag, a claw or a vacuum. It lasts until it is
/// thrown into a bin. The amount in it is a preference, which survives a restart.
class TrashBag : public Interactable
{
public:
    TrashBag() : Interactable(InteractionType::LitterBag) {}

    void OnTrashBagPicked(); ///< it is already a child of the hand
    bool IsVacuum() const;   ///< it takes litter without a press

    bool CanPickTrash() const;           ///< it has room for a piece
    LocalizationType WhyFull() const;    ///< names what is full: the hand or the bag
    void PickTrash();                    ///< counts one, which shows once it has arrived
    void Receive(Engine::Object& piece); ///< fetches the one that was counted, and destroys it

    bool CanDumpDirectly() const; ///< otherwise it has to turn into the bag first
    void ShowFullBag();           ///< replaces claw and vacuum with the tied bag of what they have collected, which takes no more

protected:
    void Awake() override;
    void OnDisable() override;

private:
    void HandleOnLitterLevelUpgrade();
    void OnDumped();
    void TakeLook(LitterTool look);
    void ShowLoad();
    void OnArrived(Engine::Object& piece);
    Engine::Routine Raise();
    Engine::Routine TurnIntoBag();
    Engine::Routine Catch(Engine::Ref<Engine::Object> piece);
    Engine::Routine Grip(Engine::Ref<Engine::Object> piece);
    Engine::Routine Suck(Engine::Ref<Engine::Object> piece);
    void SetVFX(bool status);

    LitterTool _look{};
    Engine::Ref<Engine::Object> _arm; // slides and reaches out
    Engine::Ref<Engine::Object> _art; // its child
    std::vector<LitterType> _kinds;   // of what has arrived; not saved
    int _onTheirWay = 0;              // pieces that are counted and haven't arrived
    bool _isTrashFilled = false;      // claw or vacuum was put away
};
}
