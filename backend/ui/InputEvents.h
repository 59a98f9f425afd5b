#pragma once

union SDL_Event;

namespace Backend
{
/// Tells Engine::Input what the window heard: keys, text, mouse and fingers.
void ReportInput(const SDL_Event& event);

/// Tells the texts what is printed on the keys, which are read by their position.
void ReportKeyCaps();

/// Once a frame: locks the mouse and opens a phone's keyboard as the game wishes.
void FollowInputWishes();
}
