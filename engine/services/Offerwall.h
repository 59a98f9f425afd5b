#pragma once
#include "engine/core/Event.h"
#include "engine/services/Answer.h"
#include "engine/ui/Canvas.h"

namespace Engine
{
/// A wall of offers from others, which pays in a currency that the service keeps. All answers come later, as events.
class Offerwall
{
public:
    using Placement = const std::string&; ///< a name for where the game offers the wall
    struct Status
    {
        int code = 0; ///< 0: success
        std::string message;
    };
    struct Funds
    {
        std::string currency;
        int amount = 0;
    };

    virtual ~Offerwall() = default;
    virtual void Connect() = 0;
    virtual void RequestContent(Placement placement) = 0;
    virtual void ShowContent(Placement placement) = 0;
    virtual void GetCurrencyBalance() = 0;
    virtual void SpendCurrency(int amount) = 0;
    virtual void AwardCurrency(int amount) = 0;
    virtual void ShowDefaultEarnedCurrencyAlert(const Funds& earned) = 0;

    Event<const Status&> onConnected, onConnectFailed; ///< connected with a code: a warning
    Event<Placement, bool> onRequestSucceeded;         ///< whether there is content
    Event<Placement, const Status&> onRequestFailed;
    Event<Placement> onContentReady, onContentShown, onContentDismissed;
    Event<Placement, const Status&> onCurrencyBalanceSet, onRequiredAmountSet;
    Event<const std::function<void()>&> onRewardRequest;          ///< to be called when it is dealt with
    Event<const Status&, const Funds&> onBalance, onSpent, onAwarded; ///< with the balance afterwards
    Event<const Funds&> onEarned;                                 ///< each is a new earning
};

class Device;

/// A wall of invented surveys. Each pays once a day.
class LocalOfferwall : public Offerwall
{
public:
    explicit LocalOfferwall(Device& device) : _device(device) {}

    Script script;

    void Connect() override;
    void RequestContent(Placement placement) override;
    void ShowContent(Placement placement) override;
    void GetCurrencyBalance() override { Book(onBalance, 0); }
    void SpendCurrency(int amount) override { Book(onSpent, -amount); }
    void AwardCurrency(int amount) override { Book(onAwarded, amount); }
    void ShowDefaultEarnedCurrencyAlert(const Funds& earned) override;

private:
    void Reply(std::function<void(const Status&)> answer);
    void Book(Event<const Status&, const Funds&>& answered, int change);
    Node Survey(int number);

    Device& _device;
    Ref<Canvas> _wall;
    int _balance = 0;
};
}
