/*
 * The card for one service, known by its index in the economy's table. `Offer` and `Buy` pass that
 * index to the service rules, and the base card decides when they are called. `Show` adds what the
 * base doesn't draw: the picture and number of a stage, and the lesson that must come first.
 */
#include "game/computer/ServiceCard.h"
#include "game/computer/ServiceRules.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/kit/tutorial/AlertStep.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/staff/EMS.h"

namespace Marrowby
{
using namespace Engine;

ServiceCard::ServiceCard(int serviceIndex, ShopExperienceManager& computer) : _serviceIndex(serviceIndex), _computer(&computer) {}

Node ServiceCard::Layout()
{
    const Service& service = ShopDataManager::Get().GetService(_serviceIndex);
    // The hiring service is presented as a cashier unless staff are hired centrally.
    const bool isCashier = service.service == ServicesType::HiringEmployeeOrCashier && !EMS::Get().HiresCentrally();
    return Row{.look = Surface::Well, .height = 168, .gap = 20, .padX = 24, .as = &_card}(
        Column{.width = 104, .as = &_picture}(
            Icon{.icon = {}, .size = 100, .as = &_serviceIcon},
            Label{.term = "ToolStage", .role = TextRole::Small, .shown = service.icon.size() > 1, .as = &_stageText}),
        Column{.width = kFill, .gap = 2, .align = Align::Start}(
            Label{.term = isCashier ? "CashierLT" : service.keyTitle, .align = Align::Start},
            Label{.term = isCashier ? "CashierLD" : service.keyDescription, .role = TextRole::Small, .align = Align::Start, .wrap = true,
                  .as = &_description}),
        PriceOrReason(fmt::format("Buy {}", NameOf(service.service)), 200));
}

PurchaseOffer ServiceCard::Offer() const { return OfferOfService(_serviceIndex); }
bool ServiceCard::Buy() { return PurchaseService(_serviceIndex, *_computer); }

void ServiceCard::Show(const PurchaseOffer& offer)
{
    PurchaseCard::Show(offer);
    // Only the lock for lessons looks one up, and the usual description stays if none is left.
    if (const AlertStep* lesson = offer.lockTerm == kAfterLessons ? AlertSystem::Get().NextLesson() : nullptr)
    {
        _description->SetTerm("LessonFirst");
        _description->SetParameterTerm("VALUE", lesson->localization);
    }
    const std::vector<std::string>& stages = ShopDataManager::Get().GetService(_serviceIndex).icon;
    // Shows the stage a purchase would bring, held at the last picture. With 3 pictures, stage 0
    // shows the second and "2"; stage 2 stays at the third and "3". The list needs at least one
    // picture, or `size() - 1` wraps around.
    const size_t next = std::min(size_t(offer.stage) + 1, stages.size() - 1);
    _serviceIcon->SetPicture(stages[next]);
    _stageText->SetParameter("VALUE", std::to_string(next + 1));
}
}
