#pragma once
#include "bench/shopkeeper/Chores.h"
#include <map>

namespace Marrowby
{
/// Chooses the shopkeeper's next chore. One that he stumbles over rests for a while, so that the others get done.
class Agenda
{
public:
    Agenda(Keeper& keeper, bool isVerbose) : _keeper(keeper), _isVerbose(isVerbose) {}

    void Step();                   ///< one piece of work, or a moment of waiting
    std::string TakeTimesheet();   ///< "ordering 30 s $-410, serving 140 s", since the last call; the money excludes the tills' takings
    const std::string& LastStumble() const { return _lastStumble; }
    std::string_view Doing() const { return _doing; } ///< his current chore, or the last one

private:
    struct Entry { double seconds = 0, cash = 0; };

    bool Attend(size_t place);

    Keeper& _keeper;
    const bool _isVerbose;
    std::array<double, std::size(kChores)> _restsUntil{};
    std::map<std::string_view, Entry> _timesheet;
    std::string _lastStumble = "nothing";
    std::string_view _doing = "idle";
};
}
