#pragma once
#include "game/kit/FollowsControls.h"
#include <map>

namespace Marrowby
{
/// From left to right, whichever comes first. The longest-lasting ones are at the edge, where no others move them.
enum class HudRowPlace { RewardsTree, RollingOffers, Season, DailyChain };

/// The rows and the column of icons on the HUD. Features add and remove theirs while the game runs. The tasks' button continues the menu in
/// the upper right corner; offers and passes are below it, and anything with a time limit is on the left.
class HUDButtonHolder : public FollowsControls
{
public:
    static HUDButtonHolder* Instance() { return s_instance.Get(); }
    Engine::Node Layout();

    // A removed icon has no parent, and may be added again.
    void AddButtonToHorizontalGrid(Engine::Widget* icon, HudRowPlace place);
    void RemoveButtonFromHorizontalGrid(Engine::Widget* icon);
    void AddButtonToVerticalGrid(Engine::Widget* icon);
    void RemoveButtonFromVerticalGrid(Engine::Widget* icon);
    bool IsButtonInVeriticalGrid(const Engine::Widget* icon) const;
    void MakeRoomAboveVerticalGrid(bool isNeeded); ///< for the delivery that is on its way
    bool HasRoomAboveVerticalGrid() const { return _needsRoomAbove; }
    bool HasHorizontalIcons() const; ///< in the second row, where they can be seen
    bool AreRowsInside() const { return _areRowsInside; }
    /// Canvas units from the top: right below the menu, and one row further down.
    float UpperRow() const { return IsPlayedWithKeys() ? -72 : -136; }
    float LowerRow() const { return 2 * UpperRow(); }

    // For panels that need the middle of the screen: false when they open, true when they close.
    void MoveHorizontalHolderInsideCanvas(bool status);
    void MoveVerticalHolderInsideCanvas(bool status);
    void MoveHoldersInsideCanvas(bool status); ///< both

    Engine::Ref<Engine::Widget> gridHorizontalHolder1, gridHorizontalHolder2; ///< the tasks' button stands in the first
    Engine::Ref<Engine::Widget> gridVerticalHolder;
    static inline Engine::Ref<Engine::Widget> menu; ///< the icons in the corner, which the first row continues

protected:
    void Awake() override;
    void LateUpdate() override;
    void ArrangeFor(ControlScheme scheme) override;

private:
    void PlaceVerticalGrid();

    static inline Engine::Ref<HUDButtonHolder> s_instance;
    std::map<HudRowPlace, Engine::Ref<Engine::Widget>> _gridHorizontalRuntimeItems;
    std::vector<Engine::Ref<Engine::Widget>> _gridVerticalRuntimeItems;
    Engine::Ref<Engine::Widget> _besideMenu;
    bool _isLowered = false, _needsRoomAbove = false, _areRowsInside = true;
};
}
