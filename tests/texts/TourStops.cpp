/*
 * Brings the store into one state after another and shows each to the tour's visitor. A stop opens
 * a panel by a direct call, or walks, presses keys and taps buttons as a player would, and then
 * calls Look, with a detail where it has several sights. The list at the end groups the stops into
 * legs. The world of a leg is prepared once, so its stops run in order on shared state, and some
 * of them undo what they changed.
 */
#include "engine/services/AdBanner.h"
#include "engine/services/AdScreen.h"
#include "engine/services/Services.h"
#include "engine/text/Texts.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/computer/CustomizationManagement.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipJarPanel.h"
#include "game/customers/tips/TipJarPanelImproved.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/customers/vip/VipCustomerRewardedVideoPanel.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/RemoteServicesManager.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/foundation/types/Places.h"
#include "game/guide/TutorialPanel.h"
#include "game/guide/tasks/panels/DailyTasksBonusPanel.h"
#include "game/guide/tasks/panels/TasksPanel.h"
#include "game/kit/Panels.h"
#include "game/kit/ads/AdBreakPanel.h"
#include "game/kit/ads/AdBreakPrompt.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/DeliveryQueuePanelHandler.h"
#include "game/ordering/NotEnoughCashPanel.h"
#include "game/ordering/OrderSystem.h"
#include "game/ordering/PriceChangePanel.h"
#include "game/ordering/ProductLevelUpPanel.h"
#include "game/ordering/ProductUpgradePanel.h"
#include "game/play/DayClock.h"
#include "game/play/DayEndPanelHandler.h"
#include "game/play/Gate.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/SettingsPanel.h"
#include "game/play/UIManager.h"
#include "game/play/cloud/SaveAndLoadPanel.h"
#include "game/play/cloud/SignInPanel.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/play/news/ChangeLogPanel.h"
#include "game/play/survey/NpsManager.h"
#include "game/play/survey/NpsPanels.h"
#include "game/rewards/offers/ChatServerPanel.h"
#include "game/rewards/offers/FreeGoodsPanel.h"
#include "game/rewards/offers/RateUsPanel.h"
#include "game/rewards/offers/RollingOffersPanel.h"
#include "game/rewards/passes/DailyRewardsPanelHandler.h"
#include "game/rewards/passes/MSPPanel.h"
#include "game/rewards/passes/RewardsTreePanel.h"
#include "game/rewards/presents/CarryMoreBoxesPanel.h"
#include "game/rewards/presents/FreeGoodsUiHandler.h"
#include "game/rewards/presents/OutOffResourceHandler.h"
#include "game/rewards/presents/RVManager.h"
#include "game/rewards/presents/RVPanel.h"
#include "game/rewards/season/CupidBuff.h"
#include "game/rewards/season/SeasonPassPanelHandler.h"
#include "game/services/delivery/DeliveryData.h"
#include "game/services/delivery/OnlineDeliveryManager.h"
#include "game/services/delivery/panels/DeliveryCompletedUIPanel.h"
#include "game/services/delivery/panels/SpeedUpDeliveryUIPanel.h"
#include "game/staff/panels/EmployeeFiringPanel.h"
#include "game/staff/panels/EmployeeHiringPanel.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ProductsSoldPanel.h"
#include "game/store/SeasonEndPanel.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/ShopManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/AutoRefillPanelHandler.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"
#include "tests/computer/Computer.h"
#include "tests/customers/till/Server.h"
#include "tests/staff/Staff.h"
#include "tests/texts/Tour.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// Also serves for panels that are still closed. A missing one throws, which Walk turns into a
// failure of that stop, and the tour goes on.
template <class T> T& The()
{
    if (T* found = World::Current().Find<T>(true)) return *found;
    throw std::runtime_error(fmt::format("the scene has no {}", typeid(T).name()));
}

UIManager& Hub() { return UIManager::Get(); }

/// A stop at a panel that one call opens.
template <class Panel, auto open, auto... arguments> void By(Tour& tour)
{
    (The<Panel>().*open)(arguments...);
    tour.Look();
}

