#include "adventures/board/ui_panel_animal_dungeon_clicker_play.h"

#include "adventures/animal_requests.h"
#include "adventures/board/sliding_label.h"
#include "adventures/board/ui_panel_animal_dungeon.h"
#include "adventures/night_action/time_label_script.h"
#include "adventures/zoo/animal_widgets.h"
#include "core/game_res_manager.h"
#include "custom/custom_char_script.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "production/storehouse/inventory.h"
#include "rewards/dg_reward_item_info.h"
#include "rewards/hv_item_info_tooltip.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "town/units/field_unit_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "ui/ui_manager.h"
#include "ui/widgets/widget_effects.h"

namespace quillhaven
{

namespace
{

void PlaySound(int index)
{
    HVSoundManager::Instance()->StartSound(index);
}

LayoutPtr Effect(const std::string& name)
{
    return GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, name);
}

} // namespace

const GameScreen<UIPanelAnimalDungeonClickerPlay> animalClickerScreen{e_UiPanel_AnimalDungeonClickerPlay,
                                                                      "UIPanelAnimalDungeonClickerPlay"};

void UIPanelAnimalDungeonClickerPlay::describe(Class<UIPanelAnimalDungeonClickerPlay> c)
{
    using T = UIPanelAnimalDungeonClickerPlay;
    c.fields<&T::habitatPosition, &T::tapEffects, &T::stage, &T::hpGauge, &T::rewardObjs, &T::rewardIcon,
             &T::timeLabelScript>();
    c.fields<&T::startGroup, &T::startTopGroup, &T::startBottomGroup, &T::startBack, &T::startLine, &T::startAnimalText,
             &T::startAnimalTexture, &T::countGroup, &T::countTitle, &T::countLabel, &T::countTimeLabel>();
    c.fields<&T::rewardGroup, &T::rewardLine, &T::failGroup, &T::rewardModelPos, &T::rewardItemParent, &T::rewardTitle,
             &T::rewardBtnLabel, &T::rewardBtn, &T::rewardBack, &T::rewardLight>();
    c.click("startBack", &T::SkipStartAni).click("rewardBtn", &T::RewardBGListener);
}

// --- Before the game

void UIPanelAnimalDungeonClickerPlay::StartAnimalDungeonClickerPlay(const s_AnimalDungeonReward& hidden, int tile,
                                                                    bool cash, bool legendary,
                                                                    AnimalManager::TestMode mode)
{
    constexpr int thisIs = 1199, timeLimit = 202;
    reward = hidden;
    stageIndex = tile;
    isCash = cash;
    isLegendary = legendary;
    testMode = mode;
    rewardDataList.clear();
    isPlay = false;
    isPlayAni = true;
    clickerTime = Animal().animalPlayTime;
    curAnimalHP = Animal().animalHP;
    hpGauge->setValue(1);
    rewardGroup->setActive(false);
    countGroup->setActive(false);
    timeLabelScript->StopTimeLabel();
    ShowTime();
    ShowAnimal();
    PlaceMarkers();
    IconTextureSetByRewardDate(rewardIcon, reward.rewardInfo);
    countTitle->text = startAnimalText->text = Text(thisIs, Animal().animalDungeonName);
    countTimeLabel->text = Text(timeLimit) + IntSecondToTimeStringForUpgrade(Animal().animalPlayTime);
    restart(steps, PlayStartAni());
}

void UIPanelAnimalDungeonClickerPlay::ShowAnimal()
{
    const int house = Animal().animalFieldUnitIndex;
    const int rank = AnimalManager::Instance()->GetUserAnimalDataByFieldUnitIndex(house).animalRank;
    stage->Show(Animal(), rank);
    stage->object().setPosition(Animal().animalStagePositon);
    stage->object().setScale(vec3(Animal().animalStageScale));
    startAnimalTexture->texture =
        AnimalPicture(Animal(), FieldUnitManager::Instance()->FieldUnitByIndex(house) ? rank : 0);
}

// Where the gauge stands when the animal leaves something behind.
void UIPanelAnimalDungeonClickerPlay::PlaceMarkers()
{
    constexpr float margin = 40;
    const auto& goals = Animal().animalSuccessStep;
    const float width = float(hpGauge->bar->width) - margin;
    for (size_t i = 0; i < rewardObjs.size(); ++i)
    {
        const bool isUsed = i < goals.size();
        rewardObjs[i]->setActive(isUsed);
        rewardObjs[i]->child("Won")->setActive(false);
        if (isUsed)
            rewardObjs[i]->setPosition({(1 - shareOf(goals[i], Animal().animalHP)) * width + margin, 0, 0});
    }
}

