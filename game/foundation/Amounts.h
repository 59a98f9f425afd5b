#pragma once
#include <string>
#include <string_view>

namespace Marrowby
{
/// Numbers as the player's language writes them: $12.50 and 1,240, in French 12,50 $ and 1 240. Widgets that show them follow a change of
/// language.
std::string Money(float value);                 ///< with cents only where there are some
std::string MoneyWithCents(float value);        ///< $12.00
std::string MoneyText(std::string_view number); ///< for a number that is already written: "12.50", or one that is being typed
std::string Amount(float value);                ///< without the currency
}
