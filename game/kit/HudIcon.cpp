/*
 * Builds an icon with the parts of both styles, the large round button and the small row, and
 * shows those that suit the controls. The setters remember whether there is news, progress or time
 * and whether the icon can be pressed; when one of these flips, ArrangeFor works out sizes, looks
 * and visibility again from all of them. Times and fills are written to both styles at once, so a
 * change of controls finds them up to date. HudIconGround works separately and checks its group
 * after each frame's updates.
 */
#include "game/kit/HudIcon.h"
#include "engine/tween/Tween.h"
#include "game/kit/Burst.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/ads/RewardedAdButton.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kRound = 104, kRoundPicture = 58, kRing = 132; // canvas units
constexpr float kSmall = 60, kSmallPicture = 42, kNewsPicture = 50, kBesidePicture = 7;
constexpr glm::vec2 kLargeBadge{14, 14}, kSmallBadge{17, 14}; // its middle lies near the upper right corner of the picture
constexpr float kSmallBadgeScale = 0.62f;
constexpr float kLine = 8, kAboveLine = 5; // its height, and by how much the small picture is raised for it

/// On the dark ground only a light track can be seen, and an ordinary bar's rim would leave nothing of one this thin.
Node ThinBar(float width, Ref<Image>* as)
{
    auto fill = std::make_unique<Image>();
    fill->SetSize({kFill, kFill});
    fill->SetLook(Surface::Fill);
    *as = fill.get();
    // The move gives the image away, so the caller's ref has to be taken before it.
    Node track = Overlay{.look = Surface::KeyCap, .width = width, .height = kLine}(std::move(fill));
    track->SetTakesTouches(false);
    return track;
}
}

Node HudIcon::Layout()
{
    Node button = RoundButton{.name = _setup.name, .icon = _setup.icon, .press = _setup.press, .size = kRound, .as = &_button};
    // The line above has filled _button, and Picture() reaches the image through it, so the marks
    // can be added from here on.
    _button->SetKey(_setup.key);
    _adMark = Picture().Put(At{kBottomRight, {11, -8}}(Icon{.icon = kAdIcon, .size = 23}));
    _keyCap = button->Put(KeyCap(_setup.key, _setup.keyName));
    button->Put(Label{.term = "", .role = TextRole::HudSmall, .shown = false, .as = &_timeBeside});
    Node shine = Overlay{.shown = false, .as = &_shine}(Rays(kRing, {0xFFB52E, 0.9f}));
    shine->SetLocalScale(1.75f); // a larger image would be shrunk to fit
    Node line = At{kBottomLeft, {10, 4}}(ThinBar(kSmallPicture, &_lineFill));
    _line = line.get();
    return Overlay{}(
        std::move(shine),
        Dial{.size = kRing, .as = &_ring, .whole = &_ringWhole},
        std::move(button),
        std::move(line),
        At{kBottom, {0, -14}}(Row{.look = Surface::Pill, .height = 40, .padX = 12, .as = &_timePill}(
            Label{.term = "", .role = TextRole::HudSmall, .as = &_timeBelow})),
        At{kTopRight}(Badge{.text = "!", .shown = false, .as = &_news, .whole = &_badge}));
}

