/*
 * Turns the command line into an Options value, or into nothing at the first word that can't be
 * read. Read goes through the arguments in order and hands the word after a name to the reader for
 * its kind, which both stores the value and tells whether it was right. Names that aren't given
 * keep the defaults of the struct, and when a name comes twice, the last one counts.
 */
#include "bench/shopkeeper/Options.h"
#include <algorithm>
#include <charconv>

namespace Marrowby
{
// The defaults told here are those of Options.h, written out by hand: change both together.
const char* const Options::kUsage = R"(usage: bench-shopkeeper [--days 7] [--seed 1] [--habit steady|careful|greedy|forgetful|trader] ...
  --level N          ends with the day on which he reaches that level, if that comes sooner
  --sleep-every N    puts the game away until tomorrow after N of its days: 7 without this, which is an hour; 0: never
  --ads watch|close|offline|ignore
                     lets advertisements come and asks for those on offer: watches all, closes all at once, or has no network;
                     or closes those that come and asks for none
  --offers take|none takes the presents and the day's extra income, as he does without this, or refuses them all
  --restart-every N  closes and reopens the game at a random moment, about every N days (0.1 is about every minute)
  --kill-every N     kills it instead, and plays on with what was saved
  --kills N          N kills, spread over the days: each hits a copy, so that the play goes on undisturbed
  --devices          has a phone and a tablet: each day he saves to the cloud on one, loads on the other and plays on there
  --saves FOLDER     keeps the progress there, or goes on with it
  --verbose          tells what he buys and stumbles over, where each day went and how much memory is in use
  --watch MINUTES    plays that long in a window, and tells which frames took longest
Ends with 1 when he got stuck, the books don't agree, something was lost or doubled, or an advertisement kept a customer waiting.
)";

namespace
{
// The whole text must be a number that isn't negative: "7x" leaves the x over, and "0.5" for an
// int stops at the point, so both are refused.
template <class T> bool ReadAmount(std::string_view text, T& number)
{
    const auto [stopped, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && stopped == text.end() && number >= 0;
}

// Ads::None stands for a word that isn't known, so it can't be asked for by name.
bool ReadAds(std::string_view text, Ads& ads)
{
    ads = text == "watch" ? Ads::Watch : text == "close" ? Ads::Close :
          text == "offline" ? Ads::Offline : text == "ignore" ? Ads::Ignore : Ads::None;
    return ads != Ads::None;
}

bool ReadOffers(std::string_view text, bool& takesOffers)
{
    takesOffers = text == "take";
    return takesOffers || text == "none";
}
}

std::optional<Options> Options::Read(std::span<char*> arguments)
{
    Options options;
    for (size_t i = 1; i < arguments.size(); ++i)
    {
        const std::string_view name = arguments[i];
        // Moves i on, so that the loop doesn't take the value for a name. Call it just once for an
        // option that has a value; past the last argument it gives an empty text.
        const auto value = [&] { return std::string_view(++i < arguments.size() ? arguments[i] : ""); };
        bool isRight = false;
        // Only the days must be above 0. A name that matches no branch leaves isRight false.
        if (name == "--days") isRight = ReadAmount(value(), options.days) && options.days > 0;
        else if (name == "--level") isRight = ReadAmount(value(), options.level);
        else if (name == "--sleep-every") isRight = ReadAmount(value(), options.sleepEvery);
        else if (name == "--seed") isRight = ReadAmount(value(), options.seed);
        else if (name == "--habit") isRight = (options.habit = std::ranges::find(kHabits, value(), &Habit::name)) != std::end(kHabits);
        else if (name == "--ads") isRight = ReadAds(value(), options.ads);
        else if (name == "--offers") isRight = ReadOffers(value(), options.takesOffers);
        else if (name == "--restart-every") isRight = ReadAmount(value(), options.restartEvery);
        else if (name == "--kill-every") isRight = ReadAmount(value(), options.killEvery);
        else if (name == "--kills") isRight = ReadAmount(value(), options.kills);
        else if (name == "--devices") isRight = options.changesDevices = true;
        else if (name == "--saves") isRight = !(options.saves = value()).empty();
        else if (name == "--watch") isRight = ReadAmount(value(), options.watched);
        else if (name == "--verbose") isRight = options.isVerbose = true;
        if (!isRight) return std::nullopt;
    }
    return options;
}
}
