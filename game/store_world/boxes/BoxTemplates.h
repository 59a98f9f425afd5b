#pragma once

namespace Marrowby
{
/// Makes the templates of all boxes known.
void AddBoxTemplates();
}
