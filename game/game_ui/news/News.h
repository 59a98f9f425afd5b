#pragma once
#include "engine/ui/Parts.h"

namespace Marrowby
{
/// One page of news: two terms. Each line of the text begins with its icon and a blank.
struct ChangeLogButtonTabInfo
{
    const char *Heading, *ChangelogTermKey;
};

/// The first tells of the version that runs.
constexpr ChangeLogButtonTabInfo kNews[] = {{"NewsVersion1_0", "ChangeLog1_0"}, {"NewsTips", "ChangeLogTips"}};

/// A text of news as the lines of a list.
std::vector<Engine::Node> ChangeLogLines(std::string_view term);
}
