/*
 * Tests the shipped tables, texts, sounds and animations by loading them and comparing them with
 * what the code expects. MistakesInContent walks kReaders, whose entries pair the beginning of a
 * file name with the function that checks such files. A check reports by throwing: Check builds
 * the message, and the catch around the reader turns it into an entry of the answer. A reader
 * therefore stops at its first failure, while the readers after it still run. Much of the parsing
 * is left to the types that own the tables; the code here adds rules that span records or files,
 * such as names that need a text.
 */
#include "game/scene/ContentCheck.h"
#include "engine/animation/AnimationLibrary.h"
#include "engine/audio/Sound.h"
#include "engine/core/Content.h"
#include "engine/core/Csv.h"
#include "engine/core/Dates.h"
#include "engine/core/Log.h"
#include "engine/services/RemoteConfig.h"
#include "engine/storage/Files.h"
#include "game/customers/AIManager.h"
#include "game/customers/CustomerSkin.h"
#include "game/economy/EMSStatsImporter.h"
#include "game/economy/EconomyContent.h"
#include "game/economy/remote/AuthoredTest.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/economy/remote/RemoteServicesManager.h"
#include "game/foundation/saves/NpsPlayerData.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/foundation/types/SoundTypes.h"
#include "game/guide/tasks/DailyTask.h"
#include "game/guide/tasks/KeyTask.h"
#include "game/kit/tutorial/AlertStep.h"
#include "game/play/survey/NPSDataSO.h"
#include "game/rewards/offers/DailyGoods.h"
#include "game/rewards/offers/OfferPanel.h"
#include "game/rewards/offers/RollingOffersData.h"
#include "game/rewards/passes/DailyChainRewardsSO.h"
#include "game/rewards/passes/DailyEnergyRewardsManager.h"
#include "game/rewards/passes/LevelUpRewardSO.h"
#include "game/rewards/passes/RewardsTreeManager.h"
#include "game/rewards/presents/PresentRules.h"
#include "game/rewards/season/SeasonPassSO.h"
#include "game/scene/SmartConfigs.h"
#include "game/services/cleaning/tools/CleaningToolManager.h"
#include "game/staff/EmployeeUIData.h"
#include <unordered_set>

