#pragma once
#include "engine/ui/Panel.h"
#include "game/models/people/EmployeeModel.h"

namespace Marrowby
{
/// A portrait as an icon. It is drawn when it is first seen, which takes 10 to 35 ms.
std::string PortraitOf(const EmployeeLook& look);
std::string StrikeBannerIcon();

/// On the kind's colour, paler by the share `pale`.
struct Portrait
{
    EmployeeLook look;
    float size;
    float pale = 0.4f;
    Engine::Node Make() const;
    operator Engine::Node() const { return Make(); }
};

/// A stat as an amount of work: `most` pictures are the best there is. What the next level adds pulses behind them. The pictures hop at
/// the pace of the real work.
struct StatRow
{
    std::string term, icon;
    float now, next = 0; ///< pictures
    float beat = 0;      ///< seconds between two hops; 0: none
    int most = 10;
    float size = 44, step = 33; ///< canvas units
    Engine::Node Make() const;
    operator Engine::Node() const { return Make(); }
};

/// Bobs above a candidate in the kind's colour.
struct CandidatePin
{
    EmployeeType type;
    Engine::Node Make() const;
    operator Engine::Node() const { return Make(); }
};
}
