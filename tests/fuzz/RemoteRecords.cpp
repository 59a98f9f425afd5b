// Damaged and forged remote records. With -DSANITIZE=ON: fuzz-RemoteRecords FOLDER content/json_tests -max_total_time=180
// (new findings go to FOLDER). An input is read as every record; one that looks like a file of that folder gives its variants.
#include "engine/storage/Json.h"
#include "game/remote_config/JsonABTestManager.h"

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
        Record record = Engine::FromJsonText<Record>(text, "remote");
        if constexpr (requires { record.SetQuestionIndexes(); }) record.SetQuestionIndexes();
        if constexpr (requires { record.ReadLevelRewards(); }) record.ReadLevelRewards();
        if constexpr (requires { record.UpdateEmployeeUnlockLevels(); }) record.UpdateEmployeeUnlockLevels();
    }
    catch (const Engine::JsonError&) {} // any other error would cost the records after this one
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
    }
    return 0;
}
