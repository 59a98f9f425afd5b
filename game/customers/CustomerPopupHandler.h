#pragma once
#include "engine/objects/Component.h"
#include "game/foundation/types/CustomerTypes.h"
#include <string>
#include <vector>

namespace Marrowby
{
class CustomerBase;
class ReactionBubble;
class ThoughtBubble;

ENGINE_ENUM(CustomerPopupEmojiType,
            Angry, Confused, Disappointed, Panic, Sad, Unclean, Sleeping_Male, Sleeping_Female, Calling_Male, Calling_Female, Stuck);

/// The bubble over a customer's head: a face, the time left, the missing product and a remark. While there is none, customers
/// near the player show what they are looking for and what they like. Sits on the customer's object.
class CustomerPopupHandler : public Engine::Component
{
public:
    /// A complaint, which leaves the customer unsatisfied. False when it has already reacted during this visit; callers set `isReacted`.
    bool ShowPopUp(CustomerPopupType popupType, float timer, bool ignorePrevReact = false, bool keepCustomerSatisfied = false);
    /// The same, but it closes when the time is up, whatever the customer is doing by then.
    bool ShowAndHidePopup(CustomerPopupType popupType, float timer, bool ignorePrevReact = false, bool keepCustomerSatisfied = false);
    void ShowSimplePopup(CustomerPopupType popupType); ///< just a face
    void HidePopup();
    bool IsComplaining() const;
    void ShowLiking(); ///< for the unit that it has just taken

protected:
    void Awake() override;
    void LateUpdate() override;
    void OnDisable() override;

private:
    Engine::Routine React(CustomerPopupType popupType, float timer);
    std::vector<std::string> Thought() const;

    CustomerBase* _customer = nullptr;
    Engine::Ref<ReactionBubble> _bubble;
    Engine::Ref<ThoughtBubble> _thought;
    Engine::RoutineHandle _reaction;
    double _likingEnds = 0;
};
}
