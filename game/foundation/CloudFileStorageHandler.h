#pragma once
#include "engine/core/Event.h"
#include "engine/time/Task.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/FileType.h"
#include <optional>

namespace Marrowby
{
/// Copies a signed-in player's progress to another machine and back, and tells everybody when to load theirs.
class CloudFileStorageHandler : public AbstractSingleton<CloudFileStorageHandler>
{
public:
    CloudFileStorageHandler();

    /// Load now. Comes at least 0.5 s after the start, and again after a later sign-in: who loads once stops listening at the first.
    Engine::Event<> OnCloudConnectionStatusUpdated;
    /// Raises it once more, as soon as it may come.
    void ProceedToMainApp();

    bool IsConnected() const { return false; } ///< somebody is signed in
    Engine::Task<std::optional<std::string>> DownloadUserFileAsync(FileType type); ///< nothing when it failed
    Engine::Task<> UploadUserFileAsync(FileType type);
    Engine::Task<> UploadUserPrefsJsonStringAsync();

protected:
    void OnAwake() override;

private:
    static Engine::Task<> RaiseStartSignal(Engine::Ref<CloudFileStorageHandler> self);

    Engine::Task<> _wait; // until the signal may come
};
}
