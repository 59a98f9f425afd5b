#pragma once
#include "game/computer/PurchaseCard.h"
#include "game/computer/ServiceRules.h"
#include "game/kit/ShopSubPanelAnimation.h"

namespace Marrowby
{
/// The tab of services: a clean-up and batteries for the trolley, which are needed again and again, above those bought once.
class ServicePanel : public ShopSubPanelAnimation
{
public:
    ServicePanel() : ShopSubPanelAnimation(ShopPanelType::Services) {}

    Engine::Node Layout();
    void OpenShopPanel(bool skipAnimation) override;

protected:
    void LateUpdate() override { UpdateSupplies(); } ///< the store keeps running behind the computer

private:
    void UpdateSupplies();
    void UpdateCleaningServiceButton(const CleanUp& work);
    void CleanUpClicked();
    void BatteriesClicked();

    /// A golden card with a price in energy.
    struct Supply
    {
        Engine::Node Layout(std::string name, Engine::Action press);

        Engine::Ref<Engine::Widget> whole;
        Engine::Ref<Engine::Image> icon;
        Engine::Ref<Engine::Text> title, description;
        Engine::Ref<Engine::Button> button;
    };
    Supply _cleaning, _batteries;
    std::optional<CleanUp> _shownCleanUp;
    PurchaseCards _services;
};
}
