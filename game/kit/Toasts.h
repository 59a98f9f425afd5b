#pragma once
#include <cstdint>
#include <string>

namespace Marrowby
{
struct Battery;
struct Film;
struct Item;
enum class LocalizationType : int32_t;

/// Short messages to the player, over all panels: from anywhere, about anything.
struct Toasts
{
    // The toast: SetToastText(), its parameters, then PopInToastMsg(). It goes 3 s after it was last shown.
    static void ShowToast(LocalizationType type, bool isPositive); ///< both in one; parameters may be set before
    static void ShowWarning(LocalizationType type);                ///< a negative one that outlasts the aim: hints wait until it has gone
    static void ShowNews(LocalizationType type);                   ///< a positive one that does the same
    static void ShowHint(LocalizationType type);                   ///< about what is aimed at
    static void HideHint();
    static void SetToastText(LocalizationType type);
    static void SetToastParameter(std::string_view name, std::string_view term); ///< {RACK} in the text
    static void PopInToastMsg(bool isPositive);
    static void PopOutToastMsg();
    static void CancelToast();

    // What the player holds or looks at. A text alone says what a box holds.
    static void ShowItemInBoxText(const Item& item, int count);
    static void ShowItemInBoxText(const std::string& name, const std::string& picture, int count = 1);
    static void ShowItemInBoxText(const std::string& name);
    static void ShowMiscellaneousInBoxText(const Battery& battery, int count);
    static void ShowFilmInBoxText(const Film& film, int count);
    static void HideIteminBoxText();
};
}
