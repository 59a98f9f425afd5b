/*
 * Builds the kitten and his speech bubble once in Layout and then only changes and animates them.
 * Say and Warn both end in Show, which clears what a running Hide or an earlier Fold left behind,
 * sets the colours and lets him and the bubble grow. Update picks his face from the times that
 * Show and Cheer note down. Layout has to come first, since the other methods use the references
 * it fills without checking them. Fading works on the whole and hushing on the bubble alone, so
 * each has its own flag.
 */
#include "game/kit/tutorial/AssistantView.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/kit/FillBar.h"
#include "game/models/people/InFrontOfPeople.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kFace = 190, kText = 470, kWell = 92, kProgress = 440;
constexpr float kBubbleGap = 22, kBubblePad = 26, kToFace = 26;
constexpr float kCrowdedScale = 0.8f, kNarrowestText = 260;
constexpr float kIn = 0.3f, kOut = 0.15f; // seconds
// How long he talks after a line, how long each mouth position lasts, then a blink and the closed
// eyes of a cheer, in seconds.
constexpr double kTalks = 1.3, kMouth = 0.13, kBlink = 0.14, kCheers = 0.9;
}

Node AssistantView::Layout()
{
    // The node is moved into the bubble further down, so the reference to its bar is taken while
    // the node is still at hand.
    Node taskbar = Made<FillBar>();
    _taskbar = taskbar->Get<FillBar>();
    Node bubble = Overlay{.as = &_bubble}(
        Row{.look = Surface::Speech, .gap = kBubbleGap, .padX = kBubblePad, .padY = 20}(
            Overlay{.look = Surface::Well, .width = kWell, .height = kWell, .as = &_well}(
                Icon{.icon = "", .size = 66, .as = &_icon},
                Column{.look = Surface::FillGood, .width = kWell, .height = kWell, .shown = false, .as = &_tick}(
                    Icon{.icon = "tick", .size = 62})),
            Column{.width = kText, .gap = 12, .align = Align::Start, .as = &_words}(
                Label{.term = "", .align = Align::Start, .wrap = true, .as = &_text},
                std::move(taskbar))),
        At{kRight, {34, 0}}(Icon{.icon = "speech tail", .size = 44, .as = &_tail}));
    Node whole = At{kTopRight}(Row{.gap = kToFace, .shown = false, .as = &_whole}(
        std::move(bubble), Icon{.icon = "zadoz happy", .size = kFace, .as = &_face}));
    whole->SetTakesTouches(false); // he must not get in the way of looking around
    // Scaling in FitIntoRoom happens around this pivot, so his upper right corner stays put while
    // he gets smaller. The bubble's pivot makes it grow out of the side where he sits.
    whole->SetPivot(kTopRight);
    _bubble->SetPivot(kRight);
    _face->SetPivot({0.5f, 0.1f});
    for (Widget* part : {_bubble.Get(), static_cast<Widget*>(_face.Get())}) part->Add<InFrontOfPeople>();
    return whole;
}

void AssistantView::Say(const std::string& icon, const std::string& term, int target, int done)
{
    // The bar is switched before Show, because Show measures the column that contains it.
    WidgetOf(_taskbar.Get())->SetActive(target > 0);
    _taskbar->SetFillBar(float(target));
    SetProgress(done);
    Show(icon, term, false);
}

void AssistantView::Warn(const std::string& icon, const std::string& term)
{
    WidgetOf(_taskbar.Get())->SetActive(false);
    Show(icon, term, true);
    Tween::PunchRotation(_face.Get(), {0, 0, 8}, 0.7f, {.frequency = 5});
}

void AssistantView::Show(const std::string& icon, const std::string& term, bool isUrgent)
{
    // Read before the whole is switched on: only a kitten who was away starts from size 0, one who
    // is just leaving grows back from where he is.
    const bool wasShown = _whole->IsActive();
    _whole->SetActive(true);
    _isUrgent = isUrgent;
    _saidAt = Time::Now();
    _tick->SetActive(false);
    _icon->SetPicture(icon);
    _text->SetTerm(term);
    // Fold may have switched the text off. It must be on again before FitIntoRoom, which takes a
    // hidden text for a folded bubble.
    _text->SetActive(true);
    FitIntoRoom();
    _text->SetTint(isUrgent ? Tint::White : Tint::Default);
    static_cast<Widget*>(_bubble->Child(0))->SetLook(isUrgent ? Surface::SpeechUrgent : Surface::Speech);
    _tail->SetPicture(isUrgent ? "speech tail urgent" : "speech tail");
    if (!wasShown) _face->SetLocalScale(0);
    // Hide's face tween ends by switching the whole off, which would take the new line with it. A
    // jump or shake cut short leaves him displaced or tilted, hence the two resets below.
    Tween::StopAll(_face.Get()); // he may be leaving
    _face->SetOffset({0, 0});
    _face->SetLocalEuler({0, 0, 0});
    Tween::Scale(_face.Get(), 1, kIn, {.ease = Ease::OutBack});
    _bubble->SetLocalScale(0);
    Tween::StopAll(_bubble.Get());
    _bubble->SetAlpha(_isHushed ? 0 : 1); // it may have been on its way there
    Tween::Scale(_bubble.Get(), 1, kIn, {.delay = wasShown ? 0 : 0.2f, .ease = Ease::OutBack});
}

