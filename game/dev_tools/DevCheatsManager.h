#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// The developers' tools. Their object is switched on in test builds only.
class DevCheatsManager : public Engine::Component
{
};
}
