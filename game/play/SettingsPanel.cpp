/*
 * Builds the settings card, applies what is changed on it and stores it in Prefs. Start applies
 * the stored values after a short delay, whether or not the panel is ever opened. OpenPanel builds
 * a new card from the current values and ClosePanel hides it; between the two the store's time
 * stands still. Sliders, tabs and switches call the handlers further down, which pass the values
 * on to sound, screen, light or player. Panels::hasSettingsOpened keeps both opening and closing
 * from being done twice.
 */
#include "game/play/SettingsPanel.h"
#include "engine/Application.h"
#include "engine/audio/Audio.h"
#include "engine/services/Services.h"
#include "engine/services/Settings.h"
#include "engine/time/Time.h"
#include "engine/visual/Screen.h"
#include "engine/visual/Sky.h"
#include "game/economy/Purse.h"
#include "game/foundation/Version.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/kit/Panels.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/kit/ads/InGameAdPlacements.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/play/DevicePerformanceManager.h"
#include "game/play/UIManager.h"
#include "game/play/cloud/SignInPanel.h"
#include "game/play/news/SettingsNewsTab.h"
#include "game/play/survey/NpsManager.h"
#include "game/store/ShopManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kSlowestTurn = 0.5f, kFastestTurn = 2.5f; // factors on the look input; a quarter of the way up the slider is 1
constexpr std::array<float, 3> kSharpness = {0.75f, 0.85f, 1}; // by level: share of the window's own pixels
constexpr std::array<int, 3> kFrameRates = {30, 60, 0};       // by level; 0: as many as the screen shows

/// Actions that have no button of their own on the screen, or only while something is held.
struct KeyLine { const char *deed, *keys; };
constexpr KeyLine kKeyLines[] = {
    {"KeysWalk", "{W} {A} {S} {D}"}, {"ButtonThrow", "{Q}"},
    {"KeysRun", "⇧"},                {"ButtonSetDown", "{R}"},
    {"ButtonJump", "Space"},         {"ButtonPutBack", "{G}"},
    {"KeysAct", "{E}"},              {"KeysTurn", "{Z} {C}"},
    {"ButtonOpen", "{F}"},           {"Sell", "{V}"},
    {"UseLaptop", "Tab"},            {"FullScreen", "F11"},
    {"Settings", "{M}"},             {"KeysLeave", "Esc"}};

// A page to follow and what it pays. Cash goes through PresentAtThisLevel, while energy stays the
// listed number, such as 10 for the chat server.
struct SocialMediaTab
{
    SocialMediaType type;
    const char* icon;
    int joiningReward;
    bool isCash;
    int Reward() const { return isCash ? int(Purse::PresentAtThisLevel(float(joiningReward))) : joiningReward; }
};
// SocialMediaButton looks its page up here and expects to find it, so a type with a button needs a
// row.
constexpr SocialMediaTab kSocialMediaTabs[] = {
    {SocialMediaType::SocialNetwork, "👍", 50, true},
    {SocialMediaType::PhotoNetwork, "📷", 50, true},
    {SocialMediaType::ChatServer, "💬", 10, false},
};

/// A device can use levels up to the number of its tier.
int WithinReach(int level) { return std::clamp(level, 0, int(Prefs::DeviceTier())); }

void SetResolution(int level)
{
    // The lowered level is what gets applied and stored. On a device of tier 1, level 2 becomes 1,
    // which draws at 0.85 of the window's own pixels.
    level = WithinReach(level);
    Screen::SetResolutionScale(kSharpness[size_t(level)]);
    Prefs::SetResolutionLevel(level);
}

void SetFrameRate(int level)
{
    // Lowered in the same way: level 2 on tier 1 gives 60 frames, not the screen's full rate.
    level = WithinReach(level);
    Screen::SetFrameRate(kFrameRates[size_t(level)]);
    Prefs::SetFPS_LimitLevel(level);
}

void ApplyShadows(bool enabled)
{
    // The stored wish isn't touched when the device's tier forbids shadows. Without a live sun
    // nothing happens.
    if (Sun* sun = Sun::Live()) sun->shadows = enabled && DevicePerformanceManager::AllowsShadows(Prefs::DeviceTier());
}

