#pragma once
#include "engine/core/Enum.h"
#include "engine/storage/Preferences.h"

/// Every small value that outlives the program, each under its own key: `Prefs::DayCount()` reads it, `Prefs::SetDayCount(2)` writes
/// it. A value that was never written reads as its default. They are listed in the folder `prefs`, with a header for each topic: nearly
/// every source uses some, and a new one should recompile only a few.
namespace Marrowby::Prefs
{
template <class T> T Read(std::string_view key, const T& whenAbsent)
{
    if constexpr (std::same_as<T, bool>) return Engine::Preferences::GetInt(key, whenAbsent) == 1;
    else if constexpr (std::same_as<T, int>) return Engine::Preferences::GetInt(key, whenAbsent);
    else if constexpr (std::same_as<T, float>) return Engine::Preferences::GetFloat(key, whenAbsent);
    else if constexpr (std::same_as<T, std::string>) return Engine::Preferences::GetText(key, whenAbsent);
    else
    {
        const T value = T(Engine::Preferences::GetInt(key, int(whenAbsent)));
        return Engine::IsDeclared(value) ? value : whenAbsent;
    }
}

inline void Write(std::string_view key, std::same_as<bool> auto value) { Engine::Preferences::SetInt(key, value); }
inline void Write(std::string_view key, int value) { Engine::Preferences::SetInt(key, value); }
inline void Write(std::string_view key, float value) { Engine::Preferences::SetFloat(key, value); }
inline void Write(std::string_view key, const std::string& value) { Engine::Preferences::SetText(key, value); }
template <Engine::NamedEnum E> void Write(std::string_view key, E value) { Engine::Preferences::SetInt(key, int(value)); }

/// PREF(type, name, default) is kept under a key of its name, PREF_AS(key, ...) under another.
#define PREF_AS(key, Type, Name, whenAbsent)                         \
    inline Type Name() { return Read<Type>(key, Type(whenAbsent)); } \
    inline void Set##Name(const Type& value) { Write(key, value); }
#define PREF(Type, Name, whenAbsent) PREF_AS(#Name, Type, Name, whenAbsent)
/// A text that may be absent; an empty one isn't.
#define OPTIONAL_PREF(Name)                                                                   \
    inline std::optional<std::string> Name() { return Engine::Preferences::FindText(#Name); } \
    inline void Set##Name(const std::string& value) { Write(#Name, value); }
}