void HudIcon::ArrangeFor(ControlScheme scheme)
{
    const bool isSmall = scheme == ControlScheme::KeyboardMouse;
    const Surface ground = isSmall ? Surface::None : _isPressable ? Surface::Round : Surface::Pill;
    const float lip = Theme::Of(ground).lipHeight;
    Arrangement arrangement = _button->GetArrangement();
    arrangement.flow = isSmall ? Flow::Row : Flow::Overlay;
    arrangement.width = isSmall ? kFit : kRound;
    // The lip is added to the height so that the face above it stays as high as it is wide.
    arrangement.height = isSmall ? kSmall : kRound + lip;
    arrangement.padX = isSmall ? 10 : 0;
    arrangement.gap = kBesidePicture;
    _button->SetArrangement(arrangement);
    _button->SetLook(ground);
    // News enlarges only the small picture, from 42 to 50; the large one stays at 58.
    Picture().SetSize(glm::vec2(!isSmall ? kRoundPicture : _hasNews ? kNewsPicture : kSmallPicture));
    // Without a small icon, the picture given in Layout serves both styles.
    if (!_setup.smallIcon.empty()) Picture().SetPicture(isSmall ? _setup.smallIcon : _setup.icon);
    // Half the lip lifts the picture to the middle of the face. A small one with progress is
    // raised by 5 instead, to clear the line.
    Picture().SetOffset({0, isSmall && _hasProgress ? kAboveLine : lip / 2});

    _adMark->SetActive(!isSmall && _isPressable && _setup.takesAd);
    _keyCap->SetActive(isSmall && _isPressable && _setup.key != Key::None);
    _timeBeside->SetActive(isSmall && _hasTime);
    _timePill->SetActive(!isSmall && _hasTime);
    _line->SetActive(isSmall && _hasProgress);
    _ringWhole->SetActive(!isSmall && _hasProgress);
    _shine->SetActive(!isSmall && _hasNews);
    _badge->SetActive(_hasNews);
    _badge->SetLocalScale(isSmall ? kSmallBadgeScale : 1);
    // Needs the key cap's visibility from above. The cap follows the picture in the row, so a cap
    // 36 wide shifts the badge by 36 + 7 = 43, from 17 to -26, which keeps it at the picture and
    // not at the end of the row.
    const float besidePicture = isSmall && _keyCap->IsActive() ? _keyCap->Size().x + kBesidePicture : 0;
    _badge->SetOffset(isSmall ? kSmallBadge - glm::vec2(besidePicture, 0) : kLargeBadge);
}

void HudIcon::SetNews(const std::string& text)
{
    constexpr double kBetweenWags = 3.7; // seconds
    const bool hasNews = !text.empty();
    // An empty text only hides the badge, so its last text can stay.
    if (hasNews) _news->SetText(text);
    // Going from "2" to "3" changes just the text: the layout stays and the wagging keeps its
    // rhythm.
    if (std::exchange(_hasNews, hasNews) == hasNews) return;
    ArrangeFor(Scheme());
    CancelDelayed("Wag");
    if (_hasNews) Repeat("Wag", 0, kBetweenWags, [this] { Wag(); });
}

void HudIcon::Wag() { Tween::PunchRotation(&Picture(), {0, 0, 9}, 0.7f, {.frequency = 5}); }

void HudIcon::SetProgress(std::optional<float> part)
{
    // No value hides the ring and the line, while a value of 0 shows them empty.
    _ring->SetFill(part.value_or(0));
    _lineFill->SetFill(part.value_or(0));
    if (std::exchange(_hasProgress, part.has_value()) != part.has_value()) ArrangeFor(Scheme());
}

void HudIcon::SetTime(const std::string& text)
{
    const bool hasTime = !text.empty();
    _timeBeside->SetText(text);
    _timeBelow->SetText(text);
    // A countdown may set its text often, but the icon is arranged again only when the time
    // appears or goes.
    if (std::exchange(_hasTime, hasTime) != hasTime) ArrangeFor(Scheme());
}

void HudIcon::SetPressable(bool isPressable)
{
    if (std::exchange(_isPressable, isPressable) == isPressable) return;
    _button->SetTakesTouches(isPressable);
    // The look depends on this too: a large icon that can't be pressed turns from a round button
    // into a pill, and the ad mark and key cap go.
    ArrangeFor(Scheme());
}

void HudIconGround::LateUpdate()
{
    constexpr float kPad = 8, kBetweenLargeOnes = 12;
    Widget* group = WidgetOf(this);
    const bool isSmall = IsPlayedWithKeys();
    // Hidden icons don't count, so a group without visible ones shows no empty pill.
    const bool hasIcons = std::ranges::any_of(group->Children(), [](const Object* icon) { return icon->IsActive(); });
    const Surface ground = isSmall && hasIcons ? Surface::Pill : Surface::None;
    const float gap = isSmall ? 0 : kBetweenLargeOnes;
    Arrangement arrangement = group->GetArrangement();
    // The gap tells large from small and the ground tells whether a small group has icons, so
    // these two show whether anything must change. Without this check the group would be arranged
    // anew every frame.
    if (group->Look() == ground && arrangement.gap == gap) return;
    group->SetLook(ground);
    arrangement.gap = gap;
    (arrangement.flow == Flow::Row ? arrangement.padX : arrangement.padY) = ground == Surface::None ? 0 : kPad;
    // Small icons in a column can differ in width because of their key caps and times, so they
    // line up at their start.
    arrangement.align = isSmall && arrangement.flow == Flow::Column ? Align::Start : Align::Center;
    group->SetArrangement(arrangement);
}
}
