#pragma once
#include "game/ordering/DeliverySystemConfig.h"

namespace Marrowby
{
constexpr int kMostBoxesInALine = 255;
constexpr int kLongestDelivery = 24 * 3600; ///< seconds; no file and no tuning makes a line wait longer

/// For a line of so many boxes behind `pending` others.
int DeliverySeconds(const DeliverySystemConfig& config, int boxes, int pending);
/// Energy that brings a line at once.
int SpeedUpPrice(const DeliverySystemConfig& config, int seconds);
/// With every number in a range that the game can be played with.
DeliverySystemConfig WithinLimits(DeliverySystemConfig config);

std::string MinutesAndSeconds(int seconds); ///< "01:27"
}
