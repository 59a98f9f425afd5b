/*
 * Adds a change to the stored cash or energy and keeps a running unsaved total beside each
 * balance.
 */
#include "game/economy/Balances.h"
#include "game/foundation/Prefs.h"

namespace Marrowby
{
float ChangeCashBalance(float change)
{
    // With 5 in cash, a change of -8 stores 0, yet the unsaved total falls by 8.
    const float balance = std::max(0.0f, Prefs::UserCash() + change);
    Prefs::SetUserCash(balance);
    Prefs::SetUserUnSavedCash(Prefs::UserUnSavedCash() + change);
    return balance;
}

int ChangeEnergyBalance(int change)
{
    const int balance = std::max(0, Prefs::UserEnergy() + change);
    Prefs::SetUserEnergy(balance);
    Prefs::SetUserUnSavedEnergy(Prefs::UserUnSavedEnergy() + change);
    return balance;
}
}
