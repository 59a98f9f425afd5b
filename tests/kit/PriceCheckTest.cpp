/*
 * Takes the player's energy away at each sight of the Tour and checks that the usable buttons
 * which ask for energy are drawn with an alpha below 1.
 */
#include "engine/text/Markup.h"
#include "engine/ui/Interface.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "tests/texts/Tour.h"

namespace Marrowby
{
namespace
{
bool AsksForEnergy(const Engine::Button& button)
{
    if (button.Look() != Engine::Surface::Energy || !button.Caption() || !button.IsInteractable()) return false;
    // A digit is what marks a price. It is looked for in the plain text, so that a digit inside
    // the markup doesn't count.
    return std::ranges::any_of(Engine::ReadMarkup(button.Caption()->Shown()).plain, [](char c) { return c >= '0' && c <= '9'; });
}
}

TEST(PriceCheckTest, EveryButtonThatAsksForEnergyIsPaleWhileThereIsNone)
{
    int seen = 0;
    Tour([&seen](const std::string& sight, TestWorld& world) {
        const int energy = Prefs::UserEnergy();
        Prefs::SetUserEnergy(0);
        world.Frame();
        for (const Engine::Widget* control : Engine::Interface::Current().ShownControls())
            if (const auto* button = dynamic_cast<const Engine::Button*>(control); button && AsksForEnergy(*button))
            {
                ++seen;
                EXPECT_LT(button->Alpha(), 1) << sight << ": " << button->name;
            }
        // Given back, so that the tour goes on with the energy it had.
        Prefs::SetUserEnergy(energy);
    }).Walk();
    // Without this the test would also pass if the tour met no such button.
    EXPECT_GT(seen, 20);
}
}
