#pragma once
#include "engine/core/Event.h"
#include "engine/time/Task.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/Static.h"
#include <tuple>

namespace Marrowby
{
/// One test as authored in the folder `content/json_tests`, and what was made of it.
struct JsonABTestData
{
    JsonABTestType testType{};
    std::string devConfigKey;              ///< of the remote configuration
    bool ApplyTest = false;                ///< forces a variant after each fetch
    int AppliedVariantIndex = 0;           ///< the forced one
    std::vector<std::string> testVariants; ///< JSON texts, at least one; the first is the default
    std::string fetchedJsonStr;            ///< applied last
    std::string fetchingStatus;            ///< where that came from, for testers

    const std::string& DefaultJsonStr() const { return testVariants.front(); }
};

/// Keeps one record for each feature that JSON tunes. It starts with what was fetched last or, without that, the defaults; a fetch replaces
/// the values. A feature may keep the record: new values are written into it.
class JsonABTestManager : public AbstractSingleton<JsonABTestManager>
{
public:
    using Records = std::tuple<EmployeeManagementAbTest, ProductPriceSystemAbTest, LocationBasedRVsAbTest, CartDiscountVoucherAbTest,
                               NpsAbTest, MSPAbTest, CleaningGameplayAbTest, KeyTasksAbTest, DailyTasksAbTest, TipJarAbTest,
                               SecondCashCounterAbTest, OnlineDeliveryAbTest, FreeGoodsAbTest, RollingOffersAbTest, CheckoutGuideAbTest>;

    JsonABTestManager(); ///< throws a JsonError when an authored test is wrong

    /// None until the start-up values are there.
    template <class Record> const Record* GetFetchedTest() const { return _initialized ? &std::get<Record>(s_records) : nullptr; }

    Engine::Event<> onDefaultJsonInitialized; ///< the start-up values are there
    Engine::Event<> onJsonAbTestFetched;      ///< fetched values came while the game was still loading

    /// True if fetched values came in time or the fetch failed. Stays false if they came late: to wait, use HasFetchEnded.
    bool isJsonAbTestFetched = false;
    /// There is nothing left to wait for: the values came, or the fetch failed, took too long or never began.
    static bool HasFetchEnded() { return s_fetchEnded; }

    /// Called once, when the remote configuration is ready.
    void FetchDataAsync();
    static void ForgoFetch() { s_fetchEnded = true; } ///< the configuration won't come

    // For testers
    const JsonABTestData* GetABTestData(JsonABTestType type) const;
    static const JsonABTest& RecordOf(JsonABTestType type);
    static std::string GetTestVariantName(const std::string& json);
    static void CheckVariant(JsonABTestType type, const std::string& json); ///< throws a JsonError if anything in it is wrong
    Engine::Event<JsonABTestType> onValuesAssigned;
    Engine::Event<const std::string&> onStatusChanged;

protected:
    void OnAwake() override {}
    void Start() override;

private:
    void Initialize();
    static Engine::Task<> Fetch(Engine::Ref<JsonABTestManager> self);
    void FetchAbTestValues();
    template <class Record> void ApplyFetched(Record& record);
    void CheckAssignedAbTests();
    template <class Record> void ApplySelected(Record& record);

    JsonABTestData& DataOf(JsonABTestType type);
    template <class Record> bool Assign(Record& record, const std::string& text, const std::string& status);
    template <class F> static void ForEachRecord(F&& f) { std::apply([&](auto&... record) { (f(record), ...); }, s_records); }

    static inline Records s_records; // outlive the manager, as code that reads them may
    static inline Static<bool> s_fetchEnded;
    std::vector<JsonABTestData> _abTestsData;
    bool _initialized = false;
};
}
