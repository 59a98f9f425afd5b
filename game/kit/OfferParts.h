#pragma once
#include "engine/ui/Panel.h"
#include "game/models/presents/GiftModel.h"

namespace Marrowby
{
using Engine::Node;

/// One way to leave a panel that asks something.
struct Answer
{
    std::string term; ///< also its name for Tap()
    Engine::Action press;
    std::string icon = {}; ///< with 🎬 it is a RewardedAdButton
    Engine::Surface look = Engine::Surface::Primary;
    Engine::Ref<Engine::Button>* as = nullptr;
    std::string name = {}; ///< for Tap(), in place of the term
    int energy = 0;        ///< what it costs
};

/// The form of all small panels: a picture, what it is about, and the answers. They are equally large; 'no' comes first, looks plain, and
/// Escape presses it.
///
///     Ask{.title = "FreeCash", .icon = "🎁", .no = {"NoThanks", {this, &RVPanel::Close}}, .yes = {{"WatchAd", ..., "🎬"}}}(content)
struct Ask
{
    std::string title, icon;
    Answer no;
    std::vector<Answer> yes = {};
    float width = 1100;
    Engine::Ref<Engine::Text>* titleAs = nullptr;
    ENGINE_WRAPPING_PART
};

/// A present on a shining ground, with what the player gets beside it.
struct Showcase
{
    std::string picture;
    float height = 390;
    Engine::Ref<Engine::Image>* as = nullptr; ///< the picture
    ENGINE_WRAPPING_PART
};

/// A picture beside some lines of text.
struct Told
{
    std::string picture, heading, text;
    std::string value = {}; ///< stands for {VALUE} in the heading
    ENGINE_PART
};

/// More cash, for an advertisement or some energy.
struct MoreCash
{
    std::string term;
    Engine::Action watch, spend;
    int energy = 0;
    Engine::Ref<Engine::Text>* cash = nullptr;
    Engine::Ref<Engine::Widget>* as = nullptr;
    ENGINE_PART
};

/// A number with its icon and what it means: "🏃 +50% faster". Alone, without a meaning, it is large.
struct Gain
{
    std::string icon, amount, meaning = {};
    ENGINE_PART
};
}
