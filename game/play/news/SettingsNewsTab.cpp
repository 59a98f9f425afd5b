/*
 * Lays out a column of tabs, one for each entry of kNews, beside a single NewsPage that is
 * refilled when another tab is chosen.
 */
#include "game/play/news/SettingsNewsTab.h"
#include "game/play/news/News.h"

namespace Marrowby
{
using namespace Engine;

Node SettingsNewsTab::Layout()
{
    const auto button = [this](const ChangeLogButtonTabInfo& page, int index) -> Node {
        // The first tab starts chosen because NewsPage begins with the first term too.
        return Tab{.term = page.Heading, .changed = {this, &SettingsNewsTab::UpdateChangelogDetails, page.ChangelogTermKey},
                   .on = index == 0}; };
    return Row{.gap = 24, .align = Align::Start}(
        Tabs{.flow = Flow::Column}(Each(kNews, button)),
        Column{.width = kFill, .align = Align::Stretch, .as = &_textHolderRt}(Made<NewsPage>()));
}

void SettingsNewsTab::UpdateChangelogDetails(const char* newKey, bool isChosen)
{
    // A tab also reports being left; without this test it could put its own text back over the new
    // one.
    if (!isChosen) return;
    _textHolderRt->GetInChildren<NewsPage>()->Show(newKey);
}
}
