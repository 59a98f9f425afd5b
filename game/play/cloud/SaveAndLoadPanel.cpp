/*
 * Compares the store on this device with the copy in the cloud and puts one in place of the other.
 * Opening the panel starts a download, and its outcome sets what is known of the cloud; from that,
 * the first choice on a device can be made without asking, while later ones wait for a press. The
 * transfers are coroutines that go on only if the panel still exists. Wait() stops the time and
 * locks the buttons and Report() undoes both, so a path that waits has to end in a report, in
 * another transfer or with the panel's destruction.
 */
#include "game/play/cloud/SaveAndLoadPanel.h"
#include "engine/core/Numbers.h"
#include "engine/text/Texts.h"
#include "engine/ui/Interface.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/saves/LastCopy.h"
#include "game/kit/Burst.h"
#include "game/kit/OfferParts.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// Becomes 1 once a save has arrived or a load got an answer; until then CheckData() may choose by
// itself.
constexpr const char* kHasChosenKey = "AutoSaveLoadForInitial";
}

Node SaveAndLoadPanel::Layout()
{
    using Self = SaveAndLoadPanel;
    return Ask{.title = "SaveAndLoad", .icon = "☁️", .no = {.term = "Close", .press = {this, &Self::CloseClicked}, .as = &_closeBtn},
               .yes = {{.term = "CloudLoad", .press = {this, &Self::Choose, Way::Load}, .icon = "📥", .look = Surface::Energy, .as = &_loadBtn},
                       {.term = "CloudSave", .press = {this, &Self::Choose, Way::Save}, .icon = "📤", .as = &_saveBtn}}}(
        Row{.gap = 24}(SideOf("🏪", "OnThisDevice", _here), SideOf("☁️", "InTheCloud", _cloud)),
        Row{.height = 96, .gap = 16}(Row{.as = &_spinner}(Spinner(56)), Label{.term = "", .as = &_status}),
        Label{.term = "", .role = TextRole::Small, .as = &_userIdTxt});
}

Node SaveAndLoadPanel::SideOf(const char* icon, const char* term, Side& side)
{
    return Column{.look = Surface::Well, .width = kFill, .height = 270, .gap = 10, .padX = 20}(
        Row{.gap = 14}(Icon{.icon = icon, .size = 64}, Label{.term = term, .role = TextRole::Label}),
        Label{.term = "", .role = TextRole::Figure, .as = &side.level},
        Label{.term = "", .as = &side.details});
}

void SaveAndLoadPanel::Show(const Side& side, const PrefsSnapshotData& store)
{
    side.level->SetText(LiveTerm("CloudLevel", {{"VALUE", std::to_string(store.UserLevel)}}));
    // Cash is rounded down, so 99.99 shows as 99.
    side.details->SetText(
        LiveTerm("CloudDayAndCash",
                 {{"VALUE", std::to_string(store.DayCount)}, {"VALUE2", NumberText::Grouped(std::floor(store.UserCash))}}));
}

/// Also follows uploads that the game starts by itself; behind a closed panel those don't stop the store.
void SaveAndLoadPanel::Awake()
{
    CloudFileStorageHandler& cloud = CloudFileStorageHandler::Get();
    _started = cloud.OnDataUploadingStarted.Add([this] { if (IsPanelActive()) Wait("CloudSaving"); });
    // This asks for _isWaiting and not for the panel: whatever has stopped the time must be able
    // to start it again.
    _completed = cloud.OnDataUploadingCompleted.Add([this] { if (_isWaiting) Report("CloudChoose", Tint::Default); });
}

void SaveAndLoadPanel::Open()
{
    // A second call would start another CheckData() beside the first.
    if (IsPanelActive()) return;
    _userIdTxt->SetText(LiveTerm("SignedInAs", {{"VALUE", CloudFileStorageHandler::Get().UserId()}}));
    Show(_here, TakePrefsSnapshot());
    _cloud.level->SetText("…");
    _cloud.details->SetText("");
    OpenPanel();
    CheckData();
}

Task<> SaveAndLoadPanel::CheckData()
{
    // The panel may be destroyed during the download. The Ref then turns false, and no member may
    // be touched any more.
    const Ref self(this);
    Wait("CloudLooking");
    const CloudFiles::Reply reply = co_await CloudFileStorageHandler::Get().DownloadUserFileAsync(FileType::UserPrefs);
    if (!self) co_return;
    if (!reply.succeeded && !reply.isMissing) Log::Error("Failed to download the file stream.");
    const std::optional<PrefsSnapshotData> there = reply.succeeded ? ReadPrefsSnapshot(reply.content) : std::nullopt;
    // A missing file is an answer too: the cloud is known to be empty, which is not the same as
    // being out of reach.
    _knowsCloud = reply.succeeded || reply.isMissing;
    _onServerXp = there ? std::optional(there->UserXP) : std::nullopt;
    _isOwnCopy = LastCopy::IsInCloud(reply.content);
    _isFromNewerGame = reply.succeeded && IsFromNewerGame(reply.content);
    if (there) Show(_cloud, *there);
    else _cloud.level->SetTerm(_knowsCloud && !_isFromNewerGame ? "CloudEmpty" : "?");

    // The order counts: a choice is made only when the cloud has answered, its copy isn't from a
    // newer game and nothing was chosen before. With 500 in the cloud and 500 here it loads; with
    // 400 there it saves. An empty _onServerXp compares as less than any number, so it leads to a
    // save.
    if (!_knowsCloud) Report("CloudNotReachable", Tint::Bad); // without knowing its copy, nothing is decided
    else if (_isFromNewerGame) Report("CloudUpdateFirst", Tint::Default);
    else if (Preferences::GetInt(kHasChosenKey) != 0) Report(LosesProgress(Way::Save) ? "CloudIsAhead" : "CloudChoose", Tint::Default);
    else if (_onServerXp >= Prefs::UserXp()) Load();
    else Save();
}

