#pragma once
#include "game/customers/Destination.h"

namespace Marrowby
{
/// Somebody who can stand in a counter's line.
class IQueueable
{
public:
    virtual bool CanMove() const = 0; ///< if not, those behind stay where they are
    virtual void MoveTo(const Destination& queuePoint) = 0;
    virtual void OnQueuePositionUpdated() = 0;
    virtual void OnReachedFront() = 0; ///< called again whenever the line moves

protected:
    ~IQueueable() = default;
};
}
