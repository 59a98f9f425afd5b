/*
 * Fills the level's bar on the HUD and, at a new level, opens a panel with its unlocks and a
 * doubled cash offer. StartLevelFilling starts FillLevelBar, which waits until the store is in
 * view, animates the bar and calls ShowPanel once the moment suits. From there an advertisement or
 * energy leads through PayDouble to Leave, while a refusal goes to Leave directly. Leave records
 * the shown level as celebrated, which keeps an unforced fill from showing it again. _isDecided
 * lets one answer count for each opening.
 */
#include "game/play/LevelUpPanelHandler.h"
#include "engine/tween/Tween.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/Confetti.h"
#include "game/kit/OfferParts.h"
#include "game/kit/Panels.h"
#include "game/kit/SoundManager.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/InGameAdPlacements.h"
#include "game/kit/hands/CameraManager.h"
#include "game/kit/hands/Hands.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/LevelUnlocks.h"
#include "game/play/UIManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// Seconds
constexpr float kFillSeconds = 1, kBeforePanel = 0.2f;
constexpr float _openCamSwitchDelay = Theme::kOpenSeconds, _closeCamSwitchDelay = Theme::kOpenSeconds; // behind the blurred panel
constexpr float _itemPopDelay = 0.3f, _newItemsPoppingDuration = 1.5f, kLongestPop = 0.2f;

constexpr int _perLevelGemsValue = 10; // energy that doubles the reward; its worth in cash is the reward
constexpr int kRewardStep = 10;        // the reward is a multiple of it
constexpr int kRewardFactor = 2;       // it is only ever paid doubled

bool IsStoreInView()
{
    if (SplashScreenManager::isLoading) return false;
    return !Panels::IsAnyPanelActive();
}

bool IsPlayerServing()
{
    // An activated counter without a queue doesn't hold the panel back.
    return Hands::anyCounterActivatedByUser && CashCounterManager::Get().userCashCounter->HasWaitingCustomersInQueue();
}

/// The panel mustn't open under a finger that is scanning, nor right after another one that opened by itself.
bool MayCelebrate(bool forced)
{
    // A forced panel skips the wait for a quiet moment, but still needs the store in view and no
    // customers waiting at the player's counter.
    return IsStoreInView() && !IsPlayerServing() && (forced || StoreDay::dayEnded || Panels::IsLeftInPeace());
}

bool IsHighest(int level) { return level >= ShopDataManager::Get().GetShopMaxLevel(); }

/// How full the bar is. After the highest level there is nothing more to fill it for.
float ShareOf(const LevelReached& reached) { return IsHighest(reached.level) ? 1 : reached.Share(Prefs::UserXp()); }

/// Licences are still to be bought, so their goods aren't in the store yet.
const char* CaptionOf(const std::vector<LevelUnlock>& unlocks)
{
    if (unlocks.empty()) return "NoNewItems";
    return std::ranges::all_of(unlocks, &LevelUnlock::isProduct) ? "NewGoods" : "NewItems";
}

void UpdateAllItemsUpgrades()
{
    const ShopDataManager& economy = ShopDataManager::Get();
    // Item types are numbered from 1, so the count itself is the last one.
    for (int type = 1; type <= economy.GetItemCount(); ++type) LevelUpPanelHandler::OnLevelUp.Raise(economy.GetItem(ItemType(type)));
}
}

Node LevelUpPanelHandler::Layout()
{
    auto confetti = std::make_unique<Confetti>();
    // Taken before the pointer is moved into the tree, which owns the confetti from then on.
    _confetti = confetti.get();
    return Overlay{.width = kFill, .height = kFill}(
        Card{.title = "LevelReached", .icon = "⭐", .width = 1320, .titleAs = &_levelNumberLocalizationText}(
            Label{.term = "NewItems", .role = TextRole::Heading, .as = &_caption},
            ScrollRow{.align = Align::Start, .pack = Align::Center, .as = &_unlockSpawnParent},
            MoreCash{.term = "LevelUpReward", .watch = {this, &LevelUpPanelHandler::MultiplyRewardsFromAd},
                     .spend = {this, &LevelUpPanelHandler::MultiplyRewardsFromGems}, .energy = _perLevelGemsValue,
                     .cash = &_cashRewardCountText},
            PushButton{.term = "NoThanks", .press = {this, &LevelUpPanelHandler::NoThanksClicked}, .look = Surface::Quiet,
                       .role = TextRole::Quiet, .height = 88, .forfeits = true}),
        std::move(confetti));
}

