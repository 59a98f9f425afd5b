/*
 * Sends each text to the printer and then to the captures that are alive. These form a chain
 * through _outer, with the newest at s_capture. Write holds one lock for both steps, so captures
 * get the lines in the order of printing. Captures must end in the reverse order of their
 * beginning, since each puts back the one it found.
 */
#include "engine/core/Log.h"
#include <algorithm>
#include <mutex>
#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>

namespace Engine
{
namespace
{
LogCapture* s_capture = nullptr;
std::recursive_mutex s_lock; // workers also log

spdlog::logger& Printer()
{
    // Made at the first use and only once: spdlog refuses a second logger of the same name.
    static const std::shared_ptr<spdlog::logger> logger = [] {
        auto l = spdlog::stderr_color_mt("marrowby");
        l->set_pattern("%H:%M:%S %^%l%$ %v");
        return l;
    }();
    return *logger;
}

spdlog::level::level_enum Translate(LogLevel level)
{
    switch (level)
    {
    case LogLevel::Info: return spdlog::level::info;
    case LogLevel::Warning: return spdlog::level::warn;
    case LogLevel::Error: return spdlog::level::err;
    }
    // Reached only by a number outside the enumeration, which then counts as an error.
    return spdlog::level::err;
}
}

void Log::Write(LogLevel level, std::string_view text)
{
    const std::scoped_lock lock(s_lock);
    Printer().log(Translate(level), text);
    // From the inner capture outwards: a nested one hides nothing from those around it.
    for (LogCapture* c = s_capture; c; c = c->_outer) c->_lines.push_back({level, std::string(text)});
}

void LogFailure(std::string_view what, const std::exception& error) { Log::Error("{} failed: {}", what, error.what()); }

void Log::SetPrinted(LogLevel lowest) { Printer().set_level(Translate(lowest)); }

LogCapture::LogCapture() : _outer(s_capture)
{
    const std::scoped_lock lock(s_lock);
    s_capture = this;
}

LogCapture::~LogCapture()
{
    const std::scoped_lock lock(s_lock);
    s_capture = _outer;
}

bool LogCapture::Contains(std::string_view part) const
{
    return std::ranges::any_of(_lines, [&](const Line& l) { return l.text.find(part) != std::string::npos; });
}

int LogCapture::Count(LogLevel level) const { return int(std::ranges::count(_lines, level, &Line::level)); }
}
