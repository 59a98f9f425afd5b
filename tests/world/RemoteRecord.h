#pragma once
#include "game/economy/remote/JsonABTestManager.h"

namespace Marrowby
{
/// The record that the running game uses, to give it another variant.
template <class Record> Record& RemoteRecord() { return const_cast<Record&>(*JsonABTestManager::Get().GetFetchedTest<Record>()); }

/// As if the game had started with that variant: it keeps to what it read then.
inline void AllowSecondTill(bool isAllowed)
{
    using enum SecondCashCounterExpType;
    RemoteRecord<SecondCashCounterAbTest>().experienceType = isAllowed ? secondCashCounter : current;
    JsonABTestManager::Get().onDefaultJsonInitialized.Raise();
}
}
