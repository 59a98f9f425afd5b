#pragma once
#include <string>
#include <string_view>

namespace Engine
{
/// A language by its English name, and by the code that locales and fonts know it by.
struct LanguageCode { const char *name, *code; };
constexpr LanguageCode kLanguageCodes[] = {
    {"English", "en"}, {"Arabic", "ar"},   {"Chinese", "zh"}, {"Dutch", "nl"},   {"French", "fr"},
    {"Indonesian", "id"}, {"Italian", "it"}, {"Japanese", "ja"}, {"Korean", "ko"}, {"Portuguese", "pt"},
    {"Russian", "ru"}, {"Spanish", "es"},  {"Thai", "th"},    {"Turkish", "tr"}, {"Vietnamese", "vi"}};

/// A text with Arabic in it runs from right to left whatever it begins with, and its amounts keep their order: "-$1,200" and "+20%" read
/// as they do standing alone. Invisible characters see to that; marks and all other texts stay as they are.
std::string InReadingOrder(std::string_view text);

/// About how wide a line is, in Latin letters: accents count for nothing, Chinese characters for two.
int WidthInLetters(std::string_view text);
}
