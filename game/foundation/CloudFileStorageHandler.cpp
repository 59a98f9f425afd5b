#include "game/foundation/CloudFileStorageHandler.h"
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
void CloudFileStorageHandler::OnAwake()
{
    constexpr double kStartSignalAfter = 0.5; // seconds
    Delay("ProceedToMainApp", kStartSignalAfter, [this] { OnCloudConnectionStatusUpdated.Raise(); });
}

Engine::Task<std::optional<std::string>> CloudFileStorageHandler::DownloadUserFileAsync(FileType type)
{
    NOT_BUILT("the cloud copy of the saves");
    co_return std::nullopt;
}

Engine::Task<> CloudFileStorageHandler::UploadUserPrefsJsonStringAsync()
{
    NOT_BUILT("the cloud copy of the saves");
    co_return;
}
}
