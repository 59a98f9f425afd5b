// Events that several parts of the game report
#include "engine/core/Strings.h"
#include "game/foundation/Debugger.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/kit/ads/EventsTracker.h"

namespace Marrowby
{
namespace
{
// Copies the engine's name for an enum value into a string that the event data can own.
std::string Text(auto value) { return std::string(Engine::NameOf(value)); }

/// "cash" alone, but ":cash:energy" together.
std::string Joined(const std::vector<std::string>& parts, const char* whenEmpty)
{
    if (parts.empty()) return whenEmpty;
    // A single part stays bare. From two on, a colon leads and separates, so 50 and 10 become
    // ":50:10".
    return parts.size() == 1 ? parts[0] : fmt::format(":{}", fmt::join(parts, ":"));
}

// Two decorations are reported under names of their own and the rest share "decor".
// DecorType::None would come out as "decor" too, so the caller has to filter it first.
std::string ClaimedName(DecorType decor)
{
    if (decor == DecorType::MSP_Cat_Companion) return "cat";
    return decor == DecorType::MSP_Arcade_Machine ? "arcade_machine" : "decor";
}
}

void EventsTracker::TrackTutorialStepStatus(TutorialStepType tutorialStepType)
{
    // The step's id is looked up in _tutorialSequence, so a swap made by
    // ReplaceTutorialSequenceStep has to happen before the step is reported. The step's name comes
    // from the enum value itself.
    TrackEvent("tutorial_in_progress", {
        {"shop_level", Prefs::UserLevel()},
        {"day_count", Prefs::DayCount()},
        {"currency_balance_cash", Prefs::UserCash_int()},
        {"currency_balance_energy", Prefs::UserEnergy()},
        {"playtime", totalPlayTime},
        {"step_id", _tutorialSequence.GetStepId(tutorialStepType)},
        {"step_name", Monetization::FirstLetterSmall(Text(tutorialStepType))},
        {"test_name", Prefs::AssignedABTestName()},
        {"test_bucket", Prefs::AssignedABTestBucketValue()},
        {"test_start_date", Prefs::ABTestAssigningDate()},
        {"country_tier", Text(Prefs::CountyTier())}}, SDKType::All, false);
}

void EventsTracker::ReplaceTutorialSequenceStep(TutorialStepType currentStep, TutorialStepType newStep)
{
    // Overwrites each entry equal to currentStep in place, so the length and the positions of the
    // other steps stay as they were. If currentStep isn't in the sequence, nothing changes.
    std::ranges::replace(_tutorialSequence.steps, currentStep, newStep);
}

void EventsTracker::TrackTipJarEvents(bool isOpen, TipClaimType tipClaimType, float claimAmount, float fillPercentage)
{
    // An opening carries the same parameters as a claim, so callers must pass a claim type, an
    // amount and a fill for both.
    TrackEvent("tip_jar", {
        {"shop_level", Prefs::UserLevel()},
        {"day_count", Prefs::DayCount()},
        {"action", isOpen ? "open" : "claim"},
        {"claim_type", Engine::LowerCase(Text(tipClaimType))},
        {"cash_amount", claimAmount},
        {"jar_fill_pct", fillPercentage}}, SDKType::All, true);
}

// Builds a JSON object by hand that maps each answered question's number to its first answer.
// Further answers to the same question are not sent.
void EventsTracker::TrackNpsSubmission(std::span<const NpsPlayerQuestionInfo> questionsInfo)
{
    std::string responses; // numbers count from 1
    for (const NpsPlayerQuestionInfo& info : questionsInfo)
    {
        // Must precede front(), which is undefined on an empty list. A skipped question leaves no
        // stray comma either.
        if (info.answers.empty()) continue;
        // The comma depends on the text so far, not on the loop's position. Question 0 with answer
        // 8, then question 2 with answer 3, gives "1": 9,"3": 4.
        responses += fmt::format("{}\"{}\": {}", responses.empty() ? "" : ",", int(info.questionId) + 1, info.answers.front() + 1);
    }
    // The braces come after the loop because an opening brace inside the text would put a comma
    // before the first pair. With no answers the event still goes out, with {}.
    responses = "{" + responses + "}";
    Debugger::LogInfo(responses);
    TrackEvent("nps_survey", {
        {"shop_level", Prefs::UserLevel()},
        {"day_count", Prefs::DayCount()},
        {"responses", responses}}, SDKType::All, true);
}

void EventsTracker::TrackMSPEvent(const std::string& action, const std::string& claimingTier, int cashClaimed, int energyClaimed,
                                  DecorType decorClaimed)
{
    std::vector<std::string> items, amounts;
    const auto add = [&](const char* item, int amount) {
        // Leaves a zero or negative amount out of both lists, so that names and amounts stay in
        // step.
        if (amount <= 0) return;
        items.push_back(item);
        amounts.push_back(std::to_string(amount)); };
    add("cash", cashClaimed);
    add("energy", energyClaimed);
    // A decoration has a name but no amount, so it goes last and the amounts still match the items
    // before it. 50 cash, 10 energy and the cat give ":cash:energy:cat" and ":50:10"; the cat
    // alone gives "cat" and "0".
    if (decorClaimed != DecorType::None) items.push_back(ClaimedName(decorClaimed));
    TrackEvent("managers_pass", {
        {"shop_level", Prefs::UserLevel()},
        {"day_count", Prefs::DayCount()},
        {"action", action},
        {"tier", claimingTier},
        {"item_claimed", Joined(items, "none")},
        {"reward_amount", Joined(amounts, "0")}}, SDKType::All, true);
}

void EventsTracker::TrackRollingOffersEvent(const std::string& action, RollingOffersType offerType, int stepIndex, int totalSteps,
                                            const std::string& stepType)
{
    Engine::EventData data = {
        {"shop_level", Prefs::UserLevel()},
        {"action", action},
        {"offer_id", Text(offerType)},
        {"step_index", stepIndex},
        {"steps_total", totalSteps}};
    // Only a claim names its kind of step. The comparison is exact, so for "Claim" or another
    // action stepType is dropped.
    if (action == "claim") data.emplace_back("step_type", stepType);
    TrackEvent("rolling_offer", data, SDKType::All, true);
}

void EventsTracker::SeasonPassRewClaimed(SeasonNameType seasonNameType, int tier, SeasonRewardCategory rewCategory,
                                         SeasonRewardType rewardType, int rewardId)
{
    // Carries neither shop_level nor day_count; playtime and the tier are what place the claim in
    // the player's progress.
    TrackEvent("season_pass", {
        {"event_name", Text(seasonNameType)},
        {"playtime", totalPlayTime},
        {"tier_unlocked", tier},
        {"rewards_claimed_id", rewardId},
        {"rewards_claimed_type", Text(rewardType)},
        {"rewards_claimed_rarity", Text(rewCategory)}}, SDKType::All, false);
}
}