Node Line(const char* icon, const std::string& term, Node control)
{
    // The empty column takes up the spare width and pushes the control to the far end.
    return Row{.look = Surface::Well, .height = 116, .gap = 24, .padX = 30}(
        Icon{.icon = icon, .size = 60}, Label{.term = term, .align = Align::Start}, Column{.width = kFill}, std::move(control));
}

Node WayTo(const char* icon, const char* term, Action go, const std::string& caption = {})
{
    // The name is the term even when the caption says something else, such as SignIn or a reward.
    return Line(icon, term, PushButton{.term = caption.empty() ? "Open" : caption, .press = std::move(go), .height = 88, .name = term});
}

Node OnOff(const char* icon, const char* term, bool isOn, Action flip)
{
    // The switch's new position is ignored, as flip inverts the stored value itself. So isOn has
    // to come from that same value, or the two would show opposites from then on.
    return Line(icon, term, Switch{.name = term, .changed = [flip = std::move(flip)](bool) { flip(); }, .on = isOn});
}

Node KeysOf(const KeyLine& line)
{
    return Row{.look = Surface::Well, .height = 64, .gap = 16, .padX = 22}(
        Label{.term = line.deed, .role = TextRole::Small, .align = Align::Start}, Column{.width = kFill},
        Row{.look = Surface::Pill, .height = 44, .padX = 16}(Label{.term = line.keys, .role = TextRole::HudSmall}));
}
}

// The panel

Node SettingsPanel::Layout()
{
    // Just an empty, hidden veil. OpenPanel fills it later, so the lines show the values of that
    // moment.
    auto content = std::make_unique<SafeArea>(Surface::Veil);
    content->SetActive(false);
    _mainContent = content.get();
    return content;
}

Node SettingsPanel::Card()
{
    // Tab and page belong together by index, and index 0 is the one that starts open.
    const auto tab = [this](int index, const char* icon, const char* term) {
        return Tab{.term = term, .changed = {this, &SettingsPanel::SwitchTab, index}, .icon = icon, .on = index == 0}; };
    const auto page = [this](int index, auto lines) {
        Node view = ScrollColumn{.view = &_tabs[index]}(std::move(lines));
        view->SetActive(index == 0);
        return view; };
    // When the game isn't played with keys, only this tab is hidden; its page is still built, but
    // has no tab to open it.
    Node keys = tab(4, "⌨️", "SettingsKeys");
    keys->SetActive(IsPlayedWithKeys());
    // Qualified, because inside this class the plain name Card means this method.
    return Engine::Card{.title = "Settings", .icon = "⚙️", .close = {this, &SettingsPanel::CloseClicked}, .width = 1270}(
        Tabs{.pack = Align::Center}(tab(0, "🎧", "SettingsPlay"), tab(1, "🖥️", "SettingsPicture"), tab(2, "💬", "SettingsContact"),
                                    tab(3, "📰", "SettingsNews"), std::move(keys)),
        Column{.height = 540, .align = Align::Stretch, .pack = Align::Start}(
            page(0, PlayLines()), page(1, PictureLines()), page(2, ContactLines()), page(3, Made<SettingsNewsTab>()),
            page(4, Grid{.columns = 2, .gap = 10}(Each(kKeyLines, KeysOf)))),
        Row{.width = kFill}(
            Label{.term = "GameVersion", .role = TextRole::Small, .value = std::string(kVersion)}, Column{.width = kFill},
            PushButton{.term = "Quit", .press = [] { Application::Current().Quit(); }, .look = Surface::Chip, .role = TextRole::Chip,
                       .icon = "🚪", .height = 76}));
}

