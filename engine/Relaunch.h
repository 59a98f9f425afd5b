#pragma once

/// Lets the program restart itself.
namespace Engine::Relaunch
{
/// Quits like closing the window does, so everything is saved.
void Request();
bool TakeRequest(); ///< true once after each request
/// For main(), when application and window are gone: the process becomes a new run with these arguments. Throws when it can't.
[[noreturn]] void Now(char** arguments);
}
