#include "game/kit/SplashScreenManager.h"
#include "engine/services/Services.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Storage.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Stage.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/Version.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/saves/RestoredCopy.h"
#include "game/foundation/types/SettingsTypes.h"
#include "game/foundation/types/StoreName.h"
#include "game/foundation/types/StoreNameText.h"
#include "game/kit/ScreenFade.h"
#include "game/kit/SplashPicture.h"
#include "game/kit/ads/AdsManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr double kColdStart = 3;     // seconds of play within which the splash belongs to the program's start
constexpr double kLongestLoad = 60;  // seconds; three transfers that time out one after the other take less
constexpr float kEndFade = 1.25f;    // seconds: half of it until the screen is dark
constexpr float kWidth = 1120;       // of the sign and the shelf
constexpr const char* kGoods[] = {"🍎", "🥖", "🥛", "🥕", "🧀", "🍇", "🥚", "🍯", "🍋", "🍪"};
constexpr Colour kMissing{0x7A4A22, 0.16f}; // of goods that aren't there yet: their shadow on the wall

Node NameOnSplash()
{
    auto text = std::make_unique<StoreNameText>(TextRole::Logo);
    text->SetText(StoreName());
    return text;
}
}

Node SplashScreenManager::Layout()
{
    _goods.resize(std::size(kGoods));
    const auto good = [this](const char* emoji, int i) { return Icon{.icon = emoji, .size = 92, .as = &_goods[size_t(i)]}.Make(); };

    Node picture = std::make_unique<SplashPicture>();
    picture->Put(At{kMiddle, {0, SplashPicture::kSignHeight}}(Row{.look = Surface::Ribbon, .width = kWidth, .height = 236, .padX = 60}(
        NameOnSplash())));
    picture->Put(At{kBottom, {0, 150}}(Column{.as = &_shelf}(
        Row{.gap = 12}(Each(kGoods, good)),
        Bar{.width = kWidth, .track = Surface::Pill, .height = 48, .as = &_loadingFillRT},
        Space{26},
        Label{.term = "OpeningTheStore", .role = TextRole::Heading})));
    Node corners = std::make_unique<SafeArea>();
    corners->Put(At{kBottomLeft}(PushButton{.term = "JoinTheChat", .press = {this, &SplashScreenManager::OpenChatServer},
                                            .look = Surface::Plain, .role = TextRole::Chip, .icon = "💬", .height = 88}));
    corners->Put(At{kBottomRight}(Label{.term = fmt::format("V{}", kVersion), .role = TextRole::Label}));
    picture->Put(std::move(corners));
    return picture;
}

void SplashScreenManager::Awake()
{
    s_instance = this;
    isLoading = Stage::isFilling = true;
    _began = Time::Now();
    _firstTimeLoad = _began < kColdStart;
    for (const auto& good : _goods) good->SetColour(kMissing);
}

void SplashScreenManager::Start()
{
    // Only the picture that the screen fades into is above this.
    Owner()->SetSiblingIndex(int(Owner()->Parent()->ChildCount()) - 2);
}

void SplashScreenManager::FillImmediately()
{
    if (SplashScreenManager* splash = Instance()) splash->_fillImmediately = true;
}

void SplashScreenManager::Update()
{
    _shelf->SetActive(!AdsManager::MrecIsVisible); // which takes its place
    if (!isLoading) return;
    float step = Time::Delta() / splashTime * (_lastFill <= slowDownAtFill ? 2 : 0.5f);
    const bool isLoaded = StaticDataManager::AllDataLoaded();
    Stage::isFilling = !isLoaded;
    if (!isLoaded) step *= 0.2f;
    else if (_fillImmediately && _lastFill < 0.925f) step *= 15;
    FillAmountAddition(step);
    if (_lastFill >= 1) EndTheSplash();
}

void SplashScreenManager::FillAmountAddition(float value)
{
    _lastFill += value;
    _loadingFillRT->SetFill(std::clamp(_lastFill, 0.0f, 1.0f));
    for (; _stocked < _goods.size() && _lastFill * float(_goods.size()) >= float(_stocked) + 0.5f; ++_stocked)
    {
        Image* good = _goods[_stocked].Get();
        good->SetColour(Colour());
        Tween::PunchScale(good, glm::vec3(0.35f), 0.45f, {.frequency = 5});
    }
}

/// A store that never opens is worse than one without some of its past. But saving stops then: otherwise the money spent now would be gone
/// at the next start, along with what it bought.
bool SplashScreenManager::IsLoadOver()
{
    if (StaticDataManager::AllDataLoaded()) return true;
    if (!_gaveUp && Time::Now() > _began + kLongestLoad)
    {
        _gaveUp = true;
        Log::Error("The saved progress didn't load: layout {}, boxes {}, economy {}", bool(StaticDataManager::rackDataLoaded),
                   bool(StaticDataManager::boxDataLoaded), bool(StaticDataManager::shopDatalLoaded));
        Storage::StopSaving();
        Services::ThisDevice().ShowToast(Term("ProgressNotLoaded"));
    }
    return _gaveUp;
}

/// A slow machine may still be painting signs and building shelves when the bar is full.
bool SplashScreenManager::IsStoreBuilt() const
{
    const Stage* stage = Stage::Current();
    return !stage || stage->isReady || Time::Now() > _began + kLongestLoad;
}

void SplashScreenManager::EndTheSplash()
{
    if (!isLoading || !IsLoadOver() || !IsStoreBuilt()) return;
    if (!_gaveUp) RestoredCopy::Forget();
    isLoading = false;
    s_instance = nullptr;
    if (_firstTimeLoad || invokeSplashScreenEndedOnSceneLoad)
    {
        onSplashScreenLoadingCompleted.Raise();
        onSplashScreenEnded.Raise();
    }
    if (Preferences::GetInt("AutoConnectGamesPlatform") == 0)
    {
        Log::Info("fps Prefs.InitialRackCount: {0}, Prefs.RacksCount: {1}", Prefs::InitialRackCount(), Prefs::RacksCount());
        Prefs::SetInitialRackCount(false);
        Prefs::SetRacksCount("");
        Preferences::SetInt("AutoConnectGamesPlatform", 1);
        onFirstStart.Raise();
    }

    const auto close = [self = Ref(this)] {
        if (!self) return;
        self->Owner()->Destroy();
        self->onSplashScreenPanelClosed.Raise(); };
    if (SceneRef<ScreenFade>()) SceneRef<ScreenFade>()->FadePanel(kEndFade, close);
    else close();
}

void SplashScreenManager::OpenChatServer() { Services::ThisDevice().OpenUrl(Prefs::SocialMediaLink(SocialMediaType::ChatServer)); }
}
