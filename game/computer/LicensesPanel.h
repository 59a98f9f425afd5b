#pragma once
#include "game/computer/PurchaseCard.h"
#include "game/foundation/types/AlertSubStepName.h"
#include "game/foundation/types/ProductLicenseCategory.h"
#include "game/kit/ShopSubPanelAnimation.h"

namespace Marrowby
{
/// The tile menu's tab of product licences: one list in the old economy, categories with tiers in the new one.
class LicensesPanel : public ShopSubPanelAnimation
{
public:
    LicensesPanel() : ShopSubPanelAnimation(ShopPanelType::Licenses) {}

    Engine::Node Layout();
    void OpenShopPanel(bool skipAnimation) override;
    void SelectProductCategory(ProductLicenseCategory category);
    void BackButton(); ///< from a category to all of them

private:
    void InitializeCategorySelectionPanel();
    Engine::Node CategoryCell(ProductLicenseCategory category);
    void ShowPage(std::string_view title, bool categories, bool back);
    void PointAtLicense(int index, AlertSubStepName hand, bool instantParentSwitch);

    Engine::Ref<Engine::Text> _headerText;
    Engine::Ref<Engine::Button> _backButton;
    Engine::Ref<Engine::Widget> _categoryCells, _licenseSelection;
    Engine::Ref<Engine::ScrollView> _categorySelection;
    PurchaseCards _licenses;
};
}
