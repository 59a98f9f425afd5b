/*
 * Restarts the program in two halves: a request sets a flag and quits the application, and once
 * that flag has been taken, the process is replaced by a new run.
 */
#include "engine/Relaunch.h"
#include "engine/Application.h"
#include "engine/storage/Storage.h"
#include <system_error>
#include <unistd.h>

namespace Engine
{
namespace
{
bool s_isRelaunchRequested = false;
}

void Relaunch::Request()
{
    s_isRelaunchRequested = true;
    Application::Current().Quit();
}

bool Relaunch::TakeRequest() { return std::exchange(s_isRelaunchRequested, false); }

void Relaunch::Now(char** arguments)
{
    Storage::OpenInMemory(); // closes the folder: no destructor runs after this
    // execvp discards what stdio still buffers, so all streams are written out first.
    std::fflush(nullptr);
    execvp(arguments[0], arguments);
    throw std::system_error(errno, std::generic_category(), arguments[0]);
}
}
