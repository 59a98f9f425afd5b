#pragma once
#include "engine/ui/Parts.h"

namespace Marrowby
{
constexpr char kAdIcon[] = "🎬";

/// A push button that asks for a rewarded advertisement. Once pressed, its icon is a spinner while none is ready.
///
///     RewardedAdButton{.term = "WatchAd", .press = {this, &RVPanel::Watch}}   // Watch() calls AdsManager::PlayRewardedAd
struct RewardedAdButton
{
    std::string term; ///< also its name for Tap()
    Engine::Action press;
    Engine::Surface look = Engine::Surface::Primary;
    Engine::TextRole role = Engine::TextRole::Button;
    float width = Engine::kFit, height = 104;
    std::string value = {}; ///< stands for {VALUE} in the text
    std::string name = {};  ///< for Tap(), in place of the term
    bool enabled = true;
    bool shown = true;
    Engine::Ref<Engine::Button>* as = nullptr;

    Engine::Node Make() const;
    operator Engine::Node() const { return Make(); }
};

/// The same for a button that is built differently, or that only sometimes asks for an advertisement: the spinner comes only while its icon
/// is kAdIcon. `icon` may be anywhere on the button; by default it is the button's own.
Engine::Node WaitingForAds(Engine::Node button, Engine::Image* icon = nullptr);
}
