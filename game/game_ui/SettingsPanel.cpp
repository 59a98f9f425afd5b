/*
 * Builds the settings card, opens and closes it, and carries each choice to the part of the game
 * that it governs. The sliders' values live in members and reach Prefs only on closing or when the
 * application pauses; levels and switches are stored at once. Shortly after the start
 * SetSavedValues applies everything stored, and until then SavePrefs writes nothing. The card is
 * built anew at each opening, so it shows the values of that moment. The hub's hasSettingsOpened
 * keeps the panel from opening or closing twice.
 */
#include "game/game_ui/SettingsPanel.h"
#include "engine/services/Services.h"
#include "engine/services/Settings.h"
#include "engine/visual/Screen.h"
#include "engine/visual/Sky.h"
#include "game/ads_analytics/AdsCaller.h"
#include "game/ads_analytics/EventsTracker.h"
#include "game/ads_analytics/MonetizationExtensions.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/Version.h"
#include "game/game_ui/ShopManager.h"
#include "game/game_ui/SoundManager.h"
#include "game/game_ui/UIManager.h"
#include "game/player/FirstPersonController.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kSlowestTurn = 0.5f, kFastestTurn = 2.5f; // of what the controls ask for; a quarter of the way is 1
constexpr float kLowResolution = 0.75f;
constexpr int kLowFrameRate = 30, kFrameRate = 60;

// One page to follow. `isCash` chooses both the picture on the button and the balance that gets
// the reward.
struct SocialMediaTab { SocialMediaType type; const char* icon; int joiningReward; bool isCash; };
constexpr SocialMediaTab kSocialMediaTabs[] = {
    {SocialMediaType::SocialNetwork, "👍", 50, true},
    {SocialMediaType::PhotoNetwork, "📷", 50, true},
    {SocialMediaType::ChatServer, "💬", 10, false},
};

// Caps a level by what the device can bear: 2 becomes 1 on a middling device and 0 on a weak one.
// As only level 0 is treated differently below, a middling device still gets the full resolution
// and frame rate.
int WithinReach(int level)
{
    switch (Prefs::DeviceTier())
    {
    case DeviceTier::Low: return 0;
    case DeviceTier::Mid: return std::min(level, 1);
    case DeviceTier::High: break;
    }
    return level;
}

void ApplyResolution(int level) { Screen::SetResolutionScale(level == 0 ? kLowResolution : 1); }
void ApplyFrameRate(int level) { Screen::SetFrameRate(level == 0 ? kLowFrameRate : kFrameRate); }

void ApplyShadows(bool enabled)
{
    // There may be no sun at the moment; the choice is then only kept in Prefs.
    if (Sun* sun = Sun::Live()) sun->shadows = enabled;
}

void PlayTap() { UIManager::Instance()->PlayTapSound(); }

Node Line(const char* icon, const std::string& term, Node control)
{
    // The empty column takes up the free width and so pushes the control to the right end.
    return Row{.look = Surface::Well, .height = 116, .gap = 24, .padX = 30}(
        Icon{.icon = icon, .size = 60}, Label{.term = term, .align = Align::Start}, Column{.width = kFill}, std::move(control));
}

Node OnOff(const char* icon, const char* term, bool isOn, Action flip)
{
    // The switch's new state is ignored, as `flip` reverses the stored value itself. Both agree
    // only because the switch starts from that value.
    return Line(icon, term, Switch{.name = term, .changed = [flip = std::move(flip)](bool) { flip(); }, .on = isOn});
}
}

// The panel

Node SettingsPanel::Layout()
{
    // Just the empty, hidden shell; ShowContent puts the card into it.
    auto content = std::make_unique<SafeArea>(Surface::Veil);
    content->SetActive(false);
    _mainContent = content.get();
    return content;
}

Node SettingsPanel::Card()
{
    // The index ties a tab to its page. Both start from _tab, so a card that is rebuilt while open
    // comes back at the page the player was on.
    const auto tab = [this](int index, const char* icon, const char* term) {
        return Tab{.term = term, .changed = {this, &SettingsPanel::SwitchTab, index}, .icon = icon, .on = index == _tab}; };
    const auto page = [this](int index, std::vector<Node> lines) {
        return Column{.width = kFill, .gap = 20, .align = Align::Stretch, .shown = index == _tab, .as = &_tabs[index]}(std::move(lines)); };
    return Engine::Card{.title = "Settings", .icon = "⚙️", .close = {this, &SettingsPanel::CloseClicked}, .width = 1180}(
        Tabs{.pack = Align::Center}(tab(0, "🎧", "SettingsPlay"), tab(1, "🖥️", "SettingsPicture"), tab(2, "💬", "SettingsContact")),
        Column{.height = 524, .align = Align::Stretch, .pack = Align::Start}(
            page(0, PlayLines()), page(1, PictureLines()), page(2, ContactLines())),
        Label{.term = "GameVersion", .role = TextRole::Small, .value = std::string(kVersion)});
}

