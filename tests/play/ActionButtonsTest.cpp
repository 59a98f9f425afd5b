/*
 * Checks which action buttons a player could press as the held thing changes, and that they go and
 * come back with the gameplay controls. A case hands the panel a set of interaction properties,
 * then reads the pressable buttons back as one string, so a missing or an extra button both spoil
 * the comparison. SetUp has to start the interface before the panel can be taken from the hub.
 */
#include "engine/storage/Preferences.h"
#include "engine/ui/Tap.h"
#include "game/kit/ControlsPanelManager.h"
#include "game/play/ActionPanelManager.h"
#include "game/store/boxes/ProductBox.h"
#include "tests/kit/GameUi.h"

using namespace Marrowby;
using Kind = InteractionType;

namespace
{
struct ActionButtonsTest : testing::Test, GameUi
{
    ActionPanelManager* panel = nullptr;

    void SetUp() override
    {
        Begin();
        panel = hub->actionPanelManager.Get();
        // A picked box is in place before the first case, since the cases hand over only
        // properties and no object.
        InteractionSystem::Get().interactionPicked = Engine::World::Current().Create()->Add<ProductBox>(StorageType{}, Engine::Colour());
    }

    /// The names of the buttons that a player could press.
    std::string Shown() const
    {
        std::string shown;
        for (const char* name : {"Jump", "LeaveTrolley", "Open", "CloseBox", "Throw", "LeaveMop", "LeaveLitter", "SetDown", "PutBack", "Pack"})
        {
            // An empty reason means that a tap would go through. The order of the names in this
            // list fixes their order in the expected strings.
            if (Engine::WhyNotTap(panel, name).empty()) shown += shown.empty() ? name : std::string(" ") + name;
        }
        return shown;
    }
};
}

TEST_F(ActionButtonsTest, TheyFollowWhatIsHeld)
{
    // One after the other: some buttons stay as the one before left them.
    const struct { const char* what; InteractionProperties properties; const char* shown; } rows[] = {
        {"a rack in view, empty hands", {.canHighlight = true, .hasInteraction = true, .interactionType = Kind::Rack}, "Jump"},
        {"the first box, closed", {.isHolding = true, .isCloseable = true, .interactionType = Kind::Box}, "Jump Open Throw"},
        {"the same, open", {.isHolding = true, .isOpen = true, .isCloseable = true, .interactionType = Kind::Box}, "Jump CloseBox Throw"},
        {"an open one that can't be closed", {.isHolding = true, .isOpen = true, .interactionType = Kind::Box}, "Jump CloseBox Throw"},
        {"a picture for the wall", {.isHolding = true, .interactionType = Kind::WallDecor}, "Jump Pack"},
        {"a rack", {.isHolding = true, .interactionType = Kind::Rack}, "Jump"},
        {"the full trolley", {.isHolding = true, .trolleyHasBoxes = true, .interactionType = Kind::Trolley}, "Jump Throw"},
        {"its last box is off", {.isHolding = true, .interactionType = Kind::Trolley}, "Jump"},
        {"nothing", {}, "Jump"}};
    for (const auto& row : rows)
    {
        // The fourth row expects CloseBox without isCloseable, right after a row that showed it,
        // so moving rows about can change what they find.
        panel->OnInteractionInView(row.properties);
        EXPECT_EQ(Shown(), row.shown) << row.what;
    }
    // With this mark set, the same closed box as in the second row also gets SetDown and PutBack.
    Engine::Preferences::SetInt("FirstTimeBoxOpen", 1);
    panel->OnInteractionInView({.isHolding = true, .isCloseable = true, .interactionType = Kind::Box});
    EXPECT_EQ(Shown(), "Jump Open Throw SetDown PutBack");
    panel->OnInteractionInView({});
    // The empty properties have cleared the box's buttons, and the trolley's click then takes even
    // Jump away.
    panel->OnUITrolleyClickedAction(true);
    EXPECT_EQ(Shown(), "LeaveTrolley");
}

TEST_F(ActionButtonsTest, TheyHideWithTheControlsWhoseListenersHearOfItInTime)
{
    std::vector<std::string> heard;
    ControlsPanelManager& controls = *hub->controlsPanelManager;
    // Declared after the list and the reference that the listener uses, so it is destroyed before
    // them.
    const Engine::Subscription listening = controls.OnControlsStatusChange.Add([&](bool isActive) {
        heard.push_back(fmt::format("{} while {}", isActive, controls.gameplayPanel->TakesTouches() ? "shown" : "hidden")); });
    controls.ControlsStatusChange(false);
    // No time has passed yet: the buttons refuse at once, while the panel itself is only expected
    // to be inactive 0.35 seconds later.
    EXPECT_EQ(Shown(), "");
    app.Advance(0.35);
    EXPECT_FALSE(controls.gameplayPanel->IsActive());
    controls.ControlsStatusChange(true);
    app.Advance(0.1);
    EXPECT_EQ(Shown(), "Jump");
    // Listeners hear of hiding before the panel stops taking touches, and of showing once it takes
    // them again.
    EXPECT_THAT(heard, testing::ElementsAre("false while shown", "true while shown"));
}
