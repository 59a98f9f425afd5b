/*
 * Connects the game to the offerwall service and turns what the player earns there into energy.
 * Start subscribes to the service's events and only then connects. RequestOfferwall sets up two
 * handlers for a single use and asks for content, which is shown once it reports ready. The
 * currency methods only send requests, whose answers arrive at the listeners that LogBalances
 * adds.
 */
#include "game/kit/ads/OfferwallManager.h"
#include "engine/services/Services.h"
#include "game/economy/Purse.h"
#include "game/foundation/types/CurrencyTypes.h"

namespace Marrowby
{
namespace
{
using Engine::Offerwall;

// Used both to request the content and to show it; the two must name the same placement.
constexpr const char* kOfferwallUnit = "ShopPanel";

Offerwall& TheWall() { return Engine::Services::Wall(); }

auto LogsSetting(const char* what)
{
    // The function keeps the bare pointer, so the text must outlive the subscription, as a literal
    // does.
    return [what](Offerwall::Placement placement, const Offerwall::Status& status) {
        if (status.code == 0) Engine::Log::Info("{} for {} has succeeded.", what, placement);
        else Engine::Log::Info("{} for {} has failed because: {}(code: {})", what, placement, status.message, status.code); };
}

auto LogsBalance(const char* what, const char* before = "")
{
    // The prefix appears only on success: an award of 5 coins logs "Awarded currency -- coins
    // balance: 5".
    return [what, before](const Offerwall::Status& status, const Offerwall::Funds& balance) {
        if (status.code == 0) Engine::Log::Info("{}{} balance: {}", before, balance.currency, balance.amount);
        else Engine::Log::Info("{} failed: {}", what, status.message); };
}
}

void OfferwallManager::Start()
{
    _wires.push_back(TheWall().onEarned.Add([](const Offerwall::Funds& earned) {
        Engine::Log::Info("{0} earned: {1}", earned.currency, earned.amount);
        TheWall().ShowDefaultEarnedCurrencyAlert(earned);
        // Energy is added one for one with the earned amount. The lower bound of 0 keeps a
        // negative amount from taking energy away.
        Purse::AddEnergy(std::max(earned.amount, 0), EnergySourceType::None); }));
    _wires.push_back(TheWall().onRewardRequest.Add([](const std::function<void()>& complete) {
        Engine::Log::Info("HandleOnRewardRequest");
        // Completes the request at once; the game gives nothing for it.
        complete(); }));
    // The listeners are added before Connect, so that an early answer finds them in place.
    LogConnection();
    LogPlacements();
    LogBalances();
    TheWall().Connect();
}

void OfferwallManager::RequestOfferwall()
{
    Engine::Log::Info("Requesting offerwall...");
    // Subscribed before the request below, in case the content is ready at once.
    _readyHandler = TheWall().onContentReady.Add([this](Offerwall::Placement) {
        Engine::Log::Info("Offerwall content is ready.");
        TheWall().ShowContent(kOfferwallUnit);
        // Ends after one use, so a later ready signal doesn't open the wall unasked. It comes last
        // because it ends the subscription that this function belongs to.
        _readyHandler.End(); });
    // Dismissal is only logged; the payment comes through onEarned and doesn't wait for it.
    _dismissHandler = TheWall().onContentDismissed.Add([this](Offerwall::Placement) {
        Engine::Log::Info("Offerwall has been dismissed.");
        _dismissHandler.End(); });
    TheWall().RequestContent(kOfferwallUnit);
}

void OfferwallManager::GetCurrency()
{
    Engine::Log::Info("Getting Currency...");
    // Returns no balance: the answer comes later through onBalance.
    TheWall().GetCurrencyBalance();
}

void OfferwallManager::SpendCurrency(int amount)
{
    Engine::Log::Info("Spending Currency...");
    // Changes the service's balance, not the energy in the player's purse. The outcome arrives
    // through onSpent.
    TheWall().SpendCurrency(amount);
}

void OfferwallManager::AwardCurrency(int amount)
{
    Engine::Log::Info("Awarding Currency...");
    // The outcome arrives through onAwarded. This adds no energy by itself.
    TheWall().AwardCurrency(amount);
}

// The log

void OfferwallManager::LogConnection()
{
    // A code other than 0 here is a warning on a connection that was made; real failures come
    // through onConnectFailed.
    _wires.push_back(TheWall().onConnected.Add([](const Offerwall::Status& warning) {
        if (warning.code == 0) Engine::Log::Info("The offerwall connected");
        else Engine::Log::Info("The offerwall connected with a warning: {} (code: {})", warning.message, warning.code); }));
    _wires.push_back(TheWall().onConnectFailed.Add([](const Offerwall::Status& status) {
        Engine::Log::Info("The offerwall failed to connect: {} (code: {})", status.message, status.code); }));
}

void OfferwallManager::LogPlacements()
{
    Offerwall& wall = TheWall();
    // A request can succeed and still bring no content, so the flag is logged apart from failure.
    _wires.push_back(wall.onRequestSucceeded.Add([](Offerwall::Placement placement, bool hasContent) {
        Engine::Log::Info("{} available for {}", hasContent ? "Content" : "No content", placement); }));
    _wires.push_back(wall.onRequestFailed.Add([](Offerwall::Placement placement, const Offerwall::Status& status) {
        Engine::Log::Info("Request for {} has failed because: {}", placement, status.message); }));
    _wires.push_back(wall.onContentShown.Add([](Offerwall::Placement) { Engine::Log::Info("Handle placement content show"); }));
    _wires.push_back(wall.onCurrencyBalanceSet.Add(LogsSetting("SetCurrencyBalance")));
    _wires.push_back(wall.onRequiredAmountSet.Add(LogsSetting("SetRequiredAmount")));
}

void OfferwallManager::LogBalances()
{
    // Only this answer carries a prefix, which tells an award from a plain balance in the log.
    _wires.push_back(TheWall().onAwarded.Add(LogsBalance("AwardCurrency", "Awarded currency -- ")));
    _wires.push_back(TheWall().onBalance.Add(LogsBalance("GetCurrencyBalance")));
    _wires.push_back(TheWall().onSpent.Add(LogsBalance("SpendCurrency")));
}
}