std::vector<Node> SettingsPanel::PlayLines()
{
    const auto slider = [](const char* icon, const char* term, float value, Call<float> changed) {
        return Line(icon, term, SlideBar{.changed = std::move(changed), .value = value, .width = 560, .name = term}); };
    std::vector<Node> lines;
    lines.push_back(slider("🔊", "Sounds", _soundSliderValue, {this, &SettingsPanel::SoundSliderChanged}));
    lines.push_back(slider("🎵", "Music", _musicSliderValue, {this, &SettingsPanel::MusicSliderChanged}));
    lines.push_back(slider("👀", "TurningSpeed", _camSenseSliderValue, {this, &SettingsPanel::CamSensitivitySliderChanged}));
    lines.push_back(OnOff("📳", "Vibration", hapticsEnabled, {this, &SettingsPanel::HapticsToggle}));
    return lines;
}

std::vector<Node> SettingsPanel::PictureLines()
{
    // Medium looks like high.
    const auto levels = [](const char* icon, const char* term, int level, const Call<int>& changed, const char* low, const char* high) {
        const auto choice = [&](const char* name, int chosen) {
            // Only levels 0 and 2 are offered, and a stored 1 lights the upper choice. A tab that
            // is switched off reports that as well, so only the one switched on passes its level
            // on.
            return Tab{.term = name, .changed = [=](bool isOn) { if (isOn) changed(chosen); }, .on = (chosen > 0) == (level > 0)}; };
        return Line(icon, term, Tabs{}(choice(low, 0), choice(high, 2))); };
    std::vector<Node> lines;
    lines.push_back(levels("🔍", "Sharpness", Prefs::ResolutionLevel(), {this, &SettingsPanel::ResolutionLevelChanged}, "Low", "High"));
    lines.push_back(levels("🎞️", "FrameRate", Prefs::FPS_LimitLevel(), {this, &SettingsPanel::FPS_LimitLevelChanged}, "30", "60"));
    lines.push_back(OnOff("🌳", "MovingShadows", Prefs::ShadowsEnabled(), {this, &SettingsPanel::ShadowsToggle}));
    return lines;
}

std::vector<Node> SettingsPanel::ContactLines()
{
    std::vector<Node> lines = Each(kSocialMediaTabs, [this](const SocialMediaTab& page) {
        const std::string name(NameOf(page.type)), reward = fmt::format("<sprite index=\"{}\"> {}", page.isCash ? 1 : 0, page.joiningReward);
        // The button names the reward until the page has been followed, and just says "Open" from
        // then on.
        return Line(page.icon, name, PushButton{.term = Prefs::IsFollowingOnSocialMedia(page.type) ? "Open" : reward,
                                                .press = {this, &SettingsPanel::SocialMediaButton, page.type}, .height = 88, .name = name}); });
    lines.push_back(Line("🛟", "Support", PushButton{.term = "Open", .press = {this, &SettingsPanel::SupportButton}, .height = 88}));
    return lines;
}

void SettingsPanel::ShowContent()
{
    // The old card goes first. The new one reads all values afresh and fills the references to the
    // pages again.
    _mainContent->Clear();
    _mainContent->Put(Card());
    _mainContent->SetActive(true);
}

void SettingsPanel::SwitchTab(int index, bool isOn)
{
    // Runs for the tab that is left, too: its page is hidden, and the rest is only for the one
    // that is chosen.
    _tabs[index]->SetActive(isOn);
    if (!isOn) return;
    _tab = index;
    PlayTap();
}

void SettingsPanel::OpenPanel(Action onOpened, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnimations)
{
    UIManager& hub = *UIManager::Instance();
    PlayTap();
    // The tap is heard even when the panel is open already, but nothing is built a second time.
    if (hub.hasSettingsOpened) return;
    hub.hasSettingsOpened = true;
    _tab = 0;
    ShowContent();
    _openAnimations = GrowAndFade(*_mainContent, true);
    _closeAnimations = GrowAndFade(*_mainContent, false);
    hub.SetFullScreen(true, FullScreenType::AllUIDisable);
    UIPanelBaseHandler::OpenPanel(std::move(onOpened), queuedUIPanelBaseHandler, skipAnimations);
}

void SettingsPanel::ClosePanel(Action onClosed, bool disablePanel, bool skipAnimations)
{
    UIManager& hub = *UIManager::Instance();
    // Reads and clears the flag in one step, so a second call during the closing animation neither
    // saves nor plays an ad again.
    if (!std::exchange(hub.hasSettingsOpened, false)) return;
    PlayTap();
    SavePrefs();
    UIPanelBaseHandler::ClosePanel([this, onClosed = std::move(onClosed)] {
        // The player may have opened the panel again while it was closing; its content must then
        // stay.
        if (!UIManager::Instance()->hasSettingsOpened) _mainContent->SetActive(false);
        if (AdsCaller* ads = AdsCaller::Instance(); ads && ads->PlaysAfterActions()) ads->PlayAutoInterstitial(false);
        onClosed(); }, disablePanel, skipAnimations);
    hub.SetFullScreen(false, FullScreenType::AllUIDisable);
}

// The values

