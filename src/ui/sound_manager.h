// Music, sounds and voices, by their numbers in the table "SoundData". Each kind has channels of its own; what the
// player has switched off stays off.
#pragma once

#include "core/singletons.h"
#include "engine/sound.h"

namespace quillhaven
{

template <class Record>
class Columns;
template <class Row, class Key>
class Table;

struct c_SoundData
{
    int soundIndex = 0;
    int soundType = 0;         // an eSoundType
    int soundPlayType = 0;     // 1: once; any other: round and round
    std::string soundFileName; // under "Sound/"
    int gender = 0;            // not 0: each sex of the player's character has its own voice

    std::string FileName() const; // of that voice

    static void columns(Columns<c_SoundData>&);
};

class HVSoundManager : public HVSingleton<HVSoundManager>
{
public:
    enum eSoundType
    {
        BGM = 1,
        Effect,
        Narration,
        Narr_Effect,
        Narr_Effect2,
    };

    static Table<c_SoundData, int> soundAllDataDic;
    const c_SoundData& GetSoundDataByIndex(int index) const; // never loads the table

    void StartSound(int index, float pitch = 1); // only effects use the pitch
    void StopEffectSound(int index);
    void StopLoopSound();
    void StopSoundByType(eSoundType);

    void StartBgmSound(); // goes on after a pause
    void StopBgmSound();
    void PauseBgmSound();
    void StartIntroSound();

    // From a place in the world: heard in full up to the one distance, and no more from the other on.
    void StartObjSound(Object&, int index, float minDistance, float maxDistance);
    void StopObjSound(Object&);

    void AllSoundVolume(float volume);
    void ToggleBGMSound();
    void ToggleEffectSound();
    bool IsBGMMute() const { return bgmAudioSource.mute; }
    bool IsEffectMute() const { return effect.loop.mute; }
    bool IsBGMPlaying() const { return bgmAudioSource.playing(); }

    std::shared_ptr<const Clip> GetAudioClip(const std::string& name); // none when there is none
    std::shared_ptr<const Clip> GetDefultBgm() { return GetAudioClip("BGM"); }
    std::shared_ptr<const Clip> GetDefultClick() { return GetAudioClip("UI_Touch_V1"); }
    std::shared_ptr<const Clip> GetStartClick() { return GetAudioClip("Item_Drop"); }

    AudioSource& GetBgmAudioSource() { return bgmAudioSource; }
    AudioSource& GetOneShotAudioSource() { return effect.once; }
    AudioSource& GetLoopAudioSource() { return effect.loop; }
    AudioSource& GetNarrationAudioSource() { return narration.once; }
    AudioSource& GetNarrationLoopAudioSource() { return narration.loop; }
    AudioSource& GetNarr_EffectAudioSource() { return narrEffect.once; }
    AudioSource& GetNarr_EffectLoopAudioSource() { return narrEffect.loop; }
    AudioSource& GetNarr_Effect2AudioSource() { return narrEffect2.once; }
    AudioSource& GetNarr_Effect2LoopAudioSource() { return narrEffect2.loop; }

    void on_create() override;

private:
    struct Channels
    {
        AudioSource once{mixer()}, loop{mixer()};

        void PlayLoop(std::shared_ptr<const Clip>);
        void Stop();
    };

    void InitSoundMute();
    void PlayBGMType(const c_SoundData&);
    void PlayEffectType(const c_SoundData&, float pitch);
    void PlayNarrationType(const c_SoundData&);
    void PlayNarr_EffectType(const c_SoundData&);
    void PlayNarr_Effect2Type(const c_SoundData&);
    void PlayOver(Channels&, const c_SoundData&);

    AudioSource bgmAudioSource{mixer()};
    Channels effect, narration, narrEffect, narrEffect2;
    int lastBgmList = 0; // the music that plays, by its number; -1 once it was switched off
    std::map<std::string, std::shared_ptr<const Clip>> clips;
};

void PlayClick(); // the player has touched a button

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::HVSoundManager>();
