/*
 * Turns SDL events into calls on the current Engine::Input. ReportInput sorts the events and hands
 * mouse buttons and fingers to helpers, which convert places to canvas units with y growing
 * upwards. FollowInputWishes works the other way: it brings SDL's mouse mode and text input in
 * line with what the game wants now. Fingers keep their small numbers in a table from one event to
 * the next, until they are lifted.
 */
#include "backend/ui/InputEvents.h"
#include "engine/input/Input.h"
#include "engine/text/Texts.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <unordered_map>

namespace Backend
{
using Engine::Input;
using Engine::Key;

namespace
{
/// Keys are known by their position: W A S D lie together in every country.
Key KeyOf(SDL_Scancode code)
{
    // These ranges need Key to list letters, the digits 1 to 9 and the F keys without gaps, as SDL
    // does: the scancode of C is 2 past that of A, so it gives Key::A + 2. SDL puts 0 after 9, on
    // the keypad too, which is why both zeros stand in the table below.
    if (code >= SDL_SCANCODE_A && code <= SDL_SCANCODE_Z) return Key(int(Key::A) + code - SDL_SCANCODE_A);
    if (code >= SDL_SCANCODE_1 && code <= SDL_SCANCODE_9) return Key(int(Key::Digit1) + code - SDL_SCANCODE_1);
    if (code >= SDL_SCANCODE_KP_1 && code <= SDL_SCANCODE_KP_9) return Key(int(Key::Digit1) + code - SDL_SCANCODE_KP_1);
    if (code >= SDL_SCANCODE_F1 && code <= SDL_SCANCODE_F12) return Key(int(Key::F1) + code - SDL_SCANCODE_F1);
    static const std::unordered_map<int, Key> others{
        {SDL_SCANCODE_0, Key::Digit0}, {SDL_SCANCODE_LEFT, Key::Left}, {SDL_SCANCODE_RIGHT, Key::Right}, {SDL_SCANCODE_UP, Key::Up},
        {SDL_SCANCODE_DOWN, Key::Down}, {SDL_SCANCODE_HOME, Key::Home}, {SDL_SCANCODE_END, Key::End}, {SDL_SCANCODE_PAGEUP, Key::PageUp},
        {SDL_SCANCODE_PAGEDOWN, Key::PageDown}, {SDL_SCANCODE_SPACE, Key::Space}, {SDL_SCANCODE_RETURN, Key::Enter},
        {SDL_SCANCODE_KP_ENTER, Key::Enter}, {SDL_SCANCODE_ESCAPE, Key::Escape}, {SDL_SCANCODE_AC_BACK, Key::Escape},
        {SDL_SCANCODE_TAB, Key::Tab}, {SDL_SCANCODE_BACKSPACE, Key::Backspace}, {SDL_SCANCODE_DELETE, Key::Delete},
        {SDL_SCANCODE_LSHIFT, Key::Shift}, {SDL_SCANCODE_RSHIFT, Key::Shift}, {SDL_SCANCODE_LCTRL, Key::Control},
        {SDL_SCANCODE_RCTRL, Key::Control}, {SDL_SCANCODE_LALT, Key::Alt}, {SDL_SCANCODE_RALT, Key::Alt}, {SDL_SCANCODE_KP_0, Key::Digit0},
        {SDL_SCANCODE_PERIOD, Key::Point}, {SDL_SCANCODE_COMMA, Key::Point}, {SDL_SCANCODE_KP_PERIOD, Key::Point}};
    const auto found = others.find(code);
    return found == others.end() ? Key::None : found->second;
}

/// Window coordinates, which aren't pixels on every screen, to canvas units.
glm::vec2 ToCanvas(unsigned window, int x, int y)
{
    int width = 1, height = 1;
    SDL_GetWindowSize(SDL_GetWindowFromID(window), &width, &height);
    // SDL counts y down from the top, the canvas up from the bottom: in a window 600 high, y = 150
    // gives 450 / 600 = 0.75 of the canvas height. The max prevents a division by zero.
    return glm::vec2(x, height - y) / glm::vec2(std::max(width, 1), std::max(height, 1)) * Engine::Screen::Units();
}

void ReportMouseButton(const SDL_MouseButtonEvent& button)
{
    Input& input = Input::Current();
    const bool isDown = button.state == SDL_PRESSED;
    if (button.button == SDL_BUTTON_LEFT)
    {
        if (isDown) input.PointerDown(Engine::kMouse, ToCanvas(button.windowID, button.x, button.y));
        else input.PointerUp(Engine::kMouse);
        return;
    }
    const Key key = button.button == SDL_BUTTON_RIGHT ? Key::MouseRight : button.button == SDL_BUTTON_MIDDLE ? Key::MouseMiddle : Key::None;
    // Side buttons have no Key and end here.
    if (key == Key::None) return;
    if (isDown) input.Press(key);
    else input.Release(key);
}

void ReportFinger(const SDL_TouchFingerEvent& finger)
{
    // The device's numbers are large and arbitrary; the game's count from 0.
    static std::unordered_map<SDL_FingerID, int> ids;
    auto known = ids.find(finger.fingerId);
    if (known == ids.end())
    {
        // The smallest number not in use: with 0 and 2 on the screen, the next finger becomes 1.
        int free = 0;
        while (std::ranges::any_of(ids, [&](const auto& used) { return used.second == free; })) ++free;
        known = ids.emplace(finger.fingerId, free).first;
    }
    Input& input = Input::Current();
    // SDL gives fingers as shares of the window from 0 to 1, so its size isn't needed here.
    const glm::vec2 place = glm::vec2(finger.x, 1 - finger.y) * Engine::Screen::Units();
    if (finger.type == SDL_FINGERDOWN) return input.PointerDown(known->second, place);
    // A lifted finger is moved first, because PointerUp takes no place and must happen where the
    // finger left.
    input.PointerMove(known->second, place);
    if (finger.type != SDL_FINGERUP) return;
    input.PointerUp(known->second);
    // Frees the number for the next finger.
    ids.erase(known);
}
}

void ReportKeyCaps()
{
    std::string caps;
    for (char letter = 'A'; letter <= 'Z'; ++letter)
    {
        const SDL_Keycode typed = SDL_GetKeyFromScancode(SDL_Scancode(SDL_SCANCODE_A + letter - 'A'));
        // The string has one character for each position from A to Z. On a French keyboard the
        // position of Q types "a", so "A" stands there. What isn't printable ASCII falls back to
        // the English letter.
        caps += typed > ' ' && typed <= '~' ? char(SDL_toupper(typed)) : letter;
    }
    // Keyboards for other scripts also have the English letters on their caps.
    const bool isLatin = SDL_GetScancodeFromKey(SDLK_e) != SDL_SCANCODE_UNKNOWN;
    Engine::Texts::SetKeyCaps(isLatin ? caps : Engine::Texts::kEnglishCaps);
}

void ReportInput(const SDL_Event& event)
{
    Input& input = Input::Current();
    switch (event.type)
    {
    case SDL_KEYDOWN: input.Press(KeyOf(event.key.keysym.scancode)); break;
    case SDL_KEYUP: input.Release(KeyOf(event.key.keysym.scancode)); break;
    case SDL_KEYMAPCHANGED: ReportKeyCaps(); break;
    case SDL_TEXTINPUT: input.Type(event.text.text); break;
    case SDL_MOUSEMOTION:
        if (event.motion.which == SDL_TOUCH_MOUSEID) break; // the finger reports itself
        // The movement is turned over like the place, so that up is positive.
        input.MouseMove(ToCanvas(event.motion.windowID, event.motion.x, event.motion.y), {event.motion.xrel, -event.motion.yrel});
        break;
    case SDL_MOUSEBUTTONDOWN: case SDL_MOUSEBUTTONUP:
        if (event.button.which != SDL_TOUCH_MOUSEID) ReportMouseButton(event.button);
        break;
    case SDL_MOUSEWHEEL: input.TurnWheel(event.wheel.preciseY); break;
    case SDL_FINGERDOWN: case SDL_FINGERMOTION: case SDL_FINGERUP: ReportFinger(event.tfinger); break;
    case SDL_WINDOWEVENT:
        // Keys let go while another window has the focus aren't reported here, and would seem held
        // for ever.
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) input.ReleaseAll();
        break;
    default: break;
    }
}

void FollowInputWishes()
{
    const SDL_bool isLocked = Input::Current().IsMouseLocked() ? SDL_TRUE : SDL_FALSE;
    // This runs every frame, so SDL is called only when its state differs from the wish.
    if (SDL_GetRelativeMouseMode() != isLocked) SDL_SetRelativeMouseMode(isLocked);
    const bool isTyping = Engine::Interface::Current().Focus();
    if (isTyping && !SDL_IsTextInputActive()) SDL_StartTextInput();
    if (!isTyping && SDL_IsTextInputActive()) SDL_StopTextInput();
}
}
