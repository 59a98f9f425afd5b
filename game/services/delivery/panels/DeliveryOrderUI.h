#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"
#include "game/services/delivery/DeliveryData.h"

namespace Marrowby
{
class DeliveryBag;
class NextDeliveryPopUp;
class ScreenArrowHandler;

/// Lists the courier's order while the player carries the bag, and works out its reward. It marks the next missing thing: on the card,
/// and at the shelf that has it. A part of the HUD.
class DeliveryOrderUI : public AbstractSingleton<DeliveryOrderUI>
{
public:
    Engine::Node Layout();
    void ActivateUI(bool status); ///< the bag is in the hands; without an order nothing shows
    DeliveryBag* BagToFill() const; ///< the one for the waiting courier, which nobody holds
    void PointToBag(); ///< until it is taken or the courier leaves

    Engine::Ref<ScreenArrowHandler> bagArrow; ///< while the bag is out of sight

protected:
    void OnAwake() override;
    void Update() override;

private:
    /// A line as it is shown.
    struct DeliveryUI
    {
        DeliveryOrder line;
        std::string_view lack; ///< a term that says why the shelves have none
        bool isNext;
        bool operator==(const DeliveryUI&) const = default;
    };

    bool IsBagAwaited() const;
    void InitializeUI();
    void ShowLines(std::vector<DeliveryUI> lines);
    void AddLine(const DeliveryUI& shown, bool hasGrown);
    void Mark(Engine::Object* target, const std::string& icon, Engine::Tree sign);

    SceneRef<NextDeliveryPopUp> _truck;
    Engine::Ref<Engine::Widget> _panel, _list;
    Engine::Ref<Engine::Text> _rewardText;
    Engine::Ref<Engine::WorldPin> _pin;
    Engine::Ref<Engine::Image> _pinIcon;
    Engine::Ref<Engine::Object> _marked, _sign;
    std::vector<DeliveryUI> _lines;
    bool _isBagHeld = false, _pointsToBag = false;
};
}
