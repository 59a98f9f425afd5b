/*
 * Gives the stand its kind of interaction, its verb and its hint; all other behaviour is inherited
 * from Interactable.
 */
#pragma once
#include "game/player/Interactable.h"

namespace Marrowby
{
/// The stand with the day's free goods.
class FreeGoodsRewardHandler : public Interactable
{
public:
    FreeGoodsRewardHandler() : Interactable(InteractionType::FreeGoods) {}

    ActionVerb Verb() const override { return ActionVerb::Claim; }

protected:
    LocalizationType Hint() const override { return LocalizationType::FreeGoodsToast; }
};
}
