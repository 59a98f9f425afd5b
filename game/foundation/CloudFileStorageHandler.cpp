/*
 * Holds back the signal to load until one wait, created together with the object, is over. Waking
 * and later calls of ProceedToMainApp go the same way through RaiseStartSignal and await that same
 * task, so a call after it has finished isn't held up for another half second.
 */
#include "game/foundation/CloudFileStorageHandler.h"
#include "engine/core/NotBuilt.h"

namespace Marrowby
{
namespace
{
Engine::Task<> LetOthersWake()
{
    co_await Engine::Milliseconds(500);
}
}

CloudFileStorageHandler::CloudFileStorageHandler() : _wait(LetOthersWake()) {}

void CloudFileStorageHandler::OnAwake()
{
    NOT_BUILT("the sign-in at the start");
    ProceedToMainApp();
}

void CloudFileStorageHandler::ProceedToMainApp()
{
    Engine::Log::Info("Proceeding to main app...");
    RaiseStartSignal(this);
}

// Static and given a reference instead of using this, because a reload of the scene may destroy
// the manager during the wait.
Engine::Task<> CloudFileStorageHandler::RaiseStartSignal(Engine::Ref<CloudFileStorageHandler> self)
{
    // A copy of the task, so that the wait doesn't depend on a member of an object that may be
    // gone.
    const Engine::Task<> wait = self->_wait;
    co_await wait;
    if (self) self->OnCloudConnectionStatusUpdated.Raise();
}

Engine::Task<std::optional<std::string>> CloudFileStorageHandler::DownloadUserFileAsync(FileType type)
{
    NOT_BUILT("the cloud copy of the saves");
    co_return std::nullopt;
}

Engine::Task<> CloudFileStorageHandler::UploadUserFileAsync(FileType type)
{
    NOT_BUILT("the cloud copy of the saves");
    co_return;
}

Engine::Task<> CloudFileStorageHandler::UploadUserPrefsJsonStringAsync()
{
    NOT_BUILT("the cloud copy of the saves");
    co_return;
}
}
