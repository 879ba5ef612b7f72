// Whom the player chooses for a stage, and how they set out.
#include <algorithm>

#include "buildings/town_buff_manager.h"
#include "core/lessons.h"
#include "data/game_data_manager.h"
#include "dungeon/dungeon_manager.h"
#include "dungeon/dungeon_requests.h"
#include "dungeon/screens/dg_char_position_prefab_script.h"
#include "dungeon/screens/stage_power_gauge.h"
#include "dungeon/screens/stage_reward_preview.h"
#include "dungeon/screens/ui_panel_dg_start_stage_ani_script.h"
#include "dungeon/screens/ui_panel_dungeon_start_script.h"
#include "dungeon/screens/ui_panel_health_store.h"
#include "dungeon/screens/ui_wrap_character_choice_content.h"
#include "dungeon/stage/stage_object.h"
#include "dungeon/stage_rules.h"
#include "dungeon/stamina.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "rewards/text_hud.h"
#include "tutorial/tutorial_manager.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/popups/popup_motion.h"
#include "ui/question.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

int PowerOf(const UserHeroes& party, const StageTask& task)
{
    int power = 0;
    for (const s_UserHeroData& hero : party)
        power += PowerFor(task, hero);
    return power;
}

} // namespace

void UIPanelDungeonStartScript::HeroIconClick(int index)
{
    const auto tutorial = TutorialManager::Instance();
    const s_UserHeroData hero = GetUserHeroDataByUserIndex(index);
    const std::string action = "DungeonHeroClick" + toText(hero.heroIndex);
    const bool joins = hero.select_hero == 0;
    if (IsLocked() || (joins && !HeroIntoCheck(hero)) || !tutorial->TutorialPassByValue(action) ||
        (tutorial->TutorialState() && !tutoHeroClick))
        return;
    PlayClick();
    SetHero(index, joins);
    tutorial->TutorialNextStep(action);
}

bool UIPanelDungeonStartScript::HeroIntoCheck(const s_UserHeroData& hero) const
{
    constexpr int stillResting = 1628;
    if (hero.index == 0 || SelectDungeonUserHeroDataList().size() >= heroModelGroup.size())
        return false;
    if (RestLeft(hero) == 0)
        return true;
    if (const auto icon = heroList->IconOf(hero.index))
        UiTextHudMulti(icon->child("gradeMarkGroup"), Text(stillResting), {.fontSize = 35, .depth = 6000});
    return false;
}

void UIPanelDungeonStartScript::SetHero(int index, bool goes)
{
    const auto place =
        std::ranges::find(heroModelGroup, goes ? 0 : index, [](const auto& one) { return one->userHeroIndex; });
    if (place == heroModelGroup.end())
        return;
    SelectHero(index, goes);
    if (goes)
        (*place)->Welcome(GetUserHeroDataByUserIndex(index), task, stageBuffTime);
    else
        (*place)->Clear();
    heroList->ResetChildItems();
    IntoBtnCheck();
    SliderChack();
}

void UIPanelDungeonStartScript::IntoBtnCheck()
{
    const UserHeroes party = SelectDungeonUserHeroDataList();
    const auto isFree = [](const s_UserHeroData& hero) { return hero.select_hero == 0 && RestLeft(hero) == 0; };
    gAutoRegistrationBtnObj->setActive(party.size() < heroModelGroup.size() &&
                                       std::ranges::any_of(OfferedHeroes(), isFree));
    intoBtn->setEnabled(!party.empty());
    ShowTime(party);
    ShowBonus(party);
}

void UIPanelDungeonStartScript::ShowTime(const UserHeroes& party)
{
    int saved = 0;
    for (const s_UserHeroData& hero : party)
        saved += SecondsSaved(task, hero, saved);

    combatTimeLabel->text = IntSecondToTimeLabel_HMS(task.seconds - saved);
    skillTimeSprite->spriteName = saved > 0 ? "icon_clock" : "icon_clock_disable";
    skillTimeLabel->text = saved > 0 ? IntTimeSpanToTimeStringForProduct(std::chrono::seconds(saved), false) : "-";
    if (std::exchange(stageBuffTime, saved) == saved)
        return;
    combatTimeLabel->object().setScale(vec3(3));
    ScaleTween::begin(combatTimeLabel->object(), 0.2, vec3(1));
}

