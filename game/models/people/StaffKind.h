#pragma once
#include "engine/core/Colour.h"
#include "game/foundation/types/EmployeeType.h"

namespace Marrowby
{
/// How one kind of staff is marked everywhere: uniforms, cards, résumés. One colour, one picture, and a hat of its own.
struct StaffKind
{
    const char* emoji;
    Engine::Colour colour, deep; ///< the second is for edges
};

constexpr StaffKind KindOf(EmployeeType type)
{
    switch (type)
    {
    case EmployeeType::Cashier: return {"🧾", 0xF5712C, 0xC94F16};
    case EmployeeType::ShopShelver: return {"🥫", 0x47A93E, 0x2F7F2A};
    case EmployeeType::StorageShelver: return {"📦", 0xFFC22E, 0xD08A10};
    case EmployeeType::Cleaner: return {"🧽", 0x2F9BEF, 0x1C72BD};
    case EmployeeType::ShopAssistant: return {"🛎️", 0x8E5BD0, 0x6A3CAB};
    }
    return {};
}
}
