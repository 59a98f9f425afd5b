#pragma once

namespace Marrowby
{
/// What the player owns, as it is stored. A balance never falls below zero; the whole change counts as unsaved. Both answer the new
/// balance. They are the hub's and the HUD's: everybody else pays through UIManager, which counts and shows it.
float ChangeCashBalance(float change);
int ChangeEnergyBalance(int change);
}