void UIPanelDungeonStartScript::ShowBonus(const UserHeroes& party)
{
    constexpr int strength = 501;
    int bonus = 0;
    for (const s_UserHeroData& hero : party)
        bonus += TownBuffManager::Instance()->Is_Active_Success_Pro_Dungeon(hero.index, boardIndex);
    skillAttLabel->text = bonus > 0 ? formatText("+{0}% {1}", bonus, Text(strength)) : "-";
    skillAttSprite->spriteName = bonus > 0 ? "dgstart_skill" : "dgstart_skil_diable";
}

void UIPanelDungeonStartScript::SliderChack()
{
    const UserHeroes party = SelectDungeonUserHeroDataList();
    const int power = PowerOf(party, task), asked = StageRow().stagePoint;
    gauge->SliderChack(power);
    const bool isLed = TutorialManager::Instance()->tutorialRunState == TutorialManager::UnderWay;
    if (party.empty())
        preview->SetRewardNRankInfo(StageRewardPreview::noRank);
    else if (!isLed && IsFarTooWeak(power + gauge->gGuildPlusAtt, asked))
        preview->SetRewardNRankInfo(StageRewardPreview::tooWeak);
    else
        preview->SetRewardNRankInfo(DungeonManager::Instance()->GetRewardRateIndex(power, asked));
}

// Help for who is in a hurry

void UIPanelDungeonStartScript::AutoRegistrationBtnClick()
{
    if (IsLocked() || TutorialManager::Instance()->TutorialState())
        return;
    PlayClick();
    const UserHeroes party = SelectDungeonUserHeroDataList();
    UserHeroes free = OfferedHeroes();
    std::erase_if(free, [](const s_UserHeroData& hero) { return hero.select_hero == 1 || RestLeft(hero) > 0; });

    const auto& steps = GameDataManager::Instance()->rewardStepPercent;
    const int asked = StageRow().stagePoint, reached = PowerOf(party, task) + gauge->gGuildPlusAtt;
    const int better = steps.empty() ? asked : int(steps.front() * float(asked));
    std::vector<int> chosen;
    for (const s_UserHeroData& hero :
         ChooseParty(std::move(free), {heroModelGroup.size() - party.size(), asked - reached, better - reached}, task))
        chosen.insert(chosen.begin(), hero.index);
    restart(Co_AutoSelectHeroCoroutine, AutoSelectHero(std::move(chosen)));
}

Sequence UIPanelDungeonStartScript::AutoSelectHero(std::vector<int> heroes)
{
    constexpr double between = 0.2;
    for (const int hero : heroes)
    {
        co_await seconds(between);
        PlayClick();
        SetHero(hero, true);
    }
    heroList->SelectedHeroAutoFocusScroll();
    co_await seconds(between);
}

// They set out

bool UIPanelDungeonStartScript::HasStamina() const
{
    return My<StaminaGauge>().GetUserHealthGage()[0] >= StageRow().stageStamina;
}

void UIPanelDungeonStartScript::IntoBtnStart()
{
    if (IsLocked() || !TutorialManager::Instance()->TutorialPassByValue("DungeonPlayStart"_lesson))
        return;
    PlayClick();
    if (IsTrailOver(boardIndex))
        return ShowMessage(Text(trailIsOver));
    if (!HasStamina())
        return OpenScreen<UIPanelHealthStore>()->StartUI();
    intoBtn->setEnabled(false);
    healthSpent->setActive(StageRow().stageStamina > 0); // it rises and fades
    restart(Co_IntoBtn, IntoBtn());
}

Sequence UIPanelDungeonStartScript::IntoBtn()
{
    co_await seconds(1);
    ClearTexHudObject();
    healthSpent->setActive(false);
    if (SetOut())
        object().get<PopupMotion>()->Close();
    else
        IntoBtnCheck();
}

bool UIPanelDungeonStartScript::SetOut()
{
    const UserHeroes chosen = SelectDungeonUserHeroDataList();
    const DungeonParty party{
        .heroes = GetDungeonHeroUserIndexList(),
        .secondsSaved = stageBuffTime,
        .rewardRank = std::max(preview->rewardIndex, 0),
        .eventHeroes =
            task.isSeason ? TownBuffManager::Instance()->Get_Event_Hero_Count(chosen) : Stage().event_hero_buff_count,
    };
    const auto entered = DungeonManager::Instance()->SendHeroes(boardIndex, serverIndex, party);
    if (!entered)
        return false;
    if (const auto show = OpenScreen<UIPanelDGStartStageAniScript>())
        show->StartUIPanelDGStageStartAni(party.heroes, GroundOf(boardIndex), *entered);
    return true;
}

} // namespace quillhaven
