/*
 * Shows a customer's complaints in a bubble over its head and, while that bubble is closed, its
 * thoughts in a second one. A complaint runs as a routine that adds to the open bubble step by
 * step; HidePopup() ends the routine, the pending close and the bubble together, and each new
 * popup goes through it first. Thoughts are worked out anew in each LateUpdate() from the
 * customer's state and shopping data, so nothing has to announce a change.
 */
#include "game/customers/CustomerPopupHandler.h"
#include "engine/core/Assert.h"
#include "engine/core/Random.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/visual/Stage.h"
#include "game/customers/CustomerAnimationHandler.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/ItemType.h"
#include "game/models/people/ReactionBubble.h"
#include "game/models/people/ThoughtBubble.h"

namespace Marrowby
{
namespace
{
constexpr float kProductAfter = 2, kRemarkAfter = 5, kRemarkStays = 20, kLikingStays = 2.2f; // seconds
constexpr float kBubbleAbove = 1.62f, kThoughtAbove = 1.84f;                                 // metres: clear of the tallest

// Indexed by CustomerPopupEmojiType, so the order must follow that enum. The assertion below
// checks the number of entries, not their order.
constexpr const char* kPopupEmoji[] = {"😠", "😕", "😞", "😱", "😢", "🤢", "😴", "😴", "📞", "📞", "😵"};
static_assert(std::size(kPopupEmoji) == Engine::kCountOf<CustomerPopupEmojiType>);

// A row that stops after the emoji gets the default ring and no remarks.
struct PopupRule
{
    CustomerPopupType type;
    CustomerPopupEmojiType emoji;
    Colour ring = 0x4C8FD9;
    std::string_view remarks = {}; // start of their terms; a number follows
    int remarkCount = 0;
};

constexpr PopupRule kPopupRules[] = {
    {CustomerPopupType::ProductNotFound, CustomerPopupEmojiType::Angry, 0xE8443A, "ProductNotFound_", 10},
    {CustomerPopupType::UncleanedStore, CustomerPopupEmojiType::Unclean, 0xF5A623, "UncleanStore_", 7},
    {CustomerPopupType::Sleeping_Male, CustomerPopupEmojiType::Sleeping_Male},
    {CustomerPopupType::Sleeping_Female, CustomerPopupEmojiType::Sleeping_Female},
    {CustomerPopupType::Calling_Male, CustomerPopupEmojiType::Calling_Male},
    {CustomerPopupType::Calling_Female, CustomerPopupEmojiType::Calling_Female},
    {CustomerPopupType::Stuck, CustomerPopupEmojiType::Stuck, 0xE8443A},
    {CustomerPopupType::WaitingForCashCounter, CustomerPopupEmojiType::Angry, 0xF5A623, "WaitingForCashCounter_", 10},
};

// The search result is dereferenced directly, so each type that is passed in needs a row in the
// table.
const PopupRule& PopupRuleOf(CustomerPopupType type) { return *std::ranges::find(kPopupRules, type, &PopupRule::type); }

/// There are five reactions to a missing product.
CustomerPopupEmojiType DrawEmoji(CustomerPopupType type)
{
    if (type != CustomerPopupType::ProductNotFound) return PopupRuleOf(type).emoji;
    // The upper bound is exclusive: Sad is 4, so this draws 0 to 4, Angry to Sad.
    return CustomerPopupEmojiType(Engine::Random::Int(0, int(CustomerPopupEmojiType::Sad) + 1));
}
}

void CustomerPopupHandler::Awake()
{
    _customer = Get<CustomerBase>();
    _bubble = Place(*Owner(), std::make_unique<Engine::Object>("ReactionPopup"), {0, kBubbleAbove, 0})->Add<ReactionBubble>();
    _thought = Place(*Owner(), std::make_unique<Engine::Object>("Thought"), {0, kThoughtAbove, 0})->Add<ThoughtBubble>();
}

void CustomerPopupHandler::OnDisable() { CancelAllDelayed(); }

bool CustomerPopupHandler::ShowPopUp(CustomerPopupType popupType, float timer, bool ignorePrevReact, bool keepCustomerSatisfied)
{
    CustomerShoppingData& data = _customer->ShoppingData();
    // Refused before anything changes: the satisfaction and a bubble that is already open stay as
    // they are.
    if (data.isReacted && !ignorePrevReact) return false;
    if (!keepCustomerSatisfied) data.isSatisfied = false;
    HidePopup(); // the rest of an earlier one would interfere
    _reaction = StartRoutine(React(popupType, timer));
    return true;
}

bool CustomerPopupHandler::ShowAndHidePopup(CustomerPopupType popupType, float timer, bool ignorePrevReact, bool keepCustomerSatisfied)
{
    const bool isShown = ShowPopUp(popupType, timer, ignorePrevReact, keepCustomerSatisfied);
    // Must follow ShowPopUp(), whose HidePopup() cancels a delayed call of this name. That also
    // keeps the timer of an earlier popup from closing this one.
    if (isShown) Delay("HidePopup", timer, [this] { HidePopup(); });
    return isShown;
}

void CustomerPopupHandler::ShowSimplePopup(CustomerPopupType popupType)
{
    ENGINE_ASSERT(popupType != CustomerPopupType::WaitingForCashCounter, "waiting has no face of its own");
    HidePopup();
    _bubble->Open(kPopupEmoji[size_t(DrawEmoji(popupType))], PopupRuleOf(popupType).ring, 0);
    if (popupType == CustomerPopupType::Stuck) _bubble->KeepSmall(); // the machine's alarm above it is what calls from afar
}

void CustomerPopupHandler::HidePopup()
{
    CancelDelayed("HidePopup");
    _reaction.Stop();
    _bubble->Close();
}

bool CustomerPopupHandler::IsComplaining() const { return _bubble->IsOpen(); }

// Counted from the start: the face at 0 s, the missing product at 2 s, a remark at 5 s, and the
// remark gone at 25 s. The bubble itself stays open after that, unless its own timer or
// HidePopup() closes it.
Engine::Routine CustomerPopupHandler::React(CustomerPopupType popupType, float timer)
{
    const PopupRule& rule = PopupRuleOf(popupType);
    const CustomerPopupEmojiType emoji = DrawEmoji(popupType);
    // Noted before the first wait, because `itemToFound` can change or be reset during those two
    // seconds.
    const ItemType missing = popupType == CustomerPopupType::ProductNotFound ? _customer->ShoppingData().itemToFound : ItemType::None;
    _bubble->Open(kPopupEmoji[size_t(emoji)], rule.ring, popupType == CustomerPopupType::UncleanedStore ? 0 : timer);
    // The animation gets the same drawn number as the bubble, so that face and gesture match.
    if (popupType == CustomerPopupType::ProductNotFound)
        _customer->Animation().SwitchToAnimation(CustomerReactionType::ProductNoFound, int(emoji));
    else if (rule.remarkCount > 0) _customer->Figure().Express(PersonLook::Mood::Angry, kRemarkAfter);

    co_await Engine::Seconds(kProductAfter);
    if (missing != ItemType::None) _bubble->ShowProduct(ShopDataManager::Get().GetItemIcon(missing));
    if (rule.remarkCount == 0) co_return;
    co_await Engine::Seconds(kRemarkAfter - kProductAfter);
    // For an unclean store this gives "UncleanStore_0" to "UncleanStore_6", so the terms are
    // numbered from 0 and `remarkCount` must match how many there are.
    _bubble->ShowRemark(Engine::Term(fmt::format("{}{}", rule.remarks, Engine::Random::Int(0, rule.remarkCount))));
    co_await Engine::Seconds(kRemarkStays);
    _bubble->ShowRemark({});
}

void CustomerPopupHandler::ShowLiking()
{
    _likingEnds = Engine::Time::Now() + kLikingStays;
    // The smile lasts 1.1 s, half as long as the thought.
    _customer->Figure().Express(PersonLook::Mood::Happy, kLikingStays / 2);
}

std::vector<std::string> CustomerPopupHandler::Thought() const
{
    using enum CustomerStateType;
    const CustomerStateType state = _customer->StateType();
    if (_bubble->IsOpen() || (state != Browsing && state != Shopping && state != WaitingOnRack && state != WaitingForProduct)) return {};
    const CustomerShoppingData& data = _customer->ShoppingData();
    // The liking comes before the search, so a unit just taken hides the magnifying glass for 2.2
    // s. The last entry is the newest, as units are appended.
    if (Engine::Time::Now() < _likingEnds && !data.purchasedItems.empty())
        return {ShopDataManager::Get().GetItemIcon(data.purchasedItems.back().itemType), "😊"};
    if (data.itemToFound != ItemType::None && !data.isReacted) return {"🔍", ShopDataManager::Get().GetItemIcon(data.itemToFound)};
    return {};
}

void CustomerPopupHandler::LateUpdate()
{
    // An empty list is passed on too, which is how a thought that no longer holds is taken back.
    if (Engine::Stage::Current()) _thought->Show(Thought());
}
}
