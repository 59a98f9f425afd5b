#pragma once
#include "game/customers/tips/TipJarPanelBase.h"

namespace Marrowby
{
/// The tips in the classic experience: all of them, twice a calendar day, first for free and then for an advertisement. On its second
/// page the players of both experiences choose a skin.
class TipJarPanel : public TipJarPanelBase
{
public:
    Engine::Node Layout();
    void OpenPanel(Engine::Action onOpened = {}, UIPanelBaseHandler* queuedUIPanelBaseHandler = nullptr,
                   bool skipAnimations = false) override;
    void Close() override;
    void ShowSkinsPanel() override;
    void ShowSkinsPanelForImprovedTipJar(); ///< opens on that page; every way out of it leads to the improved panel
    void OnSeasonPassStatusChanged(bool status);

private:
    Engine::Node TipsLayout();
    Engine::Node SkinsLayout();
    void UpdateVisuals() override;
    void ShowPage(bool ofSkins);

    Engine::Routine FollowTheClock();
    void SetupClaimOption();
    void Claim();
    void OnAdWatched() override;
    void ShowInfoPanel(bool shown);

    void FillCards();
    void SelectTipJar(int index);
    void ApplySkin();
    void LeaveSkins();

    struct SkinCard { int index; Engine::Ref<Engine::Button> button; };

    Engine::Ref<Engine::Text> _title, _claimTxt, _timerTxt, _moreSkinsTxt;
    Engine::Ref<Engine::Widget> _claimTipPanel, _infoPanel, _skinsPanel, _cardList;
    Engine::Ref<Engine::Button> _claimButton, _applyButton;
    std::vector<SkinCard> _tipJarCards;
    Engine::RoutineHandle _timer;
    int _selectedTipJarIndex = 0;
    bool _isForImproved = false;
};
}
