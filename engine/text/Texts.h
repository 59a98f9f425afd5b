#pragma once
#include "engine/core/Event.h"
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine
{
/// The texts of the game, each under the name of its term. The English ones stand in the tables of content/texts, by topic; each other
/// language has one table in content/texts/translations, which is read when it is first chosen. A table has a column `Term`, then one
/// column for each language.
namespace Texts
{
/// The term's text in the player's language, else in English, else the name itself.
std::string Get(std::string_view term);
bool Has(std::string_view term);

const std::vector<std::string>& Languages(); ///< by their English names: "English", "French"
const std::string& Language();
/// False, and nothing changes, when there is no such language.
bool SetLanguage(std::string_view name);
int Version();        ///< rises whenever texts may read differently
Event<>& OnChanged(); ///< raised at the same time

/// {Q} in a text names the key that lies where an English keyboard has Q. `caps` are the 26 letters of the player's keyboard in that order.
void SetKeyCaps(std::string_view caps);
constexpr std::string_view kEnglishCaps = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

/// Terms that were asked for and have no text, each once.
const std::vector<std::string>& Missing();

/// Adds a table that is written like the files. Later texts replace earlier ones.
void Load(std::string_view csv, std::string_view source);
/// Back to what the files say, in English.
void Reload();
}

using TermParameters = std::vector<std::pair<std::string_view, std::string_view>>;

/// The text of a term with its parameters filled in: Term("DayCount", {{"VALUE", "12"}})
std::string Term(std::string_view name, const TermParameters& parameters = {});
/// Stands for the same in a widget's or a picture's text, even among other words, and follows the language from then on.
std::string LiveTerm(std::string_view name, const TermParameters& parameters = {});
bool HasLiveTerm(std::string_view text);
std::string Worded(std::string text); ///< with its live terms in the player's language
/// Puts a value in place of {NAME}.
void FillIn(std::string& text, std::string_view name, std::string_view value);
}
