#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Builds the rows of the expansions tab.
class ExpansionCSVReader : public Engine::Component
{
public:
};
}
