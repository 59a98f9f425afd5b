/*
 * Shows one advertisement over the whole screen and counts its time down. The constructor builds
 * the page, the countdown and a hidden question about leaving; Animate then moves the picture and
 * takes time off until End shows the close button and calls the earned action. The close button
 * leads to AskToLeave, which opens the question while time is left and otherwise goes straight to
 * Leave. Leave takes the screen down and calls the closed action, so a player who leaves early
 * causes closed without earned.
 */
#include "engine/services/AdScreen.h"
#include "engine/services/AdProducts.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Parts.h"

namespace Engine
{
namespace
{
constexpr int kOverEverything = 100;

Node Ground(const Colour& colour)
{
    auto ground = std::make_unique<Image>();
    ground->SetSize({kFill, kFill});
    ground->SetLook(Surface::Poster);
    ground->SetColour(colour);
    // Touches beside the buttons end here instead of reaching what lies below.
    ground->SetCatchesTouches(true);
    return ground;
}
}

AdScreen::AdScreen(bool isRewarded, float length, Action earned, Action closed)
    : Canvas(kOverEverything), _isRewarded(isRewarded), _left(length), _earned(std::move(earned)), _closed(std::move(closed))
{
    // The application is paused under an advertisement, and the countdown has to run all the same.
    SetWorksWhilePaused(true);
    const AdProduct& product = NextAdProduct();
    Put(Overlay{.look = Surface::Veil, .width = kFill, .height = kFill}); // the store below needs no fine drawing
    Put(Ground(product.colour));
    auto safe = std::make_unique<SafeArea>();
    safe->Put(Row{.width = kFill, .height = kFill, .gap = 50}(Picture(product), Praise(product)));
    safe->Put(At{kTopLeft}(Row{.look = Surface::Pill, .height = 64, .padX = 26}(
        Label{.term = "Advertisement", .role = TextRole::HudSmall})));
    safe->Put(At{kTopRight}(Controls()));
    Put(std::move(safe));
    Put(Overlay{.look = Surface::Shade, .width = kFill, .height = kFill, .shown = false, .as = &_question}(
        Card{.title = "AdLeaveTitle", .icon = "🎁", .width = 980}(
            Label{.term = "AdLeaveText", .wrap = true},
            Row{.gap = 24}(
                PushButton{.term = "AdLeave", .press = {this, &AdScreen::Leave}, .look = Surface::Danger},
                PushButton{.term = "AdKeepWatching", .press = {this, &AdScreen::KeepWatching}, .leaves = true}))));
    ShowSecondsLeft();
}

Node AdScreen::Picture(const AdProduct& product)
{
    const auto glow = [](float size) { return Column{.look = Surface::Glow, .width = size, .height = size}; };
    // Only the icon is inside _picture, so it sways while the glows behind it stay still.
    return Overlay{}(glow(560), glow(450), Column{.as = &_picture}(Icon{.icon = product.icon, .size = 320}));
}

Node AdScreen::Praise(const AdProduct& product) const
{
    return Column{.look = Surface::Card, .width = 740, .gap = 24, .padX = 52, .padY = 52, .align = Align::Stretch}(
        Label{.term = product.name, .role = TextRole::FigureBig, .align = Align::Start},
        Label{.term = product.promise, .align = Align::Start, .wrap = true},
        Space{4},
        Each(product.reasons, [](const AdProduct::Reason& reason) {
            return Row{.look = Surface::Well, .height = 96, .gap = 22, .padX = 26, .pack = Align::Start}(
                Icon{.icon = reason.icon, .size = 62}, Label{.term = reason.text, .align = Align::Start}); }));
}

Node AdScreen::Controls()
{
    return Row{.gap = 20}(
        Row{.look = Surface::Pill, .height = 88, .gap = 14, .padX = 30}(
            Icon{.icon = _isRewarded ? "🎁" : "⏳", .size = 50}, Label{.term = "", .role = TextRole::Hud, .as = &_countdown}),
        PushButton{.term = "", .press = {this, &AdScreen::AskToLeave}, .look = Surface::Pill, .icon = "cross", .width = 88, .height = 88,
                   .name = "CloseAd", .leaves = true, .shown = _isRewarded, .as = &_close});
}

void AdScreen::OnActiveChanged()
{
    Canvas::OnActiveChanged();
    // This also runs when Leave hides the screen. Only showing it may tell the press guard that a
    // panel opened, as Leave itself reports the closing.
    if (!IsActiveInHierarchy()) return;
    StartMotion();
    Interface::Current().pressGuard.PanelOpened(*this);
}

bool AdScreen::Animate(float seconds)
{
    constexpr float kBobHeight = 16, kBobSpeed = 2.2f, kTilt = 4;
    _time += seconds;
    _picture->SetOffset({0, kBobHeight * std::sin(_time * kBobSpeed)});
    // Tilts at 0.7 of the bobbing speed, about 4.1 seconds a swing against 2.9, so the movement
    // doesn't look like a short loop.
    _picture->SetLocalEuler({0, 0, kTilt * std::sin(_time * kBobSpeed * 0.7f)});
    // Time stands still while the question is open. Once it has run out this is skipped, which
    // keeps End from being called again.
    if (_left > 0 && !_question->IsActive())
    {
        _left -= seconds;
        if (_left > 0) ShowSecondsLeft();
        else End();
    }
    return true;
}

void AdScreen::ShowSecondsLeft()
{
    _countdown->SetTerm(_isRewarded ? "AdEarnsIn" : "AdClosesIn");
    // Rounded up: 4.2 seconds left show as 5, and the last second shows 1 rather than 0.
    _countdown->SetParameter("VALUE", std::to_string(int(std::ceil(_left))));
}

void AdScreen::End()
{
    _close->SetActive(true);
    if (_isRewarded) _countdown->SetTerm("AdEarned");
    else _countdown->ParentWidget()->SetActive(false);
    // Called for both kinds of advertisement; _isRewarded only decides what the player sees here.
    _earned();
}

void AdScreen::AskToLeave()
{
    // Only a rewarded one can get to the question, since the close button of the others stays
    // hidden until the time is up.
    if (_left > 0) _question->SetActive(true);
    else Leave();
}

void AdScreen::KeepWatching() { _question->SetActive(false); }

void AdScreen::Leave()
{
    // Copied first, because the screen and its members may be gone after Destroy. The call comes
    // last, when the press guard and the screen are already done with.
    const Action closed = _closed;
    Interface::Current().pressGuard.PanelClosed();
    SetActive(false);
    Destroy();
    closed();
}
}
