#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/saves/PrefsSnapshotData.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Shows the store of this device beside the one in the cloud, and lets the player replace either with the other. The store's time stands
/// still while it waits for the cloud.
///
/// The first time on a device it decides by itself: the one with more experience is kept.
class SaveAndLoadPanel : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();
    void Open();

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    enum class Way : uint8_t { Save, Load };
    struct Side { Engine::Ref<Engine::Text> level, details; };

    static Engine::Node SideOf(const char* icon, const char* term, Side& side);
    static void Show(const Side& side, const PrefsSnapshotData& store);

    Engine::Task<> CheckData();
    void Choose(Way way);
    bool LosesProgress(Way way) const;
    Engine::Task<> Save();
    Engine::Task<> Load();
    void Wait(const char* term);
    void Report(const char* term, Engine::Tint tint);
    void SetWaiting(bool isWaiting);
    void CloseClicked();

    std::optional<int> _onServerXp; // none without a copy that can be read
    bool _knowsCloud = false, _isWaiting = false;
    bool _isOwnCopy = false;       // the cloud holds what this device last sent or loaded
    bool _isFromNewerGame = false; // the cloud's copy: it waits for an update of this one
    std::optional<Way> _warnedOf; // the next press on it counts

    Engine::Subscription _started, _completed;
    Side _here, _cloud;
    Engine::Ref<Engine::Text> _userIdTxt, _status;
    Engine::Ref<Engine::Widget> _spinner;
    Engine::Ref<Engine::Button> _closeBtn, _loadBtn, _saveBtn;
};
}
