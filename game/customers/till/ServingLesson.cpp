/*
 * Shows a new player, with pointing hands, first to tap the goods and then the payment. Progress
 * is kept in preferences and so outlasts a scene, while static flags say which hand may be moved
 * now. ShowCheckOutTutorial starts a step, CheckoutTutorial keeps its hand on the target, and
 * CompleteTutorialItem ends it. The hand for a customer works apart from these steps, by a target
 * and where the player looks.
 */
#include "game/customers/till/ServingLesson.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/WorldPin.h"
#include "engine/visual/Camera.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
namespace Preferences = Engine::Preferences;

namespace
{
// Kept as preferences
constexpr const char *kItems = "SelectItems", *kCash = "SelectCash";
constexpr glm::vec3 kAboveWhatIsTapped{0, 0.03f, 0}; // the tip of a pointing hand, which mustn't hide it
// Stored as numbers and compared with >=, so both the order and the values have to stay.
enum ItemStep { kItemsNotShown, kItemsShown, kItemTapped };

// The hands are set from elsewhere and may be none.
void Show(const Engine::Ref<Engine::WorldPin>& hand, bool shown)
{
    if (hand) hand->SetActive(shown);
}
}

// Does nothing once the player has experience or the step is done. The payment step switches the
// item hand's flag off, so the two aren't moved together.
void ServingLesson::ShowCheckOutTutorial(bool forItems)
{
    if (Prefs::UserXp() > 0) return;
    if (forItems)
    {
        if (!Hands::anyCounterActivatedByUser || Preferences::GetInt(kItems) >= kItemTapped) return;
        _canShowItemHand = true;
        Show(itemPickHand, true);
        PointAtItem();
        Preferences::SetInt(kItems, kItemsShown);
    }
    else if (Preferences::GetInt(kCash) == 0)
    {
        _canShowItemHand = false;
        _canShowCashCardHand = true;
        Show(cashPickHand, true);
        PointAtPayment();
    }
}

void ServingLesson::CheckoutTutorial()
{
    if (!_canShowItemHand && !_canShowCashCardHand) return;
    if (Prefs::CustomerProcessed() > 0) return;
    const int items = Preferences::GetInt(kItems);
    // Pinned anew in each call, as the first item changes when goods are taken off the counter.
    if (_canShowItemHand && items == kItemsShown && Preferences::GetInt(kCash) == 0) PointAtItem();
    if (_canShowCashCardHand && items == kItemTapped) PointAtPayment();
}

void ServingLesson::CompleteTutorialItem(std::string_view tag)
{
    if (tag == kItems)
    {
        Preferences::SetInt(kItems, kItemTapped);
        Show(itemPickHand, false);
    }
    else if (tag == kCash)
    {
        Preferences::SetInt(kCash, 1);
        Show(cashPickHand, false);
    }
}

void ServingLesson::ShowCustomerInteractionTutorial(bool enable, Engine::Object* target)
{
    constexpr glm::vec3 kAboveHead{0, 1.25f, 0};
    _canShowCustomerInteractionHand = enable;
    // Without a target the hand is pinned to nothing, and CustomerInteractionTutorial hides it.
    _customerInteractionHandTarget = enable ? target : nullptr;
    if (customerInteractionHand) customerInteractionHand->PinTo(_customerInteractionHandTarget.Get(), kAboveHead);
}

/// The hand shows while the player is near and looking that way.
void ServingLesson::CustomerInteractionTutorial()
{
    constexpr float kNear = 4;
    const Engine::Object* target = _customerInteractionHandTarget.Get();
    const Engine::Object* player = Hands::Get().PlayerTransform();
    const Engine::Camera* camera = Engine::Camera::Live();
    // A positive dot product means less than 90 degrees from where the player faces. The distance
    // is measured from the camera, not from the player.
    const bool isSeen = _canShowCustomerInteractionHand && target && player && camera &&
                        glm::dot(player->Forward(), target->Position() - player->Position()) > 0 &&
                        glm::distance(camera->Owner()->Position(), target->Position()) <= kNear;
    Show(customerInteractionHand, isSeen);
}

void ServingLesson::PointAtItem()
{
    const CashCounterBase* counter = CashCounterManager::Get().userCashCounter.Get();
    if (itemPickHand && counter && counter->HasItems()) itemPickHand->PinTo(counter->FirstItem(), kAboveWhatIsTapped);
}

void ServingLesson::PointAtPayment()
{
    constexpr size_t kPointedAt = 1; // all ways to pay lie in the same hand
    const CustomerBase* customer = CustomerAIManager::Get().FirstCustomerBase();
    // Needs at least two entries in the customer's props, as `at` throws otherwise.
    if (cashPickHand && customer) cashPickHand->PinTo(customer->paymentMethodWiseProps.at(kPointedAt)->Owner(), kAboveWhatIsTapped);
}
}
