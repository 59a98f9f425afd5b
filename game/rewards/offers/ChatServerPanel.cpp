/*
 * Pays energy for a visit to the chat server by timing the player's absence. The join button opens
 * the link and arms the timer, leaving the game records the moment, and coming back compares the
 * absence with the required seconds. A long enough visit sets the saved follow mark, which blocks
 * the offer from then on, and closes the panel.
 */
#include "game/rewards/offers/ChatServerPanel.h"
#include "engine/services/Services.h"
#include "game/economy/Purse.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/SettingsTypes.h"
#include "game/kit/OfferParts.h"

namespace Marrowby
{
using namespace Engine;

ChatServerPanel::ChatServerPanel(const OfferSchedule& schedule, int rewardEnergyCount, float validApplicationPauseDuration)
    : OfferPanel(schedule), _rewardEnergyCount(rewardEnergyCount), _validApplicationPauseDuration(validApplicationPauseDuration)
{
}

Node ChatServerPanel::Layout()
{
    const std::string reward = fmt::format("<sprite index=\"0\">{0}", _rewardEnergyCount);
    return Ask{.title = "ChatPromptTitle", .icon = "💬", .no = {"NoThanks", {this, &ChatServerPanel::CloseButtonClicked}},
               .yes = {{.term = "JoinChat", .press = {this, &ChatServerPanel::JoinChatServerButtonClicked}, .icon = "💬",
                        .as = &_mainActionButton}}}(
        Told{.picture = "zadoz talk", .heading = "ChatPromptReward", .text = "ChatPromptText", .value = reward});
}

/// On a desktop the browser opens beside the game, which isn't paused.
void ChatServerPanel::Awake()
{
    // Losing focus is treated as a pause and regaining it as a resume, so both ways of leaving run
    // through the same check.
    _focus = Services::ThisDevice().onFocusChanged.Add([this](bool hasFocus) { OnApplicationPause(!hasFocus); });
}

bool ChatServerPanel::IsOfferBlocked() const { return Prefs::IsFollowingOnSocialMedia(SocialMediaType::ChatServer); }

void ChatServerPanel::OnActivation()
{
    _socialMediaButtonClicked = false;
    _applicationPausedTime.reset();
}

void ChatServerPanel::JoinChatServerButtonClicked()
{
    _socialMediaButtonClicked = Services::ThisDevice().OpenUrl(Prefs::SocialMediaLink(SocialMediaType::ChatServer));
}

void ChatServerPanel::OnApplicationPause(bool paused)
{
    if (!_socialMediaButtonClicked || !IsPanelActive()) return;
    // The first pause counts: another one before the return doesn't move the start of the absence.
    if (!paused) CheckSocialMediaStatus();
    else if (!_applicationPausedTime) _applicationPausedTime = Time::UnscaledNow();
}

void ChatServerPanel::CheckSocialMediaStatus()
{
    if (!_applicationPausedTime) return;
    // Must be read before OnActivation, which clears the time.
    const double away = Time::UnscaledNow() - *_applicationPausedTime;
    OnActivation(); // after too short a visit the player has to press again
    // With 10 seconds required, exactly 10 is still too short. The blocked check keeps a second
    // payment out.
    if (away <= _validApplicationPauseDuration || IsOfferBlocked()) return;
    Prefs::FollowOnSocialMedia(SocialMediaType::ChatServer, true);
    Purse::AddEnergy(_rewardEnergyCount, EnergySourceType::SocialMedia);
    ClosePanel();
}
}
