// The parts that panels are written with. A part is a record with named settings; one that holds others takes them in brackets:
//
//     Card{.title = "DayCompleted", .icon = "🌙"}(
//         Row{.gap = 24}(
//             Figure{.icon = "💵", .term = "Income", .as = &_incomeTxt},
//             Figure{.icon = "📦", .term = "Expense", .tint = Tint::Bad, .as = &_expenseTxt}),
//         PushButton{.term = "NoThanks", .press = {this, &DayEndPanelHandler::NoThanksClicked}})
//
// What has no default must be given, in the order of its declaration; a misspelt setting or a button that does nothing stops the
// build. `as` fills a typed reference to what was built, `shown = false` begins hidden, `enabled = false` grey and deaf until
// SetInteractable(true). A term without a text in the table shows itself, so numbers and signs may also stand there.
#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TouchArea.h"
#include "engine/ui/WorldPin.h"

namespace Engine
{
template <class T> concept PartRecord = requires(const T& part) { { part.Make() } -> std::same_as<Node>; };

/// Adds a part, a node (none is fine) or a list of nodes to a widget; returns the last one.
inline Widget* Put(Widget& parent, Node node) { return node ? parent.Attach(std::move(node)) : nullptr; }
inline Widget* Put(Widget& parent, std::vector<Node> nodes)
{
    Widget* last = nullptr;
    for (Node& node : nodes) last = Put(parent, std::move(node));
    return last;
}
template <PartRecord T> Widget* Put(Widget& parent, const T& part) { return Put(parent, part.Make()); }
template <class Part> Widget* Widget::Put(Part&& part) { return Engine::Put(*this, std::forward<Part>(part)); }

template <class... C> Node Filled(Node parent, C&&... children)
{
    (Put(*parent, std::forward<C>(children)), ...);
    return parent;
}

/// Builds something for each item of a list: Each(products, [this](const Product& p) { return ProductCard(p); }). The function may
/// also take the item's number.
template <class Items, class F> std::vector<Node> Each(const Items& items, F make)
{
    std::vector<Node> nodes;
    for (const auto& item : items)
    {
        if constexpr (std::is_invocable_v<F, decltype(item), int>) nodes.push_back(make(item, int(nodes.size())));
        else nodes.push_back(make(item));
    }
    return nodes;
}

#define ENGINE_PART Node Make() const; operator Node() const { return Make(); }
#define ENGINE_HOLDING_PART ENGINE_PART \
    template <class... C> Node operator()(C&&... children) const { return Filled(Make(), std::forward<C>(children)...); }
// The children stand in a list or body within the part.
#define ENGINE_WRAPPING_PART                                                                                                       \
    Node Inner() const;                                                                                                            \
    Node Wrap(Node inner) const;                                                                                                   \
    Node Make() const { return Wrap(Inner()); }                                                                                    \
    operator Node() const { return Make(); }                                                                                       \
    template <class... C> Node operator()(C&&... children) const { return Wrap(Filled(Inner(), std::forward<C>(children)...)); }

// Arranging

struct Column
{
    Surface look = Surface::None;
    float width = kFit, height = kFit, gap = 0, padX = 0, padY = 0;
    Align align = Align::Center, pack = Align::Center; ///< across; along, when nothing fills
    bool shown = true;
    Ref<Widget>* as = nullptr;
    ENGINE_HOLDING_PART
};

struct Row
{
    Surface look = Surface::None;
    float width = kFit, height = kFit, gap = 0, padX = 0, padY = 0;
    Align align = Align::Center, pack = Align::Center;
    bool shown = true;
    Ref<Widget>* as = nullptr;
    ENGINE_HOLDING_PART
};

/// Rows of equally wide cells.
struct Grid
{
    int columns = 0; ///< 0: as many as fit
    float width = kFill, height = kFit, gap = 0;
    bool shown = true;
    Ref<Widget>* as = nullptr;
    ENGINE_HOLDING_PART
};

/// Everything on top of each other, the first below; `At` gives each its place.
struct Overlay
{
    Surface look = Surface::None;
    float width = kFit, height = kFit, padX = 0, padY = 0;
    bool shown = true;
    Ref<Widget>* as = nullptr;
    ENGINE_HOLDING_PART
};

constexpr glm::vec2 kTopLeft{0, 1}, kTop{0.5f, 1}, kTopRight{1, 1}, kLeft{0, 0.5f}, kMiddle{0.5f, 0.5f}, kRight{1, 0.5f},
    kBottomLeft{0, 0}, kBottom{0.5f, 0}, kBottomRight{1, 0};

/// The place of one part in an overlay: At{kTopRight, {-10, 0}}(RoundButton{...})
struct At
{
    glm::vec2 anchor;
    glm::vec2 offset{0}; ///< the part's Offset() to begin with
    Node Place(Node child) const;
    template <class C> Node operator()(C&& child) const { return Place(std::forward<C>(child)); }
};

/// Stays where a point of the 3D world is seen; stands in a canvas or a HUD.
struct Pinned
{
    Object* to; ///< may be none: see WorldPin::PinTo
    glm::vec3 above{0};
    float fullSizeAt = 0; ///< metres; farther away it is smaller
    bool shown = true;
    Ref<WorldPin>* as = nullptr;
    ENGINE_HOLDING_PART
};

/// Room between two parts.
struct Space
{
    float size;
    ENGINE_PART
};

/// A thin line between two parts of a column.
struct Divider
{
    float width = kFill;
    ENGINE_PART
};

/// Lists that scroll. `as` is the list, for Put() and Clear(); `view` scrolls it.
struct ScrollColumn
{
    float width = kFill, height = kFill, gap = 20;
    Align align = Align::Stretch;
    Ref<Widget>* as = nullptr;
    Ref<ScrollView>* view = nullptr;
    ENGINE_WRAPPING_PART
};

struct ScrollRow
{
    float width = kFill, height = kFit, gap = 20;
    Align align = Align::Center, pack = Align::Start; ///< along, when everything fits
    Ref<Widget>* as = nullptr;
    Ref<ScrollView>* view = nullptr;
    ENGINE_WRAPPING_PART
};

struct ScrollGrid
{
    int columns = 0; ///< 0: as many as fit
    float width = kFill, height = kFill, gap = 20;
    Ref<Widget>* as = nullptr;
    Ref<ScrollView>* view = nullptr;
    ENGINE_WRAPPING_PART
};

// Showing

struct Label
{
    std::string term;
    TextRole role = TextRole::Body;
    Tint tint = Tint::Default;
    Align align = Align::Center;
    bool wrap = false;
    std::string value = {}; ///< stands for {VALUE} in the text
    bool shown = true;
    Ref<Text>* as = nullptr;
    ENGINE_PART
};

struct Icon
{
    std::string icon; ///< an emoji or the name of a drawing
    float size = 64;
    bool shown = true;
    Ref<Image>* as = nullptr;
    ENGINE_PART
};

/// A surface in a colour that the game's rules give it: behind a product or a person.
struct Patch
{
    Surface look;
    Colour colour;
    float width = kFill, height = kFill;
    ENGINE_PART
};

/// A number with its icon and name.
struct Figure
{
    std::string icon;
    std::string term;
    Tint tint = Tint::Default;
    float width = 392;
    Ref<Text>* as = nullptr; ///< the number
    ENGINE_PART
};

/// A number on the view of the store, such as the cash.
struct Counter
{
    std::string icon;
    Ref<Text>* as = nullptr;
    Ref<Widget>* whole = nullptr;
    ENGINE_PART
};

/// How far something is: `as` has SetFill(0 to 1).
struct Bar
{
    float width;
    float fill = 0;
    Surface look = Surface::Fill, track = Surface::Track;
    float height = 34;
    bool shown = true;
    Ref<Image>* as = nullptr;
    ENGINE_PART
};

/// The same as a ring that closes clockwise.
struct Dial
{
    float size;
    float fill = 0;
    bool shown = true;
    Ref<Image>* as = nullptr;
    Ref<Widget>* whole = nullptr;
    ENGINE_PART
};

/// A red spot with a number at a corner.
struct Badge
{
    std::string text = {};
    bool shown = true;
    Ref<Text>* as = nullptr;
    Ref<Widget>* whole = nullptr;
    ENGINE_PART
};

// Acting

struct PushButton
{
    std::string term; ///< also its name for Tap(); empty when an icon stands alone
    Action press;
    Surface look = Surface::Primary;
    TextRole role = TextRole::Button;
    std::string icon = {};
    float width = kFit, height = 104;
    std::string value = {}; ///< stands for {VALUE} in the text
    std::string name = {};  ///< for Tap(), in place of the term
    bool repeats = false;   ///< held down, it is pressed again and again
    bool leaves = false;    ///< Escape and a phone's back key also press it
    bool forfeits = false;  ///< the same, but an offer ends with it: they only choose it, and Enter presses it
    bool enabled = true;
    bool shown = true;
    Ref<Button>* as = nullptr;
    ENGINE_PART
};

struct RoundButton
{
    std::string name; ///< for Tap()
    std::string icon;
    Action press;
    float size = 104;
    bool enabled = true;
    bool shown = true;
    Ref<Button>* as = nullptr;
    Ref<Widget>* badge = nullptr;   ///< asks for a red spot, switched off to begin with
    Ref<Text>* badgeText = nullptr; ///< "!" until it is set
    ENGINE_PART
};

struct Switch
{
    std::string name; ///< for Tap()
    Call<bool> changed;
    bool on = false;
    bool enabled = true;
    bool shown = true;
    Ref<Toggle>* as = nullptr;
    ENGINE_PART
};

/// One of the choices in `Tabs`.
struct Tab
{
    std::string term; ///< its name for Tap(), too
    Call<bool> changed;
    std::string icon = {};
    bool brief = false; ///< where room is short: the name stands beside the icon only while it is chosen, and the others move aside
    bool on = false;
    bool enabled = true;
    bool shown = true;
    Ref<Toggle>* as = nullptr;
    ENGINE_PART
};

/// One of the tabs in it is on at a time. In a column they are equally wide.
struct Tabs
{
    Flow flow = Flow::Row;
    float width = kFit, height = kFit, gap = 14;
    Align pack = Align::Start;
    bool shown = true;
    Ref<Widget>* as = nullptr;
    ENGINE_HOLDING_PART
};

/// A tab for a column on a dark ground, its icon above its name.
struct SideTab
{
    std::string term; ///< its name for Tap(), too
    std::string icon;
    Call<bool> changed;
    bool on = false;
    bool enabled = true;
    bool shown = true;
    Ref<Toggle>* as = nullptr;
    ENGINE_PART
};

/// How many: "Minus", the count and "Plus". A button that is held repeats its press. The count and its limits are the panel's.
struct Stepper
{
    Action minus, plus;
    int count = 1;
    float size = Theme::kTouch; ///< of the buttons
    bool enabled = true;
    bool shown = true;
    Ref<Text>* as = nullptr; ///< the count
    Ref<Button>* minusAs = nullptr;
    Ref<Button>* plusAs = nullptr;
    Ref<Widget>* whole = nullptr;
    ENGINE_PART
};

struct SlideBar
{
    Call<float> changed;
    float from = 0, to = 1, value = 0;
    bool whole = false; ///< only whole numbers
    float width = kFill;
    std::string name = {};
    bool shown = true;
    Ref<Slider>* as = nullptr;
    ENGINE_PART
};

/// A line to type into. What is longer than the field scrolls.
struct Entry
{
    std::string hint; ///< a term, shown while nothing is typed
    Call<const std::string&> changed = {}; ///< after each key
    Call<const std::string&> ended = {};   ///< Enter, or a press elsewhere
    std::string value = {};
    int limit = 0; ///< characters; 0: any number
    float width = kFill;
    std::string name = {};
    bool shown = true;
    Ref<InputField>* as = nullptr;
    ENGINE_PART
};

struct Choice
{
    std::vector<std::string> options; ///< terms
    Call<int> changed;
    int selected = 0;
    float width = kFill;
    std::string name = {};
    bool shown = true;
    Ref<Dropdown>* as = nullptr;
    ENGINE_PART
};

// Panels

/// A panel's card with its title on a ribbon. The parts stand in a column and are as wide as the card.
struct Card
{
    std::string title;
    std::string icon = {};
    Action close = {}; ///< gives it a cross, named "Close" for Tap()
    float width = kFit, height = kFit, gap = Theme::kBlockGap;
    Ref<Text>* titleAs = nullptr;
    Ref<Widget>* as = nullptr;
    ENGINE_WRAPPING_PART
};
}