/// A store of level 24 in the middle of a season, with large balances and advertisements to watch.
void Grow(Tour& tour)
{
    Prefs::SetUserLevel(24);
    Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseMinXp(23));
    Prefs::SetDayCount(128);
    Prefs::SetUserCash(12345.75f);
    Prefs::SetUserEnergy(1250);
    using enum AlertName;
    for (const AlertName lesson
         : {EmsTutorialHire, EmsTutorialUpgrade, InteractVip, InteractTipJar}) AlertSystem::Get().MarkCompleted(lesson);
    LocalServices::Current().remote.followsCalendars = true;
    // The balances above are set before the restart, everything below on the restarted world. In
    // std::tm months count from 0 and years from 1900; tm_isdst -1 lets the library find out
    // whether summer time applies.
    tour.World().Restart(Time::FromLocal({.tm_hour = 12, .tm_mday = 10, .tm_mon = 0, .tm_year = 126, .tm_isdst = -1}));
    tour.World().WaitForSplash();
    ABTestData::SetVariant(ABTestType::FreeGoods, "test_free_goods_true");
    // The event tells its listeners to look at the test groups, so the variant has to be set
    // before it is raised.
    RemoteServicesManager::Get().onAbTestFetched.Raise();
    CustomerAIManager::Get().maxPopulation = 0;
    OrderSystem::Get().deliverySystemConfig.baseTime = 25; // none may arrive while a panel is looked at
    ShopAssetManager::Get().FillRackProduction(ItemType::None, false);
}

void GrowAndBuyServices(Tour& tour)
{
    // Services and the first six product licences are bought before Grow, because that restarts
    // the world and sets up the rest afterwards.
    ShopDataManager& economy = ShopDataManager::Get();
    for (size_t i = 0; i < economy.mainShopDataSo.shop.services.size(); ++i) economy.ServicesLicensePurchased(int(i));
    for (int i = 0; i < 6; ++i) economy.ProductLicensePurchased(i);
    Grow(tour);
}

// The choices are template arguments because Leg::scene is a bare function pointer, which can't
// carry values: each pair makes a function of its own without parameters.
template <EMSExperienceType hiring, ShopExperienceType computer> Tree StoreWith()
{
    Tree scene = BuildGameSceneWith(computer);
    scene->Add<ChosenHiring>(hiring);
    return scene;
}

// A page with a sub panel is looked at tab by tab, and its number leads the path, as in "Computer
// 3/..." for a page of value 3. A page without one gets a single look under the bare name of the
// stop.
template <ShopPanelType... pages> void AtComputer(Tour& tour)
{
    for (const ShopPanelType page : {pages...})
    {
        Computer::Frame().OpenShopPanel(page);
        // LookThroughTabs collects the tabs before its first Look, so the page needs this time to
        // show them.
        tour.World().Advance(0.5);
        if (const ShopSubPanelAnimation* tab = Computer::Frame().GetShopSubPanel(page)) tour.LookThroughTabs(*tab,
                                                                                                             std::to_string(int(page)));
        else tour.Look();
    }
}

void AtOpening(Tour& tour)
{
    for (const char* button : {"PrivacyAgree", "LanguageUse", "IntroSkip"})
    {
        // WhyNotTap returns what speaks against a tap, so an empty string means that the button is
        // ready.
        tour.World().AdvanceUntil([button] { return WhyNotTap(static_cast<Widget*>(nullptr), button).empty(); }, 15);
        // The button's name becomes part of the sight. FitTest recognises "Opening LanguageUse" by
        // it and doesn't look for English words there.
        tour.Look(button);
        Tap(button);
    }
    tour.World().Advance(1);
    tour.Look("kitten");
}

void OrderGoods()
{
    // The first number is an ItemType or a furniture number, depending on the OrderType beside it.
    // Grow's long delivery time keeps the order on its way while the HUD or the queue is looked
    // at.
    const OrderItem order[] = {{int(ItemType::Bread), 9, OrderType::Product}, {0, 1, OrderType::Furniture}};
    OrderSystem::Get().OrderItems(order);
}

void AtBusyHud(Tour& tour)
{
    TipJarManager::Get().FillTipJars();
    CupidBuff::Get().ClaimBuff(std::chrono::minutes(60));
    OrderGoods();
    tour.World().Advance(1);
    AlertSystem::Get().ShowUrgentZadozAlert(LocalizationType::Onboarding30);
    Hub().ShowWarning(LocalizationType::NoSpace);
    tour.Look("with messages");
    AlertSystem::Get().HideZadozAlert();
    The<DayClock>().ShowDayEndButton(true);
    The<AdBreakPrompt>().Show(3, 5, "$20");
    Services::ThisDevice().ShowToast(LiveTerm("NothingIsSaved"));
    tour.Look("at the lower edge");
    // The following stops run in the same world, so the button and the prompt are taken back here.
    The<DayClock>().ShowDayEndButton(false);
    The<AdBreakPrompt>().Hide(true);
}

