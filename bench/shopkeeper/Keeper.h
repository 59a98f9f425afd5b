#pragma once
#include "bench/shopkeeper/Options.h"
#include "engine/core/Ref.h"
#include "game/foundation/types/ShopPanelType.h"
#include "game/ordering/OrderData.h"
#include "tests/customers/till/Server.h"

namespace Marrowby
{
class Auditor;
class Box;
class Interactable;
class Shelf;

/// The moves that chores are made of. He may read anything, but changes the game only with feet, eyes, keys and buttons.
///
/// A move that fails throws, which ends the chore.
class Keeper
{
public:
    Keeper(TestWorld& world, const Options& options, Auditor& auditor);

    [[noreturn]] static void Stumble(std::string_view over);
    void Await(std::string_view what, const std::function<bool()>& condition, double longest = 3);
    void Press(Engine::Key key);
    void Tap(std::string_view button, const Engine::Component* within = nullptr); ///< waits a little for it
    static bool CanTap(std::string_view button);
    bool AsksForAds() const { return _asksForAds; }
    bool TryAd(std::string_view button); ///< false when he wants none, or none is on offer

    void LeaveTill(); ///< if he stands behind one
    void WalkTo(const glm::vec3& place);
    void AimAt(Interactable& thing);              ///< walks there
    void Face(Interactable& thing, Shelf& shelf); ///< the shelf itself or something on it, from in front of its rack
    void Take(Box& box);
    void Bin();        ///< what he holds, where that pays
    void ThrowAside(); ///< what he holds, onto the pavement and out of everybody's way
    static Interactable* InHands();
    template <class T> static T* Holds() { return dynamic_cast<T*>(InHands()); }

    static bool MayShop(); ///< the tutorial leads him through his first order
    void UseLaptop();
    void OpenComputer(ShopPanelType tab);
    void CloseComputer();
    void Pay(std::string_view button, float price); ///< presses it, and checks that it cost exactly that
    void Order(const OrderItem& line);              ///< the whole visit to the computer
    bool CanSpare(float price) const;               ///< and still buy goods

    TestWorld& world;
    const Habit& habit;
    Auditor& auditor;
    Server server;
    const bool takesOffers;

private:
    void KeepLookingAt(Engine::Ref<Interactable> thing);

    const bool _asksForAds;
};
}
