#pragma once
#include <exception>
#include <fmt/format.h>
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{
enum class LogLevel : uint8_t { Info, Warning, Error };

/// The one log of the program. Texts use fmt's places: Log::Warning("{0} is missing", name).
namespace Log
{
void Write(LogLevel level, std::string_view text);

template <class... A> void Info(fmt::format_string<A...> text, A&&... values) { Write(LogLevel::Info, fmt::format(text, std::forward<A>(values)...)); }
template <class... A> void Warning(fmt::format_string<A...> text, A&&... values) { Write(LogLevel::Warning, fmt::format(text, std::forward<A>(values)...)); }
template <class... A> void Error(fmt::format_string<A...> text, A&&... values) { Write(LogLevel::Error, fmt::format(text, std::forward<A>(values)...)); }

/// What is below this level isn't printed; captures still get it.
void SetPrinted(LogLevel lowest);
}

void LogFailure(std::string_view what, const std::exception& error);

/// Calls something whose errors end nothing but itself: the log says that "<what> failed", and why.
template <class F> void Guard(std::string_view what, F&& call)
{
    try { std::forward<F>(call)(); }
    catch (const std::exception& error) { LogFailure(what, error); }
}

/// Collects what is logged while it lives.
class LogCapture
{
public:
    struct Line { LogLevel level; std::string text; };

    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;

    const std::vector<Line>& Lines() const { return _lines; }
    bool Contains(std::string_view part) const;
    int Count(LogLevel level) const;
    void Clear() { _lines.clear(); }

private:
    friend void Log::Write(LogLevel, std::string_view);
    std::vector<Line> _lines;
    LogCapture* _outer;
};
}