void AtBox(Tour& tour)
{
    BoxDataManager::Get().SpawnProductBox(ItemType::Bread, 1, -1);
    tour.World().Advance(3);
    // The last box of the list is taken for the one just spawned. E then takes it up and F opens
    // it, so the sights build on each other in this order.
    tour.World().WalkUpTo(*BoxDataManager::Get().boxesWeHave().back()->Owner());
    tour.Look("aimed at");
    tour.World().Strike(Key::E);
    tour.Look("held");
    tour.World().Strike(Key::F);
    tour.Look("open");
    tour.World().Strike(Key::Q);
    Hub().ShowStoreBuildPanel(BuildPanelType::Rack, true);
    tour.Look("placing");
    Hub().CloseStoreBuildPanel(false);
}

void AtTill(Tour& tour)
{
    using enum PaymentMethods;
    CustomerAIManager& customers = CustomerAIManager::Get();
    customers.enableInteractions = false;
    // The number is the percentage for the kind named first. 100 in exceededToExact makes
    // customers hand over too much cash, so there is change to count; 0 in cashToCard makes the
    // card certain, and 0 in normalToCoupon the coupon.
    customers.exceededToExactCashProbability = BinomialProbability(100);
    Server server(tour.World());
    server.StepBehindTheTill();
    for (const PaymentMethods method : {Cash, CreditCard, Coupon})
    {
        customers.cashToCardPaymentProbability = BinomialProbability(method == CreditCard ? 0 : 100);
        customers.normalToCouponPaymentProbability = BinomialProbability(method == Coupon ? 0 : 100);
        customers.SpawnSavedCustomer({.purchasedItems = {{ItemType::Bread, 37.6f}}, .itemTypesPurchased = {ItemType::Bread}});
        server.WaitForGoods();
        if (method == Cash) tour.Look("scanning");
        server.ScanAll();
        if (method == Cash) tour.Look("scanned");
        server.TakePayment();
        // A coupon needs no amount, so both presses of Enter are left out for it.
        if (method != Coupon) tour.World().Strike(Key::Enter); // too early
        tour.Look(NameOf(method));
        // In cents: 50.00 handed over for goods at 37.60 leaves 12.40. For a card the price itself
        // is typed.
        if (method == Cash) server.CountOut(1240);
        if (method == CreditCard) server.Type("37.6");
        if (method != Coupon) tour.World().Strike(Key::Enter);
        tour.World().Advance(2);
    }
}

void AtArcade(Tour& tour)
{
    ArcadeMachineAsset* machine = ShopAssetManager::Get().CreateArcadeMachine(ArcadeMachineType::ZodiacSnake);
    machine->Owner()->SetPose({-6, 0, -1.5f}, FromEuler({0, 180, 0}));
    tour.World().Advance(0.1);
    tour.World().WalkUpTo(*machine->Owner());
    tour.World().Strike(Key::E);
    for (const ArcadeState state : {ArcadeState::StartScreen, ArcadeState::Ready, ArcadeState::GameOver})
    {
        // Space leads from the start screen to Ready and from there into the game. Nobody steers
        // after that, so the round ends by itself and GameOver follows.
        tour.World().AdvanceUntil([&] { return machine->State() == state; }, 20);
        tour.Look(NameOf(state));
        if (state != ArcadeState::GameOver) tour.World().Strike(Key::Space);
    }
    // The next stop in this world is the till, so the player has to get away from the machine
    // first.
    tour.Press("Leave");
    tour.World().Advance(1.5);
}

void LevelUp(Tour& tour)
{
    // The panel isn't opened by a call here: it comes up by itself after the points are added.
    // Hence the wait for a quiet moment before them and the wait for a panel after them.
    tour.World().AdvanceUntil([] { return Panels::IsLeftInPeace(); }, 61);
    Hub().AddUpdate_UserXp(700);
    tour.World().AdvanceUntil([] { return Panels::IsAnyPanelActive(); }, 20);
    tour.World().Advance(3); // until all that is new has appeared
    tour.Look();
}

void AtRack(Tour& tour)
{
    AlertSystem::Get().EnableAssistant(false); // his words would need a while to make room
    tour.World().WalkUpTo<ProductRack>();
    tour.Look();
}

