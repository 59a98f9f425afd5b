#pragma once
#include "game/ordering/DeliverySystemConfig.h"

namespace Marrowby
{
constexpr int kMostBoxesInALine = 255;
constexpr int kLongestDelivery = 24 * 3600; ///< seconds; no file or tuning makes a line wait longer

/// For a line of that many boxes behind `pending` other lines.
int DeliverySeconds(const DeliverySystemConfig& config, int boxes, int pending);
/// Energy to deliver a line at once.
int SpeedUpPrice(const DeliverySystemConfig& config, int seconds);
/// With every number limited to a playable range.
DeliverySystemConfig WithinLimits(DeliverySystemConfig config);

std::string MinutesAndSeconds(int seconds); ///< "01:27"
}
