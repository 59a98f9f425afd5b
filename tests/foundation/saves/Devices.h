#pragma once
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/BoxFile.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/saves/PrefsSnapshotData.h"
#include "game/foundation/saves/RackFile.h"
#include "game/foundation/types/ItemType.h"
#include "game/kit/SplashScreenManager.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/Rack.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
/// One player's devices, of which one runs at a time, and their cloud.
///
/// Each of a store's four files carries the store's number, which shows whose it is and whether it is all of one piece.
class Devices
{
public:
    struct Numbers
    {
        int prefs, shop, rack, box;
        bool operator==(const Numbers&) const = default;
        friend std::ostream& operator<<(std::ostream& out, const Numbers& n)
        {
            return out << "preferences " << n.prefs << ", economy " << n.shop << ", layout " << n.rack << ", boxes " << n.box;
        }
    };
    static Numbers Whole(int number) { return {number, number, number, number}; }
    static Engine::LocalCloudFiles& Cloud() { return Engine::LocalServices::Current().cloud; }

    ~Devices() { TurnOff(); }

    /// Closes the game where it runs, and starts it on that device, whose clock may show another time.
    TestWorld& Use(const std::string& name, std::optional<Engine::Time::Moment> now = {})
    {
        TurnOff();
        Engine::Storage::Open(_folder.path / name);
        const auto scene = [now] {
            if (now) Engine::Time::SetUtc(*now);
            return BuildGameScene(); };
        _world.emplace(scene).WaitForSplash();
        return *_world;
    }
    void Kill()
    {
        Engine::Storage::StopSaving();
        TurnOff();
    }
    TestWorld* operator->() { return &*_world; }

    /// From the store to the panel of the cloud copy; signs in on the way if need be.
    void OpenCloudPanel()
    {
        const bool wasSignedIn = CloudFileStorageHandler::Get().IsConnected();
        _world->Strike(Engine::Key::M);
        for (const char* button : {"SettingsContact", "SaveAndLoad", "SignIn"})
        {
            if (wasSignedIn && button == std::string_view("SignIn")) break;
            _world->Advance(0.4);
            Engine::Tap(button);
        }
    }

    /// Until the cloud has answered, and a downloaded store has opened.
    void WaitForCloud()
    {
        _world->Advance(0.1);
        _world->AdvanceUntil([] { return Engine::Time::Scale() > 0; }, 60);
        if (SplashScreenManager::isLoading) _world->WaitForSplash();
        _world->Advance(0.4);
    }

    /// `number` is from 1 to 60; it is also the experience.
    void PlayUntil(int number)
    {
        Prefs::SetUserXp(number);
        Prefs::SetUserCash(float(number));
        ShopDataManager::Get().ChangeItemPrice(ItemType::Apple, float(number));
        ShopDataManager::Get().SaveData();

        Engine::Object* rack = ShopAssetManager::Get().AllRacks().front()->MainTransform();
        rack->SetPosition({rack->Position().x, 0, kRackLine + 0.01f * float(number)});
        BoxDataManager::Get().ClearBoxes();
        BoxDataManager::Get().SpawnProductBox(ItemType::Milk)->Owner()->SetPosition({-3, 0.2f, kBoxLine + 0.1f * float(number)});
        ShopAssetManager::Get().SaveRack();
        _world->Advance(1.1); // it is on the disk then
    }

    static Numbers Store()
    {
        return NumbersOf(Prefs::UserCash(), ShopDataManager::Get().GetShopDataToSave(), ShopAssetManager::Get().GetRackDataToSave(),
                         BoxDataManager::Get().GetBoxDataArrayToSave(false));
    }

    static Numbers InCloud()
    {
        const auto file = [](FileType type) { return Cloud().files.at(fmt::format("users/player/{}", FileNameOf(type))); };
        return NumbersOf(ReadPrefsSnapshot(file(FileType::UserPrefs))->UserCash, *ReadShopFile(file(FileType::Shop)),
                         *ReadRackFile(file(FileType::Rack)), *ReadBoxFile(file(FileType::Box)));
    }

private:
    static constexpr float kRackLine = 14, kBoxLine = -1; // metres

    static Numbers NumbersOf(float cash, const ShopSaveData& shop, const RackData& layout, const std::vector<BoxData>& boxes)
    {
        return {.prefs = int(cash),
                .shop = int(std::lround(shop.salePrices.at(size_t(ItemType::Apple) - 1))),
                .rack = int(std::lround((layout.objectDatas.front().position.z - kRackLine) / 0.01f)),
                .box = boxes.size() == 1 ? int(std::lround((boxes[0].position.z - kBoxLine) / 0.1f)) : -int(boxes.size())};
    }

    void TurnOff()
    {
        if (_world) _world->App().Quit();
        _world.reset();
        Engine::Storage::OpenInMemory();
    }

    TestFolder _folder;
    std::optional<TestWorld> _world;
};
}