void AtSurvey(Tour& tour)
{
    // The underscores separate the numbers of the questions. The record is filled before the offer
    // opens, and the loop below counts what NpsManager makes of it.
    RemoteRecord<NpsAbTest>().questions = "1_2_3_4_5_6_7_8_9_10_11_12_13_14_15_16_17_18_19_20";
    The<NpsOfferPanel>().OpenPanel();
    tour.Look();
    tour.Press("SurveyStart");
    for (size_t i = 1; i <= NpsManager::Get().Questions().size(); ++i)
    {
        tour.Look(std::to_string(i));
        // Questions are answered by letter or by face: when A can't be tapped in the panel, the
        // face is taken instead. After the last question SurveyNext leads to the thanks.
        Tap(WhyNotTap(&The<NpsPanel>(), "A").empty() ? "A" : "😍");
        Tap("SurveyNext");
    }
    tour.Look("thanks");
}

void AtTutorialCards(Tour& tour)
{
    for (const TutorialPanelType type : ValuesOf<TutorialPanelType>())
    {
        auto* card = AddPanel<TutorialPanel>(*Hub().mainCanvas, type);
        card->OpenPanel();
        tour.Look(NameOf(type));
        // Each type gets a card of its own, which goes right after its look so that it can't lie
        // over the next one.
        card->Owner()->DestroyImmediate();
    }
}

void AtPresents(Tour& tour)
{
    for (const RVsOfferType type : ValuesOf<RVsOfferType>())
    {
        RVsOfferDatum& offer = RVManager::Get().GetOfferDatum(type);
        // Only an inactive offer is spawned; one that is already under way is shown as it stands.
        if (offer.State() == RVsState::Inactive) offer.Spawn(RemoteRecord<LocationBasedRVsAbTest>(), {}, true);
        The<RVPanel>().OpenRVPanel(offer);
        tour.Look(NameOf(type));
        // The same panel serves for the next type, so it is left by its own button and given time
        // to close.
        tour.Press("NoThanks");
        tour.World().Advance(0.5);
    }
}

void AtLooks(Tour& tour)
{
    Computer::Frame().OpenShopPanel(ShopPanelType::Customize);
    tour.Press("LooksInside");
    tour.Press("LookInteriorFloor1");
    tour.World().Advance(1);
    tour.Look();
    tour.Press("LookBack");
    tour.World().Advance(1);
}

void AtProductUpgrade(Tour& tour)
{
    RemoteRecord<ProductPriceSystemAbTest>().experienceType = ProductPricingExpType::productUpgrade;
    By<ProductUpgradePanel, &ProductUpgradePanel::ShowPriceChangePanelImproved, ItemType::Apple>(tour);
}

void AtCart(Tour& tour)
{
    Computer::Frame().OpenShopPanel(ShopPanelType::Market);
    for (const char* button : {"MarketProducts", "Add"}) tour.Press(button);
    tour.Look("filled");
    tour.Press("BuyNow");
    tour.Look("ordered");
}

void AtTeam(Tour& tour)
{
    // Two legs use this with different hiring types, so the Employee page is seen with people on
    // it in both forms.
    for (const EmployeeType type : {EmployeeType::Cashier, EmployeeType::StorageShelver}) Hire(type, 1);
    AtComputer<ShopPanelType::Employee>(tour);
}

void AtHiring(Tour& tour)
{
    // The sights of this stop begin with "Hiring", and by that FitTest exempts them from its
    // search for English words, since a person's name stands there. With another name for the
    // stop, that name would be reported.
    The<EmployeeHiringPanel>().ShowHirePanel(RecordOf(EmployeeType::StorageShelver));
    tour.Look();
    The<EmployeeHiringPanel>().ClosePanel();
    // The firing panel needs someone who is employed, so he is hired by a call first. Fire asks
    // once more, and the last sight is that question; nobody confirms it.
    Hire(EmployeeType::StorageShelver);
    The<EmployeeFiringPanel>().ShowFirePanel(RecordOf(EmployeeType::StorageShelver));
    tour.Look("firing");
    tour.Press("Fire");
    tour.Look("really");
}

void AtCloud(Tour& tour)
{
    By<SignInPanel, &SignInPanel::Open>(tour);
    tour.Press("SignIn");
    tour.World().Advance(3);
    tour.Look("signed in");
}

