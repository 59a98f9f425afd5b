#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Puts the chosen looks on the store.
class CustomizationApplyPanel : public Engine::Component
{
public:
    void DataLoaded() { NOT_BUILT("the saved looks of the store"); }
};
}
