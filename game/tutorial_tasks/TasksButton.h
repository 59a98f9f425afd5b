#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Opens the tasks, and says when one can be claimed.
class TasksButton : public Engine::Component
{
};
}
