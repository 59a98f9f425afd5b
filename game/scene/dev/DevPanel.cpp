/*
 * Collects entries by tab and turns them into pages of fields and buttons the first time the panel
 * opens with any entries. Later openings reuse those pages, so an entry added afterwards can still
 * run by its key but gets no control. Buttons, changed fields and keys all end in Run, which deals
 * with the note and the closing before it starts the entry's operation.
 */
#include "game/scene/dev/DevPanel.h"
#include "engine/core/Numbers.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/scene/dev/DevParts.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// The assertion checks only the number of icons, so their order must be kept in step with TabType
// by hand.
constexpr const char* kTabIcons[] = {"⭐", "📦", "🛒", "🧹", "🎟️", "🪟", "🧪", "⏱️"}; // by TabType
static_assert(std::size(kTabIcons) == kCountOf<TabType>);

// Relies on the function keys following each other in Key: F5 lies 4 after F1, and 4 + 1 gives
// "F5". An entry without a key gets a null node in place of a label.
Node KeyCap(Key key)
{
    if (key == Key::None) return nullptr;
    const std::string name = key == Key::PageDown ? "PgDn" : fmt::format("F{}", int(key) - int(Key::F1) + 1);
    return Label{.term = name, .role = TextRole::Small, .tint = Tint::Accent};
}
}

// Makes only the frame. Open fills the tabs and pages, Say writes the note and Update the
// balances.
Node DevPanel::Layout()
{
    return ToolCard{.title = "Developers", .icon = "🛠️", .close = [this] { ClosePanel(); }}(
        Row{.width = kFill, .height = kFill, .gap = 20}(
            Tabs{.flow = Flow::Column, .width = 310, .height = kFill, .gap = 6, .as = &_tabs},
            Column{.width = kFill, .height = kFill, .gap = 10}(
                Overlay{.look = Surface::Inset, .width = kFill, .height = kFill, .padX = 16, .padY = 16, .as = &_pages},
                Row{.width = kFill, .gap = 20}(
                    Column{.width = kFill, .align = Align::Start}(
                        Label{.term = "", .role = TextRole::Small, .tint = Tint::Good, .align = Align::Start, .wrap = true, .as = &_note}),
                    Label{.term = "", .role = TextRole::Label, .tint = Tint::Ink, .as = &_balances}))));
}

void DevPanel::Add(TabType tab, std::vector<DevEntry> entries) { std::ranges::move(entries, std::back_inserter(_entries[size_t(tab)])); }

void DevPanel::Open()
{
    // The tabs themselves tell whether the pages have been built; a second pass would add every
    // tab twice.
    if (_tabs->ChildCount() == 0)
        for (const TabType tab : ValuesOf<TabType>()) if (!EntriesOf(tab).empty()) AddTab(tab);
    Say("");
    OpenPanel();
}

void DevPanel::AddTab(TabType tab)
{
    std::vector<Node> rows, buttons;
    for (const DevEntry& entry : EntriesOf(tab))
    {
        // Fields come first and buttons follow in a grid, whatever the order in which the entries
        // were added.
        if (entry.field) rows.push_back(FieldRow(entry));
        else buttons.push_back(EntryButton(entry));
    }
    // Must be read before the tab is put in below. It gives the page and its tab the same starting
    // state, so the first topic with entries is the one shown.
    const bool isFirst = _tabs->ChildCount() == 0;
    Widget* page = _pages->Put(ScrollColumn{.gap = 12}(std::move(rows), Grid{.columns = 2, .gap = 12}(std::move(buttons))));
    page->SetActive(isFirst);
    const Tab choice{.term = std::string(NameOf(tab)), .changed = {page, &Widget::SetActive}, .icon = kTabIcons[size_t(tab)],
                     .on = isFirst};
    _tabs->Put(choice)->SetHeight(kFill);
}

// The control receives Run as its `updated`, so changing the value also carries out the entry,
// with the new value already stored.
Node DevPanel::FieldRow(const DevEntry& entry)
{
    return Row{.look = Surface::Well, .gap = 14, .padX = 24, .padY = 6}(
        Row{.width = kFill, .gap = 14, .pack = Align::Start}(Label{.term = entry.name}, KeyCap(entry.key)),
        entry.field(entry.name, {this, &DevPanel::Run, entry}));
}

Node DevPanel::EntryButton(const DevEntry& entry)
{
    return Filled(ToolButton(entry.name, {this, &DevPanel::Run, entry}), KeyCap(entry.key));
}

// Entries that share a key all run. An operation must not call Add, which could reallocate the
// vector being walked here.
void DevPanel::RunByKeys()
{
    for (const std::vector<DevEntry>& entries : _entries)
        for (const DevEntry& entry : entries) if (entry.key != Key::None && Input::Current().WentDown(entry.key)) Run(entry);
}

void DevPanel::Run(const DevEntry& entry)
{
    // An entry run by key while the panel is closed leaves no note and closes nothing.
    if (IsPanelActive())
    {
        Say(entry.name);
        // Closing comes before the operation, which therefore starts with the panel already told
        // to close.
        if (entry.closes) ClosePanel({}, true, true);
    }
    entry.run();
}

void DevPanel::Say(std::string note) { _note->SetText(std::move(note)); }

void DevPanel::Update()
{
    _balances->SetText(fmt::format("💵 {}   ⚡ {}   ⭐ {}", NumberText::Grouped(Prefs::UserCash()),
                                   NumberText::Grouped(double(Prefs::UserEnergy())), NumberText::Grouped(double(Prefs::UserXp()))));
}
}