// The bar

void LevelUpPanelHandler::StartLevelFilling(bool status)
{
    if (!status && _filling.IsRunning()) return; // it is waiting for the store to be in view, and will include this gain
    // A forced call replaces a routine that is under way, so two never drive the same bar.
    _filling.Stop();
    _filling = UIManager::Get().StartRoutine(FillLevelBar(status)); // the panel itself is switched off
}

Routine LevelUpPanelHandler::FillLevelBar(bool forced)
{
    co_await Until(IsStoreInView);
    HUDPanelManager& hud = *SceneRef<HUDPanelManager>();
    Image* bar = hud.GetLevelFill();
    const TweenSettings evenly{.ease = Ease::Linear};
    // The last fill of an earlier run isn't awaited, so it may still be moving the bar.
    Tween::StopAll(bar);

    LevelReached reached = TakeLevel(); // a restart works it out from the current tables
    if (forced || CelebratedLevel() < reached.level)
    {
        // The old level's bar runs to the top before it starts again from empty. A forced run
        // skips this, as no level need have been gained.
        if (!forced) co_await Tween::Fill(bar, 1, kFillSeconds, evenly);
        bar->SetFill(0);
        hud.SetLevelNo(std::to_string(reached.level));
        co_await Seconds(kBeforePanel);
        // Experience can still come in while the panel has to wait, so the number and the bar are
        // brought up to date in each frame that has the store in view.
        while (!MayCelebrate(forced))
        {
            if (IsStoreInView())
            {
                reached = TakeLevel();
                hud.SetLevelNo(std::to_string(reached.level));
                bar->SetFill(ShareOf(reached));
            }
            co_await NextFrame();
        }
        // Read once more, since the wait may have ended without a pass through the loop, or with a
        // level that is a frame old.
        reached = TakeLevel();
        ShowPanel(reached.level);
    }
    hud.SetLevelNo(std::to_string(reached.level));
    Tween::Fill(bar, ShareOf(reached), kFillSeconds, evenly);
    StaticDataManager::SceneIsReloaded = false;
}

// The panel

void LevelUpPanelHandler::ShowPanel(int level)
{
    std::vector<LevelUnlock> unlocks;
    // With level 4 celebrated and level 6 reached, the unlocks of 5 and 6 are joined in one panel.
    for (int reached = std::min(CelebratedLevel() + 1, level); reached <= level; ++reached) // without a new one, the last again
    {
        const std::vector<LevelUnlock> more = UnlocksOf(reached);
        unlocks.insert(unlocks.end(), more.begin(), more.end());
    }

    // Kept for Leave: a level gained while the panel is open stays uncelebrated and is due at a
    // later fill.
    _shownLevel = level;
    _isDecided = false;
    // Worked out once for each opening, so that the label and the payment agree. A worth of 30 is
    // shown and paid as 60.
    _currentCashReward = Purse::ConvertCashFromEnergy(_perLevelGemsValue, kRewardStep, false);
    _levelNumberLocalizationText->SetParameter("VALUE", std::to_string(level));
    _caption->SetTerm(IsHighest(level) ? "HighestLevel" : CaptionOf(unlocks));
    _cashRewardCountText->SetText("+" + Money(float(kRewardFactor * _currentCashReward)));
    _unlockSpawnParent->Clear();
    _unlockSpawnParent->ParentWidget()->SetActive(!unlocks.empty());
    _unlockSpawnParent->Put(Each(unlocks, [this](const LevelUnlock& unlock) { return Tile(unlock); }));

    Hands::Get().RackCancelPlaceClicked();
    SoundManager::Get().PlaySound(SoundType::LevelUp, hapticForce::Medium);
    InGameAdPlacements::SetShown(false);
    CameraManager::Get().EnableShopViewCam(true, _openCamSwitchDelay);
    Interrupt();
    StartRoutine(PopItems());
}

