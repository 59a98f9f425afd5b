#pragma once
#include "engine/time/Task.h"

namespace Engine
{
/// How a stand-in for a service answers; tests change it.
struct Script
{
    double seconds = 0.2; ///< until the answer, in real time
    bool works = true;    ///< false: the answer is a failure
    bool answers = true;  ///< false: none ever comes
};

/// Calls back on the main thread after that time, even while the game is paused.
void CallLater(double seconds, std::function<void()> call);

/// An answer that comes as the script says.
template <class T> Task<T> Answer(const Script& script, std::function<T()> answer)
{
    const TaskSource<T> source;
    if (script.answers) CallLater(script.seconds, [source, answer = std::move(answer)] { source.Finish(answer()); });
    return source.Get();
}

/// The task's result, or none when that takes longer. The task itself goes on.
template <class T> Task<std::optional<T>> Within(double seconds, Task<T> task)
{
    using First = TaskSource<std::optional<T>>;
    const First first;
    CallLater(seconds, [first] { first.Finish(std::nullopt); });
    [](Task<T> task, First first) -> Task<> { first.Finish(co_await task); }(std::move(task), first);
    return first.Get();
}
}
