#pragma once
#include "engine/audio/AudioSource.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/CustomerCashCounterReactionType.h"
#include "game/foundation/types/GenderType.h"
#include "game/foundation/types/SoundTypes.h"

namespace Marrowby
{
/// Something that sounds once.
struct SoundDatum
{
    Engine::Sound* audioClip = nullptr; ///< may be missing
    float volume = 1;
};

/// A track that goes on until it is muted.
struct ContinuesSoundDatum
{
    ContinuesSoundType continuesSoundType = ContinuesSoundType::Main_BGMusic;
    SoundCategory soundCategory = SoundCategory::Sfx;
    Engine::Sound* audioClip = nullptr;
    float volume = 1;
    float pitch = 1;
    Engine::Ref<Engine::AudioSource> audioSource;

    void SetVolume(float level); ///< of the settings; the track's own counts beside it
    bool IsMuted() const { return _isMuted; }
    void SetMute(bool muted); ///< a track begins anew when it is heard again

private:
    bool _isMuted = true;
};

/// Every sound of the game: what sounds once, with a short buzz if wanted, and the tracks that go on. Survives reloads of the scene.
///
///     SoundManager::Get().PlaySound(SoundType::BoxPick, hapticForce::Light);
///
/// Every button, switch and tab is heard once: by the sound of what it does, and when that has none, by a tap.
class SoundManager : public AbstractSingleton<SoundManager>
{
public:
    /// Silent while the splash loads, and without effects volume; dropped when too many sound already.
    void PlaySound(SoundType soundType, hapticForce hapticsType, float pitch = 1); ///< a pitch of 2 is an octave up
    void PlaySound(SoundType soundType, float pitch = 1);
    void PlayTapSound() { PlaySound(SoundType::Tap, hapticForce::Light); } ///< buttons sound by themselves
    /// What somebody or something does in the store: it comes from there, and is softer the farther away it is.
    void PlaySoundAt(const glm::vec3& place, SoundType soundType, float pitch = 1);
    /// The voice of a customer at the counter. Throws std::out_of_range for a reaction without a voice.
    void PlayCustomerReactionSound(GenderType genderType, CustomerCashCounterReactionType customerCashCounterReactionType,
                                   std::optional<glm::vec3> place = {});

    /// The track of an arcade game in place of the shop's music.
    void PlayArcadeBGAudioTrack(ContinuesSoundType continuesSoundType, bool play);
    void PlayCustomerInteractionAudioTrack(ContinuesSoundType continuesSoundType, bool play, std::optional<glm::vec3> place = {});
    void PlayVacuumSound(ContinuesSoundType continuesSoundType, bool play);
    ContinuesSoundDatum& GetContinuesSoundDatum(ContinuesSoundType continuesSoundType) { return _continuesSoundsData[size_t(continuesSoundType)]; }

    bool CanPlay3DSound() const; ///< for sources that play by themselves
    static bool IsBirdsChirpingTime();

    // The volumes of the settings, 0 to 1
    void SetMusicSoundsVolume(float volume) { SetVolume(SoundCategory::Music, volume); }
    void SetSfxVolume(float volume);

    bool playerIsWalking = false, playerHasTrolley = false; ///< set by the player and the trolley
    bool mopCleaning = false;                               ///< set by the mop

protected:
    void OnAwake() override;
    void Start() override;
    void Update() override;

private:
    void CreateTracks();
    void PlayFrom(std::optional<glm::vec3> place, SoundType soundType, float pitch);
    void SetVolume(SoundCategory category, float volume);
    void OnSceneLoaded();
    void FollowPress(bool begins);

    std::vector<SoundDatum> _soundsData;                   // by type
    std::vector<ContinuesSoundDatum> _continuesSoundsData; // by type
    std::vector<Engine::Ref<Engine::AudioSource>> _generalAudioSources;
    float _sfxVolume = 0;
    bool _isInitialized = false; // the tracks have their sources
    bool _isPressHeard = false;  // the one that is going on
};
}
