#pragma once
#include "engine/ui/Parts.h"
#include <chrono>

namespace Marrowby
{
/// Raises a product's price for an advertisement, in both ways of pricing. It may be used a few times and then cools down for some
/// hours of real time; the text below says how many uses or how much time is left.
class ProductAdButton : public Engine::Component
{
public:
    /// `usesTerm` says what an advertisement gives and how many are left.
    ProductAdButton(Engine::Action press, std::string usesTerm, float width)
        : _press(std::move(press)), _usesTerm(std::move(usesTerm)), _width(width)
    {
    }
    Engine::Node Layout();

    enum class Offer : uint8_t { Open, Barred, Maxed };
    /// What the product allows; the button is hidden where the test gives nothing for advertisements.
    void UpdateRewardedAdButton(Offer offer);
    void CountUse(); ///< one was watched

protected:
    void Update() override;

private:
    static std::chrono::seconds TimeRemaining();
    static void CheckAdCooldown();
    void Show();

    const Engine::Action _press;
    const std::string _usesTerm;
    const float _width;
    Offer _offer = Offer::Open;
    std::chrono::seconds _shownTime{0};
    Engine::Ref<Engine::Button> _rewardedAdButton;
    Engine::Ref<Engine::Text> _usesRemainingText;
};
}