std::vector<Node> SettingsPanel::PlayLines()
{
    const auto slider = [](const char* icon, const char* term, float value, Call<float> changed) {
        return Line(icon, term, SlideBar{.changed = std::move(changed), .value = value, .width = 560, .name = term}); };
    std::vector<Node> lines;
    lines.push_back(slider("🔊", "Sounds", Prefs::SoundVolLevel(), {this, &SettingsPanel::SoundSliderChanged}));
    lines.push_back(slider("🎵", "Music", Prefs::MusicVolLevel(), {this, &SettingsPanel::MusicSliderChanged}));
    lines.push_back(slider("👀", "TurningSpeed", Prefs::CamSensitivityLevel(), {this, &SettingsPanel::CamSensitivitySliderChanged}));
    // A device that can't vibrate gets no line for it.
    if (Audio::Current().canVibrate) lines.push_back(OnOff("📳", "Vibration", hapticsEnabled, {this, &SettingsPanel::HapticsToggle}));
    return lines;
}

std::vector<Node> SettingsPanel::PictureLines()
{
    const auto levels = [](const char* icon, const char* term, int level, const Call<int>& changed, LevelBasedToggle& toggle) {
        return Line(icon, term, Tabs{}(Each(std::array{"Low", "Medium", "High"}, [&](const char* name, int chosen) {
            // The callback also takes a tab's going off, and only one that comes on may set its
            // level. The handler is copied into the tab, because the parameter it came from ends
            // with this call.
            return Tab{.term = name, .changed = [=](bool isOn) { if (isOn) changed(chosen); }, .on = chosen == level,
                       .as = &toggle[chosen]}.Make(); }))); };
    std::vector<Node> lines;
    lines.push_back(levels("🔍", "Sharpness", Prefs::ResolutionLevel(), {this, &SettingsPanel::ResolutionLevelChanged},
                           _resolutionLevBasedToggle));
    lines.push_back(levels("🎞️", "FrameRate", Prefs::FPS_LimitLevel(), {this, &SettingsPanel::FPS_LimitLevelChanged},
                           _fpsLevBasedToggle));
    lines.push_back(OnOff("👥", "MovingShadows", Prefs::ShadowsEnabled(), {this, &SettingsPanel::ShadowsToggle}));
    // Where this line is left out, nothing sets _fullScreenSwitch, which is why Update tests it.
    if (IsPlayedWithKeys())
        lines.push_back(Line("📺", "FullScreen", Switch{.name = "FullScreen", .changed = {this, &SettingsPanel::FullScreenToggle},
                                                       .on = Screen::IsFullScreen(), .as = &_fullScreenSwitch}));
    return lines;
}

std::vector<Node> SettingsPanel::ContactLines()
{
    std::vector<Node> lines;
    if (const NpsManager& survey = NpsManager::Get(); survey.IsOffered())
        lines.push_back(WayTo("📝", "Survey", {this, &SettingsPanel::SurveyButtonClicked}, survey.RewardLabel()));
    // Without a connection the button asks the player to sign in; the empty caption falls back to
    // Open.
    lines.push_back(WayTo("☁️", "SaveAndLoad", {this, &SettingsPanel::ConnectButton},
                          CloudFileStorageHandler::Get().IsConnected() ? "" : "SignIn"));
    lines.push_back(WayTo("🌐", "Language", {this, &SettingsPanel::OpenLanguagePanelClicked}));
    std::vector<Node> pages = Each(kSocialMediaTabs, [this](const SocialMediaTab& page) {
        // The sprite's index is 1 for cash and 0 for energy. A page already followed shows Open in
        // place of the reward.
        const std::string name(NameOf(page.type)), reward = fmt::format("<sprite index=\"{}\"> {}", page.isCash ? 1 : 0, page.Reward());
        return Line(page.icon, name, PushButton{.term = Prefs::IsFollowingOnSocialMedia(page.type) ? "Open" : reward,
                                                .press = {this, &SettingsPanel::SocialMediaButton, page.type}, .height = 88, .name = name,
                                                .as = &_socialMediaButtons[size_t(page.type)]}); });
    std::ranges::move(pages, std::back_inserter(lines));
    lines.push_back(WayTo("🛟", "Support", {this, &SettingsPanel::SupportButton}));
    return lines;
}

void SettingsPanel::SwitchTab(int index, bool isOn)
{
    // Serves the tab that goes off as well as the one that comes on, so the old page disappears by
    // the same route. A page that comes on starts at its top.
    _tabs[index]->SetActive(isOn);
    if (isOn) _tabs[index]->SetDistance(0);
}

