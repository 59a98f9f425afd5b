#pragma once
#include "engine/objects/Component.h"
#include "engine/storage/SaveFile.h"
#include "game/services/cleaning/TrashFileData.h"

namespace Marrowby
{
/// Restores litter and spills once the store is set up, and saves them at each change. The file stays on the device.
class TrashFileManager : public Engine::Component
{
protected:
    void Start() override;

private:
    Engine::Routine LoadFileLocally();
    void SaveFileLocally();
    static std::string GetTrashJsonData();

    bool _isRestored = false; // until then, incomplete lists would overwrite the file
    Engine::SaveFile::Source _file{kTrashFile, GetTrashJsonData};
};
}
