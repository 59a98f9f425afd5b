#pragma once
#include "engine/storage/Json.h"

namespace Marrowby
{
/// Two texts of `rack.json` with the same members in the same order, and the same numbers except for rounding.
MATCHER_P(IsTheLayout, expectedText, "")
{
    const Engine::Json expected = Engine::Json::parse(expectedText).flatten(), found = Engine::Json::parse(arg).flatten();
    if (found.size() != expected.size()) return false;
    for (auto wanted = expected.begin(), member = found.begin(); wanted != expected.end(); ++wanted, ++member)
    {
        const bool isNear = wanted->is_number() ? std::abs(member->get<double>() - wanted->get<double>()) < 1e-4 : *member == *wanted;
        if (member.key() == wanted.key() && isNear) continue;
        *result_listener << member.key() << " is " << *member << " where " << wanted.key() << " was " << *wanted;
        return false;
    }
    return true;
}
}
