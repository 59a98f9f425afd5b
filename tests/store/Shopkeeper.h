#pragma once
#include "tests/store/Belongings.h"
#include "tests/world/TestWorld.h"
#include <map>

namespace Marrowby
{
class Interactable;
class ProductBox;

/// Runs the store without a plan: buys, unpacks, builds, moves, stocks, stores and sells, and changes his mind halfway.
///
/// He pays what a thing sells for, and 1 for a unit, and so do his customers, so that `Worth` never changes. He doesn't walk but is simply
/// there.
class Shopkeeper
{
public:
    explicit Shopkeeper(TestWorld& world); ///< cashiers serve for him

    static constexpr float kFortune = 5000;
    static void OpenUp(); ///< once for a store: gives him a trolley and his fortune
    static void SellEachUnitForOne(); ///< so that the takings count them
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