void SettingsPanel::OpenPanel(Action onOpened, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnimations)
{
    // If the panel is already open, just the callback runs; nothing is rebuilt and the queued
    // panel isn't used.
    if (std::exchange(Panels::hasSettingsOpened, true)) return onOpened();
    Hands::Get().RackCancelPlaceClicked();
    StopStore(true);
    // The old card is dropped whole, and Card sets _tabs and the toggles anew for the one that
    // follows.
    _mainContent->Clear();
    _mainContent->Put(Card());
    _mainContent->SetActive(true);
    // Both animations are renewed once the new card is in place and before the base class opens
    // the panel.
    _openAnimations = GrowAndFade(*_mainContent, true);
    _closeAnimations = GrowAndFade(*_mainContent, false);
    InGameAdPlacements::SetShown(false);
    UIPanelBaseHandler::OpenPanel(std::move(onOpened), queuedUIPanelBaseHandler, skipAnimations);
}

void SettingsPanel::ClosePanel(Action onClosed, bool disablePanel, bool skipAnimations)
{
    if (!std::exchange(Panels::hasSettingsOpened, false)) return onClosed();
    // Time runs again at once, not after the closing animation.
    StopStore(false);
    if (!Hands::Get().IsPlayerInShop()) InGameAdPlacements::SetShown(true);
    UIPanelBaseHandler::ClosePanel([this, onClosed = std::move(onClosed)] {
        // The panel may have been opened again while it was closing; then its new content has to
        // stay visible.
        if (!Panels::hasSettingsOpened) _mainContent->SetActive(false);
        AdsCaller::Get().ActionFinished();
        onClosed(); }, disablePanel, skipAnimations);
}

// If the component goes off while the panel is open, time would otherwise stay at zero.
void SettingsPanel::OnDisable() { StopStore(false); }

/// Players can't look after it from here.
void SettingsPanel::StopStore(bool stops)
{
    // Sets the scale on a change only, so a repeated call can't restart time that something else
    // has stopped.
    if (std::exchange(_hasStoppedStore, stops) != stops) Time::SetScale(stops ? 0 : 1);
}

// The values

void SettingsPanel::Start()
{
    constexpr double kSettle = 0.2; // seconds until the parts that take the values have started
    Delay("SetSavedValues", kSettle, [this] { SetSavedValues(); });
}

void SettingsPanel::SetSavedValues()
{
    constexpr float kSmallMemory = 2; // GB
    // In the first session on a device below 2 GB, the lowest values are stored before the lines
    // below read and apply them.
    if (EventsTracker::Get().sessionCount == 1 && Monetization::RamSize() < kSmallMemory)
    {
        Prefs::SetResolutionLevel(0);
        Prefs::SetFPS_LimitLevel(0);
        Prefs::SetShadowsEnabled(false);
    }
    hapticsEnabled = Prefs::HapticsEnabled();
    ApplyShadows(Prefs::ShadowsEnabled());
    SetResolution(Prefs::ResolutionLevel());
    SetFrameRate(Prefs::FPS_LimitLevel());
    Screen::SetFullScreen(Prefs::FullScreen());
    // The sliders' own handlers do the work here; that they store the value again changes nothing.
    SoundSliderChanged(Prefs::SoundVolLevel());
    MusicSliderChanged(Prefs::MusicVolLevel());
    CamSensitivitySliderChanged(Prefs::CamSensitivityLevel());
    // Comes last: Update may copy the window's state to Prefs only after the stored state has been
    // applied to the window. Earlier it could overwrite the player's choice.
    _isSet = true;
}

void SettingsPanel::SoundSliderChanged(float value)
{
    Prefs::SetSoundVolLevel(value);
    SoundManager::Get().SetSfxVolume(value);
}

void SettingsPanel::MusicSliderChanged(float value)
{
    Prefs::SetMusicVolLevel(value);
    SoundManager::Get().SetMusicSoundsVolume(value);
}

