#pragma once
#include "game/computer/StoreNameEditor.h"
#include "game/economy/StoreLooks.h"

namespace Marrowby
{
/// The pages of a screen for choosing looks: three with a card for each option, and one for the name. The screen gives them their headers
/// and decides what a card offers.
class LookPages
{
public:
    struct Heading { const char *term, *icon; };
    static constexpr Heading kHeadings[] = {{"LooksSign", "🪧"}, {"LooksOutside", "🏪"}, {"LooksInside", "🛋️"}, {"LooksName", "✏️"}};

    using SetupRule = std::function<CustomizationSetupType(const LookOption&, int selected)>;
    using Chosen = Engine::Call<int, CustomizationType>;

    std::vector<Engine::Node> Layout(StoreNameEditor::Visit visit); ///< a page for each heading
    /// Rebuilds the cards and shows the saved name.
    void Initialize(const SetupRule& setupOf, const Chosen& chosen);

private:
    Engine::Node Section(CustomizationType type);

    std::array<Engine::Ref<Engine::Widget>, Engine::kCountOf<CustomizationType>> _sections;
    Engine::Ref<StoreNameEditor> _nameEditor;
};

/// With the currency's sign.
std::string PriceTextOf(const LookOption& option);
Engine::Surface BuyButtonLookOf(const LookOption& option);
}
