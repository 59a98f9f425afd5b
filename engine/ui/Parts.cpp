/*
 * Turns the records that panels are written with into trees of widgets. A record's Make() builds
 * its widgets, puts the smaller into the larger and returns the outermost as a Node, which owns
 * the rest; references asked for through `as` are filled on the way. Plain boxes share MakeBox(),
 * and buttons and toggles end in Pressable(). The scrolling lists and the card first build an
 * inner node for the children and then wrap it.
 */
#include "engine/ui/Parts.h"

namespace Engine
{
namespace
{
// Has to be called before the Node is moved on, since it reads the pointer out of it. Moving hands
// over ownership but leaves the widget at its address, so the reference still fits afterwards.
template <class T> T* Remember(std::unique_ptr<T>& widget, Ref<T>* as, bool shown = true)
{
    if (as) *as = widget.get();
    if (!shown) widget->SetActive(false);
    return widget.get();
}

/// What all parts that can be pressed have in common.
template <class T, class Part> Node Pressable(std::unique_ptr<T> widget, const Part& part)
{
    // The record must have `enabled`; SlideBar, Entry and Choice don't, and so call Remember()
    // themselves.
    widget->SetCatchesTouches(true);
    widget->SetInteractable(part.enabled);
    Remember(widget, part.as, part.shown);
    return widget;
}

// Called last, when the toggle has its looks and children. The state is set before `changed` is
// bound, so building a toggle that is on can't call the panel.
template <class Part> Node ToggleOf(std::unique_ptr<Toggle> toggle, const Part& part)
{
    toggle->SetOnQuietly(part.on);
    toggle->Bind(part.changed);
    return Pressable(std::move(toggle), part);
}

// A setting that the record doesn't have stays at the Arrangement's default: Overlay has no gap,
// Grid no align. Align stands for pack too and padX for padY, so a record with only the first of a
// pair doesn't compile.
template <class Part> Node MakeBox(Flow flow, const Part& p)
{
    Arrangement a{.flow = flow, .width = p.width, .height = p.height};
    if constexpr (requires { p.gap; }) a.gap = p.gap;
    if constexpr (requires { p.align; }) { a.align = p.align; a.pack = p.pack; }
    if constexpr (requires { p.padX; }) { a.padX = p.padX; a.padY = p.padY; }
    if constexpr (requires { p.columns; }) a.columns = p.columns;
    Surface look = Surface::None;
    if constexpr (requires { p.look; }) look = p.look;
    Node box = std::make_unique<Widget>(a, look);
    Remember(box, p.as, p.shown);
    return box;
}

/// A lip is the front edge of a button: what stands on it is centred on the face above.
void StandOnFace(Widget& button)
{
    // The middle of the face is half a lip above the middle of the button: 6 units up for a lip of
    // 12. SetOffset() replaces what a child had, so a child with an offset of its own has to be
    // put in after this.
    const float lip = Theme::Of(button.Look()).lipHeight;
    for (Object* child : button.Children()) static_cast<Widget*>(child)->SetOffset({0, lip / 2});
}
}

// Arranging

Node Column::Make() const { return MakeBox(Flow::Column, *this); }
Node Row::Make() const { return MakeBox(Flow::Row, *this); }
Node Grid::Make() const { return MakeBox(Flow::Grid, *this); }
Node Overlay::Make() const { return MakeBox(Flow::Overlay, *this); }

// The anchor is replaced but the offset is added to the child's own: At{kTop, {0, 5}} around
// At{kLeft, {3, 0}} gives kTop and {3, 5}. The child must not be none.
Node At::Place(Node child) const
{
    Arrangement a = child->GetArrangement();
    a.anchor = anchor;
    child->SetArrangement(a);
    child->SetOffset(child->Offset() + offset);
    return child;
}

Node Pinned::Make() const
{
    auto pin = std::make_unique<WorldPin>();
    pin->PinTo(to, above);
    pin->SetFullSizeAt(fullSizeAt);
    Remember(pin, as, shown);
    return pin;
}

Node Space::Make() const { return std::make_unique<Widget>(Arrangement{.width = size, .height = size}); }
Node Divider::Make() const { return std::make_unique<Widget>(Arrangement{.width = width, .height = 4}, Surface::Divider); }

namespace
{
Node MakeList(const Arrangement& arrangement, Ref<Widget>* as)
{
    Node list = std::make_unique<Widget>(arrangement);
    Remember(list, as);
    return list;
}

Node MakeView(Flow flow, float width, float height, Node list, Ref<ScrollView>* as)
{
    auto view = std::make_unique<ScrollView>(flow);
    view->SetSize({width, height});
    view->Attach(std::move(list));
    Remember(view, as);
    return view;
}
}

Node ScrollColumn::Inner() const { return MakeList({.gap = gap, .align = align, .pack = Align::Start}, as); }
Node ScrollColumn::Wrap(Node list) const { return MakeView(Flow::Column, width, height, std::move(list), view); }
Node ScrollRow::Inner() const { return MakeList({.flow = Flow::Row, .gap = gap, .align = align, .pack = pack}, as); }
Node ScrollRow::Wrap(Node list) const { return MakeView(Flow::Row, width, height, std::move(list), view); }
Node ScrollGrid::Inner() const { return MakeList({.flow = Flow::Grid, .gap = gap, .columns = columns}, as); }
// The grid's rows follow each other downwards, so its view scrolls like a column's.
Node ScrollGrid::Wrap(Node list) const { return MakeView(Flow::Column, width, height, std::move(list), view); }

// Showing

Node Label::Make() const
{
    auto text = std::make_unique<Text>(role);
    text->SetTerm(term);
    text->SetTint(tint);
    text->SetAlign(align);
    text->SetWrapped(wrap);
    if (!value.empty()) text->SetParameter("VALUE", value);
    Remember(text, as, shown);
    return text;
}

Node Icon::Make() const
{
    auto image = std::make_unique<Image>(icon, size);
    Remember(image, as, shown);
    return image;
}

Node Patch::Make() const
{
    auto image = std::make_unique<Image>();
    image->SetLook(look);
    image->SetColour(colour);
    image->SetSize({width, height});
    image->SetCatchesTouches(false);
    return image;
}

Node Figure::Make() const
{
    // With the default width of 392, the padding takes 48, the icon 84 and the gap 20, which
    // leaves 240 for the column.
    return Row{.look = Surface::Well, .width = width, .height = 152, .gap = 20, .padX = 24, .pack = Align::Start}(
        Icon{.icon = icon, .size = 84},
        Column{.width = kFill, .align = Align::Start}(
            Label{.term = term, .role = TextRole::Label, .align = Align::Start},
            Label{.term = "0", .role = TextRole::Figure, .tint = tint, .align = Align::Start, .as = as}));
}

Node Counter::Make() const
{
    return Row{.look = Surface::Pill, .height = 76, .gap = 14, .padX = 20, .as = whole}(
        Icon{.icon = icon, .size = 54}, Label{.term = "0", .role = TextRole::Hud, .as = as}, Space{6});
}

Node Bar::Make() const
{
    auto image = std::make_unique<Image>();
    image->SetSize({kFill, kFill});
    image->SetLook(look);
    image->SetCatchesTouches(false);
    image->SetFill(fill);
    Remember(image, as);
    // `shown` belongs to the track and `as` to the fill, so switching off `as` leaves an empty
    // track. `this->` is needed because the new Node hides the setting of the same name.
    Node track = Overlay{.look = this->track, .width = width, .height = height, .padX = 5, .padY = 5, .shown = shown}(std::move(image));
    track->SetCatchesTouches(false);
    return track;
}

Node Dial::Make() const
{
    Ref<Image> ring;
    const auto addRing = [&](Surface look, float part) {
        auto image = std::make_unique<Image>(std::string(), size);
        image->SetLook(look);
        image->SetFillFrom(FillFrom::Clockwise);
        image->SetFill(part);
        ring = image.get();
        return image; };
    Node both = Overlay{.shown = shown, .as = whole}(addRing(Surface::RingTrack, 1), addRing(Surface::Ring, fill));
    if (as) *as = ring;
    return both;
}

Node Badge::Make() const
{
    return Row{.look = Surface::Badge, .height = 50, .padX = 16, .shown = shown, .as = whole}(
        Label{.term = text, .role = TextRole::HudSmall, .tint = Tint::White, .as = as});
}

// Acting

Node PushButton::Make() const
{
    auto button = std::make_unique<Button>(press);
    button->name = name.empty() ? term : name;
    button->SetLook(look);
    button->SetRepeats(repeats);
    button->SetLeaves(leaves);
    button->SetForfeits(forfeits);
    // The padding helps to make the width of a button that fits its contents: an icon alone at the
    // default height gives 26 + 54 + 26 = 106. With a set or filling width 10 is enough.
    const float pad = width != kFit ? 10 : term.empty() ? 26 : 36;
    button->SetArrangement({.flow = Flow::Row, .width = width, .height = height, .gap = 14, .padX = pad});
    if (!icon.empty()) button->Put(Icon{.icon = icon, .size = height > 90 ? 54.f : 48.f, .as = &button->_icon});
    // With neither term nor icon the caption is still made, so it is missing only beside an icon
    // that stands alone.
    if (!term.empty() || icon.empty()) button->Put(Label{.term = term, .role = role, .value = value, .as = &button->_caption});
    StandOnFace(*button);
    return Pressable(std::move(button), *this);
}

Node RoundButton::Make() const
{
    auto button = std::make_unique<Button>(press);
    button->name = name;
    button->SetLook(Surface::Round);
    button->SetArrangement({.flow = Flow::Overlay, .width = size, .height = size + Theme::Of(Surface::Round).lipHeight});
    button->Put(Icon{.icon = icon, .size = size * 0.56f, .as = &button->_icon});
    StandOnFace(*button);
    // Put in after StandOnFace(), which would replace the offset of {14, 14}. It takes `badge` to
    // get a spot: `badgeText` alone makes none.
    if (badge) button->Put(At{kTopRight, {14, 14}}(Badge{.text = "!", .shown = false, .as = badgeText, .whole = badge}));
    return Pressable(std::move(button), *this);
}

Node Switch::Make() const
{
    auto toggle = std::make_unique<Toggle>();
    toggle->name = name;
    toggle->SetArrangement({.flow = Flow::Overlay, .width = 132, .height = Theme::kTouch});
    toggle->Put(Overlay{.look = Surface::SwitchOff, .width = 124, .height = 68, .padX = 6, .as = &toggle->_track}(
        At{kLeft}(Column{.look = Surface::Knob, .width = 58, .height = 58, .as = &toggle->_knob})));
    toggle->_track->SetCatchesTouches(false);
    toggle->_knob->SetCatchesTouches(false);
    return ToggleOf(std::move(toggle), *this);
}

Node Tab::Make() const
{
    auto toggle = std::make_unique<Toggle>();
    toggle->name = term;
    toggle->_offLook = Surface::Chip;
    toggle->_onLook = Surface::ChipOn;
    // Without an icon a brief tab keeps its name, or it would show nothing.
    toggle->_isIconEnough = brief && !icon.empty();
    toggle->SetArrangement({.flow = Flow::Row, .height = Theme::kTouch, .gap = 14, .padX = 28});
    if (!icon.empty()) toggle->Put(Icon{.icon = icon, .size = 52});
    toggle->Put(Label{.term = term, .role = TextRole::Chip, .as = &toggle->_caption});
    // Comes before StandOnFace(), which reads the lip from the look.
    toggle->SetLook(Surface::Chip);
    StandOnFace(*toggle);
    toggle->Show();
    return ToggleOf(std::move(toggle), *this);
}

Node Tabs::Make() const
{
    const Align across = flow == Flow::Column ? Align::Stretch : Align::Center;
    Node tabs = std::make_unique<Widget>(
        Arrangement{.flow = flow, .width = width, .height = height, .gap = gap, .align = across, .pack = pack});
    // Added while the widget is still empty: Filled() puts the tabs in after Make(), so the group
    // is there before them.
    tabs->Add<ToggleGroup>();
    Remember(tabs, as, shown);
    return tabs;
}

Node SideTab::Make() const
{
    auto toggle = std::make_unique<Toggle>();
    toggle->name = term;
    toggle->_offLook = Surface::SideTab;
    toggle->_onLook = Surface::SideTabOn;
    toggle->SetArrangement({.flow = Flow::Column, .width = kFill, .height = 122, .padX = 6});
    toggle->Put(Icon{.icon = icon, .size = 62});
    toggle->Put(Label{.term = term, .role = TextRole::HudSmall});
    toggle->SetLook(Surface::SideTab);
    return ToggleOf(std::move(toggle), *this);
}

Node Stepper::Make() const
{
    const auto button = [&](const char* sign, const char* name, const Action& press, Ref<Button>* as) {
        return PushButton{.term = sign, .press = press, .look = Surface::Chip, .role = TextRole::Heading, .width = size, .height = size,
                          .name = name, .repeats = true, .as = as}; };
    // The count has a fixed width, so that plus doesn't move away from the finger when a digit is added.
    Node row = Row{.shown = shown, .as = whole}(
        button("−", "Minus", minus, minusAs),
        Column{.width = std::max(size * 0.72f, 50.f)}(Label{.term = std::to_string(count), .role = TextRole::Heading, .as = as}),
        button("+", "Plus", plus, plusAs));
    // The buttons are built enabled and `enabled` goes to the row, so a Stepper that starts
    // disabled is woken through `whole`, not through minusAs or plusAs.
    row->SetInteractable(enabled);
    return row;
}

Node SlideBar::Make() const
{
    auto slider = std::make_unique<Slider>();
    slider->name = name;
    slider->SetCatchesTouches(true);
    slider->SetArrangement({.flow = Flow::Overlay, .width = width, .height = Theme::kTouch});
    slider->Put(Bar{.width = kFill, .look = Surface::FillGood, .track = Surface::TrackLight, .as = &slider->_fill});
    slider->Put(Column{.look = Surface::Knob, .width = 66, .height = 66, .as = &slider->_knob});
    slider->_knob->SetCatchesTouches(false);
    // The range comes first, as the value is a place in it: 30 is the middle only once 10 to 50 is
    // known.
    slider->SetRange(from, to, whole);
    slider->SetValueQuietly(value);
    slider->Bind(changed);
    Remember(slider, as, shown);
    return slider;
}

Node Entry::Make() const
{
    auto field = std::make_unique<InputField>();
    field->name = name;
    field->SetLook(Surface::Entry);
    field->SetCatchesTouches(true);
    field->SetArrangement({.width = width, .height = Theme::kTouch, .padX = 28});
    field->Put(Label{.term = hint, .align = Align::Start, .as = &field->_text});
    field->_hint = hint;
    field->SetLimit(limit);
    // Set before Bind(), so the text that the field starts with isn't reported to `changed`.
    field->SetValue(value);
    field->Bind(changed, ended);
    Remember(field, as, shown);
    return field;
}

Node Choice::Make() const
{
    auto dropdown = std::make_unique<Dropdown>();
    dropdown->name = name;
    dropdown->SetLook(Surface::Entry);
    dropdown->SetCatchesTouches(true);
    dropdown->SetArrangement({.flow = Flow::Row, .width = width, .height = Theme::kTouch, .gap = 12, .padX = 28});
    dropdown->Put(Column{.width = kFill, .align = Align::Start}(Label{.term = "", .align = Align::Start, .as = &dropdown->_text}));
    dropdown->Put(Icon{.icon = "down", .size = 40});
    dropdown->SetOptions(options);
    // An index into the options, which therefore have to be there first.
    dropdown->SelectQuietly(selected);
    dropdown->Bind(changed);
    Remember(dropdown, as, shown);
    return dropdown;
}

// Panels

Node Card::Inner() const { return Column{.width = kFill, .height = height == kFit ? kFit : kFill, .gap = gap, .align = Align::Stretch}; }

Node Card::Wrap(Node body) const
{
    // The ribbon covers 0 to 116 from the top and the card starts at 56, so they share 60. Inside
    // the card, the padding of 44 and a spacer of 116 - 56 - 14 = 46 put the body 90 below its
    // edge, 30 clear of the ribbon.
    constexpr float kRibbon = 116, kOver = 56; // the ribbon lies half over the card's edge
    Node ribbon = Row{.look = Surface::Ribbon, .height = kRibbon, .gap = 18, .padX = 64};
    if (!icon.empty()) ribbon->Put(Icon{.icon = icon, .size = 70});
    ribbon->Put(Label{.term = title, .role = TextRole::Title, .as = titleAs});
    StandOnFace(*ribbon);

    // A filling size has to be passed through the outer boxes, or the card would have nothing to
    // fill. A fixed size goes to the card alone: a height of 700 makes 756 in all.
    const float outerWidth = width == kFill ? kFill : kFit, outerHeight = height == kFill ? kFill : kFit;
    Node card = Overlay{.width = outerWidth, .height = outerHeight, .as = as}(
        Column{.width = outerWidth, .height = outerHeight}(
            Column{.height = kOver},
            Column{.look = Surface::Card, .width = width, .height = height, .padX = Theme::kCardPad, .padY = 44}(
                Column{.height = kRibbon - kOver - 14}, std::move(body))),
        At{kTop}(std::move(ribbon)));
    // Anchored to the outer box, whose top is 56 above the card's: 18 - 56 = -38 brings the cross
    // down to 18 above the card's corner.
    if (close) card->Put(At{kTopRight, {18, 18 - kOver}}(PushButton{
        .term = "", .press = close, .look = Surface::Danger, .icon = "cross", .width = 92, .height = 98, .name = "Close",
        .leaves = true}));
    return card;
}
}
