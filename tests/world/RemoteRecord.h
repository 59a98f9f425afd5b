#pragma once
#include "game/remote_config/JsonABTestManager.h"

namespace Marrowby
{
/// The record that the running game goes by, to give it another variant.
template <class Record> Record& RemoteRecord() { return const_cast<Record&>(*JsonABTestManager::Get().GetFetchedTest<Record>()); }
}
