/*
 * Shows the device's toast messages in one pill at the bottom centre, which fades after six
 * seconds. Awake subscribes, and a new message takes over the same pill and restarts its time.
 */
#include "game/play/DeviceToast.h"
#include "engine/services/Services.h"
#include "engine/tween/Tween.h"
#include "game/kit/HudPlaces.h"

namespace Marrowby
{
using namespace Engine;

Node DeviceToast::Layout()
{
    Node pill = Row{.look = Surface::Pill, .height = 84, .padX = 36, .shown = false, .as = &_pill}(
        Label{.term = "", .tint = Tint::White, .as = &_text});
    pill->SetTakesTouches(false);
    return AtBottomCentre(BottomMessage::DeviceToast, std::move(pill));
}

void DeviceToast::Awake()
{
    _asked = Services::ThisDevice().onToast.Add([this](const std::string& message) { Show(message); });
}

void DeviceToast::Show(const std::string& message)
{
    constexpr float kSeconds = 6, kFade = 0.4f;
    _text->SetText(message);
    _pill->SetActive(true);
    _pill->SetAlpha(1);
    // The previous message's fade may still be waiting and would hide the new text too early.
    Tween::StopAll(_pill.Get());
    Tween::Alpha(_pill.Get(), 0, kFade, {.delay = kSeconds}).Then([this] { _pill->SetActive(false); });
}
}
