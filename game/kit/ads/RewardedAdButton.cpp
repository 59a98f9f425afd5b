/*
 * Builds buttons that ask for a rewarded advertisement and lets a spinner stand in for their icon
 * while none is ready. WaitingForAds attaches an AdLoadingIcon, which listens for presses. The
 * first press creates the spinner; from then on each update counts down to the next question to
 * AdsManager and redraws the icon from the last answer.
 */
#include "game/kit/ads/RewardedAdButton.h"
#include "engine/core/Random.h"
#include "engine/time/Time.h"
#include "engine/ui/PressGuard.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/kit/Burst.h"
#include "game/kit/ads/AdsManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
/// Sits on the button and turns its icon into the spinner and back.
class AdLoadingIcon : public Component
{
public:
    AdLoadingIcon(Button& button, Image* icon) : _adIconImage(icon), _ink(button.Caption() ? button.Caption()->Colour() : Colour())
    {
        _pressed = button.onClick.Add([this] { EnableAdLoadingIcon(); });
    }

protected:
    void Update() override
    {
        if (!_spinner) return;
        if ((_recheckingTimer -= Time::Delta()) <= 0) CheckAdAvailability();
        Show();
    }

private:
    void EnableAdLoadingIcon()
    {
        if (!_adIconImage->IsActive() || _adIconImage->PictureName() != kAdIcon) return; // this press asked for none
        if (!_spinner)
        {
            _spinner = _adIconImage->Put(Spinner(_adIconImage->GetArrangement().width, _ink));
            _recheckingDuration = Random::Float(3, 5); // seconds, so that buttons don't change in step
        }
        // An advertisement that is just opening counts as ready, so its own press brings no
        // spinner. CheckAdAvailability replaces this value only while checks are allowed.
        _adAvailable = AdsManager::Get().IsAdOpening(); // the request has just paused the checks
        CheckAdAvailability();
        Show();
    }

    void CheckAdAvailability()
    {
        // The timer restarts even when checks are paused; the old answer then stands for another 3
        // to 5 seconds.
        _recheckingTimer = _recheckingDuration;
        if (AdsManager::CanCheckAdButtonAdAvailability)
            _adAvailable = Monetization::InternetAvailable() && AdsManager::Get().RewardedAdAvailable();
    }

    void Show()
    {
        const bool waits = !_adAvailable && _adIconImage->PictureName() == kAdIcon;
        _spinner->SetActive(waits);
        // The icon turns transparent instead of inactive, because EnableAdLoadingIcon ignores
        // presses while it is inactive.
        _adIconImage->SetColour({1, 1, 1, waits ? 0.f : 1.f});
    }

    Ref<Image> _adIconImage;
    const Colour _ink;
    Ref<Widget> _spinner; // none before the first press
    Subscription _pressed;
    float _recheckingTimer = 0, _recheckingDuration = 0;
    bool _adAvailable = false;
};
}

Node RewardedAdButton::Make() const
{
    return WaitingForAds(PushButton{.term = term, .press = press, .look = look, .role = role, .icon = kAdIcon, .width = width,
                                    .height = height, .value = value, .name = name, .enabled = enabled, .shown = shown, .as = as});
}

Node WaitingForAds(Node button, Image* icon)
{
    // Throws std::bad_cast if the node isn't a Button.
    auto& pressed = dynamic_cast<Button&>(*button);
    if (!icon) icon = pressed.Icon();
    if (!icon) return button;
    button->Add<AdLoadingIcon>(pressed, icon);
    // Decided once, by the icon at building time; a later change of picture doesn't add or remove
    // it.
    if (icon->PictureName() == kAdIcon) button->Add<Costs>();
    return button;
}
}
