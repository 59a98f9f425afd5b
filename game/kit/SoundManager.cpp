/*
 * Plays short sounds from a shared pool of sources, and continuous tracks that have a source each
 * and are started and stopped by muting. OnAwake fills a table for each kind from its enum, Start
 * makes the pool, and CreateTracks follows a moment later. Until then a track's mute state is only
 * remembered, and Update does nothing. From then on Update sets the tracks for walking, mopping
 * and birds every frame from the state of the game, while other tracks are switched by calls.
 */
#include "game/kit/SoundManager.h"
#include "engine/audio/Sound.h"
#include "engine/core/Log.h"
#include "engine/objects/World.h"
#include "engine/ui/ControlPress.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/kit/HapticsManager.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/hands/Hands.h"
#include <stdexcept>

namespace Marrowby
{
namespace
{
constexpr int kMaxParallelAudioSourceCount = 16;
constexpr double kTracksAfter = 0.1;   // seconds
constexpr float kBirdsSleep = 17 * 60; // game minutes
constexpr float kEvening = 19 * 60;    // from then on the music is quieter
constexpr float kHeardWithin = 25;     // metres: across a grown store, and a little beyond its front

struct ReactionVoices { CustomerCashCounterReactionType reaction; SoundType female, male; };
// Each reaction needs a row here, as PlayCustomerReactionSound throws for one it can't find.
constexpr ReactionVoices kReactionVoices[] = {
    {CustomerCashCounterReactionType::Bad, SoundType::Reaction_Female_Bad, SoundType::Reaction_Male_Bad},
    {CustomerCashCounterReactionType::Normal, SoundType::Reaction_Female_Normal, SoundType::Reaction_Male_Normal},
    {CustomerCashCounterReactionType::Good, SoundType::Reaction_Female_Good, SoundType::Reaction_Male_Good},
    {CustomerCashCounterReactionType::CouponAccepted, SoundType::Reaction_Female_CouponAccepted, SoundType::Reaction_Male_CouponAccepted},
    {CustomerCashCounterReactionType::CouponRejected, SoundType::Reaction_Female_CouponRejected, SoundType::Reaction_Male_CouponRejected},
};

/// Without a place it sounds the same everywhere.
void PutSourceAt(Engine::AudioSource& source, const std::optional<glm::vec3>& place)
{
    // Set in both cases, because the pool's sources are used again: a sound without a place must
    // clear the range left by the one before.
    source.SetRange(place ? kHeardWithin : 0);
    if (place) source.Owner()->SetPosition(*place);
}

SoundCategory CategoryOf(ContinuesSoundType type)
{
    // The name decides which volume setting a track follows: Main_BGMusic is music, PlayerWalking
    // is an effect. Renaming an enumerator can therefore move it to the other setting.
    return Engine::NameOf(type).ends_with("BGMusic") ? SoundCategory::Music : SoundCategory::Sfx;
}
}

void ContinuesSoundDatum::SetVolume(float level)
{
    // The track's own volume is scaled by the player's level: 0.5 at a level of 0.8 gives 0.4.
    // Before the source exists the call has no effect, and CreateTracks applies the stored level
    // instead.
    if (audioSource) audioSource->SetVolume(volume * level);
}

void ContinuesSoundDatum::SetMute(bool muted)
{
    // Update calls this every frame, so only a change may act. Otherwise a running track would be
    // told to play again each time.
    if (muted == _isMuted) return;
    // Stored before the source is checked, so that a request made too early is kept until
    // CreateTracks reads it.
    _isMuted = muted;
    if (!audioSource) return;
    if (muted) audioSource->Stop();
    else audioSource->Play();
}

void SoundManager::OnAwake()
{
    Engine::World::Current().KeepAcrossReloads(Owner());
    Engine::ControlPress::onPress.Add(this, &SoundManager::FollowPress);
    for (const SoundType type : Engine::ValuesOf<SoundType>())
    {
        // An entry is added even if no clip is found, because PlayFrom uses the enum's value as
        // the index. Leaving one out would shift all sounds after it.
        _soundsData.push_back({.audioClip = Engine::SoundLibrary::Game().Find(Engine::NameOf(type))});
    }
    for (const ContinuesSoundType type : Engine::ValuesOf<ContinuesSoundType>())
    {
        ContinuesSoundDatum& datum = _continuesSoundsData.emplace_back();
        datum.continuesSoundType = type;
        datum.soundCategory = CategoryOf(type);
        datum.audioClip = Engine::SoundLibrary::Game().Find(Engine::NameOf(type));
        // A missing track is reported at the start, a missing short sound only when it is to be
        // played.
        if (!datum.audioClip) Engine::Log::Error("No Audio Clip found for ContinuesSoundType {0}", type);
    }
}

void SoundManager::Start()
{
    for (int i = 0; i < kMaxParallelAudioSourceCount; ++i)
    {
        _generalAudioSources.push_back(Owner()->AddChild(fmt::format("GeneralAudioSource_{0}", i))->Add<Engine::AudioSource>());
    }
    Delay("CreateTracks", kTracksAfter, [this] { CreateTracks(); });
    Engine::World::Current().onSceneLoaded.Add(this, &SoundManager::OnSceneLoaded);
}

void SoundManager::CreateTracks()
{
    for (ContinuesSoundDatum& datum : _continuesSoundsData)
    {
        datum.audioSource = Owner()->AddChild(fmt::format("[{0}]_Continues-AudSource", datum.continuesSoundType))->Add<Engine::AudioSource>();
        datum.audioSource->SetSound(datum.audioClip);
        datum.audioSource->SetPitch(datum.pitch);
        datum.SetVolume(datum.soundCategory == SoundCategory::Music ? Prefs::MusicVolLevel() : Prefs::SoundVolLevel());
        if (!datum.IsMuted()) datum.audioSource->Play(); // asked for in the meantime
    }
    GetContinuesSoundDatum(ContinuesSoundType::Main_BGMusic).SetMute(false);
    // Set last: Update uses the source of the main music without a check, so it must not get past
    // its first line before the tracks exist.
    _isInitialized = true;
}

void SoundManager::OnSceneLoaded()
{
    for (ContinuesSoundDatum& datum : _continuesSoundsData)
    {
        // A new scene starts with the main music alone. Tracks without a source are left as they
        // are, so a request made before CreateTracks isn't lost. Those that Update controls are
        // set again in the next frame.
        if (datum.audioSource) datum.SetMute(datum.continuesSoundType != ContinuesSoundType::Main_BGMusic);
    }
}

void SoundManager::Update()
{
    if (!_isInitialized) return;
    // While the player walks, exactly one of this and the next track is heard, depending on the
    // trolley. Both are silent when the player stands.
    GetContinuesSoundDatum(ContinuesSoundType::PlayerWalking).SetMute(!playerIsWalking || playerHasTrolley);
    GetContinuesSoundDatum(ContinuesSoundType::PlayerTrolley).SetMute(!playerIsWalking || !playerHasTrolley);
    GetContinuesSoundDatum(ContinuesSoundType::MopCleaning).SetMute(!mopCleaning);
    GetContinuesSoundDatum(ContinuesSoundType::BirdsChirping).SetMute(!IsBirdsChirpingTime());
    // Times are in game minutes, so the evening starts at 19 * 60 = 1140: at 1139 the music is
    // normal, at 1140 calm.
    GetContinuesSoundDatum(ContinuesSoundType::Main_BGMusic).audioSource->SetCalm(StoreDay::spendTimeOfTheDay >= kEvening);
}

bool SoundManager::IsBirdsChirpingTime()
{
    return StoreDay::spendTimeOfTheDay < kBirdsSleep && !Hands::Get().isArcadeMachineActivated;
}

bool SoundManager::CanPlay3DSound() const { return _sfxVolume != 0 && !SplashScreenManager::isLoading; }

void SoundManager::PlaySound(SoundType soundType, hapticForce hapticsType, float pitch)
{
    // Checked here as well as in PlayFrom, so that nothing vibrates while loading. With the
    // effects turned down to 0, the haptics still come.
    if (SplashScreenManager::isLoading) return;
    HapticsManager::Get().PlayHaptics(hapticsType);
    PlaySound(soundType, pitch);
}

void SoundManager::PlaySound(SoundType soundType, float pitch) { PlayFrom({}, soundType, pitch); }
void SoundManager::PlaySoundAt(const glm::vec3& place, SoundType soundType, float pitch) { PlayFrom(place, soundType, pitch); }

void SoundManager::FollowPress(bool begins)
{
    // The start of a press clears the flag, and any short sound played before its end sets it.
    // Only a press that stayed without a sound of its own gets the tap sound.
    if (begins) _isPressHeard = false;
    else if (!_isPressHeard) PlayTapSound();
}

void SoundManager::PlayFrom(std::optional<glm::vec3> place, SoundType soundType, float pitch)
{
    // Set before the checks below, so that a sound which is then dropped still counts, and no tap
    // sound takes its place.
    _isPressHeard = true;
    if (!CanPlay3DSound()) return;
    const auto idle = std::ranges::find_if(_generalAudioSources, [](const auto& source) { return !source->IsPlaying(); });
    // With all 16 sources busy a further sound is dropped without a message, rather than cutting
    // off one that plays.
    if (idle == _generalAudioSources.end()) return;
    const SoundDatum& datum = _soundsData[size_t(soundType)];
    if (!datum.audioClip) return Engine::Log::Error("No Audio Clip found for SoundType {0}", soundType);
    Engine::AudioSource& source = **idle;
    source.SetSound(datum.audioClip);
    // The volume is fixed when the sound starts. A later change of the setting reaches only the
    // sounds after it.
    source.SetVolume(datum.volume * _sfxVolume);
    source.SetPitch(pitch);
    PutSourceAt(source, place);
    source.Play();
}

void SoundManager::PlayCustomerReactionSound(GenderType genderType, CustomerCashCounterReactionType customerCashCounterReactionType,
                                             std::optional<glm::vec3> place)
{
    const auto voices = std::ranges::find(kReactionVoices, customerCashCounterReactionType, &ReactionVoices::reaction);
    // A reaction without a row and an undeclared gender both throw, so below, whatever isn't
    // Female is a declared value and takes the male voice.
    if (voices == std::end(kReactionVoices) || !Engine::IsDeclared(genderType)) throw std::out_of_range("customerCashCounterReactionType");
    PlayFrom(place, genderType == GenderType::Female ? voices->female : voices->male, 1);
}

void SoundManager::PlayArcadeBGAudioTrack(ContinuesSoundType continuesSoundType, bool play)
{
    // The main music and the given track swap: `play` silences the first and starts the second,
    // and false does the reverse.
    GetContinuesSoundDatum(ContinuesSoundType::Main_BGMusic).SetMute(play);
    GetContinuesSoundDatum(continuesSoundType).SetMute(!play);
}

void SoundManager::PlayCustomerInteractionAudioTrack(ContinuesSoundType continuesSoundType, bool play, std::optional<glm::vec3> place)
{
    ContinuesSoundDatum& track = GetContinuesSoundDatum(continuesSoundType);
    // The place is set only when the track is about to start. One that already plays stays where
    // it is, even if the call names another place.
    if (play && track.IsMuted() && track.audioSource) PutSourceAt(*track.audioSource, place);
    track.SetMute(!play);
}

void SoundManager::PlayVacuumSound(ContinuesSoundType continuesSoundType, bool play)
{
    GetContinuesSoundDatum(continuesSoundType).SetMute(!play);
}

void SoundManager::SetSfxVolume(float volume)
{
    // Running tracks change at once, while _sfxVolume is kept for the short sounds still to come.
    // At 0 those aren't started at all.
    SetVolume(SoundCategory::Sfx, volume);
    _sfxVolume = volume;
}

void SoundManager::SetVolume(SoundCategory category, float volume)
{
    for (ContinuesSoundDatum& datum : _continuesSoundsData) if (datum.soundCategory == category) datum.SetVolume(volume);
}
}
