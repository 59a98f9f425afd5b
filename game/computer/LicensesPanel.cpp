/*
 * Sells product licences, either as one list or as a grid of categories that each lead to their
 * own list. The economy experience decides which on every opening. Both forms share a single set
 * of purchase cards, refilled for the list or the chosen category, and ShowPage switches between
 * the grid and that list. While the licence tutorial is active, the opening and the choice of a
 * category also place its pointing hand, which needs the cells or cards to be built first.
 */
#include "game/computer/LicensesPanel.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/computer/UpgradeCard.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/StatsBarUIData.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr int kFirstTutorialLicense = 2;
constexpr float kLicenseSpotlightDelay = 0.3f; // seconds until the tab has stopped moving

// Indexed by the category's value. The assertion checks only the number of icons, so their order
// has to be kept in step with the enum by hand.
constexpr const char* kCategoryIcons[] = {"🍎", "🍞", "🥛", "🍯", "🧃", "🍫", "🧼", "🥦", "🧊", "🍣", "🥗"};
static_assert(std::size(kCategoryIcons) == kCountOf<ProductLicenseCategory>);

bool HasLicenseCategories() { return ShopDataManager::Get().economyExperience == EconomyExperience::Experience_v1130; }

/// Counts those that aren't bought yet although their level is reached.
int SubLicensesAvailableToUnlockCount(const std::vector<Upgrade>& licences)
{
    return int(std::ranges::count_if(licences, [](const Upgrade& licence) {
        const LicenseUnlockType state = OfferOf(licence).state;
        return state == LicenseUnlockType::Available || state == LicenseUnlockType::PreviousLock; }));
}

int PurchasedSublicenseCount(const std::vector<Upgrade>& licences)
{
    return int(std::ranges::count(licences, LicenseUnlockType::Purchased, [](const Upgrade& licence) { return OfferOf(licence).state; }));
}

/// Has a segment for each licence.
Node CategoryBar(const std::vector<Upgrade>& licences)
{
    // The bar goes by the number bought, not by which licences they are. With 2 of 4 bought,
    // places 0 and 1 are Filled, place 2 is Indication unless it is Locked, and place 3 is
    // Upcoming. With all 4 bought, every segment is Full.
    const int bought = PurchasedSublicenseCount(licences);
    return Row{.gap = 8}(Each(licences, [&](const Upgrade& licence, int place) {
        const bool isNext = place == bought && OfferOf(licence).state != LicenseUnlockType::Locked;
        const StatsBarType type = bought == int(licences.size()) ? StatsBarType::Full
                                  : place < bought               ? StatsBarType::Filled
                                  : isNext                       ? StatsBarType::Indication
                                                                 : StatsBarType::Upcoming;
        auto part = std::make_unique<Image>();
        part->SetSize({64, 22});
        // The last argument is the same for all segments: it tells whether the category as a whole
        // has something to unlock.
        StatsBarUIData{}.UpdateStatBar(*part, type, SubLicensesAvailableToUnlockCount(licences) > 0);
        return Node(std::move(part)); }));
}
}

Node LicensesPanel::Layout()
{
    Node licences = _licenses.Layout();
    _licenseSelection = licences.get();
    return Column{.width = kFill, .height = kFill, .gap = 18, .align = Align::Stretch}(
        Row{.height = Theme::kTouch, .gap = 20, .pack = Align::Start}(
            PushButton{.term = "AllLicenses", .press = {this, &LicensesPanel::BackButton}, .look = Surface::Chip, .role = TextRole::Chip,
                       .height = Theme::kTouch, .as = &_backButton},
            Label{.term = "TabLicenses", .role = TextRole::Heading, .as = &_headerText}),
        ScrollGrid{.gap = 18, .as = &_categoryCells, .view = &_categorySelection}, std::move(licences));
}

void LicensesPanel::OpenShopPanel(bool skipAnimation)
{
    AlertSystem& tutorial = AlertSystem::Get();
    const bool isGuided = tutorial.IsActive(AlertName::NewLicencePurchase);
    if (HasLicenseCategories())
    {
        InitializeCategorySelectionPanel();
        // The cells were just put in the order of the enum's values, which lets the category serve
        // as a child index. The next rebuild clears them, so the pointer must not be kept.
        auto* essentials = static_cast<Widget*>(_categoryCells->Child(int(ProductLicenseCategory::Essentials_License)));
        constexpr AlertSubStepName kHand = AlertSubStepName::SelectLicenseCategory_Essentials;
        if (isGuided) tutorial.tutorialOverlay.Highlight(essentials, kHand, false, kLicenseSpotlightDelay);
    }
    else
    {
        ShowUpgrades(_licenses, UpgradesOf(UpgradeKind::License), ShopExperienceManager::OfScene());
        ShowPage("TabLicenses", false, false);
        // The single list gets its hand only if the player can pay for that licence now.
        if (isGuided && Purse::CanAfford(ShopDataManager::Get().GetProductLicense(kFirstTutorialLicense).price))
            PointAtLicense(kFirstTutorialLicense, AlertSubStepName::SelectLicense_2, true);
    }
    // The contents are in place before the tab opens; the spotlight's delay covers the movement
    // that follows.
    ShopSubPanelAnimation::OpenShopPanel(skipAnimation);
}

