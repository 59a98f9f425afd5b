#pragma once
#include "engine/ui/Panel.h"
#include "game/economy/StoreLooks.h"
#include "game/kit/UIPanelBaseHandler.h"
#include "game/kit/hands/EventTypes.h"

namespace Marrowby
{
class Confetti;

/// Tries a look on the building itself, seen from the best angle, and sells or applies it. A look that is only tried on is never saved:
/// however the view ends, the store gets its chosen looks back.
///
/// Its events tell the building (ShopCustomization) what to show.
class CustomizationApplyPanel : public UIPanelBaseHandler
{
public:
    /// How to leave the screen that the player came from, and how to return to it. Both run while the screen is dark.
    struct Origin { Engine::Action leave, comeBack; };

    Engine::Node Layout();
    void DataLoaded(); ///< puts the saved name and looks on the store

    /// Opens only for looks that are owned or affordable; a season's reward is shown in the season pass instead. It returns to the
    /// computer's tab of looks; `fromShop` closes the computer first.
    void ShowPanel(int index, CustomizationType customizationType, bool fromShop);
    void ShowPanel(int index, CustomizationType customizationType, Origin origin);

    void SelectCustomization();
    void PurchaseCustomization();
    void CloseUI();

    static inline OnShopCustomization<const Material&> OnShopExteriorWallChangedEvent, OnShopExteriorTopChangedEvent,
        OnShopInteriorWallChangedEvent, OnShopInteriorFloorChangedEvent;
    static inline OnShopCustomization<Engine::Colour> OnShopBannerChangedEvent;
    static inline OnShopCustomization<const std::string&> OnShopLogoChangedEvent; ///< an emoji
    static inline OnShopCustomization<bool> OnShopLogoTextColorChangedEvent;      ///< white
    static inline OnShopCustomization<const std::string&> OnShopNameChangedEvent;

private:
    enum class State : uint8_t { Closed, Opening, Open, Closing }; // its buttons count only while it is open

    static void PutOnStore(CustomizationType type, int index);
    void ApplyCustomization();
    void ShowOffer();
    void FadeAndLeave();
    void Leave();

    State _state = State::Closed;
    LookOption _option;
    Origin _origin;
    Engine::Ref<Engine::Widget> _bar, _bought;
    Engine::Ref<Engine::Image> _sample;
    Engine::Ref<Engine::Text> _customizationTitle, _optionName;
    Engine::Ref<Engine::Button> _backButton, _applyButton, _buyButton;
    Engine::Ref<Confetti> _confetti;
};
}
