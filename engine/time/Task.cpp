/*
 * Resumes tasks whose real time has come, carries calls from other threads to the main one, and
 * starts work on threads. Unfinished tasks form a linked list, so that they can be destroyed at
 * the end. The list has no lock, so tasks must begin and end on one thread; posted calls and
 * running work share s_lock.
 */
#include "engine/time/Task.h"
#include "engine/time/Time.h"
#include <algorithm>
#include <future>
#include <mutex>

namespace Engine
{
namespace
{
Detail::LiveTask* s_firstTask = nullptr;

std::mutex s_lock; // guards the two below
std::vector<std::function<void()>> s_posted;
std::vector<std::future<void>> s_work;
bool s_immediate = false;
}

Detail::LiveTask::LiveTask() : _after(s_firstTask)
{
    if (s_firstTask) s_firstTask->_before = this;
    s_firstTask = this;
}

// Runs when the coroutine's frame is destroyed, which is what moves EndAll on to the next task.
Detail::LiveTask::~LiveTask()
{
    (_before ? _before->_after : s_firstTask) = _after;
    if (_after) _after->_before = _before;
}

void Detail::LiveTask::EndAll()
{
    while (s_firstTask) s_firstTask->handle.destroy();
}

TaskScheduler::~TaskScheduler()
{
    // Workers come first, since they may still post; the posted calls go next, unrun, so that none
    // resumes a task.
    Workers::Finish();
    MainThread::Clear();
    Detail::LiveTask::EndAll();
}

void TaskScheduler::Wake(std::coroutine_handle<> task, double seconds) { _waiting.push_back({Time::UnscaledNow() + seconds, _order++, task}); }

void TaskScheduler::Frame()
{
    const double now = Time::UnscaledNow() + Time::kSlack;
    std::vector<Entry> due;
    // Taken out before any is resumed, because a resumed task may call Wake and change _waiting.
    std::erase_if(_waiting, [&](const Entry& e) {
        if (e.due > now) return false;
        due.push_back(e);
        return true; });
    std::ranges::sort(due, {}, [](const Entry& e) { return std::pair(e.due, e.order); });
    for (const Entry& e : due) e.task.resume();
}

void MainThread::Post(std::function<void()> call)
{
    const std::scoped_lock lock(s_lock);
    s_posted.push_back(std::move(call));
}

void MainThread::Run()
{
    std::vector<std::function<void()>> calls;
    {
        const std::scoped_lock lock(s_lock);
        // The calls run without the lock, so they may post again; those wait for the next Run.
        calls.swap(s_posted);
    }
    for (const auto& call : calls) Guard("A callback", call);
}

void MainThread::Clear()
{
    const std::scoped_lock lock(s_lock);
    s_posted.clear();
}

void Workers::Run(std::function<void()> work)
{
    if (s_immediate)
    {
        work();
        return;
    }
    const std::scoped_lock lock(s_lock);
    // Destroying a future from std::async blocks until its work ends, so only finished ones are
    // dropped.
    std::erase_if(s_work, [](const std::future<void>& f) { return f.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    s_work.push_back(std::async(std::launch::async, std::move(work)));
}

void Workers::SetImmediate(bool immediate) { s_immediate = immediate; }

void Workers::Finish()
{
    std::vector<std::future<void>> work;
    {
        const std::scoped_lock lock(s_lock);
        // Waiting under the lock would never end if the work had yet to post its result.
        work.swap(s_work);
    }
    for (const auto& f : work) f.wait();
}
}