namespace Marrowby
{
namespace
{
using Engine::Json;
using Engine::JsonError;
using Engine::LoadContent;
using Engine::LoadContentJson;

// Throws unless `holds`, so the lines after a call may rely on what it tested, such as an optional
// that is set or a list that isn't empty. The values are evaluated by the caller even when the
// test succeeds, so they must be valid in both cases.
template <class... A> void Check(bool holds, std::string_view source, fmt::format_string<A...> text, A&&... values)
{
    // The inner call fills in the values first. Braces inside a value are then plain text to the
    // outer call and not taken for placeholders.
    if (!holds) throw JsonError(fmt::format("{}: {}", source, fmt::format(text, std::forward<A>(values)...)));
}

// Remote records: what their texts mean is known only to the features

template <std::derived_from<JsonABTest> Record> void CheckWords(const Record&, const std::string&) {}

// UpdateEmployeeUnlockLevels writes its result into the record, which is const here, so a copy is
// parsed. The lowest of the three levels stands for all of them: one that comes out as 0 fails the
// whole text.
void CheckWords(const EmployeeManagementAbTest& staff, const std::string& source)
{
    if (staff.employeesUnlockLevels.empty()) return; // those in force stay
    EmployeeManagementAbTest read = staff;
    read.UpdateEmployeeUnlockLevels();
    Check(std::min({read.cashierUnlockLevel, read.shelverUnlockLevel, read.cleanerUnlockLevel}) > 0, source,
          "employeesUnlockLevels is \"{}\", not a level for each kind like \"[1:3,2:5,3:7]\"", staff.employeesUnlockLevels);
}

// Parses on a copy, like the check of the staff. The cast to NpsQuestionId doesn't test the
// number, hence IsDeclared; the message quotes the whole text, as this is what has to be
// corrected.
void CheckWords(const NpsAbTest& survey, const std::string& source)
{
    NpsAbTest read = survey;
    read.SetQuestionIndexes();
    for (const int question : read.questionIndexes)
        Check(Engine::IsDeclared(NpsQuestionId(question)), source, "questions is \"{}\", which names one that doesn't exist",
              survey.questions);
}

// Either there are no rows, or at least 50: a table of 49 fails. Rows are tied to their index, so
// row 0 has place 0 and Shop_Level 1, and row 49 has place 49 and Shop_Level 50. New rows can
// therefore only be added at the end.
void CheckWords(const MSPAbTest& pass, const std::string& source)
{
    constexpr size_t kLevels = 50; // at which players may have claimed something
    const size_t rows = pass.rewardsDataJson.size();
    Check(rows == 0 || rows >= kLevels, source, "rewardsDataJson has only {} rows, but saves count on {}", rows, kLevels);
    for (size_t i = 0; i < pass.rewardsDataJson.size(); ++i)
    {
        const MSPLevelRewardDataJsonWrapper& row = pass.rewardsDataJson[i];
        Check(row.place == int(i), source, "rewardsDataJson[{}].place must be {}: saves count places, so no row ever moves", i, i);
        Check(row.Shop_Level == int(i) + 1, source, "rewardsDataJson[{}].Shop_Level must be {}", i, i + 1);
        // The table leaves out the prefix that the enumerators have: "Plant" is looked up as
        // "MSP_Plant", in any mixture of capitals. An empty text means that the row gives no
        // decoration of this kind.
        for (const std::string& decor : {row.Free_Decor, row.Pro_Decor, row.Elite_Decor})
            Check(decor.empty() || Engine::ParseEnum<DecorType>("MSP_" + decor, Engine::Letters::AnyCase), source,
                  "rewardsDataJson[{}] gives the decoration \"{}\", which doesn't exist", i, decor);
    }
}

// An empty text passes as not set. The comparison is exact, so "Energy" with a capital is refused.
void CheckWords(const CleaningGameplayAbTest& cleaning, const std::string& source)
{
    const std::string& currency = cleaning.toolCurrencyType;
    Check(currency.empty() || currency == "energy" || currency == "cash", source, "toolCurrencyType is \"{}\", not energy or cash", currency);
}

void CheckWords(const KeyTasksAbTest& tasks, const std::string& source) { CheckWords(std::span(tasks.tasksJson), source + ": tasksJson"); }

// The tasks come first, so a mistake in them hides one in refreshButton until it is corrected. The
// button is compared exactly: "true" in small letters fails.
void CheckWords(const DailyTasksAbTest& tasks, const std::string& source)
{
    CheckWords(std::span(tasks.dailyTasksJson), source + ": dailyTasksJson");
    const std::string& refreshes = tasks.refreshButton;
    Check(refreshes.empty() || refreshes == "TRUE" || refreshes == "FALSE", source, "refreshButton is \"{}\", not TRUE or FALSE", refreshes);
}

// Finds entries that LoadRewardsFromJson didn't turn into a reward by comparing the number of
// rewards with the number of entries. An empty list gives 0 on both sides and passes.
void CheckWords(const RollingOffersAbTest& offer, const std::string& source)
{
    Engine::LogCapture reason;
    Check(LoadRewardsFromJson(offer.offerContentJson).size() == offer.offerContentJson.size(), source, "offerContentJson: {}",
          reason.Lines().empty() ? "" : reason.Lines().back().text);
}

// Reads the file of one kind of test. Its key must be "json_" followed by the type, the same form
// by which CheckRemoteValues recognises a record among the remote keys.
template <class Record> void CheckTest()
{
    const std::string name = AuthoredTest<Record>::FileName();
    const auto test = AuthoredTest<Record>::From(LoadContentJson(name));
    Check(test.devConfigKey == fmt::format("json_{}", Record::kType), name, "devConfigKey must be \"json_{}\"", Record::kType);
    // Overload resolution prefers a CheckWords written for this record to the empty template. Such
    // an overload has to stand above this function: further down it wouldn't be found, and the
    // empty template would accept the record without a word. The index goes into the source, so a
    // message says which variant is meant.
    for (size_t i = 0; i < test.testVariants.size(); ++i) CheckWords(test.testVariants[i], fmt::format("{}: testVariants[{}]", name, i));
}

// The pointer only carries the list of types and is never followed, which is why kReaders may pass
// null. The records are checked in the order of the tuple, and the first that fails ends the run
// through them.
template <class... Records> void CheckTests(std::tuple<Records...>*) { (CheckTest<Records>(), ...); }

// Smart configurations and remote values

void CheckSmartConfigs(const Json& configs, std::string_view source)
{
    // Below, members are looked up by name, so a list or a single value is refused first.
    Check(configs.is_object(), source, "isn't a record");
    for (const auto& [member, config] : configs.items())
    {
        // A misspelt member is an error instead of being passed over. Only after this test may
        // `kind` be followed, since the search gives the end for an unknown name.
        const auto kind = std::ranges::find(AllSmartConfigs(), member, &SmartConfigKind::member);
        Check(kind != AllSmartConfigs().end(), source, "has no member \"{}\"", member);
        kind->read(config, fmt::format("{}: {}", source, member), Engine::Origin::Authored);
    }
}

// Here the members are named after SmartConfigKeys, and each holds a list of variants. Every
// variant is wrapped into a record with one member, so it goes through the same check as
// smart_configs.json.
void CheckSmartConfigVariants()
{
    constexpr std::string_view kFile = "smart_config_variants.json";
    const Json file = LoadContentJson(kFile);
    for (const auto& [name, variants] : file.items())
    {
        const auto key = Engine::ParseEnum<SmartConfigKeys>(name);
        // Two things can be missing: the enumerator, or a member that belongs to it. The order
        // matters, as `key` may only be followed once it is known to be set.
        Check(key && !JsonMemberOf(*key).empty(), kFile, "has no member \"{}\"", name);
        const std::string member(JsonMemberOf(*key));
        for (size_t i = 0; i < variants.size(); ++i) CheckSmartConfigs({{member, variants[i]}}, fmt::format("{}: {}[{}]", kFile, name, i));
    }
}

// Works in two passes. The first takes the flat keys as LocalRemoteConfig delivers them; the
// second opens the file itself for the two members that hold further members.
void CheckRemoteValues()
{
    constexpr std::string_view kFile = "remote.json", kFirstStart = "firstStart", kSmartConfigs = "smartConfigs";
    // Takes an optional so that both ways of finding a test, by remote key and by enumerator,
    // report an unknown name with the same message.
    const auto checkVariant = [kFile](std::optional<ABTestType> test, std::string_view name, std::string_view text) {
        Check(test.has_value(), kFile, "has no member \"{}\"", name);
        Check(ABTestData::IsVariant(*test, text), kFile, "{} is \"{}\", not one of its variants", name, text); };

    for (const auto& [key, text] : Engine::LocalRemoteConfig::Shipped())
    {
        // The 5 cuts off "json_". A key with this prefix whose rest names no record isn't refused
        // at once: it goes on to the later branches and ends as a test looked up by its remote
        // key.
        const auto record = key.starts_with("json_") ? Engine::ParseEnum<JsonABTestType>(key.substr(5)) : std::nullopt;
        if (key == kFirstStart || key == kSmartConfigs) continue;
        if (record) JsonABTestManager::CheckVariant(*record, text);
        else if (IsSeasonKey(key))
            Check(text == "inactive" || Engine::ParseDate(text, "%d/%m/%Y"), kFile, "{} is \"{}\", neither a day nor inactive", key, text);
        else checkVariant(ABTestData::TestWithRemoteKey(key), key, text);
    }
    // Unlike the flat keys above, the names in firstStart are enumerators of ABTestType, hence the
    // different lookup in the loop.
    const Json file = LoadContentJson(kFile);
    Check(file.contains(kFirstStart), kFile, "firstStart is missing");
    for (const auto& [name, text] : Engine::FromAuthored<std::map<std::string, std::string>>(file[std::string(kFirstStart)], kFile))
        checkVariant(Engine::ParseEnum<ABTestType>(name), name, text);
    // May be absent, unlike firstStart. The members allowed are those of smart_configs.json, as
    // both go through CheckSmartConfigs.
    if (file.contains(kSmartConfigs)) CheckSmartConfigs(file[std::string(kSmartConfigs)], fmt::format("{}: {}", kFile, kSmartConfigs));
}

// Settings

struct Platforms
{
    // One file holds the settings of both platforms, so a mistake in those for ios is also found
    // when the check runs on android, and the other way round.
    MonetizationSettings android, ios;
    ENGINE_FIELDS(android, ios)
};

// Gives settings.json a shape to be read into; the values are dropped as soon as loading has
// succeeded. ENGINE_FIELDS repeats the members, so a new setting goes into both lists.
struct ShippedSettings
{
    std::string linkSocialNetwork, linkPhotoNetwork, linkChatServer, linkSupport, linkPrivacyNotice, linkUserAgreement;
    std::string cloudFolder, accountName, cloudTrouble, signInTrouble, country, countryLookupUrl;
    std::string appOpenIds, bannerIds, mrecIds, interstitialIds, rewardedIds;
    std::string mediationBannerId, mediationMrecId, mediationInterstitialId, mediationRewardedId, mediationAppOpenId, mediationSdkKey;
    std::string mediationTestAdvertisingIds, consentTestDeviceIds, attributionLevelTokens, attributionGameDataToken;
    std::string ConfigApiUrl, developerPassword;
    ENGINE_FIELDS(linkSocialNetwork, linkPhotoNetwork, linkChatServer, linkSupport, linkPrivacyNotice, linkUserAgreement, cloudFolder,
                  accountName, cloudTrouble, signInTrouble, country, countryLookupUrl, appOpenIds, bannerIds, mrecIds, interstitialIds,
                  rewardedIds, mediationBannerId, mediationMrecId, mediationInterstitialId, mediationRewardedId, mediationAppOpenId,
                  mediationSdkKey, mediationTestAdvertisingIds, consentTestDeviceIds, attributionLevelTokens, attributionGameDataToken,
                  ConfigApiUrl, developerPassword)
};

// Staff

void CheckStaff()
{
    constexpr std::string_view kFile = "staff/people.json";
    const auto people = LoadContent<std::vector<EmployeeUIData>>(kFile);
    // Asks for at least one person of each type. Several of the same type are fine, so the file
    // may offer a choice, but a new EmployeeType needs an entry before this passes.
    for (const EmployeeType type : Engine::ValuesOf<EmployeeType>())
        Check(std::ranges::count(people, type, &EmployeeUIData::employeeType) > 0, kFile, "there is no {}", type);
}

void CheckStats()
{
    // Both sets go through the importer in one call. There is no Check here: a mistake counts only
    // if ImportEMSData throws.
    EMSDataSetFile sets[] = {{"staff/stats.csv"}, {"staff/stats_dear_training.csv"}};
    EMSStatsImporter::ImportEMSData(sets);
}

// Sounds and movements

void CheckSounds()
{
    constexpr std::string_view kOfThings[] = {"Bike", "Kitten_Purr"}; // the others are named by enumerations or played by music
    // The library collects what it couldn't read instead of throwing, so its list is asked for
    // first. All of it becomes one message with a line for each mistake.
    Engine::SoundLibrary sounds(Engine::ContentPath("sounds"));
    if (!sounds.Mistakes().empty()) throw JsonError(fmt::format("{}", fmt::join(sounds.Mistakes(), "\n")));

    // Compares in both directions: every name that is played needs a sound, and every sound needs
    // something that plays it. The set holds views, some of them into the scores, so `sounds` has
    // to outlive it.
    std::unordered_set<std::string_view> played(std::begin(kOfThings), std::end(kOfThings));
    for (const SoundType type : Engine::ValuesOf<SoundType>()) played.insert(Engine::NameOf(type));
    for (const ContinuesSoundType type : Engine::ValuesOf<ContinuesSoundType>()) played.insert(Engine::NameOf(type));
    for (const std::string_view name : played) Check(sounds.Find(name), "sounds", "{} is missing", name);
    // Sounds that serve as parts of a score count as played. Without this step, a note used by
    // music alone would be reported below as something that nothing plays.
    for (const auto& [name, sound] : sounds.All())
        if (sound.score) for (const Engine::ScorePart& part : sound.score->parts) played.insert(part.sound);
    for (const auto& [name, sound] : sounds.All()) Check(played.contains(name), "sounds", "nothing plays {}", name);
}

// Compares the animation files with names that are kept here by hand. Whoever adds a joint or
// tells an animator a new parameter must add it to these sets too, or files that use it are
// refused.
void CheckAnimations()
{
    using Names = std::unordered_set<std::string_view>;
    const Names joints{"Hips", "Body", "Head", "LeftArm", "LeftElbow", "LeftHand", "LeftLeg", "LeftKnee", "RightArm", "RightElbow",
                       "RightHand", "RightLeg", "RightKnee"}; // of PersonModel
    // What CustomerAnimationHandler and EmployeeAnimationHandler tell their animators
    const Names parameters{"CVHoldingIdleType", "CashCollect_Trigger", "CashCounterReactionType", "IdleType", "InteractionType", "IsIdle",
                           "IsOnStrike", "IsReacting", "IsStanding", "IsWorking", "MainState", "Pay_Trigger", "PickBlend_Trigger",
                           "PickType", "ProductNotFoundReactionType", "ReactionBlend_Trigger", "ReactionType", "ScanCard_Trigger",
                           "ScanningSpeed", "SelfCheckout_Trigger", "SpeedMultiplier", "StrikeType", "TouchScreen_Trigger", "WaitingType",
                           "WalkSpeed", "WalkStyleType", "WalkType", "WorkType"};
    const Engine::AnimationLibrary library = Engine::AnimationLibrary::Load();
    for (const auto& [name, pose] : library.Poses())
        for (const auto& [part, _] : pose) Check(joints.contains(part), "animation", "the pose {} moves {}, which nobody has", name, part);

    // A controller is found by name: one for customers and one for each EmployeeType, spelt like
    // the enumerator. Renaming an enumerator thus means renaming its controller.
    std::vector<std::string_view> controllers{"Customer"};
    for (const EmployeeType type : Engine::ValuesOf<EmployeeType>()) controllers.push_back(Engine::NameOf(type));
    for (const std::string_view name : controllers) Check(library.FindController(name), "animation", "the controller {} is missing", name);
    for (const auto& [name, controller] : library.Controllers())
        for (const Engine::AnimationState& state : controller.states)
        {
            // A state may use up to four parameters besides its conditions. Those it doesn't use
            // are empty and pass: a state with the trigger "Pay_Trigger" and nothing else is
            // tested for that one name.
            std::vector<std::string_view> asked{state.trigger, state.byNumber, state.byShare, state.speed};
            for (const auto& [parameter, _] : state.when) asked.push_back(parameter);
            for (const std::string_view parameter : asked)
                Check(parameter.empty() || parameters.contains(parameter), "animation",
                      "{} asks for {}, which nobody tells it", name, parameter);
        }
    // A skin without an animator needs no overrides; one that names them must find them in the
    // library.
    for (const CustomerSkinData& skin : CustomerSkins())
        Check(skin.animator.empty() || library.FindOverrides(skin.animator), "animation", "the overrides {} are missing", skin.animator);
}

// Texts: the English ones. Where a translation is wrong, the player reads those.

/// By file: "texts/economy.csv".
std::map<std::string, std::vector<Engine::CsvRow>> ReadTexts()
{
    // The map sorts by file name, as a directory is listed in no certain order. Keys have the form
    // that messages use. A file that can't be read counts as empty text, which CheckTexts then
    // reports for its missing first line.
    std::map<std::string, std::vector<Engine::CsvRow>> files;
    for (const auto& table : std::filesystem::directory_iterator(Engine::ContentPath("texts")))
        if (table.path().extension() == ".csv")
            files["texts/" + table.path().filename().string()] = Engine::ParseCsv(Engine::ReadFile(table.path()).value_or(""));
    return files;
}

// One set serves all files, so a term must be unique across the folder. If two files share one,
// the message names the file that comes later in the alphabet.
void CheckTexts()
{
    std::unordered_set<std::string> terms;
    for (const auto& [file, rows] : ReadTexts())
    {
        // Also makes subspan(1) valid, which needs at least one row.
        Check(!rows.empty() && rows[0].cells == std::vector<std::string>{"Term", "English"}, file, "must begin with \"Term,English\"");
        for (const Engine::CsvRow& row : std::span(rows).subspan(1))
        {
            // An unquoted comma splits a text: Milk,Fresh, white has three cells and fails, while
            // Milk,"Fresh, white" has two.
            Check(row.cells.size() == 2 && !row.cells[1].empty(), file, "line {}: {} needs one text; one with a comma stands in quotes",
                  row.line, row.cells[0]);
            Check(terms.insert(row.cells[0]).second, file, "line {}: {} stands there twice", row.line, row.cells[0]);
        }
    }
}

// Loading tests the tables themselves; what follows looks for the text that belongs to each name.
// A mistake in the texts can therefore appear when only an economy file was asked for.
void CheckEconomy()
{
    const EconomyContent economy = EconomyContent::Load();
    // Owns its strings, because the rows they come from are gone after the loop. Terms of all
    // files are accepted, whichever table the name stands in.
    std::unordered_set<std::string> terms;
    for (const auto& [file, rows] : ReadTexts())
        for (const Engine::CsvRow& row : rows) terms.insert(row.cells[0]);
    // Works for any list whose entries have a `name`; an empty one passes. `list` is the path
    // inside the file: with "racks" and the fourth entry, the message begins
    // "economy/fixtures.json: racks[3]".
    const auto check = [&](std::string_view file, std::string_view list, const auto& entries) {
        for (size_t i = 0; i < entries.size(); ++i)
            Check(entries[i].name.empty() || terms.contains(entries[i].name), file,
                  "{}[{}] is named {}, which has no text in texts/economy.csv", list, i, entries[i].name); };
    // The first kSeasonItems places are left out and counting starts after them. Season products
    // are checked below, where a message can name their season: "[1].products[2]" is the third
    // product of the second season.
    check("economy/products.json", "", std::span(economy.items.items).subspan(ItemSO::kSeasonItems));
    for (size_t i = 0; i < economy.items.seasons.size(); ++i)
        check("economy/seasons.json", fmt::format("[{}].products", i), economy.items.seasons[i].items);
    check("economy/licences.json", "", economy.shop.licenses);
    check("economy/fixtures.json", "racks", economy.shop.furnitures);
    check("economy/decorations.json", "", economy.shop.decors);
}

// All of them

struct Reader
{
    std::string_view files; ///< what their names begin with; the first that fits reads a file
    void (*check)();
};

// The order decides when one file is asked for, since the first entry that fits wins. The exact
// names "economy/season_passes.json" and "staff/people.json" must stay above "economy/" and
// "staff/", or the wider entry would take their files. Without a file, all entries run from top to
// bottom.
constexpr Reader kReaders[] = {
    {"json_tests/", [] { CheckTests(static_cast<JsonABTestManager::Records*>(nullptr)); }}, // before the economy, which uses some
    {"economy/season_passes.json", SeasonPassSO::CheckFile},
    {"economy/", CheckEconomy},
    {"staff/people.json", CheckStaff},
    {"staff/", CheckStats},
    {"cleaning_tools.json", [] { CleaningToolSO::Load(); }},
    {"daily_goods.json", [] { DailyGoodsTables::Load(); }},
    {"monetization.json", [] { LoadContent<Platforms>("monetization.json"); }},
    {"names.json", [] { PeoplesNames::Load(); }},
    {"presents.json", [] { PresentRules::Load(); }},
    {"prompts.json", [] { LoadContent<PromptSettings>("prompts.json"); }},
    {"remote.json", CheckRemoteValues},
    {"rewards/daily_chain.json", [] { LoadContent<DailyChainRewardsSO>("rewards/daily_chain.json"); }},
    {"rewards/energy_ladder.json", [] { LoadContent<DailyEnergyRewardsManager::Tables>("rewards/energy_ladder.json"); }},
    {"rewards/level_up.json", [] { LoadContent<std::vector<LevelWiseLevUpRew>>("rewards/level_up.json"); }},
    {"rewards/tree.json", [] { LoadContent<RewardsTreeData>("rewards/tree.json"); }},
    {"settings.json", [] { LoadContent<ShippedSettings>("settings.json"); }},
    {"smart_configs.json", [] { CheckSmartConfigs(LoadContentJson("smart_configs.json"), "smart_configs.json"); }},
    {"smart_config_variants.json", CheckSmartConfigVariants},
    {"survey.json", [] { LoadContent<NPSDataSO>("survey.json"); }},
    {"tutorial.json", [] { TutorialContent::Read(LoadContentJson("tutorial.json"), "tutorial.json"); }},
    {"sounds/", CheckSounds},
    {"animation/", CheckAnimations},
    {"texts/", CheckTexts},
};
}

// Asking for one file runs the whole reader that fits it, so the answer may name a neighbouring
// file: "economy/products.json" leads to CheckEconomy, which goes through all the economy lists.
std::vector<std::string> MistakesInContent(std::string_view file)
{
    std::vector<std::string> mistakes;
    const auto fits = [file](const Reader& reader) { return file.starts_with(reader.files); };
    const auto only = std::ranges::find_if(kReaders, fits);
    // No entry fits an empty name either, so that case has to be told apart from a file nobody
    // reads: empty means everything.
    if (!file.empty() && only == std::end(kReaders)) return {fmt::format("{}: nothing reads it", file)};
    for (const Reader& reader : kReaders)
    {
        // Compares addresses, which works because the loop refers to the entries of kReaders and
        // doesn't copy them.
        if (!file.empty() && &reader != only) continue;
        // Each reader has its own try, so a broken table doesn't hide mistakes in the others. Only
        // an exception counts: a reader that merely logs a problem passes.
        try { reader.check(); }
        catch (const std::exception& error) { mistakes.emplace_back(error.what()); }
    }
    return mistakes;
}
}