void SettingsPanel::Start()
{
    constexpr double kSettle = 0.2; // seconds until those who take the values have started
    Delay("SetSavedValues", kSettle, [this] { SetSavedValues(); });
}

void SettingsPanel::SetSavedValues()
{
    constexpr float kSmallMemory = 2; // GB
    const EventsTracker* events = EventsTracker::Instance();
    // In the first session a device with less than 2 GB gets the lowest picture settings. They are
    // stored before the values are read below, and later sessions leave the player's own choice
    // alone.
    if (events && events->sessionCount == 1 && Monetization::RamSize() < kSmallMemory)
    {
        Prefs::SetResolutionLevel(0);
        Prefs::SetFPS_LimitLevel(0);
        Prefs::SetShadowsEnabled(false);
    }
    hapticsEnabled = Prefs::HapticsEnabled();
    ApplyShadows(Prefs::ShadowsEnabled());
    // The cap holds for what is applied; the stored level stays as it is.
    ApplyResolution(WithinReach(Prefs::ResolutionLevel()));
    ApplyFrameRate(WithinReach(Prefs::FPS_LimitLevel()));
    // The sliders' own handlers do the work here, so the members and the game get the same value.
    SoundSliderChanged(Prefs::SoundVolLevel());
    MusicSliderChanged(Prefs::MusicVolLevel());
    CamSensitivitySliderChanged(Prefs::CamSensitivityLevel());
    _isSet = true;
}

void SettingsPanel::SavePrefs() const
{
    // Until the stored values have been read, the members don't hold them, and a pause in the
    // first 0.2 s would overwrite the player's settings.
    if (!_isSet) return;
    Prefs::SetSoundVolLevel(_soundSliderValue);
    Prefs::SetMusicVolLevel(_musicSliderValue);
    Prefs::SetCamSensitivityLevel(_camSenseSliderValue);
}

void SettingsPanel::OnApplicationPause(bool paused)
{
    // A paused application may be ended by the system without another call, so the sliders are
    // saved now.
    if (paused) SavePrefs();
}

void SettingsPanel::SoundSliderChanged(float value)
{
    // Kept even if there is no sound manager, so that the choice can still be saved.
    _soundSliderValue = value;
    if (SoundManager* sounds = SoundManager::Instance()) sounds->SetSfxVolume(value);
}

void SettingsPanel::MusicSliderChanged(float value)
{
    _musicSliderValue = value;
    if (SoundManager* sounds = SoundManager::Instance()) sounds->SetMusicSoundsVolume(value);
}

void SettingsPanel::CamSensitivitySliderChanged(float value)
{
    _camSenseSliderValue = value;
    const ShopManager* shop = ShopManager::Instance();
    if (!shop || !shop->playerController) return;
    // The middle of the slider gives 1.5, and values outside 0 to 1 are held at the ends.
    shop->playerController->RotationSpeed = std::lerp(kSlowestTurn, kFastestTurn, std::clamp(value, 0.0f, 1.0f));
}

void SettingsPanel::ResolutionLevelChanged(int level)
{
    // Here the capped level is also what gets stored: "High" on a middling device is kept as 1.
    level = WithinReach(level);
    Prefs::SetResolutionLevel(level);
    ApplyResolution(level);
    PlayTap();
}

void SettingsPanel::FPS_LimitLevelChanged(int level)
{
    level = WithinReach(level);
    Prefs::SetFPS_LimitLevel(level);
    ApplyFrameRate(level);
    PlayTap();
}

void SettingsPanel::HapticsToggle()
{
    hapticsEnabled = !hapticsEnabled;
    Prefs::SetHapticsEnabled(hapticsEnabled);
    PlayTap(); // afterwards: one feels that it is on
}

void SettingsPanel::ShadowsToggle()
{
    Prefs::SetShadowsEnabled(!Prefs::ShadowsEnabled());
    ApplyShadows(Prefs::ShadowsEnabled());
    PlayTap();
}

// Elsewhere

void SettingsPanel::SocialMediaButton(SocialMediaType type)
{
    PlayTap();
    // The link opens at every press, but the reward is paid once, and not if the link couldn't be
    // opened.
    if (!Services::ThisDevice().OpenUrl(Prefs::SocialMediaLink(type)) || Prefs::IsFollowingOnSocialMedia(type)) return;
    // The result is used unchecked, so each type that gets here needs its entry in the table. The
    // buttons are made from that same table.
    const SocialMediaTab& page = *std::ranges::find(kSocialMediaTabs, type, &SocialMediaTab::type);
    UIManager& hub = *UIManager::Instance();
    if (page.isCash) hub.AddCash(float(page.joiningReward), CashSourceType::SocialMediaJoining, false);
    else hub.AddEnergy(page.joiningReward, EnergySourceType::SocialMediaJoining);
    // Must be noted before the card is rebuilt, or the button would go on offering the reward.
    Prefs::FollowOnSocialMedia(type, true);
    ShowContent();
}

void SettingsPanel::SupportButton()
{
    Services::ThisDevice().OpenUrl(Settings::Text("linkSupport"));
    PlayTap();
}
}
