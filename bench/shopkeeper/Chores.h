#pragma once
#include "bench/shopkeeper/Keeper.h"

namespace Marrowby
{
/// Each checks whether there is something to do, does one piece of it and returns true; otherwise it returns false within the frame. None
/// remembers anything, because the game may be closed in the middle of it: half-done work shows in the store and in his hands.
namespace Chores
{
// Whatever he was doing
bool GetThroughOpening(Keeper& keeper);
bool AnswerPanel(Keeper& keeper);
bool FinishSale(Keeper& keeper);

// With something in the hands
bool Build(Keeper& keeper);
bool FillShelf(Keeper& keeper);
bool PutBoxAway(Keeper& keeper);
bool FillBag(Keeper& keeper);
bool PickMoreLitter(Keeper& keeper);
bool BinLitter(Keeper& keeper);
bool PutMopAway(Keeper& keeper);
bool GiveUpBox(Keeper& keeper);

// With empty hands
bool TryTheTill(Keeper& keeper);
bool FollowHand(Keeper& keeper);
bool SetPrice(Keeper& keeper);
bool EndDay(Keeper& keeper);
bool OrderGoods(Keeper& keeper);
bool Serve(Keeper& keeper);
bool RouseCustomer(Keeper& keeper);
bool HelpAtSelfCheckout(Keeper& keeper);
bool WelcomeVip(Keeper& keeper);
bool FetchFurniture(Keeper& keeper);
bool FetchMissingGoods(Keeper& keeper);
bool FetchGoods(Keeper& keeper);
bool ClaimFromCourier(Keeper& keeper);
bool FetchBag(Keeper& keeper);
bool OrderFurniture(Keeper& keeper);
bool BuyUpgrade(Keeper& keeper);
bool BuyService(Keeper& keeper);
bool BuyCovering(Keeper& keeper);
bool ManageStaff(Keeper& keeper);
bool MopSpill(Keeper& keeper);
bool PickLitter(Keeper& keeper);
bool TakePresent(Keeper& keeper);
bool TakeStandGoods(Keeper& keeper);
bool OpenStore(Keeper& keeper);
bool ClaimSeasonReward(Keeper& keeper);
bool ClaimTips(Keeper& keeper);
bool ClaimManagersPass(Keeper& keeper);
bool ClaimDailyChain(Keeper& keeper);
bool ClimbEnergyLadder(Keeper& keeper);
bool ClaimTasks(Keeper& keeper);
bool WalkGiftPath(Keeper& keeper);
bool SellEnergy(Keeper& keeper);
bool BuyRefill(Keeper& keeper);
bool TidyUp(Keeper& keeper);

int SpareEnergy();                    ///< beyond what he is saving for services
int IdleEnergy(const Keeper& keeper); ///< and beyond the extra income of the next days, if he buys that for energy
/// Whether he can afford something that he doesn't need, and wouldn't rather save for a licence or a step that is on offer.
bool CanTreatHimself(const Keeper& keeper, float price);
}

struct Chore
{
    std::string_view name;
    bool (*attend)(Keeper&);
    enum { Always, EmptyHands } when;
    double pause = 0; ///< seconds that it rests once it is done
};

/// The most urgent first. After each piece of work he begins at the top.
constexpr Chore kChores[] = {
    {"lessons", Chores::GetThroughOpening, Chore::Always},
    {"panels", Chores::AnswerPanel, Chore::Always},
    {"serving", Chores::FinishSale, Chore::Always},
    {"building", Chores::Build, Chore::Always},
    {"stocking", Chores::FillShelf, Chore::Always},
    {"tidying", Chores::PutBoxAway, Chore::Always},
    {"courier", Chores::FillBag, Chore::Always},
    {"cleaning", Chores::PickMoreLitter, Chore::Always},
    {"cleaning", Chores::BinLitter, Chore::Always},
    {"cleaning", Chores::PutMopAway, Chore::Always},
    {"tidying", Chores::GiveUpBox, Chore::Always},
    {"pricing", Chores::SetPrice, Chore::EmptyHands},
    {"lessons", Chores::TryTheTill, Chore::EmptyHands},
    {"lessons", Chores::FollowHand, Chore::EmptyHands, 30},
    {"closing", Chores::EndDay, Chore::EmptyHands},
    {"rewards", Chores::ClaimManagersPass, Chore::EmptyHands},
    {"rewards", Chores::ClaimDailyChain, Chore::EmptyHands, 90},
    {"rewards", Chores::ClimbEnergyLadder, Chore::EmptyHands, 180},
    {"tasks", Chores::ClaimTasks, Chore::EmptyHands, 120},
    {"ordering", Chores::OrderFurniture, Chore::EmptyHands},
    {"trading", Chores::BuyRefill, Chore::EmptyHands, 20},
    {"trading", Chores::SellEnergy, Chore::EmptyHands, 400},
    {"growing", Chores::BuyUpgrade, Chore::EmptyHands},
    {"growing", Chores::BuyService, Chore::EmptyHands},
    {"staff", Chores::ManageStaff, Chore::EmptyHands},
    {"looks", Chores::BuyCovering, Chore::EmptyHands},
    {"ordering", Chores::OrderGoods, Chore::EmptyHands},
    {"serving", Chores::Serve, Chore::EmptyHands},
    {"helping", Chores::RouseCustomer, Chore::EmptyHands},
    {"helping", Chores::HelpAtSelfCheckout, Chore::EmptyHands},
    {"welcoming", Chores::WelcomeVip, Chore::EmptyHands},
    {"cleaning", Chores::MopSpill, Chore::EmptyHands},
    {"presents", Chores::TakePresent, Chore::EmptyHands, 10},
    {"building", Chores::FetchFurniture, Chore::EmptyHands},
    {"tips", Chores::ClaimTips, Chore::EmptyHands},
    {"stocking", Chores::FetchMissingGoods, Chore::EmptyHands},
    {"opening", Chores::OpenStore, Chore::EmptyHands},
    {"courier", Chores::ClaimFromCourier, Chore::EmptyHands},
    {"courier", Chores::FetchBag, Chore::EmptyHands},
    {"presents", Chores::TakeStandGoods, Chore::EmptyHands, 60},
    {"cleaning", Chores::PickLitter, Chore::EmptyHands},
    {"season", Chores::ClaimSeasonReward, Chore::EmptyHands},
    {"offers", Chores::WalkGiftPath, Chore::EmptyHands},
    {"stocking", Chores::FetchGoods, Chore::EmptyHands},
    {"tidying", Chores::TidyUp, Chore::EmptyHands},
};
}
