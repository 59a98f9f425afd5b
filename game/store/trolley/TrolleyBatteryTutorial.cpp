/*
 * Leads the player step by step to a fresh battery in the trolley. Progress lives in the
 * preferences and is read back through GetStepType, so no copy of it is kept in memory. Store
 * events move it on through SetStep, which clears the old step's arrow and ghost, saves the new
 * step and then shows what belongs to it. An arrow goes up together with its alert, so a set
 * _arrow also means that there is an alert to hide.
 */
#include "game/store/trolley/TrolleyBatteryTutorial.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Theme.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/kit/world/ArrowAnimateObject.h"
#include "game/models/goods/TrolleyModel.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/trolley/BatteryConsumer.h"

namespace Marrowby
{
namespace
{
constexpr std::string_view kBegunKey = "BatteryTutorial", kStepKey = "TutorialStepKey";
constexpr float kPickArrowHeight = 2.5f;               // above the pavement
constexpr glm::vec3 kPlaceArrowAt{0, 0.78f, -0.06f}; // above the slot, in front of the handle

/// Points down.
Engine::Tree BuildGuideArrow(float length)
{
    // The shaft hangs down from the origin, so a longer arrow grows downwards from where it is
    // placed. Its bobbing grows with it: length 0.4 gives an amplitude of 0.08.
    const Solids unit{Turned(Glowing(Part(Shape::Cone, {0, -0.75f, 0}, {0.62f, 0.5f, 0.62f}, Engine::Theme::kGuide), 0.95f), {180, 0, 0}),
                      Glowing(Block({0, -0.27f, 0}, {0.24f, 0.54f, 0.24f}, 0.05f, Engine::Theme::kGuide), 0.8f)};
    Solids solids;
    Append(solids, unit, glm::vec3(0), glm::quat(1, 0, 0, 0), length);
    Engine::Tree arrow = Thing("Arrow", WithoutShadow(std::move(solids)));
    arrow->Add<ArrowAnimateObject>()->yoyoAmplitude = length * 0.2f;
    return arrow;
}

void GuideTo(Engine::Object* target, LocalizationType words)
{
    AlertSystem& tutorial = AlertSystem::Get();
    tutorial.ShowUrgentZadozAlert(words);
    if (tutorial.screenArrowHandler) tutorial.screenArrowHandler->PointTowards(target, "🔋");
}
}

std::optional<TrolleyBatteryTutStep> TrolleyBatteryTutorial::GetStepType() const
{
    if (Engine::Preferences::GetInt(kBegunKey) != 1) return std::nullopt;
    return Prefs::Read(kStepKey, TrolleyBatteryTutStep::Shop);
}

void TrolleyBatteryTutorial::SetHand(TrolleyBatteryTutStep step, Engine::Object* hand)
{
    _hands.emplace_back(step, hand);
    // A hand may be registered at any step, so its visibility is settled at once.
    ShowHands();
}

void TrolleyBatteryTutorial::InitiateTutorial()
{
    // Has to come first: until this is 1, GetStepType gives nothing and the calls below would have
    // no step to work with.
    Engine::Preferences::SetInt(kBegunKey, 1);
    ShowHands();
    const std::vector<BatteryBox*> boxes = Engine::World::Current().FindAll<BatteryBox>();
    const auto full = std::ranges::find_if(boxes, &BatteryBox::ItemsAvailable);
    if (full == boxes.end()) return;
    // Skips the ordering steps when a filled box is already there. BatteryBoxDelivered ignores
    // boxes at any other step, so PickBattery must be set before it is called.
    if (GetStepType() < TrolleyBatteryTutStep::PickBattery) SetStep(TrolleyBatteryTutStep::PickBattery); // ordered ahead
    BatteryBoxDelivered(**full);
}

void TrolleyBatteryTutorial::CompleteStepVisual(TrolleyBatteryTutStep step)
{
    // An event for another step changes nothing, and Complete is excluded because no step follows
    // it.
    if (GetStepType() == step && step != TrolleyBatteryTutStep::Complete) SetStep(TrolleyBatteryTutStep(int(step) + 1));
}

void TrolleyBatteryTutorial::BatteryOrderVisualCompleted()
{
    // The order matters: from ServiceTab the first call leads to OrderBattery and the second to
    // PickBattery. From OrderBattery only the second one counts.
    CompleteStepVisual(TrolleyBatteryTutStep::ServiceTab);
    CompleteStepVisual(TrolleyBatteryTutStep::OrderBattery);
}

void TrolleyBatteryTutorial::BatteryBoxDelivered(Box& box)
{
    // While an arrow is up, further boxes don't move it.
    if (GetStepType() != TrolleyBatteryTutStep::PickBattery || _arrow) return;
    const glm::vec3& falling = box.Owner()->Position();
    _arrow = Place(*Owner(), BuildGuideArrow(1), {falling.x, kPickArrowHeight, falling.z});
    GuideTo(box.Owner(), LocalizationType::BatteryTutorial_1);
}

void TrolleyBatteryTutorial::BatteryInserted()
{
    if (GetStepType()) SetStep(TrolleyBatteryTutStep::Complete);
}

void TrolleyBatteryTutorial::SetStep(TrolleyBatteryTutStep step)
{
    // Must be checked before the loop below empties _arrow.
    if (_arrow)
    {
        AlertSystem& tutorial = AlertSystem::Get();
        tutorial.HideZadozAlert();
        if (tutorial.screenArrowHandler) tutorial.screenArrowHandler->PointTowards(nullptr);
    }
    for (auto* shown : {&_arrow, &_batteryShow}) if (*shown) std::exchange(*shown, nullptr)->Destroy();
    Prefs::Write(kStepKey, step);
    // Reads the step back from the preferences, hence after the write.
    ShowHands();
    if (step == TrolleyBatteryTutStep::PlaceBattery) SettingPlaceBattery();
}

void TrolleyBatteryTutorial::ShowHands() const
{
    const std::optional<TrolleyBatteryTutStep> current = GetStepType();
    // Before the tutorial has begun, current is empty and equals no step, so the hands are all
    // hidden.
    for (const auto& [step, hand] : _hands) if (hand) hand->SetActive(current == step);
}

void TrolleyBatteryTutorial::SettingPlaceBattery()
{
    const auto* slot = Engine::World::Current().Find<BatteryConsumer>();
    // Without a slot the step stays as saved, but gets no arrow or alert.
    if (!slot) return;
    _arrow = Place(*slot->Owner(), BuildGuideArrow(0.4f), kPlaceArrowAt);
    const Solid ghost = Block({0, TrolleyShape::kBatterySize.y / 2, 0}, TrolleyShape::kBatterySize, 0.022f, Colour(0x63E04A, 0.75f));
    _batteryShow = slot->Owner()->Attach(Thing("Where the battery goes", {Glowing(ghost, 1)}));
    GuideTo(_arrow.Get(), LocalizationType::BatteryTutorial_2);
}
}
