#pragma once

namespace Marrowby
{
/// Makes the templates of the tills and of the self checkout known.
void AddCounterTemplates();
}
