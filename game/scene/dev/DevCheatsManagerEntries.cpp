/*
 * Fills the developers' panel, tab by tab, with entries that join a label to an action and, for
 * some, to an input field and a key. Most actions look up their target in the scene only when they
 * run, so the panel can be filled before those targets exist. Entries with a field work on the
 * members of DevCheatsManager by reference, so that what was typed or switched last counts. The
 * manager therefore has to live as long as the entries do.
 */
#include "game/computer/CustomizationManagement.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/guide/DailyTasksManager.h"
#include "game/kit/Panels.h"
#include "game/kit/TutorialPanelManager.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/SmartConfigService.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/UIManager.h"
#include "game/play/news/ChangeLogPanel.h"
#include "game/rewards/offers/ChatServerPanel.h"
#include "game/rewards/offers/RateUsPanel.h"
#include "game/rewards/passes/DailyChainRewardsManager.h"
#include "game/rewards/season/SeasonPassManager.h"
#include "game/scene/dev/CheatMenuPanel.h"
#include "game/scene/dev/DevCheatsManager.h"
#include "game/scene/dev/DevPanel.h"
#include "game/scene/dev/ProductCheatPanel.h"
#include "game/scene/dev/testers/ABTestingPanel.h"
#include "game/scene/dev/testers/JsonBasedABTestingPanel.h"
#include "game/scene/dev/testers/SmartConfigTestPanel.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"