void LicensesPanel::SelectProductCategory(ProductLicenseCategory category)
{
    const std::vector<Upgrade> licences = LicensesOf(category);
    ShowUpgrades(_licenses, licences, ShopExperienceManager::OfScene(), true);
    ShowPage(NameOf(category), false, true);
    // Remembers what the player has now seen, which removes the cell's "!" badge. With 1 observed
    // and 2 available the badge shows; opening the category stores 2, and it stays away until more
    // than 2 are available.
    Prefs::SetObservedSubLicenses(category, SubLicensesAvailableToUnlockCount(licences));

    AlertSystem& tutorial = AlertSystem::Get();
    if (!tutorial.IsActive(AlertName::NewLicencePurchase)) return;
    tutorial.OnAlertSubStepCompleted(AlertSubStepName::SelectLicenseCategory_Essentials);
    // The first licence that can be bought gets the hand; if there is none, the step ends without
    // one.
    const auto next = std::ranges::find_if(licences, [](const Upgrade& licence) { return OfferOf(licence).IsAvailable(); });
    if (next != licences.end()) PointAtLicense(next->index, AlertSubStepName::SelectLicense, false);
}

void LicensesPanel::BackButton() { InitializeCategorySelectionPanel(); }

void LicensesPanel::InitializeCategorySelectionPanel()
{
    // The cells are built anew instead of updated, so a purchase or an observed count shows as
    // soon as the player comes back from a category.
    _categoryCells->Clear();
    for (const ProductLicenseCategory category : ValuesOf<ProductLicenseCategory>()) _categoryCells->Put(CategoryCell(category));
    ShowPage("TabLicenses", true, false);
}

Node LicensesPanel::CategoryCell(ProductLicenseCategory category)
{
    const std::vector<Upgrade> licences = LicensesOf(category);
    const int available = SubLicensesAvailableToUnlockCount(licences);
    // A category opens once one of its licences is bought or has its level reached; until then the
    // cell can't be pressed.
    const bool isOpen = available > 0 || PurchasedSublicenseCount(licences) > 0;
    // The first licence stands for the whole category. An empty category gives 0, which hides the
    // level label below.
    const int from = licences.empty() ? 0 : OfferOf(licences.front()).lockValue;

    auto cell = std::make_unique<Button>(Action{this, &LicensesPanel::SelectProductCategory, category});
    cell->name = NameOf(category);
    cell->SetLook(Surface::Well);
    cell->SetCatchesTouches(true);
    cell->SetArrangement({.flow = Flow::Overlay, .width = 300, .height = 230, .padX = 12, .padY = 12});
    cell->SetInteractable(isOpen);
    cell->Put(Column{.gap = 6}(
        Icon{.icon = kCategoryIcons[size_t(category)], .size = 100}, Label{.term = cell->name},
        Row{.height = 40}(isOpen ? CategoryBar(licences)
                                 : Label{.term = "ShopLvl", .role = TextRole::Label, .value = std::to_string(from), .shown = from > 0})));
    cell->Put(At{kTopRight}(Badge{.text = "!", .shown = Prefs::GetObservedSubLicenses(category) < available}));
    return cell;
}

void LicensesPanel::ShowPage(std::string_view title, bool categories, bool back)
{
    _headerText->SetTerm(title);
    // The back button is separate from the other two switches because the single list, unlike a
    // category's list, has no grid to return to.
    _backButton->SetActive(back);
    _categorySelection->SetActive(categories);
    _licenseSelection->SetActive(!categories);
}

void LicensesPanel::PointAtLicense(int index, AlertSubStepName hand, bool instantParentSwitch)
{
    // Looks among the cards as they are now, so ShowUpgrades has to run first. If no card has this
    // index, nothing is highlighted.
    for (const UpgradeCard* card : _licenses.All<UpgradeCard>())
    {
        if (card->upgrade.index == index)
            AlertSystem::Get().tutorialOverlay.Highlight(card->BuyButton(), hand, instantParentSwitch, kLicenseSpotlightDelay);
    }
}
}
