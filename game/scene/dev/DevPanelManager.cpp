/*
 * Polls the keys on every update and keeps the corner button in step with what is on the screen.
 * The button and F12 both open the panel through OpenDevPanel, which also records that it has been
 * open.
 */
#include "game/scene/dev/DevPanelManager.h"
#include "game/kit/Panels.h"
#include "game/kit/SplashScreenManager.h"
#include "game/scene/dev/DevPanel.h"

namespace Marrowby
{
using namespace Engine;

DevPanelManager::DevPanelManager(DevPanel* panel) : _devPanel(panel) {}

Node DevPanelManager::Layout()
{
    Node button = RoundButton{.name = "Developers", .icon = "🛠️", .press = {this, &DevPanelManager::OpenDevPanel}, .size = 56,
                              .shown = false, .as = &_devButton};
    button->SetAlpha(0.45f);
    return Overlay{.width = kFill, .height = kFill}(At{kBottomLeft, {-24, -24}}(std::move(button)));
}

void DevPanelManager::OpenDevPanel()
{
    _wasOpened = true;
    _devPanel->Open();
}

void DevPanelManager::Update()
{
    if (SplashScreenManager::isLoading) return; // loading would overwrite a change
    // Worked out before the keys are read, so the button follows a panel opened or closed by F12
    // on the next update.
    _devButton->SetActive(_wasOpened && !_devPanel->IsPanelActive() && !Panels::FullScreenVisible());
    _devPanel->RunByKeys();
    if (!Input::Current().WentDown(Key::F12)) return;
    if (_devPanel->IsPanelActive()) _devPanel->ClosePanel();
    else OpenDevPanel();
}
}