void UIPanelAnimalDungeonClickerPlay::ShowTime()
{
    const int hundredths = int(std::max(clickerTime, 0.) * 100);
    timeLabelScript->UpdateTimeLabel(formatText("{0:D2}", hundredths / 100), formatText("{0:D2}", hundredths % 100),
                                     false);
}

Sequence UIPanelAnimalDungeonClickerPlay::PlayStartAni()
{
    const bool isLegend = Animal().animalGrade == 3;
    startTopGroup->setActive(isLegend);
    startBottomGroup->setActive(isLegend);
    startGroup->setActive(true);
    AlphaTween::begin(*startBack, 0, 1);
    co_await SlideIn(startLine);
    AlphaTween::begin(*startBack, 0.5, 0);
    co_await SlideOut(startLine);
    co_await PlayCountdownAni();
}

void UIPanelAnimalDungeonClickerPlay::SkipStartAni()
{
    restart(steps, PlayCountdownAni());
}

Sequence UIPanelAnimalDungeonClickerPlay::PlayCountdownAni()
{
    constexpr int COUNTDOWN = 3, ticks = 84;
    startGroup->setActive(false);
    countGroup->setActive(true);
    PlaySound(ticks);
    for (int left = COUNTDOWN; left >= 0; --left)
    {
        countLabel->text = toText(left);
        countLabel->color.a = 1;
        countLabel->object().setScale(vec3(1));
        ScaleTween::begin(countLabel->object(), 1, vec3(1.5f));
        AlphaTween::begin(countLabel->object(), 1, 0);
        co_await seconds(1);
    }
    countGroup->setActive(false);
    co_await CoPlayClicker();
}

// --- The game

Sequence UIPanelAnimalDungeonClickerPlay::CoPlayClicker()
{
    isPlay = true;
    isPlayAni = false;
    if (const auto animal = stage->gAnimalModel)
    {
        animal->SetPlayUI(false);
        animal->SetPlayAnimalDungeon(true, [this](vec3 place) { ClickerTouchEvent(place); });
    }
    while (clickerTime > 0 && curAnimalHP > 0)
    {
        ShowTime();
        co_await nextFrame();
        clickerTime -= Time::frame;
    }
    ShowTime();
    CheckClickerResult();
    co_await CoRewardAni();
}

void UIPanelAnimalDungeonClickerPlay::ClickerTouchEvent(vec3 place)
{
    constexpr int tap = 25;
    if (!isPlay || curAnimalHP == 0)
        return;
    PlaySound(tap);
    const auto hit = instantiate(Effect("Eff_Damaged"), tapEffects);
    hit->setWorldPosition(place);
    hit->setPosition({vec2(hit->position()), 0});
    hit->destroyAfter(1);
    const auto model = stage->object().child("modelParent");
    model->get<ScaleTween>()->replay(); // it giggles

    --curAnimalHP;
    hpGauge->setValue(shareOf(curAnimalHP, Animal().animalHP));
    const auto& goals = Animal().animalSuccessStep;
    for (size_t i = 0; i < std::min(goals.size(), rewardObjs.size()); ++i)
        if (goals[i] == Damage())
        {
            const auto won = rewardObjs[i]->child("Won");
            won->setActive(true);
            won->get<ScaleTween>()->replay();
        }
}

// --- What it leaves behind

void UIPanelAnimalDungeonClickerPlay::CheckClickerResult()
{
    isPlay = false;
    timeLabelScript->StopTimeLabel();
    if (stage->gAnimalModel)
        stage->gAnimalModel->SetPlayAnimalDungeon(false, {});
    const auto isMissed = [this](int goal) { return goal > Damage(); };
    const auto& goals = Animal().animalSuccessStep;
    const auto won = std::min(size_t(std::ranges::find_if(goals, isMissed) - goals.begin()), rewardObjs.size());

    const auto animals = AnimalManager::Instance();
    const int legend = isLegendary ? int(animals->userAnimalDungeonInfo.openStageLegendaryList.size()) : -1;
    if (isLegendary)
        animals->OpenAnimalDungeonStageLegendary(stageIndex);
    const auto board = FindScreen<UIPanelAnimalDungeon>();
    if (testMode == AnimalManager::NONE)
        DBSend_GetUserAnimalDungeonStageReward({stageIndex, isCash, legend, int(won)})
            .Then(callOf(board, &UIPanelAnimalDungeon::KeyLabelUpdate));
    rewardDataList.assign(won, {reward.rewardInfo.reward_kind, reward.rewardInfo.reward_value, 1});
    StartRewardPopup();
    if (board)
        board->SetLegendaryInfo(false);
}