// With 120 in the cloud and 100 here, saving loses progress, while loading does so only if
// LastCopy reports a changed store. With 100 on both sides, saving still loses something unless
// the cloud's copy is this device's own.
bool SaveAndLoadPanel::LosesProgress(Way way) const
{
    if (_isFromNewerGame) return way == Way::Save && !_isOwnCopy; // it isn't loaded, and may not even be readable
    if (!_onServerXp) return false;
    if (way == Way::Load) return *_onServerXp < Prefs::UserXp() || LastCopy::HasStoreChanged();
    return *_onServerXp > Prefs::UserXp() || (*_onServerXp == Prefs::UserXp() && !_isOwnCopy);
}

// The first press on a way that loses progress only warns, and a second press on the same way goes
// through. Pressing the other way, if that loses something too, warns again.
void SaveAndLoadPanel::Choose(Way way)
{
    if (!_knowsCloud) CheckData();
    else if (LosesProgress(way) && _warnedOf != way)
    {
        const bool isAhead = _onServerXp < Prefs::UserXp();
        Report(way == Way::Save ? "CloudSaveLoses" : isAhead ? "CloudLoadLoses" : "CloudLoadLosesChanges", Tint::Bad);
        // Has to follow Report(), which clears it by way of SetWaiting(); otherwise each press
        // would only repeat the warning.
        _warnedOf = way;
        Interface::Current().pressGuard.PanelOpened(*WidgetOf(this)); // a double press must not confirm what hasn't been read
    }
    else if (way == Way::Save) Save();
    else Load();
}

// There is no Wait() here, unlike in Load(): the subscription made in Awake() does that when an
// upload starts.
Task<> SaveAndLoadPanel::Save()
{
    const Ref self(this);
    CloudFileStorageHandler::IsConnectThisSession = false;
    const bool hasArrived = co_await CloudFileStorageHandler::Get().UploadDataClicked(true);
    if (!self) co_return;
    if (!hasArrived) co_return Report("CloudNotReachable", Tint::Bad);
    Preferences::SetInt(kHasChosenKey, 1);
    // The cloud now holds this store, so what is known of it is brought up to date without another
    // download.
    _onServerXp = Prefs::UserXp();
    _isOwnCopy = true;
    _isFromNewerGame = false;
    Show(_cloud, TakePrefsSnapshot());
    Report("CloudSaved", Tint::Good);
}

Task<> SaveAndLoadPanel::Load()
{
    const Ref self(this);
    Wait("CloudLoading");
    const RestoreResult result = co_await CloudFileStorageHandler::Get().DownLoadServerDataClicked();
    if (!self) co_return;
    // A missing or damaged copy settles the first choice as well; only an unreachable cloud leaves
    // it open for the next time.
    if (result != RestoreResult::NotReachable) Preferences::SetInt(kHasChosenKey, 1);
    switch (result)
    {
    // Without a Report() the time stays stopped until OnDestroy() sets it going.
    case RestoreResult::Restored: break; // the panel goes with its scene
    case RestoreResult::NotReachable: Report("CloudNotReachable", Tint::Bad); break;
    case RestoreResult::NoCopy: Report("CloudHasNoCopy", Tint::Bad); break;
    case RestoreResult::Damaged: Report("CloudCopyDamaged", Tint::Bad); break;
    case RestoreResult::FromNewerGame: Report("CloudUpdateFirst", Tint::Bad); break;
    }
}

void SaveAndLoadPanel::Wait(const char* term)
{
    _status->SetTerm(term);
    _status->SetTint(Tint::Default);
    SetWaiting(true);
}

void SaveAndLoadPanel::Report(const char* term, Tint tint)
{
    _status->SetTerm(term);
    _status->SetTint(tint);
    SetWaiting(false);
}

void SaveAndLoadPanel::SetWaiting(bool isWaiting)
{
    _isWaiting = isWaiting;
    _warnedOf.reset();
    // The earlier scale isn't remembered: the end of a wait sets 1, whatever it was before.
    Time::SetScale(isWaiting ? 0 : 1);
    _spinner->SetActive(isWaiting);
    for (const Ref<Button>& button : {_closeBtn, _loadBtn, _saveBtn}) button->SetInteractable(!isWaiting);
}

void SaveAndLoadPanel::OnDestroy()
{
    // The time scale outlives the panel, so one destroyed during a wait would leave it at 0.
    if (_isWaiting) Time::SetScale(1);
}

void SaveAndLoadPanel::CloseClicked() { ClosePanel(); }
}
