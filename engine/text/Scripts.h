#pragma once
#include <string>
#include <string_view>

namespace Engine
{
/// Its name in the tables of texts, the code by which locales and fonts know it, and what it calls itself.
struct LanguageName { const char *english, *code, *own; };
constexpr LanguageName kLanguageNames[] = {
    {"English", "en", "English"},    {"Arabic", "ar", "العربية"}, {"Chinese", "zh", "中文"},      {"Dutch", "nl", "Nederlands"},
    {"French", "fr", "Français"},    {"Indonesian", "id", "Indonesia"}, {"Italian", "it", "Italiano"}, {"Japanese", "ja", "日本語"},
    {"Korean", "ko", "한국어"},       {"Portuguese", "pt", "Português"}, {"Russian", "ru", "Русский"},  {"Spanish", "es", "Español"},
    {"Thai", "th", "ไทย"},           {"Turkish", "tr", "Türkçe"},  {"Vietnamese", "vi", "Tiếng Việt"}};
const LanguageName& NamesOfLanguage(std::string_view english); ///< those of English when it isn't among them

/// A text with Arabic in it runs from right to left whatever it begins with, and its amounts keep their order: "-$1,200" and "+20%" read
/// as they do standing alone. Invisible characters see to that; marks and all other texts stay as they are.
std::string InReadingOrder(std::string_view text);

/// About how wide a line is, in Latin letters: accents count for nothing, Chinese characters for two.
int WidthInLetters(std::string_view text);
}
