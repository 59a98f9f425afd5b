#pragma once
#include "engine/audio/AudioSource.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/CustomerCashCounterReactionType.h"
#include "game/foundation/types/GenderType.h"
#include "game/foundation/types/SoundTypes.h"

namespace Marrowby
{
/// A sound that plays once.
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

    void SetVolume(float level); ///< the one in the settings, on top of the track's own
    bool IsMuted() const { return _isMuted; }
    void SetMute(bool muted); ///< a track starts from the beginning when it is unmuted

private:
    bool _isMuted = true;
};

/// Every sound of the game: single sounds, with a short buzz if wanted, and tracks that go on. Survives reloads of the scene.
///
///     SoundManager::Get().PlaySound(SoundType::BoxPick, hapticForce::Light);
///
/// Every button, switch and tab makes one sound: that of what it does or, if there is none, a tap.
class SoundManager : public AbstractSingleton<SoundManager>
{
public:
    /// Silent while the splash loads, and while the effects' volume is 0; dropped if too many are already playing.
    void PlaySound(SoundType soundType, hapticForce hapticsType, float pitch = 1); ///< a pitch of 2 is an octave up
    void PlaySound(SoundType soundType, float pitch = 1);
    void PlayTapSound() { PlaySound(SoundType::Tap, hapticForce::Light); } ///< buttons do this by themselves
    /// For what somebody or something does in the store: it comes from there, and gets softer with the distance.
    void PlaySoundAt(const glm::vec3& place, SoundType soundType, float pitch = 1);
    /// The voice of a customer at the counter. Throws std::out_of_range for a reaction without a voice.
    void PlayCustomerReactionSound(GenderType genderType, CustomerCashCounterReactionType customerCashCounterReactionType,
                                   std::optional<glm::vec3> place = {});

    /// The track of an arcade game in place of the shop's music.
    void PlayArcadeBGAudioTrack(ContinuesSoundType continuesSoundType, bool play);
    void PlayCustomerInteractionAudioTrack(ContinuesSoundType continuesSoundType, bool play, std::optional<glm::vec3> place = {});
    void PlayVacuumSound(ContinuesSoundType continuesSoundType, bool play);
    ContinuesSoundDatum& GetContinuesSoundDatum(ContinuesSoundType continuesSoundType)
    {
        return _continuesSoundsData[size_t(continuesSoundType)];
    }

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
    bool _isPressHeard = false;  // the current one
};
}
