#include "adventures/continent/ui_panel_adventure_map.h"

#include "adventures/continent/continent_requests.h"
#include "adventures/continent/ui_panel_continent_adventure.h"
#include "adventures/zoo/animal_widgets.h"
#include "core/lessons.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "rewards/reward_icons.h"
#include "town/views/unit_taps.h"
#include "ui/field_hud.h"
#include "ui/localization_manager.h"
#include "ui/money_labels.h"
#include "ui/number_texts.h"
#include "ui/open_screen.h"
#include "ui/sound_manager.h"
#include "ui/ui_main.h"
#include "ui/widgets/widget_effects.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const GameScreen<UIPanelAdventureMap> adventureMapScreen{e_UiPanel_ContinentAdventureMap, "UIPanelAdventureMap"};
const UnitTaps pierTaps{{FIELD_CTNT_ADV, [](const FieldUnitPtr&) { OpenScreen<UIPanelAdventureMap>()->StartUI(); }}};

void UIPanelAdventureMap::describe(Class<UIPanelAdventureMap> c)
{
    using T = UIPanelAdventureMap;
    c.fields<&T::stageTrans, &T::goldLabel, &T::cashLabel, &T::worldName, &T::worldLeftBtn, &T::worldRightBtn,
             &T::stageStartBtn, &T::startNote, &T::mainBackTexture>();
    c.fields<&T::stageDescObj, &T::npcRank, &T::stageName, &T::stageDesc, &T::rewardName, &T::rewardAmount,
             &T::rewardIcon>();
    c.click("worldLeftBtn", &T::WorldLeftMove).lesson().click("worldRightBtn", &T::WorldRightMove).lesson();
    c.click("stageStartBtn", &T::StageStart).lesson("CtntStart").click("stageDescExit", &T::StageDescExit).lesson();
    c.click("gold", &T::GoldClick).click("cash", &T::CashClick);
    c.click("exitBtn", &T::ExitBtnClick);
}

void UIPanelAdventureMap::StartUI()
{
    constexpr int music = 449;
    for (const auto& arrow : {worldLeftBtn, worldRightBtn})
        arrow->object().setActive(false);
    HVSoundManager::Instance()->StartSound(music);
    ShowMoneyOn(goldLabel, cashLabel);
    stageDescObj->setActive(false);
    for (const auto& stage : stageTrans)
        stage->object().setActive(false);
    start(ShowProgress());
}

void UIPanelAdventureMap::on_shown()
{
    constexpr vec3 farAboveTheTown(0, 3000, 0);
    if (!sea)
    {
        sea = instantiate("Prefabs/Q_UI_Prefabs/UI_OceanAdventure/CoastSea", nullptr);
        sea->setPosition(farAboveTheTown);
    }
    sea->setActive(true);
    UiManager::Instance()->GetUiMainScript()->UiPanelAlpha(0, false);
    HideHudBehind(object());
}

void UIPanelAdventureMap::on_hidden()
{
    if (sea)
        sea->setActive(false);
}

Sequence UIPanelAdventureMap::ShowProgress()
{
    co_await DBSend_ContinentInfo();
    const auto [world, next] = StageToPlay();
    worldPage = world->worldState;
    ShowWorld(*world);
    const int chosen = next > 0 ? next : world->worldStageCount;
    if (chosen > 0 && size_t(chosen) <= stageTrans.size())
        StageIconClickLink(*stageTrans[size_t(chosen - 1)]);
    if (IsStageAwaited())
        restart(waiting, UpdateTime());
}

void UIPanelAdventureMap::ShowWorld(const s_ContWorldData& world)
{
    worldDataCenter = world.worldIndex;
    worldName->text = world.worldName;
    mainBackTexture->spriteName = world.worldImg;
    for (size_t stage = 0; stage < stageTrans.size(); ++stage)
    {
        const auto& item = stageTrans[stage];
        item->object().setActive(stage < world.worldStageDataList.size());
        if (!item->object().activeSelf())
            continue;
        item->object().setPosition(vec3(world.worldStageDataList[stage].worldStageButtonPos, 0));
        item->CtntStageItemSet(world, int(stage), worldPage);
    }
    worldLeftBtn->object().setActive(ContWorldDataByPage(world.worldState - 1).worldIndex > 0);
    worldRightBtn->object().setActive(ContWorldDataByPage(world.worldState + 1).worldIndex > 0);
}

