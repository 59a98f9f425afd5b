#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine
{
/// The texts of the game, each under the name of its term. They are read from the tables in content/texts: a column `Term`, then one
/// column a language, English first.
namespace Texts
{
/// The term's text in the player's language, else in English, else the name itself.
std::string Get(std::string_view term);
bool Has(std::string_view term);

const std::vector<std::string>& Languages(); ///< by their English names: "English", "French"
const std::string& Language();
/// False, and nothing changes, when there is no such language.
bool SetLanguage(std::string_view name);
int Version(); ///< rises when the language or the tables change

/// Terms that were asked for and have no text, each once.
const std::vector<std::string>& Missing();

/// Adds a table, as the files are written. Later texts replace earlier ones.
void Load(std::string_view csv, std::string_view source);
/// Back to what the files say, in English.
void Reload();
}

/// The text of a term with its parameters filled in: Term("DayCount", {{"VALUE", "12"}})
std::string Term(std::string_view name, const std::vector<std::pair<std::string_view, std::string_view>>& parameters = {});
/// Puts a value in place of {NAME}.
void FillIn(std::string& text, std::string_view name, std::string_view value);
}
