/*
 * Declares the stored status and progress of key tasks and daily tasks. A key task is addressed by
 * its type and a param text, a daily task by its id alone.
 */
#pragma once
#include "game/foundation/Prefs.h"

namespace Marrowby
{
enum class DailyTaskId : int32_t;
enum class DailyTaskStatus : int32_t;
enum class KeyTaskStatus : int32_t;
enum class KeyTaskType : int32_t;
}

/// Goals and the day's tasks.
namespace Marrowby::Prefs
{
// The default `{}` is the status with value 0, which can be written here although the enumerators
// aren't visible.
KeyTaskStatus GetKeyTaskEnum(KeyTaskType taskType, std::string_view param, KeyTaskStatus whenAbsent = {});
void SetKeyTaskEnum(KeyTaskType taskType, std::string_view param, KeyTaskStatus value);
int GetKeyTaskProgressInt(KeyTaskType taskType, std::string_view param, int whenAbsent = 0);
// The value comes before param here, while SetKeyTaskEnum takes it last.
void SetKeyTaskProgressInt(KeyTaskType taskType, int value, std::string_view param);
DailyTaskStatus GetDailyTaskEnum(DailyTaskId taskId, DailyTaskStatus whenAbsent = {});
void SetDailyTaskEnum(DailyTaskId taskId, DailyTaskStatus value);
// Daily progress is a float, key task progress an int.
float GetDailTaskProgressFloat(DailyTaskId taskId, float whenAbsent = 0);
void SetDailTaskProgressFloat(DailyTaskId taskId, float value);
std::string LastDateDailyTask(); ///< "26-03-01"; today if there is none
void SetLastDateDailyTask(const std::string& value);
int LastDailyTaskUserLevel(); ///< the current level if there is none
void SetLastDailyTaskUserLevel(int value);
PREF(int, DailyTaskBonusCount, 0)
PREF(bool, DailyTaskBonusClaimed, false)
OPTIONAL_PREF(DailyTasksData)
}
