#pragma once
#include "game/models/street/Solids.h"
#include <span>

namespace Marrowby
{
/// The ten coins and notes of the till, from 1 cent to 50 dollars. Each note has its own colour and fruit, each coin its own size.
constexpr int kMoneyCount = 10, kCoinCount = 5;
constexpr float kMoneyValues[kMoneyCount] = {0.01f, 0.05f, 0.1f, 0.25f, 0.5f, 1, 5, 10, 20, 50};
constexpr bool IsCoin(int kind) { return kind < kCoinCount; }

/// Lies flat with its upper edge towards +z.
Engine::Tree BuildMoney(int kind);
/// Some notes in a hand, the front towards +z.
Engine::Tree BuildNotesInHand(int kind, int count = 3);
/// The fewest pieces that make up a sum, the largest first.
std::vector<int> PiecesOf(float sum);
/// All pieces of a sum, the largest first, so that each value can be read. The front is towards +z.
Engine::Tree BuildCashInHand(std::span<const int> kinds);
/// Stands on its lower edge, the front towards +z.
Engine::Tree BuildBankCard(Colour colour = 0x5A6FE0);

/// The same faces for the interface, as icons "money 0" to "money 9".
void AddMoneyIcons();
std::string MoneyIcon(int kind);
}
