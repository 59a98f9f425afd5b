#pragma once

namespace Marrowby
{
/// Registers the templates of the tills and the self checkout.
void AddCounterTemplates();
}
