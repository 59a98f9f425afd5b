/*
 * Turns a translated text into rows for a list, one per line, with the icon apart from the words.
 */
#include "game/game_ui/news/News.h"
#include "engine/text/Texts.h"
#include <sstream>

namespace Marrowby
{
using namespace Engine;

std::vector<Node> ChangeLogLines(std::string_view term)
{
    std::vector<Node> lines;
    std::istringstream text(Texts::Get(term));
    // Each icon needs words after it: std::ws skips line breaks too, so a lone icon would take the
    // whole next line as its words.
    for (std::string icon, words; text >> icon >> std::ws && std::getline(text, words);)
        lines.push_back(Row{.look = Surface::Well, .gap = 22, .padX = 26, .padY = 20}(
            Icon{.icon = icon, .size = 64},
            Column{.width = kFill, .align = Align::Start}(Label{.term = words, .align = Align::Start, .wrap = true})));
    return lines;
}
}
