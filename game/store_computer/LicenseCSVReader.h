#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Builds the rows of licences by category.
class LicenseCSVReader : public Engine::Component
{
public:
};
}