void AtCourier(Tour& tour)
{
    By<SpeedUpDeliveryUIPanel, &CourierPanel::CallOpenPanel>(tour);
    The<SpeedUpDeliveryUIPanel>().ClosePanel();
    const std::vector<DeliveryOrder> order{{ItemType::Bread, 3}, {ItemType::Sugar, 2}, {ItemType::Sushi, 1}};
    // The order is stored before the delivery person is spawned, and only when the manager reports
    // someone in front of the shop is it looked at.
    DeliveryDataManager::SetDeliveryData(DeliveryData{.hasCourier = true, .deliveryOrder = order});
    OnlineDeliveryManager::Get().SpawnDeliveryPerson();
    tour.World().AdvanceUntil([] { return OnlineDeliveryManager::Get().IsPlayerInFrontOfShop(); }, 20);
    tour.Look("order");
    By<DeliveryCompletedUIPanel, &CourierPanel::CallOpenPanel>(tour);
}

/// Those of the advertising service, which lie over the game.
void AtAdvertisements(Tour& tour)
{
    const auto lookAt = [&](std::unique_ptr<Canvas> canvas, const char* detail) {
        // The world takes over the canvas, so a plain pointer is kept for removing it. That
        // happens right after the look, because an advertisement left standing would lie over the
        // sights that follow.
        Canvas* shown = World::Current().Attach(std::move(canvas));
        tour.Look(detail);
        shown->DestroyImmediate(); };
    lookAt(std::make_unique<AdBanner>(AdFormat::Banner, AdPlace{.position = AdPosition::Bottom}), "banner");
    lookAt(std::make_unique<AdBanner>(AdFormat::Rectangle, AdPlace{.point = glm::vec2(700, 400)}), "rectangle");
    lookAt(std::make_unique<AdScreen>(true, 30, [] {}, [] {}), "screen");
}

void AtVip(Tour& tour)
{
    // Nothing here closes the gate or turns the clock back, so later stops find the shop open and
    // the day advanced; in this leg only the end of the day follows.
    ShopManager::Get().shopGate->ShopOpenClose(true, true);
    Hub().SkipShopHours(7); // he comes by four o'clock
    // Without him there is nothing to see, so after 90 seconds the stop gives up, and Walk reports
    // the exception under the stop's name.
    if (!tour.World().AdvanceUntil([] { return VipCustomerManager::Get().IsWaitingForWelcome(); },
                                   90)) throw std::runtime_error("none came");
    tour.Look("waiting");
    By<VipCustomerRewardedVideoPanel, &VipCustomerRewardedVideoPanel::ShowPanel>(tour);
}

void AtShortage(Tour& tour)
{
    // Each panel built on OutOffResourceHandler gets its turn and is closed before the next. 20000
    // is above both balances that Grow gives, 12345.75 in cash and 1250 in energy.
    for (OutOffResourceHandler* panel : World::Current().FindAll<OutOffResourceHandler>(true))
    {
        panel->ShowPanel(20000);
        tour.Look();
        panel->ClosePanel();
    }
}

/// Looks at what the call opens.
template <auto open> void After(Tour& tour)
{
    // The call is a template argument, a lambda without captures, so After makes a plain function
    // of it, whose pointer fits Stop::go.
    open();
    tour.Look();
}

template <class Panel, auto open> void AtTabsOf(Tour& tour)
{
    // `open` is handed the panel, so a lambda can call whichever method opens it, as the stop for
    // TasksPanel does with OpenButtonClicked.
    open(The<Panel>());
    tour.LookThroughTabs(The<Panel>());
}

constexpr auto kOpen = [](UIPanelBaseHandler& panel) { panel.OpenPanel(); };
template <class Panel> constexpr auto kAtPlain = After<[] { The<Panel>().OpenPanel(); }>;
}

