/*
 * Ties the trash file to the two lists of dirt: they are filled from it once, and each change they
 * report marks it as changed. The text is built from the lists as they stand when GetTrashJsonData
 * is called, so no copy is kept here.
 */
#include "game/services/cleaning/TrashFileManager.h"
#include "engine/core/Log.h"
#include "engine/storage/Storage.h"
#include "game/foundation/StaticDataManager.h"
#include "game/services/cleaning/TrashManager.h"

namespace Marrowby
{
void TrashFileManager::Start()
{
    TrashManager& cleaning = TrashManager::Get();
    cleaning.litterEmitter.TrashAddOrRemoved.Add(this, &TrashFileManager::SaveFileLocally);
    cleaning.spillageEmitter.TrashAddOrRemoved.Add(this, &TrashFileManager::SaveFileLocally);
    StartRoutine(LoadFileLocally());
}

Engine::Routine TrashFileManager::LoadFileLocally()
{
    // PopulateSpillages needs the rules to know whether spills are on, and the racks to tie them
    // to.
    co_await Engine::Until([] { return StaticDataManager::AllDataLoaded() && TrashManager::Get().cleaningGameplayAbTest; });
    if (const std::optional<std::string> text = Engine::SaveFile::Read(kTrashFile))
    {
        const TrashFileData data = DecodeTrashData(*text);
        TrashManager::Get().litterEmitter.PopulateLitters(data._litterFileData);
        TrashManager::Get().spillageEmitter.PopulateSpillages(data._spillageFileData);
    }
    // Set even when there was no file to read, or a first game would never be saved.
    _isRestored = true;
}

void TrashFileManager::SaveFileLocally()
{
    if (_isRestored) _file.MarkChanged();
}

std::string TrashFileManager::GetTrashJsonData()
{
    const TrashManager& cleaning = TrashManager::Get();
    Engine::Log::Info("Trash Data saved to: {}", (Engine::Storage::Folder() / kTrashFile).string());
    return EncodeTrashData({cleaning.litterEmitter.SaveLitters(), cleaning.spillageEmitter.SaveSpillage()});
}
}
