#pragma once

namespace Marrowby
{
/// Registers the templates of all fixtures and boxes under their keys.
void AddStoreTemplates();
}
