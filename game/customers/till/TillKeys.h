#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What can be pressed in the cash drawer. Coins and notes are numbered as in MoneyModel.h.
ENGINE_ENUM(CurrencyPanelButtonType,
            Cent1, Cent5, Cent10, Cent25, Cent50, Dollar1, Dollar5, Dollar10, Dollar20, Dollar50, Undo, Enter, Clear);

/// What can be pressed on the card reader.
ENGINE_ENUM(PosKeyType, Num0, Num1, Num2, Num3, Num4, Num5, Num6, Num7, Num8, Num9, BackSpace, Point, Clear, Enter);
}
