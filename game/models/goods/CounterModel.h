#pragma once
#include "game/foundation/types/FixtureTypes.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// A till. The cashier stands at its +x side, customers at its -x side; goods travel from +z to -z. Customers serve themselves at
/// `CashCounterType::Self`.
///
/// The objects "Belt", "Beam", "Screen", "Lamp" and "Bag" are separate, for rules to move and switch. A self checkout has no belt.
Engine::Tree BuildCashCounter(CashCounterType type, std::string number = "1", Colour colour = 0xF5712C);

constexpr float kCounterHeight = 0.88f;
/// Large items reach into each other. Each lies this much lower and farther back than the one before: sides in one plane would flicker.
constexpr float kItemsApart = 0.001f; // metres

/// The layout of a till with a cashier, relative to the counter. Everything is arranged for the eye at `kEye`.
namespace TillPlaces
{
constexpr glm::vec3 kEye{1.2f, 1.82f, 0.1f}, kEyeTurn{19, -90, 0}; ///< pitch and yaw in degrees
constexpr float kEyeField = 52; ///< vertical, in degrees; more on narrow screens
constexpr glm::vec3 kCustomer{-0.92f, 0, 0.06f}, kCashier{0.85f, 0, 0.05f};
constexpr float kQueueStep = 0.85f; ///< from one customer to the next, towards +z
constexpr glm::vec3 kBag{0.05f, kCounterHeight, -0.4f}, kScreen{0.06f, 1.5f, -0.565f};
// On the customers' shelf, which is high enough to be seen above the open drawer. Money is held out above the dish, where nothing stands in
// front of it.
constexpr float kShelfHeight = 1.03f;
constexpr glm::vec3 kTerminal{-0.27f, kShelfHeight + 0.085f, -0.04f}; ///< the card reader
constexpr glm::vec3 kDish{-0.28f, kShelfHeight + 0.03f, 0.185f};      ///< change is thrown into it
constexpr glm::vec3 kTipJar{-0.29f, kShelfHeight, -0.215f};
constexpr glm::vec3 kCardSlot = kTerminal + glm::vec3(-0.1f, 0.05f, 0), kCardTurn{-58, 90, 0}; ///< of a card in the reader
constexpr glm::vec3 kCustomersPurse{-0.66f, 1.02f, 0.06f}; ///< where change is put away
constexpr glm::vec3 kCouponInView{0.225f, -0.105f, 0.5f};    ///< relative to the eye: beside the customer's face
constexpr int kItemPoints = 12;

/// The bottom centre of an item on the belt: the first ones lie next to the scanner.
constexpr glm::vec3 ItemPoint(int index)
{
    const float apart = kItemsApart * float(index);
    return {0.22f - 0.155f * float(index % 4) - apart, kCounterHeight + 0.028f - apart, 0.45f + 0.2f * float(index / 4)};
}
/// The vertical field of view that shows the whole till on a screen of that aspect ratio.
float EyeField(float screenShape);
}

/// The same at a self checkout.
namespace SelfCheckoutPlaces
{
constexpr glm::vec3 kCustomer{-0.68f, 0, 0}, kBag{-0.04f, 0.62f, -0.56f};
constexpr glm::vec3 kTipJar{-0.235f, kCounterHeight + 0.025f, -0.285f}; ///< at the edge: the counter's collider must not hide it

constexpr glm::vec3 ItemPoint(int index)
{
    const float apart = kItemsApart * float(index);
    return {0.2f - 0.14f * float(index % 4) - apart, kCounterHeight + 0.03f - apart, 0.3f + 0.15f * float(index / 4)};
}
}

/// On the floor where somebody queues; the footprints point along +z.
Engine::Tree BuildQueueMarker(bool isFirst);

/// Shows a star for each level above the first, on the child "Stars" of a counter or of the laptop's table.
void ShowLevelStars(Engine::Object& furniture, int level);

constexpr glm::vec2 kTillScreen{0.48f, 0.36f}; // metres

/// Two rows on the screen of a counter, each with one to three values.
struct ScreenValue { std::string name, value; Colour colour = 0xFFFFFF; };
constexpr Colour kScreenGood = 0x9BF08A;
void ShowOnScreen(Engine::Object& counter, const std::vector<ScreenValue>& above, const std::vector<ScreenValue>& below);
}
