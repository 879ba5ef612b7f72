// An animal wants to play: tap it as often as you can before the time is up. The oftener, the more it leaves behind.
#pragma once

#include "adventures/animal_manager.h"
#include "adventures/animal_tables.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class AnimalStage;
class DGRewardItemInfo;
class TimeLabelScript;

class UIPanelAnimalDungeonClickerPlay : public HVUIPanelInterface
{
public:
    std::function<void()> CloseCallback;

    void StartAnimalDungeonClickerPlay(const s_AnimalDungeonReward&, int tile, bool cash, bool legendary,
                                       AnimalManager::TestMode);
    void ClickerTouchEvent(vec3 place); // in the world

    void ExitBtnClick() override;
    void SystemCloseCall() override { ExitPanel(); }

    static void describe(Class<UIPanelAnimalDungeonClickerPlay>);

private:
    const s_AnimalData& Animal() const { return GetAnimalDataByAnimalIndex(reward.reward_animal); }
    void ShowAnimal();
    void PlaceMarkers();
    void ShowTime();

    // One after the other
    Sequence PlayStartAni();
    void SkipStartAni();
    Sequence PlayCountdownAni();
    Sequence CoPlayClicker();
    void CheckClickerResult();
    void StartRewardPopup();
    void ShowFailure();
    Sequence CoRewardAni();
    void RewardBGListener();
    Sequence CoRewardDropAni();
    void ExitPanel();

    int Damage() const { return Animal().animalHP - curAnimalHP; }

    s_AnimalDungeonReward reward;
    int stageIndex = 0;
    bool isCash = false, isLegendary = false;
    AnimalManager::TestMode testMode = AnimalManager::NONE;

    int curAnimalHP = 0;
    double clickerTime = 0;
    bool isPlay = false, isPlayAni = false, isRewardAniEnd = false;
    std::vector<s_RewardItemData> rewardDataList;
    Running steps;

    Ref<Object> habitatPosition, tapEffects;
    Ref<AnimalStage> stage;
    Ref<Slider> hpGauge;
    std::vector<Ref<Object>> rewardObjs; // along the gauge
    Ref<TextureView> rewardIcon;
    Ref<TimeLabelScript> timeLabelScript;

    Ref<Object> startGroup, startTopGroup, startBottomGroup, startBack, startLine;
    Ref<Label> startAnimalText;
    Ref<TextureView> startAnimalTexture;

    Ref<Object> countGroup;
    Ref<Label> countTitle, countLabel, countTimeLabel;

    Ref<Object> rewardGroup, rewardLine, failGroup, rewardModelPos;
    std::vector<Ref<DGRewardItemInfo>> rewardItemParent;
    Ref<Label> rewardTitle, rewardBtnLabel;
    Ref<Button> rewardBtn;
    Ref<Object> rewardBack, rewardLight, rewardEff;
};

} // namespace quillhaven
