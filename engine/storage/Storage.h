#pragma once
#include <filesystem>

namespace Engine
{
/// The folder with everything that outlives the program: preferences (Preferences.h) and save files (SaveFile.h).
///
/// What changes in a frame is saved at its end: first the files, then the preferences, each whole or not at all. So a program that
/// is killed may have given the goods and not yet taken the money, never the other way round. Reads see every change at once.
namespace Storage
{
/// Uses that folder from now on and reads its preferences. When it can't be written, one line says so and the game goes on in memory.
void Open(const std::filesystem::path& folder);
/// Forgets everything and stays in memory, as at the start of the program. Tests begin so.
void OpenInMemory();
bool IsOnDisk();
bool HasFailed(); ///< the folder can't be used, or is full: the player should know
/// What changes from now on goes with the program: the folder keeps what it has.
void StopSaving();
const std::filesystem::path& Folder(); ///< empty in memory

/// Asks that the end of this frame also withstands a power cut; without it, it withstands only the end of the program.
void Flush();

/// Called by the application at the end of each frame.
void Commit();
/// Commits and leaves tidy files: the program may end soon.
void CommitAndTidy();

/// Where this player's data belongs: `$XDG_DATA_HOME/marrowby`, else `~/.local/share/marrowby`.
std::filesystem::path UserFolder();
}
}
