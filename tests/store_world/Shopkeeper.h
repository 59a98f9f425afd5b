#pragma once
#include "game/foundation/economy/ItemType.h"
#include "tests/world/TestWorld.h"
#include <map>

namespace Marrowby
{
class Interactable;
class ProductBox;

/// What the player owns of goods and racks, wherever they are: also in baskets that aren't paid yet.
struct Belongings
{
    std::map<ItemType, int> units;
    int rackValue = 0; ///< what selling all racks would bring

    static Belongings InWorld(); ///< all that exists in the scene, listed or not
    static Belongings InFiles(); ///< what a start would find if the moment were saved now
    int UnitCount() const;
    bool operator==(const Belongings&) const = default;
    friend std::ostream& operator<<(std::ostream& out, const Belongings& belongings);
};

/// Runs the store without a plan: buys, unpacks, builds, moves, stocks, stores and sells, and changes his mind halfway.
///
/// He pays for a thing what it sells for, a unit 1, and so do his customers, so that `Worth` never changes. He doesn't walk
/// but is simply there.
class Shopkeeper
{
public:
    explicit Shopkeeper(TestWorld& world); ///< cashiers serve for him

    static constexpr float kFortune = 5000;
    static void OpenUp(); ///< once for a store: gives him a trolley and his fortune
    void Step(); ///< one deed, with the frames that it takes
    static float Worth();

    std::function<void()> afterEachFrame = [] {};
    std::map<std::string, int> done; ///< how often each deed succeeded

private:
    void WithEmptyHands();
    void WithGoods();
    void WithFixture();
    void WithTrolley();
    void Throw();
    void Buy();
    void SellOff(ProductBox* box);
    void LetACustomerIn();
    void Take(Interactable* thing, const char* deed);

    bool AimAt(Interactable* thing);
    void StandInTheStore();
    void Wait(float longest);

    TestWorld& _world;
};
}
