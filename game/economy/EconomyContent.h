#pragma once
#include "engine/storage/Json.h"
#include "game/economy/ShopData.h"
#include "game/foundation/types/ShopCustomizationSO.h"

namespace Marrowby
{
/// The tables of the economy as designers wrote them: the folder content/economy, whose README says what the numbers mean.
struct EconomyContent
{
    ItemSO items;
    ShopData shop;
    ShopCustomizationSO looks;
    WorkerDataSO wages;

    /// Throws Engine::JsonError if anything is wrong in them; its text names the file, the entry and the field.
    using ReadFile = std::function<Engine::Json(std::string_view name)>;
    static EconomyContent Load(const ReadFile& read = Engine::LoadContentJson);
};

/// How many units a box of that kind holds, and the rack that its product belongs on.
int UnitsIn(StorageType storageType);
RackType RackFor(StorageType storageType);
}
