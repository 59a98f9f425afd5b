/*
 * Writes lists of saved tasks as JSON text and reads them back. Reading is tolerant at two levels:
 * a bad entry costs only itself, while text that isn't a list gives an empty result. Neither case
 * throws a JsonError to the caller.
 */
#include "game/guide/tasks/SavedTasks.h"
#include "engine/core/Log.h"
#include "engine/storage/Json.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr std::string_view kSavedTasks = "the saved tasks";

template <class Data> std::optional<Data> ReadSavedTask(const Json& entry)
{
    try
    {
        const Data task = FromJson<Data>(entry, kSavedTasks);
        // An entry must state its id and status itself, and negative amounts are refused like
        // unreadable ones.
        if (entry.contains("id") && entry.contains("status") && task.target >= 0 && task.progressValue >= 0) return task;
    }
    catch (const JsonError&) {} // the warning shows the whole entry
    Log::Warning("Failed to parse entry: {}", ToJsonText(entry));
    return std::nullopt;
}
}

template <class Data> std::string EncodeTasks(const std::vector<Data>& tasks)
{
    constexpr int kIndent = 2;
    Json list = Json::array();
    for (const Data& task : tasks)
    {
        Json entry = ToJson(task);
        // Overwrites what ToJson wrote for each enumeration with its name, so the text doesn't
        // depend on the numbers behind the names.
        task.EachField([&]<class T>(std::string_view name, const T& value) {
            if constexpr (NamedEnum<T>) entry[std::string(name)] = NameOf(value); });
        list.push_back(std::move(entry));
    }
    return list.dump(kIndent);
}

template <class Data> std::vector<Data> DecodeTasks(std::string_view text)
{
    std::vector<Data> tasks;
    try
    {
        for (const Json& entry : FromJsonText<std::vector<Json>>(text, kSavedTasks))
            if (const std::optional<Data> task = ReadSavedTask<Data>(entry)) tasks.push_back(*task);
    }
    catch (const JsonError& e) { Log::Warning("{}", e.what()); }
    return tasks;
}

// The template bodies are only visible here, so another data type needs its own two lines or it
// won't link.
template std::string EncodeTasks(const std::vector<KeyTaskData>&);
template std::string EncodeTasks(const std::vector<DailyTaskData>&);
template std::vector<KeyTaskData> DecodeTasks(std::string_view);
template std::vector<DailyTaskData> DecodeTasks(std::string_view);
}
