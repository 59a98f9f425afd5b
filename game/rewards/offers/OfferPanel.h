#pragma once
#include "engine/core/Fields.h"
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// The days of the game on which a prompt may come.
struct OfferSchedule
{
    bool everyDay = false; ///< whatever the others say
    int startingFromDay = 0;
    int afterEveryNDay = 0; ///< 0: only on the first day and on the last
    int endingOnDay = 0;
    ENGINE_FIELDS(everyDay, startingFromDay, afterEveryNDay, endingOnDay)

    bool VisibilityEligibilityOnDay(int day) const;
};

/// `prompts.json` in the folder `content`.
struct PromptSettings
{
    bool showOffersAtStart = false;
    OfferSchedule chatServer, rateUs;
    int rewardEnergyCount = 0;
    float validApplicationPauseDuration = 0; ///< seconds
    ENGINE_FIELDS(showOffersAtStart, chatServer, rateUs, rewardEnergyCount, validApplicationPauseDuration)
};

/// Base of the prompts that come in the morning. They take no answer until they have opened, so that a press meant for the day's summary
/// doesn't answer them.
class OfferPanel : public UIPanelBaseHandler
{
public:
    explicit OfferPanel(const OfferSchedule& schedule) : schedule(schedule) {}

    virtual bool IsOfferBlocked() const = 0; ///< the player has answered it for good
    void Show();

    const OfferSchedule schedule;

protected:
    virtual void OnActivation() = 0;
    void CloseButtonClicked();

    Engine::Ref<Engine::Button> _mainActionButton;
};
}