void SettingsPanel::CamSensitivitySliderChanged(float value)
{
    Prefs::SetCamSensitivityLevel(value);
    const ShopManager& shop = ShopManager::Get();
    // The value is already stored at this point, so without a player to turn only the speed is
    // left alone.
    if (!shop.playerController) return;
    // Halfway up, 0.5 gives a factor of 1.5. The clamp holds values outside 0 to 1 at the two
    // ends.
    shop.playerController->RotationSpeed = std::lerp(kSlowestTurn, kFastestTurn, std::clamp(value, 0.0f, 1.0f));
}

/// The level may be lower than the one that was pressed.
void SettingsPanel::Highlight(const LevelBasedToggle& toggle, int level)
{
    // On tier 1, a press on High ends with Medium lit. It is set quietly, so that the correction
    // isn't taken for another press.
    if (toggle[level]) toggle[level]->SetOnQuietly(true);
}

void SettingsPanel::ResolutionLevelChanged(int level)
{
    SetResolution(level);
    // Read back from Prefs, because SetResolution may have stored a lower level.
    Highlight(_resolutionLevBasedToggle, Prefs::ResolutionLevel());
}

void SettingsPanel::FPS_LimitLevelChanged(int level)
{
    SetFrameRate(level);
    Highlight(_fpsLevBasedToggle, Prefs::FPS_LimitLevel());
}

void SettingsPanel::HapticsToggle()
{
    // hapticsEnabled is the live value; the stored one follows it and restores it at the next
    // start.
    hapticsEnabled = !hapticsEnabled;
    Prefs::SetHapticsEnabled(hapticsEnabled);
}

void SettingsPanel::ShadowsToggle()
{
    Prefs::SetShadowsEnabled(!Prefs::ShadowsEnabled());
    ApplyShadows(Prefs::ShadowsEnabled());
}

// Stores nothing itself; Update notices the window's new state and does that.
void SettingsPanel::FullScreenToggle(bool isOn) { Screen::SetFullScreen(isOn); }

/// Full screen also has a key, which the switch and the stored value follow.
void SettingsPanel::Update()
{
    // Compared first, so Prefs are written on a change and not in each frame.
    if (_isSet && Prefs::FullScreen() != Screen::IsFullScreen()) Prefs::SetFullScreen(Screen::IsFullScreen());
    if (_fullScreenSwitch) _fullScreenSwitch->SetOnQuietly(Screen::IsFullScreen());
}

// Elsewhere

void SettingsPanel::OpenLanguagePanelClicked()
{
    // Closed first, which also sets time going again before the other panel opens.
    ClosePanel();
    UIManager::Get().OpenLanguagePanel(this);
}

void SettingsPanel::ConnectButton()
{
    ClosePanel();
    // The player asked for it here, so the panel is opened outright, where AutoConnect makes do
    // with an offer.
    if (_signInPanel) _signInPanel->Open();
}

void SettingsPanel::AutoConnect()
{
    if (_signInPanel) _signInPanel->Offer();
}

void SettingsPanel::SurveyButtonClicked()
{
    ClosePanel();
    NpsManager::Get().ShowOfferPanel();
}

void SettingsPanel::SocialMediaButton(SocialMediaType type)
{
    // A link that didn't open pays nothing, and neither does a page that is already followed.
    if (!Services::ThisDevice().OpenUrl(Prefs::SocialMediaLink(type)) || Prefs::IsFollowingOnSocialMedia(type)) return;
    const SocialMediaTab& page = *std::ranges::find(kSocialMediaTabs, type, &SocialMediaTab::type);
    if (page.isCash) Purse::AddCash(float(page.Reward()), CashSourceType::SocialMediaJoining, false);
    else Purse::AddEnergy(page.Reward(), EnergySourceType::SocialMediaJoining);
    // From now on a press opens the page without paying again.
    Prefs::FollowOnSocialMedia(type, true);
    // The card stays as it was built until the next opening, so the reward on this button has to
    // be replaced here.
    _socialMediaButtons[size_t(type)]->Caption()->SetTerm("Open");
}

void SettingsPanel::SupportButton() { Services::ThisDevice().OpenUrl(Settings::Text("linkSupport")); }
}
