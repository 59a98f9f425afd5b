/*
 * Decides which tip jar skins are on offer, puts an owned one on the jars and makes their icons. A
 * skin is addressed by its index in ShopDataManager, which is also the number of its
 * TipJarSkinType. Applying and purchasing save their result there, and AppliedTipJarSkin reads the
 * selection back through the substitution in TipJarSkinOf.
 */
#include "game/customers/tips/TipJarSkins.h"
#include "engine/text/Icons.h"
#include "engine/visual/ModelIcon.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipRules.h"
#include "game/economy/Season.h"
#include "game/economy/ShopDataManager.h"
#include "game/models/goods/TipJarModel.h"

namespace Marrowby
{
namespace
{
bool IsOfRunningSeason(const TipJarData& skin)
{
    // The test for None keeps ordinary skins out even if the current season's name is None as
    // well.
    return Season::IsInSeasonPassLevel() && skin.season != SeasonNameType::None && skin.season == Season::currentSeasonPassName;
}
}

void AddTipJarSkinTemplates()
{
    for (const TipJarSkinType skin : Engine::ValuesOf<TipJarSkinType>())
        Engine::Template::Add(std::string(Engine::NameOf(skin)), std::bind_front(BuildTipJar, skin));
}

std::vector<int> OfferedTipJarSkins()
{
    std::vector<int> offered;
    for (int index = 0; index < Engine::kCountOf<TipJarSkinType>; ++index)
    {
        const TipJarData& skin = ShopDataManager::Get().GetTipJar(index);
        if (skin.skinType == TipJarSkinType::TipJar_Improved) continue; // no choice of its own
        if (skin.season == SeasonNameType::None || skin.purchased || IsOfRunningSeason(skin)) offered.push_back(index);
    }
    return offered;
}

const TipJarData& TipJarSkinOf(int skinIndex)
{
    // Only index 0 is replaced; the other skins look the same in both experiences.
    const bool isImproved = skinIndex == 0 && TipJarManager::Get().IsImprovedTipJarActive();
    return ShopDataManager::Get().GetTipJar(isImproved ? int(TipJarSkinType::TipJar_Improved) : skinIndex);
}

const TipJarData& AppliedTipJarSkin() { return TipJarSkinOf(ShopDataManager::Get().GetSelectedTipJarSkinIndex()); }

bool ApplyTipJarSkin(int skinIndex)
{
    ShopDataManager& economy = ShopDataManager::Get();
    const TipJarData& skin = economy.GetTipJar(skinIndex);
    if (skin.purchased)
    {
        economy.SaveTipJarSkins(skinIndex, false);
        TipJarManager::Get().UpdateSkins();
    }
    else if (IsOfRunningSeason(skin)) Season::onTipJarWanted.Raise(skin.skinType);
    else Engine::Log::Info("Tip Jar Skin [{0}] is not purchased!", skinIndex);
    // Also false when the season pass was asked to show the skin, since it isn't owned yet.
    return skin.purchased;
}

void PurchaseTipJarSkin(int skinIndex)
{
    ShopDataManager& economy = ShopDataManager::Get();
    const int applied = economy.GetSelectedTipJarSkinIndex();
    economy.SaveTipJarSkins(skinIndex, true); // this forgets which one was selected
    economy.SaveTipJarSkins(applied, false);
}

std::string TipJarPicture(TipJarSkinType skin, float fill)
{
    constexpr int kSteps = 8; // each is a picture to draw and keep
    constexpr float kYaw = -14, kPitch = 16;
    // Rounds up to eighths before counting coins: a fill of 0.3 gives 3 steps, so 3/8 of
    // kTipJarCoins. The name below holds the result, so nearby fills share one picture.
    const int coins = CoinsInJar(fill, kSteps) * kTipJarCoins / kSteps;
    std::string name = fmt::format("tip jar {} {}", skin, coins);
    const auto build = [skin, coins] {
        Engine::Tree jar = Thing("Coins", TipHeap(coins));
        jar->Attach(BuildTipJar(skin));
        return jar; };
    if (!Engine::Icons::Find(name)) Engine::AddModelIcon(name, {"", build}, kYaw, kPitch);
    return name;
}
}
