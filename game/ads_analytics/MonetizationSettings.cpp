/*
 * Holds the one settings object; callers of Instance share it and mustn't delete it.
 */
#include "game/ads_analytics/MonetizationSettings.h"
#include "game/foundation/Static.h"

namespace Marrowby
{
namespace
{
Static<MonetizationSettings> s_Instance;
}

MonetizationSettings* MonetizationSettings::Instance() { return &*s_Instance; }
}
