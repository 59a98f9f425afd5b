#pragma once

/// Lets the program start itself anew.
namespace Engine::Relaunch
{
/// Quits as closing the window does, so everything is saved.
void Request();
bool TakeRequest(); ///< answers it once
/// For main(), when application and window are gone: the process becomes a new run with these arguments. Throws when it can't.
[[noreturn]] void Now(char** arguments);
}
