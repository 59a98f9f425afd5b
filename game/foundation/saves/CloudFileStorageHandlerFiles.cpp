/*
 * Carries the four saves to the cloud and back as one set. An upload that the player didn't ask
 * for first compares the cloud's preferences with this device, then all contents are collected in
 * one go, sent together and noted in LastCopy. A restore downloads all four, checks them, puts
 * them aside and reloads the scene, whose OnAwake puts them in place. The handler can be
 * destroyed, signed out or cut off during any wait, so the code holds a Ref to itself and checks
 * again afterwards.
 */
#include "engine/services/Services.h"
#include "engine/storage/Json.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/saves/LastCopy.h"
#include "game/foundation/saves/RestoredCopy.h"

namespace Marrowby
{
using Engine::CloudFiles;
using Engine::Task;

namespace
{
constexpr double kLongestTransfer = 15;    // seconds
constexpr double kBetweenWholeCopies = 15; // seconds of play
constexpr double kBeforeWholeCopy = 1000;  // milliseconds

// The preferences are built here, while the other files are filled in by their owners through the
// event. The content stays empty if no listener answers for the type.
std::string LiveContentOf(FileType type)
{
    if (type == FileType::UserPrefs) return CloudFileStorageHandler::GeneratePrefsJsonString();
    std::string content;
    CloudFileStorageHandler::onContentWanted.Raise(type, content);
    return content;
}

// The paths are copied first because the files are moved into the upload, yet the log needs them
// afterwards. An empty reply means that 15 s have passed.
Task<bool> SendToCloud(CloudFiles::Files files)
{
    std::vector<std::string> paths;
    for (const auto& [path, content] : files) paths.push_back(path);
    for (const std::string& path : paths) Engine::Log::Info("🚀 Upload started: {}", path);
    const std::optional<CloudFiles::Reply> reply =
        co_await Engine::Within(kLongestTransfer, Engine::Services::Cloud().Upload(std::move(files)));
    for (const std::string& path : paths)
    {
        if (!reply) Engine::Log::Error("⏱️ Upload timed out: {}", path);
        else if (!reply->succeeded) Engine::Log::Error("❌ Upload failed: {}", reply->error);
        else Engine::Log::Info("✅ Upload successful: {}", path);
    }
    co_return reply && reply->succeeded;
}
}

bool CloudFileStorageHandler::CanTransfer() const { return IsConnected() && Engine::Services::ThisDevice().isNetworkReachable; }
// For user "abc" and the type Box this gives "users/abc/box.dat", so another user id leads to
// another set of files.
std::string CloudFileStorageHandler::PathOf(FileType type) const { return fmt::format("users/{}/{}", _userId, FileNameOf(type)); }

std::string CloudFileStorageHandler::GeneratePrefsJsonString()
{
    // The order matters: owners first write their pending values to the preferences, then these
    // are read, and last the listeners may fill in the finished snapshot.
    onPrefsWanted.Raise();
    PrefsSnapshotData data = TakePrefsSnapshot();
    onSnapshotTaken.Raise(data);
    return Engine::ToJsonText(data);
}

// To the cloud

Task<> CloudFileStorageHandler::UploadProgressAsync()
{
    const Engine::Ref self(this);
    // The flag is set only if a transfer is possible, since exchange isn't reached otherwise. If
    // it was already set, the earlier call goes on alone and clears it at its end.
    if (!CanTransfer() || std::exchange(_isUploadingProgress, true)) co_return;
    while (self && (!StaticDataManager::AllDataLoaded() || StaticDataManager::isInterrupted)) co_await Engine::Milliseconds(1000);
    if (self) co_await Upload(false);
    if (self) _isUploadingProgress = false;
}

// After an upload at 100 s of play, the next unasked one is allowed from 115 s on.
bool CloudFileStorageHandler::MayUploadUnasked() const
{
    if (IsConnectThisSession) Engine::Log::Info("IsConnectThisSession {0}", true);
    else if (!StaticDataManager::AllDataLoaded()) Engine::Log::Info("StaticDataManager.AllDataLoaded {0}", false);
    else if (_isGamePaused || Engine::Time::Now() < _lastUploadTime + kBetweenWholeCopies)
        Engine::Log::Info("IsDataUploading = {0} || isGamePaused = {1}", _isUploadingProgress, _isGamePaused);
    else return true;
    return false;
}

Task<bool> CloudFileStorageHandler::UploadDataClicked(bool makeUpload)
{
    const Engine::Ref self(this);
    if (!makeUpload && !MayUploadUnasked()) co_return false;
    OnDataUploadingStarted.Raise();
    co_await Engine::Milliseconds(kBeforeWholeCopy);
    bool hasArrived = false;
    if (self && !_isGamePaused && !StaticDataManager::isInterrupted)
    {
        // Noted before the transfer, so a failed attempt also starts the 15 s. The completed event
        // below follows the started one even if nothing was sent, so that listeners can end what
        // they began.
        _lastUploadTime = Engine::Time::Now();
        hasArrived = co_await Upload(makeUpload);
    }
    if (self) OnDataUploadingCompleted.Raise();
    co_return hasArrived;
}

/// Ahead by experience, or because nobody has replaced the copy last sent or loaded here. Overwriting an unreadable copy is no loss.
Task<bool> CloudFileStorageHandler::IsAheadOfCloud()
{
    const CloudFiles::Reply reply = co_await DownloadUserFileAsync(FileType::UserPrefs);
    // A missing copy can't be overwritten, so this device counts as ahead. After any other failure
    // nothing is known about the copy, and it is left alone.
    if (!reply.succeeded) co_return reply.isMissing;
    if (IsFromNewerGame(reply.content) && !LastCopy::IsInCloud(reply.content)) co_return false;
    // With 500 experience in the cloud, 501 here is enough. With 500 or 480 here, the cloud must
    // still hold the copy last sent or loaded on this device. With 0 here, only an unreadable copy
    // is replaced.
    const std::optional<PrefsSnapshotData> there = ReadPrefsSnapshot(reply.content);
    // A store without experience may simply have lost its preferences.
    co_return !there || (Prefs::UserXp() > 0 && (Prefs::UserXp() > there->UserXP || LastCopy::IsInCloud(reply.content)));
}

Task<bool> CloudFileStorageHandler::Upload(bool isAsked)
{
    const Engine::Ref self(this);
    // An upload the player asked for skips the comparison and its download. The conditions are
    // checked again below because the comparison takes time.
    if (!CanTransfer() || !(isAsked || co_await IsAheadOfCloud())) co_return false;
    if (!self || !CanTransfer() || !StaticDataManager::AllDataLoaded()) co_return false;

    CloudFiles::Files files;
    // There is no wait between the four contents, so they show the same moment of the game.
    for (const FileType type : Engine::ValuesOf<FileType>()) files[PathOf(type)] = LiveContentOf(type);
    const std::string prefsFile = files[PathOf(FileType::UserPrefs)], store = LastCopy::FingerprintOfStore(); // both change meanwhile
    if (!co_await SendToCloud(std::move(files))) co_return false;
    // Reached only when the files have arrived. After a failure the earlier note and the unsaved
    // amounts stay as they were.
    LastCopy::NoteSent(prefsFile, store);
    Engine::Log::Info("Unsaved Cash :: File Upload {}", Prefs::UserUnSavedCash());
    Prefs::SetUserUnSavedCash(0);
    Prefs::SetUserUnSavedEnergy(0);
    co_return true;
}

// From the cloud

Task<CloudFiles::Reply> CloudFileStorageHandler::DownloadUserFileAsync(FileType type)
{
    // Only the rack's download is told step by step; the other types pass through silently.
    const auto tell = [type](std::string_view what) { if (type == FileType::Rack) Engine::Log::Info("Rack Manager :: {}", what); };
    if (!Engine::Services::ThisDevice().isNetworkReachable)
    {
        tell("No internet");
        co_return CloudFiles::Reply{};
    }
    if (!IsConnected())
    {
        tell("No User");
        Engine::Log::Error("Cannot download file Stream: No user is signed in.");
        co_return CloudFiles::Reply{};
    }
    tell("Download stream Start");
    const std::optional<CloudFiles::Reply> reply =
        co_await Engine::Within(kLongestTransfer, Engine::Services::Cloud().Download(PathOf(type)));
    tell(!reply ? "Download stream time out" : reply->succeeded ? "Download stream received" : "Download exception: " + reply->error);
    co_return reply.value_or(CloudFiles::Reply{});
}

Task<bool> CloudFileStorageHandler::IsCopyFromNewerGame()
{
    // False may also mean that the copy couldn't be fetched or read, not just that its version is
    // the same or older.
    const CloudFiles::Reply reply = co_await DownloadUserFileAsync(FileType::UserPrefs);
    co_return reply.succeeded && IsFromNewerGame(reply.content);
}

Task<RestoreResult> CloudFileStorageHandler::DownLoadServerDataClicked()
{
    const Engine::Ref self(this);
    // All downloads are started before the first is awaited, so they run side by side and the
    // limit of 15 s applies to them together.
    std::vector<std::pair<FileType, Task<CloudFiles::Reply>>> downloads;
    for (const FileType type : Engine::ValuesOf<FileType>()) downloads.emplace_back(type, DownloadUserFileAsync(type));

    std::map<FileType, CloudFiles::Reply> replies;
    for (const auto& [type, download] : downloads) replies[type] = co_await download;
    if (!self) co_return RestoreResult::NotReachable;
    if (IsFromNewerGame(replies[FileType::UserPrefs].content)) co_return RestoreResult::FromNewerGame; // the others may look damaged

    RestoredCopy::Files files;
    for (auto& [type, reply] : replies)
    {
        // The replies are checked in the order Shop, Rack, Box, UserPrefs, and the first bad one
        // decides the result: a missing shop file gives NoCopy even if the rack's download failed.
        // Nothing on this device has been touched by then.
        if (!reply.succeeded) co_return reply.isMissing ? RestoreResult::NoCopy : RestoreResult::NotReachable;
        if (!RestoredCopy::CanBeRead(type, reply.content)) co_return RestoreResult::Damaged;
        files[type] = std::move(reply.content);
    }
    RestoredCopy::PutAside(files);
    StaticDataManager::ReloadScene();
    co_return RestoreResult::Restored;
}
}
