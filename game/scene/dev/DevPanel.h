#pragma once
#include "game/kit/UIPanelBaseHandler.h"
#include "game/scene/dev/DevFields.h"

namespace Marrowby
{
ENGINE_ENUM(TabType, Progression, Gameplay, Customers, Cleaning, SeasonPass, UIPanels, ABTesting, Performance);

/// One line of the developers' panel.
struct DevEntry
{
    std::string name; ///< not translated
    Engine::Action run;
    DevField field = {};                 ///< without one it is a button
    Engine::Key key = Engine::Key::None; ///< F1 to F10 or Page Down: runs it even while the panel is closed
    bool closes = false;                 ///< the panel closes, to show the effect
};

/// The developers' panel: a tab for each topic that has entries. Only Test builds have it.
///
///     panel.Add(TabType::Gameplay, {{"Clear Boxes", [] { BoxDataManager::Get().ClearBoxes(); }},
///                                   {"Add Cash", {this, &DevCheatsManager::AddCash}, ValueInputField(_devAddCashAmount)}});
class DevPanel : public UIPanelBaseHandler
{
public:
    DevPanel() : UIPanelBaseHandler(FullScreenType::None) {} ///< otherwise closing it would bring back a banner that was switched off
    Engine::Node Layout();

    /// Call it before the first opening, which builds the pages.
    void Add(TabType tab, std::vector<DevEntry> entries);
    const std::vector<DevEntry>& EntriesOf(TabType tab) const { return _entries[size_t(tab)]; }

    void Open();
    void RunByKeys(); ///< the entries whose keys went down in this frame
    void Say(std::string note); ///< below the pages, until the next entry runs

protected:
    void Update() override;

private:
    void AddTab(TabType tab);
    Engine::Node FieldRow(const DevEntry& entry);
    Engine::Node EntryButton(const DevEntry& entry);
    void Run(const DevEntry& entry);

    std::array<std::vector<DevEntry>, Engine::kCountOf<TabType>> _entries;
    Engine::Ref<Engine::Widget> _tabs, _pages;
    Engine::Ref<Engine::Text> _note, _balances;
};
}
