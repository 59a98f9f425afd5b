/*
 * Delays calls by posting them to the main thread again and again until the unscaled clock reaches
 * the time they are due.
 */
#include "engine/services/Answer.h"
#include "engine/time/Time.h"

namespace Engine
{
namespace
{
void CallAt(double due, std::function<void()> call)
{
    MainThread::Post([due, call = std::move(call)]() mutable {
        if (Time::UnscaledNow() + Time::kSlack < due) CallAt(due, std::move(call));
        else call(); });
}
}

void CallLater(double seconds, std::function<void()> call) { CallAt(Time::UnscaledNow() + seconds, std::move(call)); }
}
