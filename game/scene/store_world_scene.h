#pragma once

namespace Marrowby
{
/// Makes the recipes of all fixtures and boxes known under their keys.
void AddStoreTemplates();
}
