#include "game/foundation/saves/LastCopy.h"
#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/saves/ShopSaveData.h"

namespace Marrowby
{
namespace
{
constexpr const char *kCopy = "LastCloudCopy", *kStore = "LastCloudStore";
constexpr const char* kNotYet = "loading";

/// Not the library's hash, which may change with an update of the game.
std::string FingerprintOf(std::string_view text)
{
    uint64_t hash = 14695981039346656037u;
    for (const char c : text) hash = (hash ^ uint8_t(c)) * 1099511628211u;
    return fmt::format("{:016x}", hash);
}

/// What the player has bought and set. Staff records don't count: they come and change by themselves.
std::string NumbersOf(const std::string& economy)
{
    std::string all;
    const std::optional<ShopSaveData> record = economy.empty() ? std::nullopt : ReadShopFile(economy);
    if (record) record->EachField([&](std::string_view, const auto& values) {
        if constexpr (requires { requires std::is_arithmetic_v<typename std::remove_cvref_t<decltype(values)>::value_type>; })
            all += fmt::format("{}\n", fmt::join(values, " ")); });
    return all;
}

/// At every start, the racks stand a hair away from where they were saved.
std::string InCentimetres(const std::string& layout)
{
    if (layout.empty()) return {};
    std::string all;
    for (const Engine::Json& value : Engine::ParseJson(layout, "rack.json").flatten())
        all += value.is_number_float() ? fmt::format("{} ", std::lround(value.get<double>() * 100)) : value.dump();
    return all;
}
}

/// Leaves out boxes: they roll a little.
std::string LastCopy::FingerprintOfStore()
{
    std::string economy, layout;
    CloudFileStorageHandler::onContentWanted.Raise(FileType::Shop, economy);
    CloudFileStorageHandler::onContentWanted.Raise(FileType::Rack, layout);
    return FingerprintOf(fmt::format("{} {} {} {}{}", Prefs::UserCash(), Prefs::UserEnergy(), Prefs::UserXp(), NumbersOf(economy),
                                     InCentimetres(layout)));
}

void LastCopy::NoteSent(std::string_view prefsFile, const std::string& store)
{
    Engine::Preferences::SetText(kCopy, FingerprintOf(prefsFile));
    Engine::Preferences::SetText(kStore, store);
}

void LastCopy::NoteLoaded(std::string_view prefsFile) { NoteSent(prefsFile, kNotYet); }

void LastCopy::NoteLoadedStore()
{
    if (Engine::Preferences::GetText(kStore) == kNotYet) Engine::Preferences::SetText(kStore, FingerprintOfStore());
}

bool LastCopy::IsInCloud(std::string_view prefsFile) { return Engine::Preferences::GetText(kCopy) == FingerprintOf(prefsFile); }
bool LastCopy::HasStoreChanged() { return Engine::Preferences::GetText(kStore) != FingerprintOfStore(); }
}