void AssistantView::SetFaded(bool isFaded)
{
    // A repeated call with the same value leaves a running fade alone instead of starting it
    // again.
    if (std::exchange(_isFaded, isFaded) == isFaded) return;
    Tween::StopAll(_whole.Get());
    Tween::Alpha(_whole.Get(), isFaded ? 0 : 1, kOut);
}

void AssistantView::SetHushed(bool isHushed)
{
    if (std::exchange(_isHushed, isHushed) != isHushed) Tween::Alpha(_bubble.Get(), isHushed ? 0 : 1, kOut);
}

bool AssistantView::Covers(const Rect& area) const
{
    return _whole->IsActiveInHierarchy() && !_isFaded && (area.Overlaps(Face()) || (!_isHushed && area.Overlaps(Words())));
}

void AssistantView::SetRoom(float width)
{
    if (std::exchange(_room, width) != width) FitIntoRoom();
}

/// First he gets smaller, then his lines get shorter, and finally the icon gives up its place to them.
void AssistantView::FitIntoRoom()
{
    // Around the words 268 units are taken and the icon needs 114, so full size needs 852. A room
    // of 600 would give 0.70, which is held at 0.8: inside are 750 - 268 = 482, and 368 remain for
    // the words beside the icon. A room of 480 leaves 332 inside and only 218 beside the icon,
    // less than 260, so the icon goes and the words get 332.
    constexpr float kAroundWords = kFace + kToFace + 2 * kBubblePad, kIcon = kWell + kBubbleGap;
    const float scale = std::clamp(_room / (kAroundWords + kIcon + kText), kCrowdedScale, 1.0f);
    const float inside = _room / scale - kAroundWords;
    const bool isFolded = !_text->IsActive(), hasIcon = isFolded || inside - kIcon >= kNarrowestText;
    const float words = std::clamp(hasIcon ? inside - kIcon : inside, kNarrowestText, kText);
    _whole->SetLocalScale(scale);
    _well->SetActive(hasIcon);
    WidgetOf(_taskbar.Get())->SetWidth(std::min(words, kProgress));
    // Measured at its natural width first; the bar, being part of the column, already has its
    // width by then.
    _words->SetWidth(kFit); // a few words get a small bubble
    if (isFolded || _words->Size().x <= words) return;
    const float balanced = Balanced(words);
    _words->SetWidth(balanced);
    WidgetOf(_taskbar.Get())->SetWidth(std::min(balanced, kProgress));
}

/// The narrowest width that doesn't add a line, so that no line is left with a single word.
float AssistantView::Balanced(float widest)
{
    // Narrows in steps of 20 as long as the height stays the same. From 368, if 308 is the first
    // width to add a line, the result is 328. Trying a width changes the column, so the caller has
    // to set the returned one again.
    constexpr float kStep = 20;
    const auto height = [this](float width) {
        _words->SetWidth(width);
        return _words->Size().y; };
    const float least = height(widest);
    float width = widest;
    while (width - kStep > kNarrowestText && height(width - kStep) <= least) width -= kStep;
    return width;
}

void AssistantView::SetValueTerm(const std::string& term) { _text->SetParameterTerm("VALUE", term); }
void AssistantView::SetProgress(int done) { _taskbar->UpdateFillValue(float(done)); }

void AssistantView::Fold()
{
    _text->SetActive(false);
    FitIntoRoom();
    // A new bubble needs up to 0.5 seconds, 0.2 of delay and 0.3 of growing, so after 0.6 the
    // punch can't disturb it.
    if (Time::Now() - _saidAt > 2 * kIn) Tween::PunchScale(_bubble.Get(), glm::vec3(-0.04f), 0.25f); // otherwise it is still growing
}

void AssistantView::Cheer()
{
    _cheeredAt = Time::Now();
    _taskbar->Complete();
    _tick->SetActive(true);
    _tick->SetLocalScale(0);
    Tween::Scale(_tick.Get(), 1, 0.25f, {.ease = Ease::OutBack});
    Tween::PunchScale(_bubble.Get(), glm::vec3(0.05f), 0.35f);
    Tween::Offset(_face.Get(), Axis::Y, 26, 0.14f, {.repeat = 4, .backAndForth = true}); // two jumps
}

void AssistantView::Hide()
{
    Tween::StopAll(_bubble.Get());
    Tween::Scale(_bubble.Get(), 0, kOut);
    // The face finishes last, after 0.25 seconds against 0.15 for the bubble, so the whole is
    // switched off at its end.
    Tween::Scale(_face.Get(), 0, kOut, {.delay = 0.1f}).Then([this] { _whole->SetActive(false); });
}

void AssistantView::Update()
{
    const double now = Time::Now();
    const char* face = "zadoz happy";
    // The first match wins: worry outranks a cheer, a cheer outranks talking, and idle blinks come
    // last.
    if (_isUrgent) face = "zadoz worried";
    else if (now - _cheeredAt < kCheers) face = "zadoz blink";
    else if (now - _saidAt < kTalks) face = int((now - _saidAt) / kMouth) % 2 == 0 ? "zadoz talk" : "zadoz happy";
    else if (now > _nextBlink)
    {
        face = "zadoz blink";
        // The squared sine lies between 0 and 1, so the next blink comes 2.5 to 4.5 seconds later
        // and the rhythm isn't even.
        if (now > _nextBlink + kBlink) _nextBlink = now + 2.5 + 2 * std::sin(now) * std::sin(now);
    }
    _face->SetPicture(face);
}
}
