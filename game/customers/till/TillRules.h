// The arithmetic of paying. All amounts are compared to the cent.
#pragma once
#include "game/customers/till/TillKeys.h"
#include <string>

namespace Marrowby
{
struct CheckoutGuideAbTest;

// Cash
float CashValue(CurrencyPanelButtonType type); ///< of a coin or a note
/// What a customer who doesn't count it out hands over: as many of the largest note as fit, and a random note or coin above the rest.
float RoundedUpCash(float bill);

enum class ChangeVerdict { TooLittle, Exact, Generous, TooMuch };
ChangeVerdict JudgeChange(float given, float due);
/// The press that brings the change closest to correct while this much is `missing`.
CurrencyPanelButtonType NextBestMove(float missing);

// The card reader
std::string DisplayAfter(const std::string& display, PosKeyType key);
float AmountOn(const std::string& display);
/// The key that brings the display nearest to the bill.
PosKeyType NextKey(const std::string& display, float bill);

/// Seconds without a press until the next one is hinted at; none: this sale has no hints.
std::optional<float> GuideDelay(const CheckoutGuideAbTest& test, int customersProcessed);
}
