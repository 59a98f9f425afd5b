#pragma once
#include "game/player/Interactable.h"

namespace Marrowby
{
class BatteryHandler;
class Box;

/// The cart that carries a stack of boxes. It runs on a battery and is at home in its stand.
class Trolley : public Interactable
{
public:
    Trolley();

    BatteryHandler* GetBatteryHandler() const;
    int BoxCount() const;
    bool HasBoxes() const { return BoxCount() > 0; }
    Box* GetBoxFromStack();       ///< takes the top one off; none from an empty trolley
    void RemoveFromStack(Box* box); ///< any one; the others close the gap. Both end the box's link to the trolley
    int GetTrolleyBoxIndex(const Box* box) const; ///< from the bottom; -1 when it isn't there
};
}
