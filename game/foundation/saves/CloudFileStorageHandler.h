#pragma once
#include "engine/services/CloudFiles.h"
#include "engine/services/SignIn.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/Static.h"
#include "game/foundation/saves/FileType.h"

namespace Marrowby
{
struct PrefsSnapshotData;
enum class RestoreResult : uint8_t { Restored, NotReachable, NoCopy, Damaged };

/// Copies a signed-in player's progress to the cloud and back, and tells everybody when to load theirs.
///
/// Only the player may replace a copy that another device has sent, unless it has less experience than this one: what the game uploads
/// by itself is left out then, and when the cloud can't be asked. Every transfer is given up after 15 s; failures are logged and change nothing.
class CloudFileStorageHandler : public AbstractSingleton<CloudFileStorageHandler>
{
public:
    CloudFileStorageHandler();

    /// Load now. Comes at least 0.5 s after the start, and again after a later sign-in: who loads once stops listening at the first.
    Engine::Event<> OnCloudConnectionStatusUpdated;
    /// Raises it once more, as soon as it may come.
    void ProceedToMainApp();

    // Signing in. With a second provider the account is linked to that, too.
    bool IsConnected() const { return _isConnected; } ///< somebody is signed in
    const std::string& UserId() const { return _userId; }
    /// Ends after 17 s at the latest; a later answer still signs the player in.
    Engine::Task<Engine::SignInStatus> InitializeGamesPlatformSignInManually(Engine::SignIn::Manner manner);
    Engine::Task<Engine::SignInStatus> AuthenticateWithSocial();
    Engine::Task<Engine::SignInStatus> AuthenticateWithOAuth();
    Engine::Event<bool> OnUserSignInStatusChanged;
    static inline Static<bool> IsConnectThisSession; ///< until the player presses save, `UploadDataClicked` does nothing unasked

    // Nothing happens offline or signed out.
    Engine::Task<Engine::CloudFiles::Reply> DownloadUserFileAsync(FileType type);
    static std::string GeneratePrefsJsonString();

    // What goes into a copy. Each keeper answers for its own file or records.
    static inline Engine::Event<FileType, std::string&> onContentWanted;
    static inline Engine::Event<> onPrefsWanted; ///< write what belongs into the preferences
    static inline Engine::Event<PrefsSnapshotData&> onSnapshotTaken;

    // The whole copy: all four files, or none. One alone would part what was paid from what it bought.
    /// After a change that is worth keeping. Waits until all data is loaded; nothing happens while the last one is on its way.
    Engine::Task<> UploadProgressAsync();
    /// `makeUpload`: the player asks for it. Otherwise at most every 15 s of play. Answers whether it has arrived.
    Engine::Task<bool> UploadDataClicked(bool makeUpload);
    Engine::Event<> OnDataUploadingStarted, OnDataUploadingCompleted;
    /// Puts it in the place of this device's progress and loads the scene again.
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

    Engine::Task<> _wait; // until the signal may come
    Engine::Subscription _userChanged;
    std::string _userId;
    double _lastUploadTime = 0; // seconds of play, of UploadDataClicked
    bool _isConnected = false, _isGamePaused = false, _isUploadingProgress = false;
};
}