void UIPanelAdventureMap::Move(int pages)
{
    PlayClick();
    stageDescObj->setActive(false);
    ShowWorld(ContWorldDataByPage(ContWorldDataByIndex(worldDataCenter).worldState + pages));
}

// The next stage opens while the player looks on.
Sequence UIPanelAdventureMap::UpdateTime()
{
    while (IsStageAwaited())
        co_await seconds(1);
    StartStage(StageToPlay());
    ShowWorld(ContWorldDataByIndex(worldDataCenter));
    ShowStart();
}

// --- The chosen stage

bool UIPanelAdventureMap::CanPlay(int stage) const
{
    const s_ContWorldData& world = ContWorldDataByIndex(worldDataCenter);
    return !IsStageAwaited() && stage == ctntTotalData.stageIndex && worldDataCenter == ctntTotalData.worldIndex &&
           UserDataManager::Instance()->UserLevel() >= StageOfWorld(world, stage).stageLevel;
}

void UIPanelAdventureMap::ShowStart()
{
    const bool canPlay = CanPlay(selectStageIndex);
    stageStartBtn->setEnabled(canPlay);
    startNote->text = canPlay ? "" : WhyNot(selectStageIndex);
}

std::string UIPanelAdventureMap::WhyNot(int stage) const
{
    constexpr int allExplored = 45050, explored = 45051, boatWaits = 45052, fromLevel = 45053, laterOne = 45054;
    const s_ContWorldData& world = ContWorldDataByIndex(worldDataCenter);
    const auto [nextWorld, next] = StageToPlay();
    if (next == 0)
        return Text(allExplored);
    const auto place = std::pair(world.worldState, stage), nextPlace = std::pair(nextWorld->worldState, next);
    if (place != nextPlace)
        return Text(place < nextPlace ? explored : laterOne);
    const int level = StageOfWorld(world, stage).stageLevel;
    return UserDataManager::Instance()->UserLevel() < level ? Text(fromLevel, level) : Text(boatWaits);
}

void UIPanelAdventureMap::StageIconClick(const CtntStageItem& item)
{
    if (IsLed())
        return;
    PlayClick();
    StageIconClickLink(item);
}

void UIPanelAdventureMap::StageIconClickLink(const CtntStageItem& item)
{
    selectStageIndex = item.playStage;
    const s_ContStageData& stage = StageOfWorld(ContWorldDataByIndex(worldDataCenter), selectStageIndex);
    ShowStart();
    stageName->text = stage.stageName;
    stageDesc->text = stage.stageDesc;
    ShowReward(ContRewardDataList.find(stage.stageRewardIndex).rewardItemData);
    stageDescObj->setActive(true);
}

void UIPanelAdventureMap::ShowReward(const s_RewardItemData& reward)
{
    constexpr int starDistance = 20, starHeight = 20;
    const bool isHero = IsHero(reward.reward_kind);
    rewardName->text = IconNameByRewardDate(reward, false);
    IconTextureSetByRewardDate(rewardIcon, reward);
    rewardIcon->width = rewardIcon->height = reward.reward_kind == e_RewardType::Building ? 150 : 100;
    GradeMarkReposition(*npcRank, isHero ? reward.reward_amount : 0, starDistance, starHeight);
    rewardAmount->object().setActive(!isHero);
    rewardAmount->text = CountText(reward.reward_amount);
}

void UIPanelAdventureMap::StageDescExit()
{
    PlayClick();
    stageDescObj->setActive(false);
}

void UIPanelAdventureMap::StageStart()
{
    PlayClick();
    const auto stage = OpenScreen<UIPanelContinentAdventure>();
    stage->StartUI(StageOfWorld(ContWorldDataByIndex(worldDataCenter), selectStageIndex));
    Hide();
    stage->HideTownHud(); // which comes back with this screen's end
}

void UIPanelAdventureMap::Close()
{
    constexpr int townMusic = 1;
    HVSoundManager::Instance()->StartSound(townMusic);
    Hide();
}

void UIPanelAdventureMap::Hide()
{
    StopShowingMoney();
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