namespace Marrowby
{
using Engine::Action;
using Engine::Key;

namespace
{
/// Calls an operation of the scene's only component of that class, which is looked up at the time of the call.
template <class T, class R, class... P, class... A> Action CallOn(R (T::*operation)(P...), A... values)
{
    // Does nothing when the scene has no such component. The values are copied into the action
    // when the entry is made, so every press passes the same ones; the result of the operation is
    // dropped.
    return [=] { if (T* found = SceneRef<T>().Get()) (found->*operation)(values...); };
}

DevEntry Showing(std::string name, Action show, Key key = Key::None)
{
    // For entries that bring up something of their own or change what is on the screen: `closes`
    // is set, which entries written as plain braces leave at its default.
    return {.name = std::move(name), .run = std::move(show), .key = key, .closes = true};
}

DevEntry TutorialCardEntry(std::string name, TutorialPanelType type)
{
    // The card has to be in the queue before the opening of the queue is started.
    return Showing(std::move(name), [type] {
        TutorialPanelManager::Get().EnqueueToOpenTutorialPanel(type);
        TutorialPanelManager::Get().InitiateEnqueuedPanelsOpening(); });
}

// This and OpenTesters() use the component without a check, unlike CallOn(), so the scene must
// contain it.
template <class Prompt> void ShowPromptNow() { SceneRef<Prompt>()->Show(); }
template <class Panel> void OpenTesters() { SceneRef<Panel>()->Open(); }

void OpenLooks()
{
    // Has a key of its own, so it can be called at moments when another panel is in use; then
    // nothing happens. The action made by CallOn() is run on the spot here.
    if (!Panels::IsAnyPanelActive()) CallOn(&CustomizationManagement::StartCustomization)();
}

void ToggleCustomerDebugging()
{
    // Reaches the customers who are there at this moment; later ones aren't touched.
    for (CustomerBase* customer : Engine::World::Current().FindAll<CustomerBase>(true)) customer->ToggleDebugStateView();
}

void OrderAllDecor()
{
    // One box for each decoration in the shop's data, all at once, whereas DeliverExtras() brings
    // two for each press.
    for (const Decor& decor : ShopDataManager::Get().mainShopDataSo.shop.decors) BoxDataManager::Get().SpawnDecorBox(decor.decorType, 1);
}

void TriggerInterstitial()
{
    // Has to come before the request, or the minimum gap between two ads could hold this one back.
    AdsManager::Get().BypassAdsGapTimer();
    AdsManager::Get().PlayInterstitialAd(AdCallLocation::Auto);
}

void TriggerRewardedAd()
{
    // The message appears in both cases and tells whether the ad was watched to the end, as this
    // is what the callback is given.
    AdsManager::Get().PlayRewardedAd(AdCallLocation::Auto, [](bool isCompleted) {
        Monetization::ShowAndroidToast(fmt::format("RewardedCompleted: {}", isCompleted ? "True" : "False")); });
}

void AskFirst(AdSdkType network)
{
    Monetization::LogDebug("Asking first: {0}", network);
    MonetizationSettings::Instance()->OverrideAllPrioritiesTo(network);
}

void AddSeasonPass(DevPanel& panel)
{
    // Shortens the entries below: the type is fixed when the panel is filled, and each press
    // brings one machine.
    const auto arcade = [](ArcadeMachineType type) { return CallOn(&BoxDataManager::SpawnArcadeMachineBox, type, 1); };
    // None of these entries closes the panel, so one can raise the level or add experience several
    // times in a row.
    panel.Add(TabType::SeasonPass, {
        {"Increase Season Pass Level", CallOn(&SeasonPassManager::LevelUp, 1)},
        {"Season XP +10", CallOn(&SeasonPassManager::GrantSeasonPassXP, 10)},
        {"Complete Season Pass", CallOn(&SeasonPassManager::CompleteSeason)},
        {"Remove Season Day", CallOn(&SeasonPassManager::RemoveDayFromEndDate, -1)},
        {"Skip Daily Chain Day", CallOn(&DailyChainRewardsManager::SkipDayAndRefreshRewards)},
        {"Toggle Daily Chain Ads", CallOn(&DailyChainRewardsManager::CheatAdsToggle)},
        {"Order All Decor", OrderAllDecor},
        {"Order Rack Film", CallOn(&BoxDataManager::SpawnEachRackFilmBox)},
        {"Order Xmas Arcade", arcade(ArcadeMachineType::SantaFlight)},
        {"Order New Year Arcade", arcade(ArcadeMachineType::ZodiacSnake)},
        {"Order Love Arcade", arcade(ArcadeMachineType::LovePop)},
        {"Order Manager Pass Arcade", arcade(ArcadeMachineType::FlappyPlane)}});
}

void AddUIPanels(DevPanel& panel)
{
    // All of them open something that the panel would cover, so each one closes it. The tutorial
    // entries differ only in the card they put into the queue.
    panel.Add(TabType::UIPanels, {
        Showing("Chat Server Panel", ShowPromptNow<ChatServerPanel>),
        Showing("Rate Us Panel", ShowPromptNow<RateUsPanel>),
        Showing("ChangeLog Panel", CallOn(&ChangeLogPanel::CallOpenPanel)),
        Showing("Store Looks", OpenLooks, Key::F10),
        TutorialCardEntry("Cash Counter Tutorial", TutorialPanelType::CheckoutCounterUpgrades),
        TutorialCardEntry("Cashier Tutorial", TutorialPanelType::CashierUnlocked),
        TutorialCardEntry("Storage Tutorial", TutorialPanelType::StorageUnlocked),
        TutorialCardEntry("Racks Color Tutorial", TutorialPanelType::RackCustomization),
        TutorialCardEntry("Shelver Tutorial", TutorialPanelType::ShelverUnlocked),
        TutorialCardEntry("Cleaner Tutorial", TutorialPanelType::CleanerUnlocked),
        TutorialCardEntry("Customization Tutorial", TutorialPanelType::StoreCustomizationUnlocked)});
}

void AddABTesting(DevPanel& panel)
{
    // Reads the settings at the time of the press, since they may arrive after the panel has been
    // filled. Without any, it says so in the panel. It keeps a reference to the panel, which must
    // not be gone when the entry is used.
    const auto tellSmartConfig = [&panel] {
        const SmartConfig* first = SmartConfigService::Get().GetSmartConfig(0);
        panel.Say(first ? first->LogSettings() : "The last answer had none"); };
    // The order matters, as entries fill the two columns in turn. "Hide Rectangle" is the twelfth
    // and so lands on the right; adding or removing a single entry before it would move it under
    // the rectangle that it is meant to hide.
    panel.Add(TabType::ABTesting, {
        Showing("A/B Tester", OpenTesters<ABTestingPanel>),
        Showing("Json Tester", OpenTesters<JsonBasedABTestingPanel>),
        Showing("Smart Config Tester", OpenTesters<SmartConfigTestPanel>),
        {"Check Smart Config", tellSmartConfig},
        Showing("Trigger Interstitial", TriggerInterstitial),
        Showing("Trigger Rewarded Ad", TriggerRewardedAd),
        {"Unblock All Ads", CallOn(&AdsManager::SetBlockAllNonOptionalAds, false)},
        Showing("Show App Open", CallOn(&AdsManager::ShowAppOpen, AdCallLocation::None)),
        Showing("Show Banner", CallOn(&AdsManager::ShowBanner, AdCallLocation::Banner)),
        Showing("Hide Banner", CallOn(&AdsManager::HideBanner)),
        Showing("Destroy Banner", CallOn(&AdsManager::DestroyBanner)),
        Showing("Hide Rectangle", CallOn(&AdsManager::HideMrec)), // in the right column, as the rectangle covers the left one
        Showing("Show Rectangle", CallOn(&AdsManager::ShowMrec, AdCallLocation::None)),
        Showing("Destroy Rectangle", CallOn(&AdsManager::DestroyMrec)),
        {"Ask Direct Network First", [] { AskFirst(AdSdkType::Direct); }},
        {"Ask Mediation First", [] { AskFirst(AdSdkType::Mediation); }}});
}
}

void DevCheatsManager::AddEntriesTo(DevPanel& panel)
{
    AddProgression(panel);
    AddGameplay(panel);
    panel.Add(TabType::Customers, {{"AI States Showing over their heads", ToggleCustomerDebugging}});
    // Two entries share one operation: `true` keeps it to litter, `false` adds spills.
    panel.Add(TabType::Cleaning, {
        {"Spawn Litter", CallOn(&TrashManager::GenerateGlobalTrashTest, true)},
        {"Spawn Spills", CallOn(&TrashManager::GenerateGlobalSpillageTest)},
        {"Spawn Litter And Spills", CallOn(&TrashManager::GenerateGlobalTrashTest, false)}});
    AddSeasonPass(panel);
    AddUIPanels(panel);
    AddABTesting(panel);
    // The action only copies `_fpsStatus` to the counter's object; the flipping is left to the
    // field beside it.
    panel.Add(TabType::Performance, {
        {"Toggle Fps", [this] { _fpsCounter->SetActive(_fpsStatus); }, ToggleField(_fpsStatus)},
        {"Reload Scene", StaticDataManager::ReloadScene}});
}

void DevCheatsManager::AddProgression(DevPanel& panel)
{
    // Not by Purse::AddCash(), so that no statistic counts them.
    const auto cash = [](int& amount, float sign) {
        // `amount` refers to the manager's own member, so the action sees what was typed last and
        // stays valid after this helper has returned. The sign is copied: 500 in the field of
        // "Remove Cash" becomes -500.
        return [&amount, sign] { UIManager::Get().HUDPanelManager->AddUpdate_CashCount(sign * float(amount), true); }; };
    const auto energy = [](int& amount, int sign) {
        // The same for energy, in whole numbers.
        return [&amount, sign] { UIManager::Get().HUDPanelManager->AddUpdate_UserEnergy(sign * amount); }; };
    // The third place in an entry is its field and the fourth its key. An entry with a key but no
    // field, such as the one that skips all tutorial steps, therefore names its members. "Level
    // Up" and "Complete Level" take different ways: the first completes as many levels as typed,
    // through Purse, while the second sets the experience of the current level and calls the HUD.
    panel.Add(TabType::Progression, {
        {"Add Cash", cash(_devAddCashAmount, 1), ValueInputField(_devAddCashAmount), Key::F1},
        {"Remove Cash", cash(_devRemoveCashAmount, -1), ValueInputField(_devRemoveCashAmount)},
        {"Add Energy", energy(_devAddEnergyAmount, 1), ValueInputField(_devAddEnergyAmount), Key::F9},
        {"Remove Energy", energy(_devRemovedEnergyAmount, -1), ValueInputField(_devRemovedEnergyAmount)},
        {"Add Xp", [this] { Purse::AddUpdate_UserXp(_devAddXp); }, ValueInputField(_devAddXp), Key::F2},
        {"Level Up", {this, &DevCheatsManager::DevToolLevelUp}, ValueInputField(_devAddLevel), Key::F3},
        {"Skip Shop Hours", [this] { UIManager::Get().SkipShopHours(_devSkipHoursCount); }, ValueInputField(_devSkipHoursCount), Key::F4},
        {"2X Game Speed", {this, &DevCheatsManager::ToggleSpeed}, ToggleField(_devToggleGameSpeed)},
        {"Toggle Ads", {this, &DevCheatsManager::ToggleAds}, ToggleField(_hidesAds)},
        {.name = "SKIP ALL TUTORIAL STEPS", .run = CallOn(&AlertSystem::SkipAlerts), .key = Key::PageDown},
        {"SKIP SINGLE TUTORIAL STEP", CallOn(&AlertSystem::SkipTutorialStep)},
        Showing("Skip To Staff Tutorial", CallOn(&AlertSystem::SkipAlertsExceptEms)),
        {"Refresh Daily Tasks", CallOn(&DailyTasksManager::RefreshTasks)},
        {"Xp +100", [] { Purse::AddUpdate_UserXp(100); }},
        {"Xp +500", [] { Purse::AddUpdate_UserXp(500); }},
        Showing("Complete Level", LevelUp),
        {"Xp Of Level 50", Level50},
        {"Add Hour", CallOn(&UIManager::AddHour)},
        Showing("Cheat Menu", [] { SceneRef<CheatMenuPanel>()->OpenButtonClicked(); })});
}

void DevCheatsManager::AddGameplay(DevPanel& panel)
{
    // The four "Deliver" entries go through this class, three of them with counters, so that
    // repeated presses bring different things; the "Spawn" entries call BoxDataManager directly
    // and do the same each time. For the two "With…" entries, the value passed to the product
    // panel tells storage (`true`) from shelves (`false`). The change of languages is started as a
    // routine because it waits between one language and the next, and the game goes on meanwhile.
    panel.Add(TabType::Gameplay, {
        {"Fill Racks", CallOn(&ShopAssetManager::FillRackProduction, ItemType::None, false)},
        Showing("Fill A Shelf With…", CallOn(&ProductCheatPanel::Open, false)),
        {"Fill Storage Rack", CallOn(&ShopAssetManager::FillRackStorage, ItemType::None)},
        Showing("Fill Storage With…", CallOn(&ProductCheatPanel::Open, true)),
        {"Clear Racks", CallOn(&ShopAssetManager::ClearAllRacksItem)},
        {"Clear Boxes", CallOn(&BoxDataManager::ClearBoxes)},
        {.name = "Deliver Products", .run = {this, &DevCheatsManager::DeliverProducts}, .key = Key::F5},
        {.name = "Deliver Racks", .run = {this, &DevCheatsManager::DeliverRacks}, .key = Key::F6},
        {.name = "Deliver Trolley", .run = DeliverTrolley, .key = Key::F7},
        {.name = "Deliver Extras", .run = {this, &DevCheatsManager::DeliverExtras}, .key = Key::F8},
        {"Spawn Every Product Items", CallOn(&BoxDataManager::SpawnEachProductBox)},
        {"Spawn Every Rack", CallOn(&BoxDataManager::SpawnEachRackBox)},
        {"Spawn Bulk Boxes", CallOn(&BoxDataManager::BulkProductBoxes)},
        {"Spawn Battery Box", CallOn(&BoxDataManager::SpawnBatteryBox, 1, -1)},
        {"Level Up Products", CallOn(&ShopDataManager::UpdateLevelsForActiveItems)},
        {"Sell Enough For Product Level", CallOn(&ShopDataManager::SoldItemsOfCurrentLevel)},
        {"Fill Tip Jar", CallOn(&TipJarManager::FillTipJars)},
        {"Reset Tip Jar", CallOn(&TipJarManager::ResetTipJars)},
        Showing("Languages Panel", CallOn(&UIManager::OpenLanguagePanel, nullptr)),
        {"Change All Languages", [this] { StartRoutine(ChangeAllLanguages()); }},
        {"Refill Trolley", RefillTrolley}});
}
}
