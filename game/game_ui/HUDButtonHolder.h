#pragma once
#include "engine/ui/Panel.h"
#include <map>

namespace Marrowby
{
class TasksButton;

/// From left to right, whichever comes first. Those that stay longest stand at the edge, where no other moves them.
enum class HudRowPlace { RewardsTree, RollingOffers, Season, DailyChain };

/// The rows and the column of small icons on the HUD. Features add and remove theirs while the game runs.
class HUDButtonHolder : public Engine::Component
{
public:
    static HUDButtonHolder* Instance() { return s_instance.Get(); }
    Engine::Node Layout();

    // An icon that is taken out belongs to nothing; it may be added again.
    void AddButtonToHorizontalGrid(Engine::Widget* icon, HudRowPlace place);
    void RemoveButtonFromHorizontalGrid(Engine::Widget* icon);
    void AddButtonToVerticalGrid(Engine::Widget* icon);
    void RemoveButtonFromVerticalGrid(Engine::Widget* icon);
    bool IsButtonInVeriticalGrid(const Engine::Widget* icon) const;
    void MakeRoomAboveVerticalGrid(bool isNeeded); ///< for the delivery that is on its way

    // For panels that need the middle of the screen: false when they open, true when they close.
    void MoveHorizontalHolderInsideCanvas(bool status);
    void MoveVerticalHolderInsideCanvas(bool status);
    void MoveHoldersInsideCanvas(bool status); ///< both

    Engine::Ref<Engine::Widget> gridHorizontalHolder1, gridHorizontalHolder2; ///< the tasks' button stands in the first
    Engine::Ref<Engine::Widget> gridVerticalHolder;
    Engine::Ref<TasksButton> tasksButton;

protected:
    void Awake() override { s_instance = this; }

private:
    void PlaceVerticalGrid();

    static inline Engine::Ref<HUDButtonHolder> s_instance;
    std::map<HudRowPlace, Engine::Ref<Engine::Widget>> _gridHorizontalRuntimeItems;
    std::vector<Engine::Ref<Engine::Widget>> _gridVerticalRuntimeItems;
    bool _isLowered = false, _needsRoomAbove = false;
};
}
