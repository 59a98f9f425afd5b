#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// One page of news: two terms. Each line of the text begins with its icon and a space.
struct ChangeLogButtonTabInfo
{
    const char *Heading, *ChangelogTermKey;
};

/// The first is about the current version.
constexpr ChangeLogButtonTabInfo kNews[] = {{"NewsVersion1_0", "ChangeLog1_0"}, {"NewsTips", "ChangeLogTips"}};

/// A text of news as the lines of a list, in the player's language; it begins with the first one.
class NewsPage : public Engine::Component
{
public:
    Engine::Node Layout();
    void Show(const char* term);

protected:
    void Awake() override;

private:
    void Write();

    const char* _term = kNews[0].ChangelogTermKey;
    Engine::Ref<Engine::Widget> _lines;
};
}
