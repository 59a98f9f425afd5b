/*
 * Guides a new player through the first checkout with a hand at the items and then one at the
 * cash, and can point a third hand at a customer. Finished steps are kept in the preferences and
 * survive a restart, while the _canShow flags live in memory and say which hands may be moved now.
 * ShowCheckOutTutorial starts a step, CheckoutTutorial moves the hand on and CompleteTutorialItem
 * ends the step.
 */
#include "engine/storage/Preferences.h"
#include "engine/ui/WorldPin.h"
#include "engine/visual/Camera.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/foundation/Prefs.h"
#include "game/game_ui/UIManager.h"
#include "game/player/InteractionSystem.h"

namespace Marrowby
{
namespace Preferences = Engine::Preferences;

namespace
{
// Kept as preferences
constexpr const char *kItems = "SelectItems", *kCash = "SelectCash";
// Stored in the preferences as 0, 1 and 2 and compared by size, so neither the order nor the
// values may change.
enum ItemStep { kItemsNotShown, kItemsShown, kItemTapped };

void Show(const Engine::Ref<Engine::WorldPin>& hand, bool shown)
{
    if (hand) hand->SetActive(shown);
}
}

void UIManager::ShowCheckOutTutorial(bool forItems)
{
    InteractionSystem& interactions = InteractionSystem::Get();
    // Any experience at all means that the player is past this tutorial.
    if (Prefs::UserXp() > 0) return;
    if (forItems)
    {
        // A step that was shown but not tapped may start again: 1 is below kItemTapped.
        if (!CashCounterManager::anyCounterActivatedByUser || Preferences::GetInt(kItems) >= kItemTapped) return;
        _canShowItemHand = true;
        Show(itemPickHand, true);
        interactions.ShowHandIconAccordingToItem();
        Preferences::SetInt(kItems, kItemsShown);
    }
    else if (Preferences::GetInt(kCash) == 0)
    {
        _canShowItemHand = false;
        _canShowCashCardHand = true;
        Show(cashPickHand, true);
        interactions.ShowHandIconAccordingToCash();
    }
}

void UIManager::CheckoutTutorial()
{
    if (!_canShowItemHand && !_canShowCashCardHand) return;
    if (Prefs::CustomerProcessed() > 0) return;
    InteractionSystem& interactions = InteractionSystem::Get();
    const int items = Preferences::GetInt(kItems);
    // _canShowItemHand stays set after the items are tapped; the stored step is what stops this
    // hand then.
    if (_canShowItemHand && items == kItemsShown && Preferences::GetInt(kCash) == 0) interactions.ShowHandIconAccordingToItem();
    if (_canShowCashCardHand && items == kItemTapped) interactions.ShowHandIconAccordingToCash();
}

void UIManager::CompleteTutorialItem(std::string_view tag)
{
    // The tags are the names of the preferences themselves. Other tags are ignored.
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

void UIManager::ShowCustomerInteractionTutorial(bool enable, Engine::Object* target)
{
    constexpr glm::vec3 kAboveHead{0, 1.25f, 0};
    _canShowCustomerInteractionHand = enable;
    // Cleared when switched off, so no old target is followed later.
    _customerInteractionHandTarget = enable ? target : nullptr;
    if (customerInteractionHand) customerInteractionHand->PinTo(_customerInteractionHandTarget.Get(), kAboveHead);
}

/// The hand shows while the player is near and looks there.
void UIManager::CustomerInteractionTutorial()
{
    constexpr float kNear = 4;
    const Engine::Object* target = _customerInteractionHandTarget.Get();
    const Engine::Object* player = PlayerTransform();
    const Engine::Camera* camera = Engine::Camera::Live();
    // A dot product above 0 puts the target in the half of the world before the player. Distance
    // is measured from the camera instead: a target ahead at 4 units still counts, one at 4.1
    // doesn't.
    const bool isSeen = _canShowCustomerInteractionHand && target && player && camera &&
                        glm::dot(player->Forward(), target->Position() - player->Position()) > 0 &&
                        glm::distance(camera->Owner()->Position(), target->Position()) <= kNear;
    Show(customerInteractionHand, isSeen);
}
}
