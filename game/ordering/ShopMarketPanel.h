/*
 * Takes the season's status and the season's name in two separate calls; both bodies consist of
 * the same NOT_BUILT notice.
 */
#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/objects/Component.h"
#include "game/live_ops/SeasonNameType.h"

namespace Marrowby
{
/// The market on the store's computer.
class ShopMarketPanel : public Engine::Component
{
public:
    void OnSeasonStatusChanged(bool status) { NOT_BUILT("the season's products on the market"); }
    void SetSeasonProductHandler(SeasonNameType seasonName) { NOT_BUILT("the season's products on the market"); }
};
}
