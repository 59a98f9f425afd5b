/*
 * Builds the list of news from one translated text and rebuilds it whenever the texts or the
 * chosen term change.
 */
#include "game/play/news/News.h"
#include "engine/text/Texts.h"
#include <sstream>

namespace Marrowby
{
using namespace Engine;

Node NewsPage::Layout() { return Column{.gap = 14, .align = Align::Stretch, .as = &_lines}; }

void NewsPage::Awake()
{
    Write();
    Texts::OnChanged().Add(this, &NewsPage::Write);
}

void NewsPage::Show(const char* term)
{
    // Only the pointer is kept, so the term must outlive the page, as the literals in kNews do.
    _term = term;
    Write();
}

void NewsPage::Write()
{
    _lines->Clear();
    std::istringstream text(Texts::Get(_term));
    // Takes the first word as the icon and the rest of the line as words: "📦 Bigger boxes" gives
    // "📦" and "Bigger boxes". Blank lines are skipped.
    for (std::string icon, words; text >> icon >> std::ws && std::getline(text, words);)
        _lines->Put(Row{.look = Surface::Well, .gap = 22, .padX = 26, .padY = 20}(
            Icon{.icon = icon, .size = 64},
            Column{.width = kFill, .align = Align::Start}(Label{.term = words, .align = Align::Start, .wrap = true})));
}
}