// Walk runs the legs in this order, each in a new world. A filter matches any part of a stop's
// name and minds upper case: "Tip jar" picks three stops, while "Computer" leaves out "New
// computer". A panel class that is added to a scene needs a stop here, or a walk without a filter
// fails.
const std::vector<Leg>& LegsOfTour()
{
    using enum ShopPanelType;
    using enum EMSExperienceType;
    constexpr auto kSideButtons = ShopExperienceType::SideButton, kTiles = ShopExperienceType::MainMenu;
    // Built on the first call and then kept, so the returned reference stays valid. A store has
    // one kind of hiring and one kind of computer, which is why the computer comes back in several
    // legs.
    static const std::vector<Leg> legs{
        {.scene = BuildGameScene, .stops = {{"Opening", AtOpening}}, .isNewPlayer = true},
        {StoreWith<CentralWithUpgrades, kSideButtons>, nullptr, {
            {"New store", [](Tour& tour) { tour.Look(); }},
            {"Settings", AtTabsOf<SettingsPanel, kOpen>},
            {"Change log", By<ChangeLogPanel, &ChangeLogPanel::CallOpenPanel>},
            {"New computer", AtComputer<Market, Upgrades, Services, Employee, Customize, Shop>},
            {"Tutorial card", AtTutorialCards},
            {"Advertisement", AtAdvertisements},
            {"Daily chain", By<DailyRewardsPanelHandler, &DailyRewardsPanelHandler::OpenRewardsPanel>},
            {"Cloud", AtCloud},
            {"Rack", AtRack},
            {"Level up", LevelUp}}},
        {StoreWith<CentralWithUpgrades, kSideButtons>, GrowAndBuyServices, {
            {"HUD", AtBusyHud},
            {"Box", AtBox},
            {"Computer", AtComputer<Market, Upgrades, Services, Employee, Customize, Shop>},
            {"Computer cart", AtCart},
            {"Computer looks", AtLooks},
            {"Computer team", AtTeam},
            {"Deliveries", After<[] { OrderGoods(), The<DeliveryQueuePanelHandler>().Open(); }>},
            {"Price", By<PriceChangePanel, &PriceChangePanel::ShowPriceChangePanel, ItemType::Apple>},
            {"Product levels", kAtPlain<ProductUpgradeTutorialPanel>},
            {"Products sold", After<[] { The<ProductsSoldPanel>().UpdateProductsSoldData(1234), The<ProductsSoldPanel>().OpenPanel(); }>},
            {"Refill", After<[] { The<AutoRefillPanelHandler>().OpenPanel(The<ProductShelf>().GetPriceTag()); }>},
            {"Selling", After<[] { Hub().ShowSellRackPanel(120, LocalizationType::SellSelfCheckout, "📦"); }>},
            {"Cash for energy", After<[] { The<NotEnoughCashPanel>().ShowPanel(120); }>},
            {"Shortage", AtShortage},
            {"Tasks", AtTabsOf<TasksPanel, [](TasksPanel& panel) { panel.OpenButtonClicked({}); }>},
            {"Tasks bonus", After<[] { The<DailyTasksBonusPanel>().Show([] {}); }>},
            {"Tip jar", kAtPlain<TipJarPanelImproved>},
            {"Tip jar, classic", kAtPlain<TipJarPanel>},
            {"Tip jar skins", By<TipJarPanel, &TipJarPanel::ShowSkinsPanelForImprovedTipJar>},
            {"Season", By<SeasonPassPanelHandler, &SeasonPassPanelHandler::Open>},
            {"Season end", After<[] { The<SeasonEndPanel>().ShowRewards({{"🌟", "SeasonBuff", "×2"}}), The<SeasonEndPanel>().Show(1234); }>},
            {"Managers' pass", By<MSPPanel, &MSPPanel::ShowMainPanelIfPassIsActive>},
            {"Rewards tree", kAtPlain<RewardsTreePanel>},
            {"Gift path", By<RollingOffersPanel, &RollingOffersPanel::OpenRollingOffersPanel>},
            {"Daily goods", By<FreeGoodsPanel, &FreeGoodsPanel::Open>},
            {"Free goods", By<FreeGoodsUiHandler, &FreeGoodsUiHandler::CallOpenPanel>},
            {"Present", AtPresents},
            {"Strong arms", By<CarryMoreBoxesPanel, &CarryMoreBoxesPanel::Open>},
            {"Chat", By<ChatServerPanel, &OfferPanel::Show>},
            {"Rating", By<RateUsPanel, &OfferPanel::Show>},
            {"Survey", AtSurvey},
            {"Courier", AtCourier},
            {"Advertisement break", By<AdBreakPanel, &AdBreakPanel::StartCountdown>},
            {"VIP", AtVip},
            {"Day end", By<DayEndPanelHandler, &DayEndPanelHandler::DayCompleted>}}},
        {StoreWith<CentralWithSlider, kTiles>, GrowAndBuyServices, {
            {"Computer with tiles", AtComputer<MainMenu, Licenses, Expansion, Services>},
            {"Computer with wages", AtTeam},
            {"Computer's looks", AtTabsOf<CustomizationManagement, [](CustomizationManagement& panel) { panel.StartCustomization(); }>}}},
        {StoreWith<StreetHiring, kSideButtons>, Grow, {
            {"Grown computer", AtComputer<Services>},
            {"Product upgrade", AtProductUpgrade},
            {"Product level", By<ProductLevelUpPanel, &ProductLevelUpPanel::Open, ItemType::Apple, nullptr>},
            {"Hiring", AtHiring},
            {"Arcade", AtArcade},
            {"Till", AtTill}}}};
    return legs;
}
}