Node LevelUpPanelHandler::Tile(const LevelUnlock& unlock) const
{
    constexpr float kFrame = 148;
    constexpr Colour kDisc = 0xFFB52E;
    Node tile = Column{.width = 210, .gap = 16}(
        unlock.isProduct ? OnDisc(unlock.icon, kDisc, kFrame)
                         : Column{.look = Surface::Well, .width = kFrame, .height = kFrame}(Icon{.icon = unlock.icon, .size = 92}),
        Label{.term = unlock.term, .role = TextRole::Label, .tint = Tint::Ink, .wrap = true});
    // Starts at no size at all; PopItems grows it to full size.
    tile->SetLocalScale(0);
    return tile;
}

Routine LevelUpPanelHandler::PopItems()
{
    co_await Seconds(_itemPopDelay);
    _confetti->Play();
    const size_t count = _unlockSpawnParent->ChildCount();
    // Five items take 0.2 seconds each, as 0.3 would be over the limit; ten take 0.15, so a longer
    // list still ends after about 1.5. The max keeps an empty list from dividing by zero.
    const float seconds = std::min(kLongestPop, _newItemsPoppingDuration / float(std::max<size_t>(count, 1)));
    // Testing before the decrement lets an unsigned index stop at zero, also when there are no
    // items.
    for (size_t i = count; i-- > 0;) // products, which players know best, come last
    {
        Tween::Scale(_unlockSpawnParent->Child(i), 1, seconds, {.ease = Ease::OutBack});
        co_await Seconds(seconds);
    }
}

// Buttons

void LevelUpPanelHandler::MultiplyRewardsFromAd()
{
    AdsManager::Get().PlayRewardedAd(AdCallLocation::DoubleIncome, {this, &LevelUpPanelHandler::OnAdClosed});
}

void LevelUpPanelHandler::OnAdClosed(bool isEarned)
{
    // An advertisement that wasn't earned leaves the panel open and undecided, so the other
    // buttons still work.
    if (isEarned) PayDouble();
}

void LevelUpPanelHandler::MultiplyRewardsFromGems()
{
    // Checked before the energy is taken; the check in PayDouble would come too late to stop a
    // second deduction.
    if (_isDecided) return;
    if (Prefs::UserEnergy() >= _perLevelGemsValue)
    {
        Purse::DeductEnergy(_perLevelGemsValue, EnergySinkType::LevelUlExtraReward);
        return PayDouble();
    }
    Toasts::ShowToast(LocalizationType::NotEnoughEnergy, false);
}

void LevelUpPanelHandler::NoThanksClicked() { if (!_isDecided) Leave(); }

void LevelUpPanelHandler::PayDouble()
{
    // The advertisement answers later, and another button may have closed the panel by then.
    if (_isDecided) return;
    Purse::AddCash(float(kRewardFactor * _currentCashReward), CashSourceType::DoubleIncome);
    Leave();
}

void LevelUpPanelHandler::Leave()
{
    _isDecided = true;
    SetCelebratedLevel(_shownLevel); // in the same frame as the reward: neither is lost, and neither comes twice
    CameraManager::Get().EnableShopViewCam(false, _closeCamSwitchDelay);
    ClosePanel({this, &LevelUpPanelHandler::OnPanelClosed});
}

// Runs after a refusal as well as after a payment, because the level counts either way.
void LevelUpPanelHandler::OnPanelClosed()
{
    UIManager& hub = UIManager::Get();
    // ShowPanel hid these placements; here they return only for a player outside the shop.
    if (!Hands::Get().IsPlayerInShop()) InGameAdPlacements::SetShown(true);
    hub.CheckAndShowBanner();
    hub.CheckAndEnableBasketBall();
    UpdateAllItemsUpgrades();
    PlayerLevelUp.Raise();
}
}
