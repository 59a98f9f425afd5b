#pragma once
#include "game/foundation/DecorType.h"
#include "game/foundation/types/FixtureTypes.h"

namespace Marrowby
{
// What stands in the store. Saves keep the numbers.

ENGINE_ENUM(ElectronicEquipmentType, Trolley, Robbo);

/// The box that a decoration comes in; the name is the key of its template.
ENGINE_ENUM(DecorBoxType,
            XmasWallDecorBox, XmasGiftBox, XmasNorthPoleBox, XmasNutCrackerBox, XmasSleighBox, XmasSnowManBox, XmasSnowRabbitBox,
            XmasTreeBox, NormalWallDecorBox, CNYFireworkBox, CNYGiftsBox, CNYLionBox, CNYTreeBox, CNYVaseBox, CNYLanternHandFanBox,
            CNYPaperDecorationBox, CNYPosterBox, CNYWallHangingBox, CNYAnimalHangingBox, Love25BalloonsBox, Love25PostersBox,
            Love25RB_AH_HBLBox, Love25TB_HCBox, MSP_WallDecorBox, MSP_GroundDecorBox);
}