void UIPanelAnimalDungeonClickerPlay::StartRewardPopup()
{
    constexpr int rewards = 263, ok = 89, take = 448, chime = 132;
    constexpr float distance = 400;
    const size_t won = rewardDataList.size();
    isRewardAniEnd = false;
    rewardTitle->text = Text(rewards);
    rewardBtnLabel->text = Text(won > 0 ? take : ok);
    rewardGroup->setActive(true);
    rewardTitle->object().setActive(won > 0);
    rewardLine->setActive(won > 0);
    failGroup->setActive(won == 0);
    for (size_t i = 0; i < rewardItemParent.size(); ++i)
    {
        rewardItemParent[i]->object().setPosition({distance * (float(i) - float(won) / 2 + 0.5f), 0, 0});
        rewardItemParent[i]->object().setActive(false);
        if (i < won)
            rewardItemParent[i]->SetDGRewardItemInfo(rewardDataList[i], e_UITooltipType::USAGE);
    }
    if (won == 0)
        return ShowFailure();
    for (const s_RewardItemData& unit : rewardDataList)
        AddInvenItem(unit, {.IsNetLock = true}); // the server has given it
    PlaySound(chime);
    rewardEff = instantiate(Effect("Eff_Boom_DG"), rewardGroup);
}

void UIPanelAnimalDungeonClickerPlay::ShowFailure()
{
    rewardModelPos->destroyChildren();
    HVCharCustomizeManager::Instance()
        ->GetCopyCustomCharSetParent(rewardModelPos, PlayerCharacter)
        ->get<CustomCharScript>()
        ->CharFieldAni(CustomCharScript::Cries);
}

Sequence UIPanelAnimalDungeonClickerPlay::CoRewardAni()
{
    constexpr int drop = 140;
    rewardBtn->setEnabled(false);
    rewardBack->get<AlphaTween>()->replay();
    co_await seconds(0.5);
    rewardLight->get<AlphaTween>()->replay();
    for (size_t i = 0; i < std::min(rewardDataList.size(), rewardItemParent.size()); ++i)
    {
        PlaySound(drop);
        rewardItemParent[i]->object().setActive(true);
        rewardItemParent[i]->StartRewardAni();
        co_await seconds(0.3);
    }
    co_await seconds(0.5);
    rewardBtn->setEnabled(true);
    isRewardAniEnd = true;
}

void UIPanelAnimalDungeonClickerPlay::RewardBGListener()
{
    if (!std::exchange(isRewardAniEnd, false))
        return;
    PlayClick();
    rewardGroup->setActive(false);
    restart(steps, CoRewardDropAni());
}

Sequence UIPanelAnimalDungeonClickerPlay::CoRewardDropAni()
{
    const auto board = FindScreen<UIPanelAnimalDungeon>();
    for (const s_RewardItemData& unit : rewardDataList)
    {
        const auto counter = board->RewardUiItemEndPosition(unit.reward_kind);
        FlyReward(habitatPosition, unit, true, counter ? counter->worldPosition() : vec3(0));
        co_await seconds(0.3);
    }
    ExitPanel();
}

// --- Leaving

void UIPanelAnimalDungeonClickerPlay::ExitBtnClick()
{
    if (isPlay || isPlayAni)
        return;
    PlayClick();
    ExitPanel();
}

void UIPanelAnimalDungeonClickerPlay::ExitPanel()
{
    if (isPlay || isPlayAni)
        return;
    if (rewardEff)
        rewardEff->destroy();
    if (const auto closed = std::exchange(CloseCallback, nullptr))
        closed();
    if (const auto board = FindScreen<UIPanelAnimalDungeon>())
        board->SetStageObject(true);
    UiManager::Instance()->CloseUiPanelGameObj(object());
}

} // namespace quillhaven
