/*
 * Fills the typed test records from JSON texts and decides which source wins. Start-up applies the
 * defaults and then the last saved server text or a tester's own; a later fetch applies the
 * server's values, and selected variants may follow. Each step goes through Assign, which replaces
 * a record only if the text can be read. s_fetchEnded is set on every way out of the fetch and
 * also by a timer, so that waiting for it ends.
 */
#include "game/economy/remote/JsonABTestManager.h"
#include "engine/core/Dates.h"
#include "engine/services/Services.h"
#include "engine/storage/Json.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/AuthoredTest.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/types/MonetizationSettings.h"

namespace Marrowby
{
using Engine::Json;
using Engine::Log::Error;
using Engine::Log::Info;

namespace
{
constexpr double kStartDelay = 0.25;      // leaves others time to register for the start-up values
constexpr double kFetchedDelay = 0.75;    // the key/value tests are applied first
constexpr double kLongestFetch = 12;      // about twice the time that loading takes; nobody waits longer

constexpr const char* kTesting = "Testing Json Applied";
constexpr const char* kNoTesting = "Testing Json was not found, Default Json Applied";

template <class Record> JsonABTestData Load()
{
    const Json file = Engine::LoadContentJson(AuthoredTest<Record>::FileName());
    // Reading the file into typed variants checks it. The variants are then kept as text, because
    // Assign takes text from every source.
    const auto authored = AuthoredTest<Record>::From(file);
    JsonABTestData data{.testType = Record::kType, .devConfigKey = authored.devConfigKey, .ApplyTest = authored.ApplyTest,
                        .AppliedVariantIndex = authored.AppliedVariantIndex};
    for (const Json& variant : file["testVariants"]) data.testVariants.push_back(variant.dump());
    return data;
}

/// Testers may give a feature values of their own.
bool IsTesting() { return Prefs::ApplyABTestTestingJsons() && MonetizationSettings::Instance()->buildType == BuildType::Test; }

/// Works out what follows from the values, in the record and elsewhere.
template <class Record> void Complete(Record&) {}
// These overloads are chosen over the empty template for their own types; other records need no
// extra work.
void Complete(NpsAbTest& test) { test.SetQuestionIndexes(); }
void Complete(MSPAbTest& test) { test.ReadLevelRewards(); }
void Complete(EmployeeManagementAbTest& test) { test.UpdateEmployeeUnlockLevels(); }

template <class Record> void Push(const Record&) {}
// Copies the values into the shop's tables, which don't read the record by themselves. It has to
// run again whenever the record changes, so Assign calls it each time.
void Push(const EmployeeManagementAbTest& test)
{
    ShopDataManager& economy = ShopDataManager::Get();
    economy.UpdateEmployeesUnlockLevel(test.cashierUnlockLevel, test.shelverUnlockLevel, test.cleanerUnlockLevel);
    economy.UpdateServiceBuyEnergyRequired(int(kHiringPlace.index), test.emsLicenseCost);
}
}

JsonABTestManager::JsonABTestManager()
{
    // Makes one entry for each record type, which DataOf relies on when it uses its search result
    // unchecked.
    ForEachRecord([this]<class Record>(Record&) { _abTestsData.push_back(Load<Record>()); });
}

void JsonABTestManager::Start()
{
    Delay("Initialize", kStartDelay, [this] { Initialize(); });
    // Captures no manager, as the flag is static. It ends the wait but doesn't cancel a fetch that
    // is still running.
    Delay("LongestFetch", kLongestFetch, [] { s_fetchEnded = true; });
}

void JsonABTestManager::Initialize()
{
    ForEachRecord([this]<class Record>(Record& record) {
        // Starts from a blank record, so values left from earlier don't survive. If the saved or
        // tester's text is empty or unreadable, the defaults assigned first stay in force.
        record = Record();
        Assign(record, DataOf(Record::kType).DefaultJsonStr(), IsTesting() ? kNoTesting : "Default Json Applied");
        if (IsTesting()) Assign(record, Prefs::GetABTestTestingJson(Record::kType), kTesting);
        else Assign(record, Prefs::GetABTestServerSavedJson(Record::kType), "Previously saved Server Json Applied"); });
    // Set only after all records have values, and before the event, so its listeners can rely on
    // both.
    _initialized = true;
    onDefaultJsonInitialized.Raise();
}

void JsonABTestManager::FetchDataAsync()
{
    Info("Json ABTestManager: Fetching Data...");
    onStatusChanged.Raise("Initialized, now Fetching Remote Data");
    Fetch(this);
}

Engine::Task<> JsonABTestManager::Fetch(Engine::Ref<JsonABTestManager> self)
{
    Engine::RemoteConfig& remote = Engine::Services::Remote();
    co_await remote.Fetch();
    if (remote.LastFetchStatus() != Engine::RemoteConfig::Status::Success)
    {
        Error("Json ABTestManager: the remote values could not be fetched");
        s_fetchEnded = true;
        // The values from Initialize stay in force. The flag is set without raising
        // onJsonAbTestFetched, so code that only listens for the event isn't told.
        if (self) self->isJsonAbTestFetched = true;
        co_return;
    }
    co_await remote.Activate();
    // `self` is tested after the waits because the manager may be gone by then.
    if (!self) // the scene was reloaded in the meantime: its new manager uses the stored values
    {
        s_fetchEnded = true;
        co_return;
    }
    Info("Json ABTestManager: Data Loaded Successfully, Fetch Time: {}.", Engine::UtcText(remote.FetchTime()));
    self->onStatusChanged.Raise("Initialized and Remote Data Fetched");
    self->Delay("FetchAbTestValues", kFetchedDelay, [self] { self->FetchAbTestValues(); });
}

void JsonABTestManager::FetchAbTestValues()
{
    ForEachRecord([this](auto& record) { ApplyFetched(record); });
    // Runs before ApplySelected, so the report doesn't include variants that are selected in the
    // test files.
    CheckAssignedAbTests();
    if (!Prefs::ApplyABTestTestingJsons()) ForEachRecord([this](auto& record) { ApplySelected(record); });
    s_fetchEnded = true;
    // By now the records hold their new values in either case; loading only decides whether the
    // event and the flag announce them.
    if (StaticDataManager::isLoading)
    {
        onJsonAbTestFetched.Raise();
        isJsonAbTestFetched = true;
    }
    else onStatusChanged.Raise("The remote values came after the game had loaded");
}

template <class Record> void JsonABTestManager::ApplyFetched(Record& record)
{
    const Engine::RemoteConfig& remote = Engine::Services::Remote();
    const JsonABTestData& data = DataOf(Record::kType);
    // Asking for the key separately tells a missing key from one with an empty text, which is
    // logged as an error.
    const bool hasKey = std::ranges::count(remote.Keys(), data.devConfigKey) > 0;
    const std::string fetched = hasKey ? remote.Text(data.devConfigKey) : "";
    const std::string& standard = data.DefaultJsonStr();
    if (!hasKey)
    {
        if (!data.ApplyTest) Info("Json ABTestManager: Couldn't Find key {} on server for the type {}", data.devConfigKey, Record::kType);
        Assign(record, standard, "Key Not found on server, using default value");
    }
    else if (fetched.empty())
    {
        Error("Json ABTestManager: Couldn't fetch configured Json for the type {}", Record::kType);
        Assign(record, standard, "Json Config Not Found on server, using default value");
    }
    else if (Assign(record, fetched, "Fetched from Server"))
    {
        Info("Json ABTestManager: Test Conducted ({}), key: {}, fetchedValue: {}", Record::kType, data.devConfigKey, fetched);
        // Reached only if Assign could read the text. After an unreadable one the record keeps
        // what it had, which is the saved or default values from the start.
        Prefs::SetABTestServerSavedJson(Record::kType, fetched); // unreadable values aren't kept for the next start
    }

    // Comes last so that a tester's values win over the server's, while the saved text above
    // remains the server's. Without a readable text the defaults apply, not the fetched values.
    if (IsTesting() && !Assign(record, Prefs::GetABTestTestingJson(Record::kType), kTesting)) Assign(record, standard, kNoTesting);
}

/// Analytics reports which test the player is in.
void JsonABTestManager::CheckAssignedAbTests()
{
    std::vector<const JsonABTest*> assigned;
    // Everything except exactly "control" counts as assigned. One such test is reported by name
    // and variant, two or more as "Multiple" and "Null".
    ForEachRecord([&](const JsonABTest& record) { if (record.testVariant != "control") assigned.push_back(&record); });
    const bool one = assigned.size() == 1;
    constexpr const char* kNone = "Unassigned";
    Prefs::SetAssignedABTestName(assigned.empty() ? kNone : one ? assigned[0]->testName : "Multiple");
    Prefs::SetAssignedABTestBucketValue(assigned.empty() ? kNone : one ? assigned[0]->testVariant : "Null");
    Prefs::SetABTestAssigningDate(assigned.empty() ? kNone : Engine::DateText(Engine::Time::UtcParts(), "%d-%m-%y"));
}

template <class Record> void JsonABTestManager::ApplySelected(Record& record)
{
    const JsonABTestData& data = DataOf(Record::kType);
    if (!data.ApplyTest || data.testVariants.empty()) return;
    // A negative index turns into a huge unsigned number, so the one comparison below catches it
    // too, and variant 0 is used.
    size_t index = size_t(data.AppliedVariantIndex);
    if (index >= data.testVariants.size())
    {
        Error("Couldn't apply selected variant to selected ab test");
        index = 0;
    }
    const std::string variant = data.testVariants[index];
    Assign(record, variant, "Applied Test Variant " + GetTestVariantName(variant));
}

/// False, with nothing changed, if the text is empty or isn't a record. Members that it leaves out or gets wrong get their defaults.
template <class Record> bool JsonABTestManager::Assign(Record& record, const std::string& text, const std::string& status)
{
    if (text.empty()) return false;
    const std::string name(Engine::NameOf(Record::kType));
    try
    {
        // All reading is done on a copy, so an exception halfway leaves the record as it was.
        Record next = record;
        // The defaults go in before the text. If a text sets only one member, the others come from
        // the defaults and not from whatever was applied earlier.
        Engine::ReadOutside(Engine::ParseJson(DataOf(Record::kType).DefaultJsonStr(), name), next, name);
        Engine::ReadOutside(Engine::ParseJson(text, name), next, name);
        // Derived values are worked out on the copy as well, so the record never holds new values
        // with old results.
        Complete(next);
        record = std::move(next);
    }
    catch (const Engine::JsonError& e)
    {
        Error("Json ABTestManager: {}", e.what());
        return false;
    }
    // Only values that were accepted reach the shop's tables.
    Push(record);
    JsonABTestData& data = DataOf(Record::kType);
    data.fetchedJsonStr = text;
    data.fetchingStatus = status;
    // Raised for every successful assignment, so one start can raise it twice for a type: for the
    // defaults and then for the saved text.
    onValuesAssigned.Raise(Record::kType);
    return true;
}

JsonABTestData& JsonABTestManager::DataOf(JsonABTestType type) { return *std::ranges::find(_abTestsData, type, &JsonABTestData::testType); }

const JsonABTestData* JsonABTestManager::GetABTestData(JsonABTestType type) const
{
    const auto found = std::ranges::find(_abTestsData, type, &JsonABTestData::testType);
    return found == _abTestsData.end() ? nullptr : &*found;
}

const JsonABTest& JsonABTestManager::RecordOf(JsonABTestType type)
{
    const JsonABTest* found = nullptr;
    ForEachRecord([&]<class Record>(const Record& record) { if (Record::kType == type) found = &record; });
    // The type must belong to one of the records, since the pointer is used without a check.
    return *found;
}

void JsonABTestManager::CheckVariant(JsonABTestType type, const std::string& json)
{
    ForEachRecord([&]<class Record>(const Record&) {
        // The result is dropped; the call matters for the exception it throws on a bad variant. A
        // type that matches no record passes unchecked.
        if (Record::kType == type) Engine::FromAuthored<Record>(Engine::ParseJson(json, "the variant"), "the variant"); });
}

std::string JsonABTestManager::GetTestVariantName(const std::string& json)
{
    try
    {
        const Json parsed = Engine::ParseJson(json, "variant");
        const auto name = parsed.find("testVariant");
        // A missing name, one that isn't a string and an unreadable text all give "", so callers
        // can use the result in messages directly.
        return name != parsed.end() && name->is_string() ? name->get<std::string>() : "";
    }
    catch (const Engine::JsonError&) { return ""; }
}
}
