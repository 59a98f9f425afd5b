/*
 * Holds the rules of paying, without any state: what a customer hands over, how change is judged,
 * what the card reader shows after a key, and which press comes next. Sums are rounded to cents
 * before they are compared, since floats would otherwise miss an exact match. The best next press
 * is found from the present state alone, so it also leads back from a mistake.
 */
#include "game/customers/till/TillRules.h"
#include "engine/core/Assert.h"
#include "engine/core/Numbers.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/Extensions.h"
#include "game/models/goods/MoneyModel.h"

namespace Marrowby
{
namespace
{
constexpr float kMaxExtraCashShare = 1.2f, kMaxExtraCash = 10; // change is accepted up to this share of what is due plus this many dollars
constexpr float kWorthClearing = 10;                           // dollars too much
constexpr size_t kMaxDigits = 7, kMaxDecimalPlaces = 2;
constexpr int kFirstCustomers = 3;
constexpr float kWaitToShowGuide = 3; // seconds

bool IsFullBehindThePoint(const std::string& display)
{
    const size_t point = display.find('.');
    return point != std::string::npos && display.size() - point > kMaxDecimalPlaces;
}

std::string Appended(const std::string& display, char character)
{
    if (IsFullBehindThePoint(display) || (character == '.' && display.find('.') != std::string::npos)) return display;
    // A lone zero is replaced by the digit, so "0" and 5 give "5", while a point gives "0.".
    const std::string longer = display == "0" && character != '.' ? std::string(1, character) : display + character;
    const size_t digits = Engine::NumberText::Fixed(AmountOn(longer)).size() - 1;
    // A press that would exceed seven digits adds nothing, but the old amount comes back as Fixed
    // writes it, not as typed.
    return digits > kMaxDigits ? Engine::NumberText::Fixed(AmountOn(display)) : longer;
}

PosKeyType KeyOfCharacter(char character) { return character == '.' ? PosKeyType::Point : PosKeyType(character - '0'); }
}

float CashValue(CurrencyPanelButtonType type)
{
    // Undo, Enter and Clear come after the money in the enum and have no value.
    ENGINE_ASSERT(int(type) < kMoneyCount, "{} is neither a coin nor a note", type);
    return kMoneyValues[int(type)];
}

float RoundedUpCash(float bill)
{
    constexpr float kLargest = kMoneyValues[kMoneyCount - 1];
    const float inLargest = kLargest * std::trunc(bill / kLargest);
    if (inLargest == bill) return bill;
    // For 63.20, 50 is set aside and 13.20 is left; the larger values are 20 and 50, so the
    // customer gives 70 or 100. The values must be in ascending order.
    const std::span larger(std::ranges::upper_bound(kMoneyValues, RoundOff(bill - inLargest, 2)), std::end(kMoneyValues));
    return RoundOff(inLargest + GetRandomElement(larger), 2);
}

ChangeVerdict JudgeChange(float given, float due)
{
    const float extra = RoundOff(given - due, 2);
    if (extra <= 0) return extra == 0 ? ChangeVerdict::Exact : ChangeVerdict::TooLittle;
    // For 5 dollars due the limit is 5 * 1.2 + 10 = 16: 16 is still generous, 16.01 too much.
    return RoundOff(given, 2) > RoundOff(due * kMaxExtraCashShare + kMaxExtraCash, 2) ? ChangeVerdict::TooMuch : ChangeVerdict::Generous;
}

CurrencyPanelButtonType NextBestMove(float missing)
{
    const float rest = RoundOff(missing, 2);
    if (rest == 0) return CurrencyPanelButtonType::Enter;
    if (rest < 0) return rest > -kWorthClearing ? CurrencyPanelButtonType::Undo : CurrencyPanelButtonType::Clear;
    // The largest piece that fits: 0.30 leads to Cent25, then 0.05 to Cent5.
    return CurrencyPanelButtonType(std::ranges::upper_bound(kMoneyValues, rest) - kMoneyValues - 1);
}

std::string DisplayAfter(const std::string& display, PosKeyType key)
{
    if (key == PosKeyType::Enter) return display;
    if (key == PosKeyType::Clear) return "0";
    // The display is never left empty, as NextKey reads its last character.
    if (key == PosKeyType::BackSpace) return display.size() > 1 ? display.substr(0, display.size() - 1) : "0";
    return Appended(display, key == PosKeyType::Point ? '.' : char('0' + int(key)));
}

float AmountOn(const std::string& display) { return RoundOff(Engine::ParseFloat(display).value_or(0), 2); }

// For a bill of 12.50, "12" asks for the point, "13" for Backspace and "93" for Clear.
PosKeyType NextKey(const std::string& display, float bill)
{
    if (AmountOn(display) == RoundOff(bill, 2)) return PosKeyType::Enter;
    const std::string target = Engine::NumberText::Fixed(bill);
    // A display equal to the target has already led to Enter, so there is a next character.
    if (target.starts_with(display)) return KeyOfCharacter(target[display.size()]);
    if (display == "0") return KeyOfCharacter(target.front());
    if (display.size() > target.size() || display.back() == target[display.size() - 1]) return PosKeyType::BackSpace;
    const auto right = size_t(std::ranges::mismatch(display, target).in1 - display.begin());
    // `right` counts the leading characters that are correct; if they are fewer than half,
    // starting over is quicker.
    return display.size() > 2 * right ? PosKeyType::Clear : PosKeyType::BackSpace;
}

// None means no hints, whereas 0 means a hint at once. Customers 0 to 2 count as the first three.
std::optional<float> GuideDelay(const CheckoutGuideAbTest& test, int customersProcessed)
{
    const bool isNew = customersProcessed < kFirstCustomers;
    switch (test.experienceType)
    {
    case CheckoutGuideExpType::allCustomers: return isNew ? 0 : float(test.guideDelay);
    case CheckoutGuideExpType::firstThreeCustomers: return isNew ? std::optional(kWaitToShowGuide) : std::nullopt;
    case CheckoutGuideExpType::inactive: break;
    }
    return std::nullopt;
}
}
