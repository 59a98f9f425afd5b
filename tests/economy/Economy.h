#pragma once
#include "engine/Application.h"
#include "engine/storage/Storage.h"
#include "game/economy/EconomyContent.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/scene/GameScene.h"

namespace Marrowby
{
/// The economy alone. Change its tables before it begins.
struct Economy
{
    Engine::Application app;
    EconomyContent content = EconomyContent::Load();
    ShopDataManager* economy = nullptr;
    ProductPriceSystemAbTest pricing;
    std::array<Engine::Subscription, 2> listening;

    ShopData& Shop() { return economy->mainShopDataSo.shop; }
    Item& ItemInContent(ItemType type) { return *std::ranges::find(content.items.items, type, &Item::itemType); }

    /// As the game starts: the progress is read after half a second, when layout and boxes are there.
    void Begin(ProductPricingExpType experience = ProductPricingExpType::slider, double seconds = 1)
    {
        Engine::Storage::CollectFiles(); // as before any scene goes
        if (economy) economy->Owner()->Parent()->DestroyImmediate();
        StaticDataManager::shopDatalLoaded = false;
        auto scene = std::make_unique<Engine::Object>("Scene");
        AddManagers(*scene, std::make_shared<EconomyContent>(content));
        Engine::World::Current().Attach(std::move(scene));
        economy = &ShopDataManager::Get();
        pricing.experienceType = experience;
        KeepPricing();
        StaticDataManager::rackDataLoaded = StaticDataManager::boxDataLoaded = true;
        app.Advance(seconds);
    }

    /// `pricing` applies from the start, and still does once the remote records have come.
    void KeepPricing()
    {
        const auto keep = [this] { economy->productPriceSystemABTestValues = &pricing; };
        keep();
        Engine::World::Current().RunStarts(); // the economy listens first
        listening = {JsonABTestManager::Get().onDefaultJsonInitialized.Add(keep), JsonABTestManager::Get().onJsonAbTestFetched.Add(keep)};
    }

    static void Keep(const ShopSaveData& data, const std::string& name = "shop.dat");
    static ShopSaveData Saved(const std::string& name = "shop.dat");
};
}
