#pragma once
#include "game/customers/till/TillKeys.h"
#include "game/foundation/types/CustomerTypes.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
class PlayerCashCounter;

ENGINE_ENUM(PlaysBy, Keys, Mouse, Thumb);

/// Serves at a till as a player does: reads its screen, and presses with keys, mouse or thumb.
class Server
{
public:
    explicit Server(TestWorld& world, PlaysBy hands = PlaysBy::Keys) : hands(hands), _world(world) {}

    static PlayerCashCounter& Till(); ///< the one behind which the player stands, otherwise the first
    static std::string OnScreen(std::string_view name); ///< the value below the name that begins like this; empty without one
    static int CentsOnScreen(std::string_view name);

    void StepBehindTheTill(const PlayerCashCounter& till = Till()); ///< walks there
    void Leave();
    bool WaitForGoods(double longest = 60); ///< until they lie on the belt
    void ScanOne();
    void ScanAll();
    PaymentMethods TakePayment();
    void Press(CurrencyPanelButtonType button);
    void Press(PosKeyType key);
    void CountOut(int cents);
    void Type(std::string_view amount);
    void Judge(bool accepts);
    static bool LooksValid(); ///< the coupon that is held up, by what is printed on it

    struct Sale { PaymentMethods method; int cents; bool hadCoupon; };
    /// Without a mistake, from the goods on the belt until the customer goes.
    Sale Serve();

    PlaysBy hands;
    double hesitation = 0; ///< seconds before each press

private:
    void PressAt(const glm::vec2& place);
    void PressOn(const Engine::Object& thing);
    void PressButton(std::string_view name, Engine::Key key);

    TestWorld& _world;
};
}
