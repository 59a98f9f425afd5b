/*
 * Builds the services tab and keeps it current: two supply cards priced in energy on top, the
 * cards of the offered services below. Opening the tab makes the service cards anew, while the
 * supply cards from Layout stay and are refreshed in LateUpdate from the state of the store. A
 * press runs the purchase in the rules first, and sound and burst follow only when it succeeded.
 */
#include "game/computer/ServicePanel.h"
#include "game/computer/ServiceCard.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/ShopCustomizationSO.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/SoundManager.h"
#include "game/store/trolley/BatteryHand.h"

namespace Marrowby
{
using namespace Engine;

Node ServicePanel::Supply::Layout(std::string name, Action press)
{
    // Each .as fills a reference of this struct, so the members can be used only after Layout.
    return Row{.look = Surface::Offer, .width = kFill, .height = 140, .gap = 14, .padX = 24, .as = &whole}(
        Icon{.icon = {}, .size = 80, .as = &icon},
        Column{.width = kFill, .align = Align::Start}(
            Label{.term = {}, .align = Align::Start, .as = &title},
            Label{.term = {}, .role = TextRole::Small, .tint = Tint::Ink, .align = Align::Start, .wrap = true, .as = &description}),
        Overlay{}(PushButton{.term = "0", .press = std::move(press), .look = Surface::Energy, .icon = "⚡", .width = 160,
                             .height = Theme::kTouch, .name = std::move(name), .as = &button}));
}

Node ServicePanel::Layout()
{
    Node page = Column{.width = kFill, .height = kFill, .gap = 18, .align = Align::Stretch}(
        Row{.gap = 18}(_cleaning.Layout("CleanUp", {this, &ServicePanel::CleanUpClicked}),
                       _batteries.Layout("OrderBatteries", {this, &ServicePanel::BatteriesClicked})),
        _services.Layout());
    _batteries.icon->SetPicture("🔋");
    _batteries.title->SetTerm("BatteriesT");
    _batteries.button->Caption()->SetText(std::to_string(kCostPerBattery));
    PriceCheck::Set(*_batteries.button, {.energy = kCostPerBattery});
    _batteries.button->ParentWidget()->Put(BatteryHand(TrolleyBatteryTutStep::OrderBattery, {56, -14}));
    return page;
}

void ServicePanel::OpenShopPanel(bool skipAnimation)
{
    ShopDataManager::Get().UpdateEMSData();
    // Without this, each opening would add another set of cards below the old one.
    _services.Clear();
    for (const int index : OfferedServices()) _services.Add<ServiceCard>(index, ShopExperienceManager::OfScene());
    // Puts back the usual text, which an earlier order replaced with BatteriesDelivered.
    _batteries.description->SetTerm("BatteriesD");
    UpdateSupplies();
    ShopSubPanelAnimation::OpenShopPanel(skipAnimation);
    TrolleyBatteryTutorial::Get().CompleteStepVisual(TrolleyBatteryTutStep::ServiceTab);
}

void ServicePanel::UpdateSupplies()
{
    // Checked on each update, so the battery card appears as soon as the trolley is bought,
    // without reopening the tab.
    _batteries.whole->SetActive(ShopDataManager::Get().SerivcesPurcashed(ServicesType::Trolley));
    const CleanUp work = CleanUpOfStore();
    // The exchange stores the new work and returns the old, so the card is redrawn only on a
    // change. The optional starts empty and differs from any CleanUp, so the first call draws even
    // when there is nothing to remove.
    if (std::exchange(_shownCleanUp, work) != work) UpdateCleaningServiceButton(work);
}

void ServicePanel::UpdateCleaningServiceButton(const CleanUp& work)
{
    // Tests whether trash has a value, not its number: zero trash still gets the cleaning texts.
    _cleaning.icon->SetPicture(work.trash ? "♻️" : "📦");
    _cleaning.title->SetTerm(work.trash ? "CleaningServiceT" : "DiscardBox");
    _cleaning.description->SetTerm(work.trash ? "TotalTrash" : "MTBoxes");
    _cleaning.description->SetParameter("VALUE", std::to_string(work.Count()));
    _cleaning.button->Caption()->SetText(std::to_string(work.Energy()));
    // Five boxes and 3 trash show a count of 8 and cost (5 + 1) / 2 + 3 = 6.
    _cleaning.button->SetInteractable(work.Energy() > 0);
    PriceCheck::Set(*_cleaning.button, {.energy = work.Energy()});
}

void ServicePanel::CleanUpClicked()
{
    if (!DeleteEmptyBoxes()) return;
    SoundManager::Get().PlaySound(SoundType::TrashThrow, hapticForce::Light);
    _services.Celebrate(*_cleaning.whole, _cleaning.button->Centre(), {"📦", "✨", "🫧"});
}

void ServicePanel::BatteriesClicked()
{
    if (!OrderBatteries()) return;
    SoundManager::Get().PlaySound(SoundType::Order_Placed, hapticForce::Light);
    _batteries.description->SetTerm("BatteriesDelivered");
    _services.Celebrate(*_batteries.whole, _batteries.button->Centre(), {"🔋", "✨"});
}
}
