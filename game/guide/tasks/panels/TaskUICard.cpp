/*
 * Draws one task as a card and rebuilds its whole content when the task's data changes. Show is
 * the place where that happens: it picks the background by state, then puts the picture, the words
 * and the foot on top. UpdateContent reaches it with fresh data, OnClaimed with a state it sets
 * itself. Layout must come first, since it creates the container that Show fills.
 */
#include "game/guide/tasks/panels/TaskUICard.h"
#include "engine/core/Numbers.h"
#include "engine/tween/Tween.h"
#include "game/foundation/Amounts.h"
#include "game/kit/Burst.h"

namespace Marrowby
{
using namespace Engine;

Node TaskUICard::Layout()
{
    Node content = Overlay{.width = _width, .height = kHeight, .as = &_cardContentRT};
    Show();
    return content;
}

void TaskUICard::UpdateContent(const TaskView& task)
{
    // The exchange stores the new view and returns the old one for comparison. An equal view
    // leaves the content alone, so running animations and a button being pressed survive the
    // update.
    if (std::exchange(_task, task) != task) Show();
}

void TaskUICard::OnClaimed()
{
    // Marked at once, ahead of the manager's next view; if that is otherwise equal, the card isn't
    // rebuilt again.
    _task.state = TaskState::Claimed;
    Show();
    _cardContentRT->SetLocalScale(0.82f);
    Tween::Scale(_cardContentRT.Get(), 1, 0.45f, {.ease = Ease::OutBack});
}

void TaskUICard::Show()
{
    const Surface look = _task.state == TaskState::Completed ? Surface::GiftReady
                         : _task.state == TaskState::Claimed ? Surface::GiftTaken
                                                             : Surface::Gift;
    _cardContentRT->Clear();
    _cardContentRT->Put(Column{.look = look, .width = kFill, .height = kFill});
    _cardContentRT->Put(At{kTop, {0, -20}}(Picture()));
    _cardContentRT->Put(At{kTop, {0, -218}}(Words()));
    _cardContentRT->Put(At{kBottom, {0, 16}}(Foot()));
}

Node TaskUICard::Picture() const
{
    constexpr float kRing = 190, kBeyondRing = 1.3f;
    Node picture = Overlay{.width = kRing, .height = kRing};
    if (_task.state == TaskState::Completed)
    {
        picture->Put(Rays(kRing, 0xFFFFFF))->SetLocalScale(kBeyondRing);
        picture->Put(Floating(Icon{.icon = _task.icon, .size = 136}));
        return picture;
    }
    // 3 of 12 closes a quarter of the ring. A task without a target has no ring, just as its foot
    // shows no count.
    if (_task.state == TaskState::InProgress && _task.target > 0)
        picture->Put(Dial{.size = kRing, .fill = _task.progress / _task.progressMaxValue});
    picture->Put(Icon{.icon = _task.icon, .size = 108});
    if (_task.state == TaskState::Claimed)
        picture->Put(At{kBottomRight, {-12, 12}}(
            Row{.look = Surface::FillGood, .width = 68, .height = 68}(Icon{.icon = "tick", .size = 42})));
    return picture;
}

Node TaskUICard::Words() const
{
    constexpr float kAboveFoot = 92;
    Ref<Text> description;
    Node words = Column{.width = _width - 24}(
        Label{.term = _task.name, .role = TextRole::Chip, .tint = _task.state == TaskState::Claimed ? Tint::Soft : Tint::Ink},
        Row{.height = kAboveFoot, .align = Align::Start}(
            Label{.term = _task.description, .role = TextRole::Small, .tint = _task.state == TaskState::Completed ? Tint::Ink : Tint::Soft,
                  .wrap = true, .value = NumberText::Grouped(_task.target), .as = &description}));
    if (!_task.subject.empty()) description->SetParameterTerm("VALUE2", _task.subject);
    return words;
}

Node TaskUICard::Foot()
{
    const TaskReward& reward = _task.reward;
    switch (_task.state)
    {
    case TaskState::Claimed: return Row{.height = 96}(Label{.term = "TaskDone", .role = TextRole::Price});
    case TaskState::InProgress: break;
    // This case stands last because it declares a variable: C++ doesn't allow a jump to a later
    // label past its initialisation.
    case TaskState::Completed:
        // A task without a reward can still be claimed, so its button says TaskDone instead of
        // staying blank.
        Node button = PushButton{.term = reward.Text().empty() ? "TaskDone" : reward.Text(), .press = [this] { _onClickedClaim(*this); },
                                 .icon = reward.Icon(), .width = _width - 34, .height = 96, .name = "ClaimTask", .as = &_claimBtn};
        Tween::Scale(button.get(), 1.05f, 0.5f, {.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true});
        return button;
    }
    // Partial progress is rounded down first, so 2.9 of 3 counts as 2 and the task doesn't look
    // finished too early.
    const std::string count = Amount(std::floor(_task.progress)) + " / " + Amount(_task.progressMaxValue);
    return Column{.width = _width - 24, .padY = 4}(
        Label{.term = count, .role = TextRole::Chip, .shown = _task.target > 0},
        Row{.gap = 8, .shown = !reward.Text().empty()}(
            Icon{.icon = reward.Icon(), .size = 40}, Label{.term = reward.Text(), .role = TextRole::Price}));
}
}
