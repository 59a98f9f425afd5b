/*
 * Checks the tutorial's pointers inside a running store. Each test puts one step back to
 * unfinished, lets the world run and then looks at what the player would see: which shelf a press
 * turns the view to, or in how many seconds the hand is visible.
 */
#include "engine/storage/Preferences.h"
#include "game/customers/CustomerAIManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/guide/GuideHand.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/Gate.h"
#include "tests/play/hands/HandsWorld.h"

namespace Marrowby
{
namespace
{
struct GuideTest : HandsWorld
{
    /// The tutorial's only step that is left.
    static void Teach(AlertName step)
    {
        // A stored 0 makes the step unfinished again. It has to be stored before the alert system
        // is told to resume.
        Engine::Preferences::SetInt(Engine::NameOf(step), 0);
        AlertSystem::Get().ResumeActiveAlert();
    }

    static ItemType GoodsFor(RackType type)
    {
        // Any rack type asked for must have at least one item, because the search result is
        // dereferenced at once.
        const std::vector<ItemType> all = Engine::ValuesOf<ItemType>();
        return *std::ranges::find_if(all, [type](ItemType one) {
            return one != ItemType::None && ShopDataManager::Get().GetItemRackType(one) == type; });
    }
};
}

TEST_F(GuideTest, APressBesideARackOfAnyKindTurnsToTheShelfThatIsMeant)
{
    Teach(AlertName::SellProducts);
    constexpr glm::vec3 kOpenFloor{5, 0, 13}, kFarAway{0, -50, 0};
    constexpr glm::vec3 kBeside[] = {{0, 0, -0.9f}, {-0.5f, 0, -1.4f}, {0.5f, 0, -2}}; // a side faces -z
    for (const Furniture& kind : ShopDataManager::Get().mainShopDataSo.shop.furnitures)
    {
        if (kind.rackType == RackType::Storage || kind.designType != DesignType::Default) continue;
        world.Player()->SetPosition(kOpenPlace);
        const ItemType goods = GoodsFor(kind.rackType);
        ProductBox* box = Hold(goods);
        Rack* rack = Layout().CreateRack(kind.rackType, kind.variationType, kind.designType);
        rack->MainTransform()->SetPosition(kOpenFloor);
        rack->AddData();
        world.Advance(1);
        for (ProductShelf* shelf : rack->MainTransform()->GetAllInChildren<ProductShelf>())
        {
            shelf->itemType = goods;
            for (const glm::vec3& place : kBeside)
            {
                world.Player()->SetPosition(shelf->GetRack()->Owner()->ToWorld(place));
                // Looking almost straight up takes the shelf out of view, so the press has to
                // bring it back.
                world.LookAt(world.At() + glm::vec3(0, 9, 1));
                world.Advance(0.3);
                Press();
                world.Advance(1.5);
                EXPECT_EQ(Hub().interactionInView.Get(), shelf) << kind.name << ", shelf " << shelf->GetIndex() << ", from " << place.x;
            }
            // With its goods cleared, this shelf no longer competes when the next one is tried.
            shelf->itemType = ItemType::None;
        }
        // Moved 50 down, the rack leaves the same floor free for the next kind.
        rack->MainTransform()->SetPosition(kFarAway);
        Clear(*box);
        world.Advance(0.1);
    }
}

TEST_F(GuideTest, OncePlayersHaveReadThatMoreCerealIsWantedTheHandPointsAtTheComputersButtonOnlyNowAndThen)
{
    const auto* hand = Engine::World::Current().Find<GuideHand>();
    const auto secondsSeen = [&](int seconds) {
        int seen = 0;
        // The hand is sampled before the world moves on, so n samples also use up n seconds.
        for (int second = 0; second < seconds; ++second, world.Advance(1)) seen += hand->Pressed() && Engine::WidgetOf(hand)->Alpha() > 0;
        return seen; };
    CustomerAIManager::Get().SetEnabled(false); // nothing else needs the player
    Engine::World::Current().Find<Gate>()->ShopOpenClose(true, true);
    for (const size_t shelf : {0, 1}) ShelfOf(RackType::DryRack, shelf).SetData(8, ItemType::Flour, 0, 0);
    Prefs::SetUserCash(500);
    Teach(AlertName::Order3Product);
    world.Advance(2);
    EXPECT_EQ(secondsSeen(5), 5);
    world.Advance(5);
    // After the steady 5 of 5, just 10 of these 90 seconds show the hand. The Tab stroke below
    // makes it steady again, 20 of 20.
    EXPECT_EQ(secondsSeen(90), 10);
    world.Strike(Engine::Key::Tab, 1);
    EXPECT_EQ(secondsSeen(20), 20);
}
}
