#pragma once
#include "bench/shopkeeper/Diary.h"
#include "engine/core/Ref.h"
#include "game/ordering/OrderData.h"
#include <vector>

namespace Marrowby
{
class Box;

/// Follows the money and the deliveries from frame to frame, and notes in the diary what came, what went and what doesn't add up.
class Auditor
{
public:
    Auditor(Diary& diary, bool isVerbose);

    void AfterFrame();
    void Expect(const OrderItem& line);        ///< it was paid
    void ExpectWhatIsOnOrder();                ///< for orders that he hasn't chosen himself
    void ReportMissing(std::string_view what); ///< it was paid, and should be there by now
    void NotePurchase(std::string_view what);  ///< of something that lasts
    /// Compares the price or the bill that the player saw with what was booked.
    void Compare(std::string_view what, double shown, double booked);

private:
    void FollowCash();
    void FollowDeliveries();
    void Receive(const Box& box);

    Diary& _diary;
    const bool _isVerbose;
    float _cash, _booked;                 // after the last frame: the balance, and the sum of all bookings
    std::vector<OrderItem> _owed;         // one for each box
    std::vector<Engine::Ref<Box>> _boxes; // after the last frame
};
}
