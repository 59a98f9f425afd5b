/*
 * Puts written numbers into live terms; the money functions both end in MoneyText, so one term
 * decides where the currency stands.
 */
#include "game/foundation/Amounts.h"
#include "engine/core/Numbers.h"
#include "engine/text/Texts.h"

namespace Marrowby
{
std::string Money(float value) { return MoneyText(Engine::NumberText::Amount(value)); }
std::string MoneyWithCents(float value) { return MoneyText(Engine::NumberText::Fixed(value)); }
std::string MoneyText(std::string_view number) { return Engine::LiveTerm("Money", {{"VALUE", number}}); }
std::string Amount(float value) { return Engine::LiveTerm("{VALUE}", {{"VALUE", Engine::NumberText::Amount(value)}}); }
}
