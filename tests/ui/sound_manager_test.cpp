// Sounds by number: what is heard, on which channel, and what silences it.
#include <gtest/gtest.h>

#include <cmath>

#include "ui/sound_manager.h"

#include "custom/hv_char_customize_manager.h"
#include "data/table.h"
#include "engine/object_sound.h"
#include "engine/resources.h"
#include "tests/play/player.h"
#include "ui/made_sounds.h"

namespace
{

using namespace quillhaven;

// A recording of its own for each name, so that a test can tell them apart.
std::shared_ptr<const Clip> record(const std::string& path)
{
    static std::map<std::string, std::shared_ptr<const Clip>> records;
    if (path.ends_with("Lost"))
        return nullptr;
    auto& made = records[path];
    if (!made)
        made = Clip::fromSamples(std::vector<float>(48000, 0.1), 48000);
    return made;
}

class Sounds : public testing::Test
{
protected:
    Sounds()
    {
        soundMaker = record;
        HVSoundManager::soundAllDataDic.loadText(R"([
            {"soundIndex": 1, "soundType": 1, "soundPlayType": 2, "soundFileName": "Town", "gender": 0},
            {"soundIndex": 2, "soundType": 2, "soundPlayType": 1, "soundFileName": "Click", "gender": 0},
            {"soundIndex": 3, "soundType": 2, "soundPlayType": 2, "soundFileName": "Rain", "gender": 0},
            {"soundIndex": 4, "soundType": 3, "soundPlayType": 1, "soundFileName": "Hello", "gender": 1},
            {"soundIndex": 5, "soundType": 4, "soundPlayType": 1, "soundFileName": "Laugh", "gender": 0},
            {"soundIndex": 6, "soundType": 5, "soundPlayType": 2, "soundFileName": "Hum", "gender": 0},
            {"soundIndex": 7, "soundType": 1, "soundPlayType": 2, "soundFileName": "Lost", "gender": 0},
            {"soundIndex": 8, "soundType": 2, "soundPlayType": 1, "soundFileName": "Lost", "gender": 0},
            {"soundIndex": 9, "soundType": 1, "soundPlayType": 2, "soundFileName": "Inn", "gender": 0}])");
    }

    // The channels on which something sounds, muted or not.
    std::string heard()
    {
        const std::pair<const char*, AudioSource&> channels[] = {
            {"music ", sounds->GetBgmAudioSource()},
            {"effect ", sounds->GetOneShotAudioSource()},
            {"effects ", sounds->GetLoopAudioSource()},
            {"voice ", sounds->GetNarrationAudioSource()},
            {"voices ", sounds->GetNarrationLoopAudioSource()},
            {"over ", sounds->GetNarr_EffectAudioSource()},
            {"overs ", sounds->GetNarr_EffectLoopAudioSource()},
            {"other ", sounds->GetNarr_Effect2AudioSource()},
            {"others ", sounds->GetNarr_Effect2LoopAudioSource()},
        };
        std::string names;
        for (const auto& [name, channel] : channels)
            names += channel.playing() ? name : "";
        return names;
    }

    Player player{{}};
    Ref<HVSoundManager> sounds = HVSoundManager::Instance();
    AudioSource& music = sounds->GetBgmAudioSource();
};

TEST_F(Sounds, EachKindHasItsChannelAndOneVoiceSpeaksAtATime)
{
    const struct
    {
        int number;
        const char* heard;
    } steps[] = {
        {0, ""},
        {99, ""},
        {8, ""},
        {1, "music "},
        {2, "music effect "},
        {3, "music effect effects "},
        {4, "music effect effects voice "},
        {5, "music effect effects voice over "},
        {6, "music effect effects over others "},
        {4, "music effect effects voice over "},
    };
    for (const auto& [number, expected] : steps)
    {
        SCOPED_TRACE(number);
        sounds->StartSound(number);
        EXPECT_EQ(heard(), expected);
    }
    sounds->StopEffectSound(3);
    sounds->StopEffectSound(4); // no effect
    EXPECT_EQ(heard(), "music effect voice over ");
    for (const auto type : {HVSoundManager::Effect, HVSoundManager::Narration, HVSoundManager::Narr_Effect})
        sounds->StopSoundByType(type);
    player.wait(2);
    EXPECT_EQ(heard(), "music ") << "it goes round";
}

TEST_F(Sounds, TheFirstSoundHasTheTableLoaded)
{
    soundMaker = MakeSound;
    HVSoundManager::soundAllDataDic.clear();
    EXPECT_EQ(sounds->GetSoundDataByIndex(2).soundIndex, 0);
    sounds->StartSound(0);
    EXPECT_FALSE(HVSoundManager::soundAllDataDic.hasRows());
    sounds->StartSound(2);
    EXPECT_EQ(heard(), "");
    sounds->StartSound(2);
    EXPECT_EQ(heard(), "effect ");
}

