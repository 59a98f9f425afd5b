#pragma once
#include "engine/core/Event.h"
#include <optional>
#include <string>

namespace Engine
{
/// What the program runs on, and what it can ask of it. Tests may change everything.
class Device
{
public:
    Device(); ///< measures this machine

    int memoryMegabytes = 0, graphicsMegabytes = 2048, cores = 1;
    std::string name = "PC";
    std::string language; ///< the one that its user reads, by its English name
    std::optional<std::string> installer; ///< the program that installed the game
    bool isNetworkReachable = true;
    // The game behaves as on a phone, because that is what its services and rules are made for.
    bool isAndroid = true, isEditor = false, isTablet = false;

    struct Memory { int64_t allocated, reserved; }; ///< bytes
    static Memory Used();                            ///< by the program
    Event<> onLowMemory;                             ///< the system asks programs to give some back

    /// Opens a web address outside the game; others are refused.
    bool OpenUrl(const std::string& url);
    std::function<void(const std::string&)> browser; ///< given by the window
    /// False when the player turns to another window, true when they are back. On a desktop the game keeps running meanwhile.
    Event<bool> onFocusChanged;

    /// A short message over everything; the interface shows it.
    void ShowToast(const std::string& text) { onToast.Raise(text); }
    Event<const std::string&> onToast;
};
}
