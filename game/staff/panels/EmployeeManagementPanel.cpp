/*
 * Keeps a row of employee cards in step with the roster and sums up the wages above them. Cards
 * join through AddCard; after that, a roster change or the opening of the page runs UpdateCards,
 * while a moved salary slider refreshes just the total through ShowWages. Sorting and scrolling
 * are kept apart from these updates: the order is set on opening, and ScrollToCard brings one card
 * to the middle after a delay.
 */
#include "game/staff/panels/EmployeeManagementPanel.h"
#include "engine/core/Numbers.h"
#include "engine/tween/Tween.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/kit/IShopExperience.h"
#include "game/staff/EMS.h"
#include "game/staff/StaffParts.h"
#include "game/staff/StaffPrices.h"
#include "game/staff/panels/EmployeeUICard.h"
#include "game/staff/panels/StaffTutorial.h"

namespace Marrowby
{
using namespace Engine;

Node EmployeeManagementPanel::Layout()
{
    return Column{.width = kFill, .height = kFill, .gap = 18, .align = Align::Stretch}(
        Row{.look = Surface::Inset, .height = 84, .gap = 14, .padX = 24}(
            Icon{.icon = "🌙", .size = 50}, Label{.term = "TonightsWages"}, Label{.term = "", .role = TextRole::Price, .as = &_wagesText},
            Column{.width = kFill},
            Row{.gap = 14, .as = &_strikes}(Icon{.icon = StrikeBannerIcon(), .size = 64},
                                            Label{.term = "StaffOnStrike", .tint = Tint::Bad, .as = &_strikesText})),
        ScrollRow{.height = kFill, .align = Align::Stretch, .pack = Align::Center, .as = &_cardHolder, .view = &_scrollView});
}

void EmployeeManagementPanel::Awake() { EMS::Get().onRosterChanged.Add(this, &EmployeeManagementPanel::UpdateCards); }

void EmployeeManagementPanel::AddCard(std::shared_ptr<EmployeePlayerData> data)
{
    auto* card = _cardHolder->Put(Made<EmployeeUICard>(std::move(data)))->Get<EmployeeUICard>();
    // The total includes the wage this card's slider sets, so it has to follow each move.
    card->onSalaryChanged.Add(this, &EmployeeManagementPanel::ShowWages);
    card->UpdateStats();
    _employeeUICards.emplace_back(card);
}

EmployeeUICard* EmployeeManagementPanel::GetEmployeeUICard(EmployeeType type, int employeeIndex) const
{
    // Neither value is enough by itself: the index is compared within a type.
    for (const auto& card : _employeeUICards)
        if (card->data->employeeType == type && card->data->indexId == employeeIndex) return card.Get();
    return nullptr;
}

void EmployeeManagementPanel::OpenShopPanel(bool skipAnimation)
{
    if (const EmployeeUICard* cashier = GetEmployeeUICard(EmployeeType::Cashier, 0)) StaffTutorial::PageOpened(WidgetOf(cashier));
    UpdateCards();
    OrderCards();
    ShopSubPanelAnimation::OpenShopPanel(skipAnimation);
    // Has to be last. ScrollToCard does nothing while the page is inactive or the row can't
    // scroll, and UpdateCards has just settled the latter.
    ShowStriker();
}

/// On a narrow screen, the card for ending the strike may be out of sight.
void EmployeeManagementPanel::ShowStriker()
{
    const auto strikes = [](const auto& card) { return card->data->employeeCommonState == EmployeeCommonState::OnStrike; };
    // With several strikers, the first in the roster's order is shown.
    const auto striker = std::ranges::find_if(_employeeUICards, strikes);
    if (striker != _employeeUICards.end()) ScrollToCard(*(*striker)->data);
}

void EmployeeManagementPanel::UpdateCards()
{
    for (const auto& card : _employeeUICards)
    {
        card->UpdateStats();
        const EmployeePlayerData& data = *card->data;
        const bool isPaid = data.employeeCommonState != EmployeeCommonState::Fired; // and so can be fired
        // A filled position keeps its card even when there is no work for it; a vacant one shows
        // only when there is.
        card->Owner()->SetActive(isPaid || EMS::Get().HasWorkFor(data.employeeType));
    }
    // While the tutorial asks for a hire or an upgrade the row stands still, and ScrollToCard does
    // nothing either.
    _scrollView->SetScrolling(!StaffTutorial::AsksForHiring() && !StaffTutorial::AsksForUpgrade());
    ShowWages();
    IShopExperience::Instance()->ShowUpgradeIcon();
}

/// Only when the page opens, so that no card moves away under a finger.
void EmployeeManagementPanel::OrderCards()
{
    // A copy is sorted, so the member list keeps the roster's order.
    std::vector<Ref<EmployeeUICard>> cards = _employeeUICards;
    // Unlocked cards count as 0 and the rest by their level, so levels 8, unlocked, 5 become
    // unlocked, 5, 8. The stable sort leaves equals in the roster's order.
    std::ranges::stable_sort(cards, {}, [](const auto& card) { return card->IsUnlocked() ? 0 : card->UnlockingLevel(); });
    for (const auto& card : cards) card->Owner()->MoveToFront();
}

void EmployeeManagementPanel::ShowWages()
{
    Wage wages;
    int strikers = 0;
    for (const auto& card : _employeeUICards)
    {
        const EmployeePlayerData& data = *card->data;
        strikers += data.employeeCommonState == EmployeeCommonState::OnStrike;
        // Wages already paid are left out, so the sum is what is still due.
        if (data.IsHiredOrWorking() && !data.isPaid) wages = wages + DailyWageOf(data);
    }
    // Whole amounts lose their decimals: 12 stays 12, while 12.5 becomes 12.50.
    const std::string cash = NumberText::Fixed(wages.cash, wages.cash == std::floor(wages.cash) ? 0 : 2);
    _wagesText->SetText(MoneyText(cash) + (wages.energy > 0 ? fmt::format(" + <sprite index=\"0\">{}", wages.energy) : ""));
    _wagesText->SetTint(CanPay(wages) ? Tint::Default : Tint::Bad);
    _strikes->SetActive(strikers > 0);
    _strikesText->SetParameter("VALUE", std::to_string(strikers));
}

void EmployeeManagementPanel::ScrollToCard(const EmployeePlayerData& data)
{
    // A wait begun for another card is dropped, even if this call starts no new one.
    _scrolling.Stop();
    const EmployeeUICard* card = GetEmployeeUICard(data.employeeType, data.indexId);
    if (card && IsActiveAndEnabled() && _scrollView->IsScrolling()) _scrolling = StartRoutine(CentreSoon(WidgetOf(card)));
}

Routine EmployeeManagementPanel::CentreSoon(Ref<Widget> card)
{
    constexpr float kOpening = 0.75f, kScrolling = 0.5f; // seconds
    co_await Seconds(kOpening);
    ScrollView* view = _scrollView.Get();
    // Measured after the wait, when the opening is over. The card's position is relative to the
    // view, so the distance already scrolled is added: 200 scrolled and a card at 150 give 350.
    const float to = view->Distance() + view->ToLocal(card->Centre()).x;
    Tween::Value(view, view->Distance(), to, kScrolling, [view](float distance) { view->SetDistance(distance); });
    Tween::PunchScale(card.Get(), glm::vec3(0.03f), kScrolling, {.frequency = 2}); // where all cards fit, nothing else would move
}
}
