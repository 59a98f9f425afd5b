// Damaged and forged remote records. With -DSANITIZE=ON: fuzz-RemoteRecords FOLDER content/json_tests -max_total_time=180
// (new findings go to FOLDER). An input is read as every record and every smart configuration; one that looks like a file of that
// folder gives its variants. tests/fuzz/seeds/progression.json is a start for the level progression.
#include "engine/storage/Json.h"
#include "game/economy/EconomyContent.h"
#include "game/economy/LevelProgressionData.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/rewards/offers/DailyGoods.h"
#include "game/rewards/offers/RollingOffersData.h"
#include "game/scene/SmartConfigs.h"

using namespace Marrowby;

namespace
{
std::vector<std::string> TextsIn(const std::string& input)
{
    std::vector<std::string> texts{input};
    try
    {
        const Engine::Json file = Engine::ParseJson(input, "input");
        if (file.contains("testVariants"))
            for (const Engine::Json& variant : file["testVariants"]) texts.push_back(Engine::ToJsonText(variant));
    }
    catch (const Engine::JsonError&) {}
    return texts;
}

template <class Record> void ReadAs(const std::string& text)
{
    try
    {
        Record record;
        Engine::ReadOutside(Engine::ParseJson(text, "remote"), record, "remote");
        if constexpr (std::same_as<Record, RollingOffersAbTest>) LoadRewardsFromJson(record.offerContentJson);
        if constexpr (requires { record.SetQuestionIndexes(); }) record.SetQuestionIndexes();
        if constexpr (requires { record.ReadLevelRewards(); }) record.ReadLevelRewards();
        if constexpr (requires { record.UpdateEmployeeUnlockLevels(); }) record.UpdateEmployeeUnlockLevels();
    }
    catch (const Engine::JsonError&) {} // any other error would cost the records after this one
}

void ReadAsSmartConfig(SmartConfigKeys key, const std::string& text)
{
    try
    {
        if (const auto config = ReadSmartConfig(key, Engine::ParseJson(text, "remote"))) config->LogSettings();
    }
    catch (const Engine::JsonError&) {}
}

/// Whatever a progression says, the levels follow each other and nothing pays the player for buying it.
void ApplyAsProgression(const std::string& text)
{
    static const ShopData shipped = EconomyContent::Load().shop;
    ShopData shop = shipped;
    try { ApplyLevelProgression(ReadLevelProgression(Engine::ParseJson(text, "remote")), shop); }
    catch (const Engine::JsonError&) { return; }
    float end = 0;
    for (const Level& level : shop.levels)
        if (level.xps.x != std::exchange(end, level.xps.y) || level.xps.y <= level.xps.x) std::abort();
    for (const Furniture& furniture : shop.furnitures) if (furniture.refundPrice > furniture.unitPrice) std::abort();
    for (const ProductLicense& licence : shop.oldLicenses) if (licence.price < 0) std::abort();
}

template <class... Records> void ReadAsEach(const std::string& text, std::tuple<Records...>*) { (ReadAs<Records>(text), ...); }
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size)
{
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    for (const std::string& text : TextsIn({reinterpret_cast<const char*>(bytes), size}))
    {
        ReadAsEach(text, static_cast<JsonABTestManager::Records*>(nullptr));
        JsonABTestManager::GetTestVariantName(text);
        for (const SmartConfigKeys key : Engine::ValuesOf<SmartConfigKeys>()) ReadAsSmartConfig(key, text);
        ApplyAsProgression(text);
        DailyGoods::FromText(text);
    }
    return 0;
}
