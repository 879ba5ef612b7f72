#include "ui/sound_manager.h"
#include "data/table_reading.h"

#include <SDL.h>

#include "core/session.h"
#include "data/table.h"
#include "engine/object_sound.h"
#include "engine/preferences.h"
#include "engine/report.h"
#include "engine/resources.h"
#include "ui/made_sounds.h"
#include "ui/town_music.h"

namespace quillhaven
{

namespace
{

constexpr int townMusic = 1;
constexpr int playOnce = 1, playOnObjectRoundAndRound = 2;
constexpr float musicVolume = 0.5;

int seasonMusic = 0; // in place of the town's; 0: none

bool IsSwitchedOff(std::string_view key)
{
    return preferences().number(key) == 1;
}

bool Flip(AudioSource& channel)
{
    return channel.mute = !channel.mute;
}

// The sound that finds no table has it loaded, and isn't heard.
bool IsTableThere()
{
    const bool isThere = HVSoundManager::soundAllDataDic.hasRows();
    if (!isThere)
        HVSoundManager::soundAllDataDic.rows();
    return isThere;
}

// Music takes a while to compose: only for somebody who hears it.
std::shared_ptr<const Clip> MakeSoundForSpeakers(const std::string& path)
{
    return SDL_WasInit(SDL_INIT_AUDIO) ? MakeSound(path) : MakeSilence(path);
}

} // namespace

void c_SoundData::columns(Columns<c_SoundData>& c)
{
    c.fields<&c_SoundData::soundIndex, &c_SoundData::soundType, &c_SoundData::soundPlayType,
             &c_SoundData::soundFileName, &c_SoundData::gender>();
}

Table<c_SoundData> HVSoundManager::soundAllDataDic({"SoundData", &c_SoundData::soundIndex, Repeated::Malformed});

const c_SoundData& HVSoundManager::GetSoundDataByIndex(int index) const
{
    static const c_SoundData none;
    if (!soundAllDataDic.hasRows())
        return none;
    if (index > 0 && !soundAllDataDic.has(index))
        report("there is no sound ", index);
    return soundAllDataDic.find(index);
}

void HVSoundManager::on_create()
{
    HVSingleton::on_create();
    soundMaker = MakeSoundForSpeakers;
    bgmAudioSource.volume = musicVolume;
    bgmAudioSource.loop = true;
    for (Channels* voice : {&narration, &narrEffect, &narrEffect2})
        voice->loop.loop = true;
    InitSoundMute();
}

void HVSoundManager::InitSoundMute()
{
    bgmAudioSource.mute = IsSwitchedOff("BGMMute");
    for (Channels* channels : {&effect, &narration, &narrEffect, &narrEffect2})
    {
        channels->loop.mute = IsSwitchedOff("LoopMute");
        channels->once.mute = IsSwitchedOff("EffectMute");
    }
}

std::shared_ptr<const Clip> HVSoundManager::GetAudioClip(const std::string& name)
{
    auto& clip = clips[name]; // kept: the same few are heard again and again
    if (!clip)
        clip = findSound("Sound/" + name);
    return clip;
}

// By number

void HVSoundManager::StartSound(int index, float pitch)
{
    if (index == 0 || !IsTableThere())
        return;
    const c_SoundData& row = GetSoundDataByIndex(index);
    if (row.soundFileName.empty())
        return;
    switch (row.soundType)
    {
    case BGM:
        return PlayBGMType(row);
    case Effect:
        return PlayEffectType(row, pitch);
    case Narration:
        return PlayNarrationType(row);
    case Narr_Effect:
        return PlayNarr_EffectType(row);
    case Narr_Effect2:
        return PlayNarr_Effect2Type(row);
    }
}

void SetTownMusic(int index)
{
    const auto sounds = HVSoundManager::Instance();
    const int former = std::exchange(seasonMusic, index);
    if (!sounds) // the game ends
        return;
    const c_SoundData& heard = sounds->GetSoundDataByIndex(former != 0 ? former : townMusic);
    if (former != index && sounds->GetBgmAudioSource().clip == sounds->GetAudioClip(heard.soundFileName))
        sounds->StartSound(townMusic);
}

void HVSoundManager::PlayBGMType(const c_SoundData& asked)
{
    const bool isOfSeason = asked.soundIndex == townMusic && seasonMusic != 0;
    const c_SoundData& row = isOfSeason ? GetSoundDataByIndex(seasonMusic) : asked;
    if (row.soundIndex == lastBgmList)
        return;
    if (!bgmAudioSource.mute)
        lastBgmList = row.soundIndex;
    const auto clip = GetAudioClip(row.soundFileName);
    bgmAudioSource.stop();
    bgmAudioSource.clip = clip ? clip : GetDefultBgm();
    bgmAudioSource.play();
}

void HVSoundManager::PlayEffectType(const c_SoundData& row, float pitch)
{
    const auto clip = GetAudioClip(row.soundFileName);
    if (!clip)
        return;
    if (row.soundPlayType != playOnce)
        return effect.PlayLoop(clip);
    effect.once.playOnce(clip);
    effect.once.pitch = pitch;
}

// One voice at a time speaks.
void HVSoundManager::PlayNarrationType(const c_SoundData& row)
{
    narration.Stop();
    narrEffect2.Stop();
    const auto clip = GetAudioClip(row.FileName());
    if (!clip)
        return;
    if (row.soundPlayType != playOnce)
        return narration.PlayLoop(clip);
    narration.once.clip = clip;
    narration.once.play();
}

void HVSoundManager::PlayNarr_EffectType(const c_SoundData& row)
{
    narrEffect2.Stop();
    PlayOver(narrEffect, row);
}

void HVSoundManager::PlayNarr_Effect2Type(const c_SoundData& row)
{
    narration.Stop();
    PlayOver(narrEffect2, row);
}

void HVSoundManager::PlayOver(Channels& channels, const c_SoundData& row)
{
    const auto clip = GetAudioClip(row.soundFileName);
    if (!clip)
        return;
    if (row.soundPlayType == playOnce)
        channels.once.playOnce(clip);
    else
        channels.PlayLoop(clip);
}

void HVSoundManager::Channels::PlayLoop(std::shared_ptr<const Clip> clip)
{
    loop.stop();
    loop.clip = std::move(clip);
    loop.loop = true;
    loop.play();
}

void HVSoundManager::Channels::Stop()
{
    once.stop();
    loop.stop();
}

// Silence

void HVSoundManager::StopEffectSound(int index)
{
    if (!IsTableThere())
        return;
    const c_SoundData& row = GetSoundDataByIndex(index);
    if (row.soundType != Effect)
        return;
    if (row.soundPlayType != playOnce)
        effect.loop.stop();
    else if (GetAudioClip(row.soundFileName))
        effect.once.stop();
}

void HVSoundManager::StopLoopSound()
{
    effect.loop.stop();
}

const SessionEnds loopsEnd{{[] { HVSoundManager::Instance()->StopLoopSound(); }}}; // whoever began them is gone

void HVSoundManager::StopSoundByType(eSoundType type)
{
    switch (type)
    {
    case BGM:
        return StopBgmSound();
    case Effect:
        return effect.Stop();
    case Narration:
        return narration.Stop();
    case Narr_Effect:
        return narrEffect.Stop();
    case Narr_Effect2:
        return narrEffect2.Stop();
    }
}

// Music

void HVSoundManager::StartBgmSound()
{
    if (!bgmAudioSource.playing())
        bgmAudioSource.play();
}

void HVSoundManager::StopBgmSound()
{
    if (bgmAudioSource.playing())
        bgmAudioSource.stop();
}

void HVSoundManager::PauseBgmSound()
{
    if (bgmAudioSource.playing())
        bgmAudioSource.pause();
}

void HVSoundManager::StartIntroSound()
{
    const auto clip = GetAudioClip("BGM_Intro");
    if (!clip)
        return;
    lastBgmList = 0; // the town's own begins anew
    bgmAudioSource.stop();
    bgmAudioSource.clip = clip;
    bgmAudioSource.play();
}

// On objects

void HVSoundManager::StartObjSound(Object& object, int index, float minDistance, float maxDistance)
{
    const c_SoundData& row = GetSoundDataByIndex(index);
    const auto clip = IsSwitchedOff("EffectMute") ? nullptr : GetAudioClip(row.soundFileName);
    if (!clip)
        return;
    const auto found = object.get<ObjectSound>();
    ObjectSound& sound = found ? *found : object.add<ObjectSound>();
    sound.minDistance = minDistance;
    sound.maxDistance = maxDistance;
    if (row.soundType >= Narration && row.soundType <= Narr_Effect2)
        return StartSound(index);
    if (row.soundType != Effect)
        return;
    sound.stop();
    sound.clip = clip;
    sound.loop = row.soundPlayType == playOnObjectRoundAndRound;
    sound.play();
}

void HVSoundManager::StopObjSound(Object& object)
{
    if (const auto sound = object.get<ObjectSound>())
        sound->stop();
}

// Loudness

void HVSoundManager::AllSoundVolume(float volume)
{
    bgmAudioSource.volume = volume == 0 ? 0 : musicVolume;
    for (AudioSource* channel : {&effect.once, &effect.loop, &narration.once, &narrEffect.once, &narrEffect2.once})
        channel->volume = volume;
}

void HVSoundManager::ToggleBGMSound()
{
    if (Flip(bgmAudioSource))
        lastBgmList = -1;
    else
    {
        bgmAudioSource.stop();
        StartSound(townMusic);
    }
    preferences().set("BGMMute", int(bgmAudioSource.mute));
}

void HVSoundManager::ToggleEffectSound()
{
    for (Channels* channels : {&effect, &narration, &narrEffect, &narrEffect2})
    {
        Flip(channels->loop);
        Flip(channels->once);
    }
    preferences().set("LoopMute", int(effect.loop.mute));
    preferences().set("EffectMute", int(effect.once.mute));
}

void PlayClick()
{
    constexpr int click = 2;
    HVSoundManager::Instance()->StartSound(click);
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::HVSoundManager>();
