#pragma once

namespace Marrowby
{
/// Makes the templates of the stands and of the battery known.
void AddTrolleyTemplates();
}