TEST_F(Sounds, MusicThatPlaysGoesOnAndAMissingPieceIsReplaced)
{
    sounds->StartSound(9);
    sounds->PauseBgmSound();
    sounds->StartSound(9);
    EXPECT_EQ(heard(), "");
    sounds->StartBgmSound();
    EXPECT_EQ(heard(), "music ");
    sounds->StartSound(7);
    EXPECT_EQ(music.clip, record("Sound/BGM"));
    sounds->StartIntroSound();
    EXPECT_EQ(music.clip, record("Sound/BGM_Intro"));
    player.wait(2);
    EXPECT_TRUE(music.playing()) << "however long the way is";
    sounds->StartSound(7);
    EXPECT_EQ(music.clip, record("Sound/BGM")) << "what was heard before the title begins anew";
}

TEST_F(Sounds, AVoiceSuitsThePlayersCharacter)
{
    for (const auto& [sex, file] : std::map<int, std::string>{{0, "Hello_00"}, {1, "Hello_01"}, {2, "Hello_02"}})
    {
        HVCharCustomizeManager::Instance()->userCharCustomData.customCharSex = sex;
        sounds->StartSound(4);
        EXPECT_EQ(sounds->GetNarrationAudioSource().clip, record("Sound/" + file));
    }
}

TEST_F(Sounds, WhatIsSwitchedOffStaysOff)
{
    sounds->StartSound(9);
    sounds->ToggleBGMSound();
    sounds->ToggleEffectSound();
    const auto channels = [](HVSoundManager& manager) {
        return std::array{manager.IsBGMMute(), manager.IsEffectMute(), manager.GetOneShotAudioSource().mute,
                          manager.GetNarrationAudioSource().mute, manager.GetNarr_Effect2LoopAudioSource().mute};
    };
    EXPECT_EQ(channels(*sounds), (std::array{true, true, true, true, true}));

    // The next run of the game
    sounds->object().destroy();
    player.wait(0.1);
    sounds = HVSoundManager::Instance();
    soundMaker = record;
    EXPECT_EQ(channels(*sounds), (std::array{true, true, true, true, true}));

    sounds->ToggleBGMSound();
    sounds->ToggleEffectSound();
    EXPECT_EQ(channels(*sounds), (std::array{false, false, false, false, false}));
    EXPECT_EQ(sounds->GetBgmAudioSource().clip, record("Sound/Town")) << "the town's own music comes back";
    EXPECT_EQ(preferences().number("BGMMute", -1), 0);
}

TEST_F(Sounds, AnAdvertisementSilencesTheGame)
{
    AudioSource& effects = sounds->GetOneShotAudioSource();
    for (const auto& [volume, loudness] : std::map<float, vec2>{{0, {0, 0}}, {0.3f, {0.5, 0.3}}, {1, {0.5, 1}}})
    {
        sounds->AllSoundVolume(volume);
        EXPECT_EQ(vec2(music.volume, effects.volume), loudness);
    }
}

TEST_F(Sounds, AnObjectIsHeardFromItsPlace)
{
    Object& goat = world().create("Goat");
    sounds->StartObjSound(goat, 3, 3.5, 4);
    const auto sound = goat.get<ObjectSound>();
    EXPECT_TRUE(sound->playing() && sound->loop);
    EXPECT_EQ(sound->loudnessAt(sound->position + vec3(3.75, 0, 0)), 0.5);

    sounds->ToggleEffectSound();
    sounds->StartObjSound(goat, 2, 3.5, 4);
    EXPECT_EQ(sound->clip, record("Sound/Rain")) << "what sounds goes on";
    sounds->StopObjSound(goat);
    EXPECT_FALSE(sound->playing());

    sounds->ToggleEffectSound();
    sounds->StartObjSound(goat, 5, 3.5, 4);
    EXPECT_FALSE(sound->playing());
    EXPECT_EQ(heard(), "over ") << "voices come from everywhere";
}

// Every sound of the game's own table is there, begins and ends softly, and stays well within what speakers can play.
TEST_F(Sounds, OfTheGameArePleasant)
{
    soundMaker = MakeSound;
    HVSoundManager::soundAllDataDic.load();
    for (const c_SoundData& row : HVSoundManager::soundAllDataDic)
    {
        SCOPED_TRACE(row.soundFileName);
        const auto clip = sounds->GetAudioClip(row.soundFileName);
        ASSERT_TRUE(clip);
        float loudest = 0, steepest = 0;
        vec2 last = row.soundType == HVSoundManager::BGM ? clip->frames.back() : vec2(0);
        for (const vec2 frame : clip->frames)
        {
            loudest = std::max(loudest, std::abs(frame.x));
            steepest = std::max(steepest, std::abs(frame.x - std::exchange(last, frame).x));
        }
        EXPECT_GT(loudest, 0.05);
        EXPECT_LT(loudest, 0.6);
        EXPECT_LT(steepest, 0.25) << "it clicks";
        EXPECT_LT(std::abs(last.x), 0.1);
    }
}

} // namespace
