#pragma once
#include "engine/ui/Panel.h"
#include "game/live_ops/models/GiftModel.h"

namespace Marrowby
{
using Engine::Node;

/// One way to leave a panel that asks something.
struct Answer
{
    std::string term; ///< its name for Tap(), too
    Engine::Action press;
    std::string icon = {}; ///< with 🎬 it is a RewardedAdButton
    Engine::Surface look = Engine::Surface::Primary;
    Engine::Ref<Engine::Button>* as = nullptr;
};

/// The form of all small panels: a picture, what it is about, and the answers. They are equally large; 'no' stands first, plain, and
/// Escape presses it.
///
///     Ask{.title = "FreeCash", .icon = "🎁", .no = {"NoThanks", {this, &RVPanel::Close}}, .yes = {{"WatchAd", ..., "🎬"}}}(content)
struct Ask
{
    std::string title, icon;
    Answer no;
    std::vector<Answer> yes = {};
    float width = 1100;
    ENGINE_WRAPPING_PART
};

/// A present on a shining ground; what one gets stands beside it.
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

/// A number with its icon and what it means: "🏃 +50% faster". Alone, without a meaning, it is large.
struct Gain
{
    std::string icon, amount, meaning = {};
    ENGINE_PART
};

/// An offer in the HUD's column: it empties while one may take it, and counts down while it works.
struct GiftButton
{
    Gift gift;
    Engine::Action press;
    float left = 1;
    std::string time = {}; ///< shows the countdown in place of the bar
    Engine::Ref<Engine::Image>* bar = nullptr;
    Engine::Ref<Engine::Text>* clock = nullptr;
    ENGINE_PART
};

/// Above a thing in the store while the player aims at it: what one gets, and how or how long.
struct ThingTag
{
    Engine::Object* to;
    float height;
    std::string icon, name, amount;
    std::string sideIcon, side = {};
    ENGINE_PART
};
}
