/*
 * Shows the news in a panel and remembers in the preferences which version's news the player has
 * had.
 */
#include "game/play/news/ChangeLogPanel.h"
#include "game/foundation/Version.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/OfferParts.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/news/News.h"

namespace Marrowby
{
using namespace Engine;

Node ChangeLogPanel::Layout()
{
    return Ask{.title = "WhatIsNew", .icon = "📰", .no = {"NewsClose", [this] { ClosePanel(); }}}(
        Label{.term = fmt::format("(v{})", kVersion), .role = TextRole::Label},
        ScrollColumn{.height = 500, .view = &_view}(Made<NewsPage>()));
}

void ChangeLogPanel::CheckToOpenPanel()
{
    // A stored "0" alone doesn't make a new player: whoever has completed LookAround came before
    // this version was noted and gets the panel.
    const bool isNewPlayer = Prefs::ChangeLogVersion() == "0" && !AlertSystem::Get().IsStepCompleted(AlertName::LookAround);
    if (isNewPlayer) Prefs::SetChangeLogVersion(Prefs::ApplicationVersion());
    else if (Prefs::ChangeLogVersion() != Prefs::ApplicationVersion()) CallOpenPanel();
}

void ChangeLogPanel::CallOpenPanel()
{
    // The view keeps its place from the last reading, so it goes back to the top.
    _view->SetDistance(0);
    Prefs::SetChangeLogVersion(Prefs::ApplicationVersion());
    Interrupt();
}
}
