/*
 * Gives the tester panels a common card with a status line and a way to open that refreshes the
 * values before the panel appears.
 */
#include "game/scene/dev/testers/TestersPanel.h"
#include "game/scene/dev/DevParts.h"

namespace Marrowby
{
using namespace Engine;

Node TestersPanel::Frame(std::string title, Node body, Node actions)
{
    return ToolCard{.title = std::move(title), .icon = "🧪", .close = [this] { ClosePanel(); }}(
        std::move(body),
        Row{.gap = 20}(Column{.width = kFill, .align = Align::Stretch}(InfoLine(&_statusText)), std::move(actions)));
}

void TestersPanel::Open()
{
    ShowValues();
    OpenPanel();
}

void TestersPanel::SetStatus(const std::string& status)
{
    constexpr size_t kLongest = 70; // bytes: a service may quote its whole answer
    // Without a line break, find gives the largest size_t, so the other two limits decide. If a
    // three-byte character starts at byte 69, the cut at 70 would split it; the loop below moves
    // the end back to 69.
    size_t end = std::min({status.size(), status.find('\n'), kLongest});
    while (end > 0 && end < status.size() && (status[end] & 0xC0) == 0x80) --end; // not in the middle of a character
    _statusText->SetText(Titled(_service, status.substr(0, end) + (end < status.size() ? "…" : "")));
}

Node TestersPanel::InfoLine(Ref<Text>* as)
{
    return Label{.term = "", .role = TextRole::Small, .align = Align::Start, .wrap = true, .as = as};
}

std::string TestersPanel::Titled(std::string_view title, std::string_view value)
{
    return fmt::format("{}: <color=#3374CC>{}</color>", title, value);
}
}
