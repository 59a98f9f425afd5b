/*
 * Opens the news panel once per version: the version stored in Prefs is compared with the running
 * one, and opening the panel stores the latter, so the next check stays quiet.
 */
#include "game/game_ui/news/ChangeLogPanel.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/Version.h"
#include "game/game_ui/news/News.h"
#include "game/live_ops/OfferParts.h"
#include "game/tutorial_tasks/AlertSystem.h"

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
    const bool isNewPlayer = Prefs::ChangeLogVersion() == "0" && !AlertSystem::Get().IsStepCompleted(AlertName::LookAround);
    // A new player has no older version to compare with, so the running one is stored without
    // opening the panel.
    if (isNewPlayer) Prefs::SetChangeLogVersion(Prefs::ApplicationVersion());
    else if (Prefs::ChangeLogVersion() != Prefs::ApplicationVersion()) CallOpenPanel();
}

void ChangeLogPanel::CallOpenPanel()
{
    _view->SetDistance(0);
    Prefs::SetChangeLogVersion(Prefs::ApplicationVersion());
    OpenPanel();
}
}
