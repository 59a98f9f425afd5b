#pragma once

union SDL_Event;

namespace Backend
{
/// Tells Engine::Input what the window heard: keys, text, mouse and fingers.
void ReportInput(const SDL_Event& event);

/// Tells the texts what stands on the keys, which are read by their place.
void ReportKeyCaps();

/// Once a frame: locks the mouse and opens the keyboard of a phone as the game wishes.
void FollowInputWishes();
}
