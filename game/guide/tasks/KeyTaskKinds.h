#pragma once
#include "game/foundation/types/TaskTypes.h"

namespace Marrowby
{
struct KeyTask;

/// How the tasks of one id unlock and complete by themselves.
struct KeyTaskKind
{
    KeyTaskId id;
    const char* icon;
    KeyTaskStatus (*rule)(const KeyTask& task); ///< applied from the task's level on, until it is completed
    bool (*isOffered)() = [] { return true; };
    /// What the target of a row means: how often; nothing, as once is enough; or which step or licence.
    enum class Target : uint8_t { Counts, Once, Numbers } target = Target::Counts;
};

const KeyTaskKind* KindOfKeyTask(KeyTaskId id); ///< none for None
}
