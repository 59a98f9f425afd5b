#pragma once
#include "engine/services/CloudFiles.h"
#include "engine/services/SignIn.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/Static.h"
#include "game/foundation/saves/FileType.h"

namespace Marrowby
{
struct PrefsSnapshotData;
enum class RestoreResult : uint8_t { Restored, NotReachable, NoCopy, Damaged, FromNewerGame };

/// Copies a signed-in player's progress to the cloud and back, and tells everybody when to load theirs.
///
/// By itself, the game replaces another device's copy only if that has less experience and wasn't sent by a newer version of the game.
/// Otherwise, or if the cloud can't be asked, it uploads nothing until the player says so. Every transfer is abandoned after 15 s; failures
/// are logged and change nothing.
class CloudFileStorageHandler : public AbstractSingleton<CloudFileStorageHandler>
{
public:
    CloudFileStorageHandler();

    /// Load now. Raised 0.5 s after the start or later, and again after a later sign-in: to load only once, stop listening at the first.
    Engine::Event<> OnCloudConnectionStatusUpdated;
    /// Raises it again, as soon as it may be raised.
    void ProceedToMainApp();

    // Signing in. A second provider is linked to the same account.
    bool IsConnected() const { return _isConnected; } ///< somebody is signed in
    const std::string& UserId() const { return _userId; }
    /// Ends after 17 s at the latest; a later answer still signs the player in.
    Engine::Task<Engine::SignInStatus> InitializeGamesPlatformSignInManually(Engine::SignIn::Manner manner);
    Engine::Task<Engine::SignInStatus> AuthenticateWithSocial();
    Engine::Task<Engine::SignInStatus> AuthenticateWithOAuth();
    Engine::Event<bool> OnUserSignInStatusChanged;
    static inline Static<bool> IsConnectThisSession; ///< while it is true, `UploadDataClicked(false)` does nothing; pressing save clears it

    // Nothing happens offline or signed out.
    Engine::Task<Engine::CloudFiles::Reply> DownloadUserFileAsync(FileType type);
    Engine::Task<bool> IsCopyFromNewerGame(); ///< this version must not load it then
    static std::string GeneratePrefsJsonString();

    // Collects what goes into a copy. Each owner fills in its own file or records.
    static inline Engine::Event<FileType, std::string&> onContentWanted;
    static inline Engine::Event<> onPrefsWanted; ///< to write what belongs in the preferences
    static inline Engine::Event<PrefsSnapshotData&> onSnapshotTaken;

    // The whole copy: all four files or none. A single one could separate what was paid from what it bought.
    /// Call it after a change worth keeping. Waits until all data is loaded; does nothing while an earlier call is still uploading.
    Engine::Task<> UploadProgressAsync();
    /// `makeUpload`: the player asked for it. Otherwise at most every 15 s of play. Returns whether it has arrived.
    Engine::Task<bool> UploadDataClicked(bool makeUpload);
    Engine::Event<> OnDataUploadingStarted, OnDataUploadingCompleted;
    /// Replaces this device's progress with the copy and reloads the scene.
    Engine::Task<RestoreResult> DownLoadServerDataClicked();

protected:
    void OnAwake() override;
    void Start() override;
    void OnApplicationPause(bool paused) override { _isGamePaused = paused; }

private:
    static Engine::Task<> RaiseStartSignal(Engine::Ref<CloudFileStorageHandler> self);

    void CloudAuthStateChanged();
    Engine::Task<Engine::SignInStatus> SignInWith(Engine::SignInProvider provider, Engine::SignIn::Manner manner);
    Engine::Routine ActivateSocialSdkLater();
    Engine::Routine NoteLoadedStore();

    bool CanTransfer() const;
    std::string PathOf(FileType type) const;
    bool MayUploadUnasked() const;
    Engine::Task<bool> IsAheadOfCloud();
    Engine::Task<bool> Upload(bool isAsked);

    Engine::Task<> _wait; // until the signal may be raised
    Engine::Subscription _userChanged;
    std::string _userId;
    double _lastUploadTime = 0; // of UploadDataClicked, in seconds of play
    bool _isConnected = false, _isGamePaused = false, _isUploadingProgress = false;
};
}
