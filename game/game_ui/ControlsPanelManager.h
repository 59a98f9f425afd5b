#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// The controls for walking.
class ControlsPanelManager : public Engine::Component
{
public:
    /// Shows or hides them together with the action buttons.
    void ControlsStatusChange(bool v) { NOT_BUILT("the controls"); }
};
}
