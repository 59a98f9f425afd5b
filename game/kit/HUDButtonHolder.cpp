/*
 * Builds the HUD's two icon rows and its column, and keeps them in order while icons come and go.
 * A map holds the second row's icons by place and a vector holds the column's; both are updated
 * along with the icons' parents. Adding to the column or removing from it ends in
 * PlaceVerticalGrid, which works out scale and height from the child count and two flags. Sliding
 * a whole group off the screen leaves these lists alone.
 */
#include "game/kit/HUDButtonHolder.h"
#include "engine/tween/Tween.h"
#include "game/kit/HudIcon.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float _buttonHolderSettings = 0.33f;                // seconds of a slide
constexpr float kOutOnTheRight = 1000, kOutOnTheLeft = -420;  // canvas units from their places

/// Once the row has slid off the screen, its buttons take no keys either.
void Slide(Widget* row, bool isInside, float outside)
{
    row->SetTakesTouches(isInside);
    // Only X is tweened here, because a row's height is set elsewhere.
    Tween::Offset(row, Axis::X, isInside ? 0 : outside, _buttonHolderSettings);
}
}

Node HUDButtonHolder::Layout()
{
    Node whole = Overlay{.width = kFill, .height = kFill}(
        At{kTopRight}(Overlay{.as = &_besideMenu}(Row{.as = &gridHorizontalHolder1})),
        At{kTopRight}(Row{.as = &gridHorizontalHolder2}),
        At{kLeft}(Column{.as = &gridVerticalHolder}));
    // The tree above fills these refs, so the grounds can be added only after it.
    for (const auto& group : {gridHorizontalHolder1, gridHorizontalHolder2, gridVerticalHolder}) group->Add<HudIconGround>();
    return whole;
}

void HUDButtonHolder::Awake()
{
    s_instance = this;
    FollowsControls::Awake();
}

// Only the height depends on the controls. The x offset belongs to the sideways slides and is
// kept.
void HUDButtonHolder::ArrangeFor(ControlScheme) { gridHorizontalHolder2->SetOffset({gridHorizontalHolder2->Offset().x, UpperRow()}); }

void HUDButtonHolder::LateUpdate()
{
    constexpr float kGap = 12;
    FollowsControls::LateUpdate();
    // Follows the menu's current width: a menu 200 wide puts the first row at -200 - 12 = -212.
    if (menu) _besideMenu->SetOffset({-menu->Area().Size().x - kGap, 0});
}

bool HUDButtonHolder::HasHorizontalIcons() const
{
    // The flag changes as soon as a slide starts, so icons that are still sliding out already
    // count as gone.
    return _areRowsInside &&
           std::ranges::any_of(gridHorizontalHolder2->Children(), [](const Object* icon) { return icon->IsActive(); });
}

void HUDButtonHolder::AddButtonToHorizontalGrid(Widget* icon, HudRowPlace place)
{
    // An icon that already holds this place isn't switched on again, so one that was hidden
    // meanwhile stays hidden.
    if (std::exchange(_gridHorizontalRuntimeItems[place], icon) != icon) icon->SetActive(true);
    icon->SetParent(gridHorizontalHolder2.Get(), KeepPose::Local);
    // The map is sorted by place, so moving its icons to the front one after another leaves them
    // in the enum's order.
    for (const auto& [_, item] : _gridHorizontalRuntimeItems) if (item) item->MoveToFront();
}

void HUDButtonHolder::RemoveButtonFromHorizontalGrid(Widget* icon)
{
    // Only an icon found in the map is switched off, but the parent is cleared either way.
    if (std::erase_if(_gridHorizontalRuntimeItems, [icon](const auto& entry) { return entry.second == icon; }) > 0) icon->SetActive(false);
    icon->SetParent(nullptr, KeepPose::Local);
}

void HUDButtonHolder::AddButtonToVerticalGrid(Widget* icon)
{
    constexpr float kPop = 0.35f;
    constexpr size_t kMany = 4;
    if (!IsButtonInVeriticalGrid(icon))
    {
        icon->SetActive(true);
        _gridVerticalRuntimeItems.push_back(icon);
    }
    icon->SetParent(gridVerticalHolder.Get(), KeepPose::Local);
    icon->SetLocalScale(0);
    // A shrink left over from a removal would otherwise work against the pop.
    Tween::StopAll(icon);
    Tween::Scale(icon, 1, kPop, {.ease = Ease::OutBack});
    _isLowered = gridVerticalHolder->ChildCount() >= kMany;
    PlaceVerticalGrid();
}

void HUDButtonHolder::RemoveButtonFromVerticalGrid(Widget* icon)
{
    constexpr float kShrink = 0.15f;
    if (std::erase(_gridVerticalRuntimeItems, icon) > 0)
    {
        Tween::StopAll(icon);
        Tween::Scale(icon, 0, kShrink).Then([icon] { icon->SetActive(false); });
    }
    icon->SetParent(nullptr, KeepPose::Local);
    _isLowered = false;
    PlaceVerticalGrid();
}

void HUDButtonHolder::MakeRoomAboveVerticalGrid(bool isNeeded)
{
    _needsRoomAbove = isNeeded;
    PlaceVerticalGrid();
}

/// The column grows from its middle, so a long one reaches what stands in the corner above it.
void HUDButtonHolder::PlaceVerticalGrid()
{
    constexpr int kBelowDelivery = 1; // icons that fit there without moving
    constexpr float kLowered = -30, kHalfAnIcon = -62;
    constexpr int kMostIcons = 4;     // more of them share that room
    const int all = int(gridVerticalHolder->ChildCount()), icons = std::min(all, kMostIcons);
    // Beyond four icons the column shrinks to keep its length: six give a scale of 4 / 6, about
    // 0.67.
    gridVerticalHolder->SetLocalScale(all > icons ? float(icons) / float(all) : 1);
    // Room for the delivery takes precedence over lowering. Three icons move by -62 * (3 - 1) =
    // -124, a single one stays at 0, and from four on it is -186.
    const float y = _needsRoomAbove ? kHalfAnIcon * float(std::max(icons - kBelowDelivery, 0)) : _isLowered ? kLowered : 0;
    gridVerticalHolder->SetOffset({gridVerticalHolder->Offset().x, y});
}

bool HUDButtonHolder::IsButtonInVeriticalGrid(const Widget* icon) const
{
    return std::ranges::any_of(_gridVerticalRuntimeItems, [icon](const Ref<Widget>& item) { return item == icon; });
}

void HUDButtonHolder::MoveHorizontalHolderInsideCanvas(bool status)
{
    _areRowsInside = status;
    for (const auto& row : {gridHorizontalHolder1, gridHorizontalHolder2}) Slide(row.Get(), status, kOutOnTheRight);
}

void HUDButtonHolder::MoveVerticalHolderInsideCanvas(bool status) { Slide(gridVerticalHolder.Get(), status, kOutOnTheLeft); }

void HUDButtonHolder::MoveHoldersInsideCanvas(bool status)
{
    MoveHorizontalHolderInsideCanvas(status);
    MoveVerticalHolderInsideCanvas(status);
}
}
