#pragma once
#include <chrono>
#include <filesystem>

namespace Engine
{
/// The folder with everything that outlives the program: preferences (Preferences.h) and save files (SaveFile.h).
///
/// Changes are gathered for up to a second and then saved as one moment, on another thread. Whenever the program is killed or the
/// power fails, the next start finds everything as it was at the end of some frame. Reads see every change at once.
namespace Storage
{
/// Uses that folder from now on and reads its preferences; waits up to `patience` for another copy of the game to leave it. A folder that
/// can't be written is still read: one line says so, and the game goes on in memory.
void Open(const std::filesystem::path& folder, std::chrono::milliseconds patience = std::chrono::seconds(5));
/// Forgets everything and stays in memory, as at the start of the program. This is how tests begin.
void OpenInMemory();
bool IsOnDisk();
bool HasFailed(); ///< something can't be saved, for now or for good: the player should know
/// Changes from now on are lost when the program ends: the folder keeps what it has.
void StopSaving();
const std::filesystem::path& Folder(); ///< empty in memory

/// The worst damage that Open found in the preferences, and that owners found in their files.
enum class Damage : uint8_t { None, Restored, Lost };
void ReportDamage(Damage damage);
Damage TakeDamage(); ///< reported once, to whoever tells the player

/// Requests a save at the end of this frame instead of gathering more changes.
void Flush();

/// Called by the application at the end of each frame: begins to save when it is time.
void EndFrame();
/// Saves now and waits for it. Never inside a frame, whose changes belong together.
void Commit();
/// Commits and leaves tidy files: the program may end soon.
void CommitAndTidy();
/// Asks the owners of changed files for their content before they go. False when one of them holds the moment back.
bool CollectFiles();

/// Where this player's data belongs: `$XDG_DATA_HOME/marrowby`, else `~/.local/share/marrowby`.
std::filesystem::path UserFolder();
}
}
