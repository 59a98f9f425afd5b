#pragma once
#include <chrono>
#include <filesystem>

namespace Engine
{
/// The folder with everything that outlives the program: preferences (Preferences.h) and save files (SaveFile.h).
///
/// Changes are gathered for up to a second and then saved as one moment, on another thread. Whenever the program is killed or the
/// power fails, the next start finds all as it was at the end of one frame. Reads see every change at once.
namespace Storage
{
/// Uses that folder from now on and reads its preferences; waits so long for another copy of the game to leave it. What can't be
/// written is still read: one line says so and the game goes on in memory.
void Open(const std::filesystem::path& folder, std::chrono::milliseconds patience = std::chrono::seconds(5));
/// Forgets everything and stays in memory, as at the start of the program. Tests begin so.
void OpenInMemory();
bool IsOnDisk();
bool HasFailed(); ///< something can't be saved, for now or for good: the player should know
/// What changes from now on goes with the program: the folder keeps what it has.
void StopSaving();
const std::filesystem::path& Folder(); ///< empty in memory

/// What Open found of the preferences, and their owners of the files. The worst counts.
enum class Damage : uint8_t { None, Restored, Lost };
void ReportDamage(Damage damage);
Damage TakeDamage(); ///< answers it once, for who tells the player

/// Asks that the moment is saved at the end of this frame, without gathering more.
void Flush();

/// Called by the application at the end of each frame: begins to save when it is time.
void EndFrame();
/// Saves now and waits for it. Never inside a frame, whose changes belong together.
void Commit();
/// Commits and leaves tidy files: the program may end soon.
void CommitAndTidy();
/// Asks the owners of changed files for their content, before they go. False when one of them holds the moment back.
bool CollectFiles();

/// Where this player's data belongs: `$XDG_DATA_HOME/marrowby`, else `~/.local/share/marrowby`.
std::filesystem::path UserFolder();
}
}
