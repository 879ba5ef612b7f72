#include "heroes/work/town_work_list.h"

#include "core/game_time_manager.h"
#include "engine/text.h"
#include "engine/ui/tween.h"
#include "heroes/hero_tables.h"
#include "heroes/hero_widgets.h"
#include "heroes/work/town_care.h"
#include "heroes/work/ui_panel_town_main_script.h"
#include "ui/localization_manager.h"
#include "ui/sound_manager.h"
#include "ui/time_texts.h"

namespace quillhaven
{

const LayoutClasses townWorkListClasses{classOf<TownHeroItem>, classOf<TownHeroSelectWrapContent>,
                                        classOf<TownWorkPrefabScript>, classOf<TownWorkWrapContent>};

void TownWorkPrefabScript::describe(Class<TownWorkPrefabScript> c)
{
    using T = TownWorkPrefabScript;
    c.fields<&T::lockDoor, &T::openLabel, &T::workTitle, &T::workStateReady, &T::workStateLock, &T::heroModelFrame,
             &T::gradeMarkGroup, &T::timeText, &T::buffText, &T::jobLabel, &T::lockTextLabel, &T::lockValueLabel>();
    c.click("helpBtn", &T::ClickWorkHelp);
}

void TownWorkPrefabScript::SetHeroIcon(const s_UserTownWork& work, int castleLevel)
{
    constexpr int opensLater = 291, opensNow = 292;
    const s_TownCareData care = GetTownCareAllDataByCareIndex(work.work_index);
    const int state = work.work_state;
    userTownWork = work;
    userTownWork.work_unlock = work.work_unlock != 0 || castleLevel >= care.castle;
    workTitle->text = care.name;
    openLabel->text = userTownWork.work_unlock ? Text(opensNow) : Text(opensLater, care.castle);
    lockDoor->setActive(state == WORK_BEHIND_DOOR);
    lockDoor->setScale(vec3(1));
    workStateReady->setActive(state == WORK_WAITS);
    workStateLock->setActive(state <= WORK_LOCKED);
    const int hero = state == WORK_GOES_ON ? work.hero_index : 0;
    ShowArmedHero(heroModelFrame, GetUserHeroDataByUserIndex(hero).heroIndex);
    ShowWanted();
    restart(timer, CheckWorkingTime());
}

// What the work needs and brings
void TownWorkPrefabScript::ShowWanted()
{
    constexpr int wanted = 290, starWidth = 35, byAmount = 2;
    const s_TownCareData care = GetTownCareAllDataByCareIndex(userTownWork.work_index);
    const int more = userTownWork.work_state == WORK_GOES_ON ? userTownWork.plus_buff : 0;
    buffText->text = formatText("{0} [0A2441]{1}%[-]", care.effect_name, care.effect_amount);
    if (more > 0)
        buffText->text += formatText("[006c78](+{0}%)[-]", more);
    jobLabel->text = Text(wanted, GetHeroJobNameByJobIndex(care.character_job));
    ShowStars(*gradeMarkGroup, care.character_grade, starWidth);
    lockTextLabel->text = care.unlock_name;
    lockValueLabel->text =
        care.unlock_kind == byAmount ? formatText("{0} / {1}", userTownWork.product_count, care.unlock_amount) : "";
}

Sequence TownWorkPrefabScript::CheckWorkingTime()
{
    constexpr int whole = 0, remaining = 1; // colours
    timeText->text = IntSecondToTimeStringForCare(GetTownCareAllDataByCareIndex(userTownWork.work_index).time, whole);
    while (userTownWork.work_state == WORK_GOES_ON)
    {
        const int64_t left = GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(userTownWork.rest_DateTime);
        timeText->text = IntSecondToTimeStringForCare(int(std::max<int64_t>(left, 0)), remaining);
        co_await seconds(1);
    }
}

void TownWorkPrefabScript::on_click()
{
    const auto screen = object().getAbove<UIPanelTownMainScript>();
    PlayClick();
    if (userTownWork.work_state == WORK_BEHIND_DOOR && userTownWork.work_unlock)
        restart(door, OpenLockDoor());
    else if (userTownWork.work_state == WORK_WAITS)
        screen->OpenTownHeroSelectPanel(userTownWork.work_index);
    else if (userTownWork.work_state == WORK_GOES_ON)
        screen->OpenTownWorkCancelPanel(userTownWork.work_index);
}

Sequence TownWorkPrefabScript::OpenLockDoor()
{
    constexpr double way = 0.4;
    ScaleTween::begin(*lockDoor, way, {0, 1, 1});
    co_await seconds(way);
    object().getAbove<UIPanelTownMainScript>()->WorkOpenDoorLock(userTownWork.work_index);
}

void TownWorkPrefabScript::ClickWorkHelp()
{
    object().getAbove<UIPanelTownMainScript>()->StructInfoClick(userTownWork.work_index);
}

void TownWorkWrapContent::SetWorkGroup(std::vector<s_UserTownWork> works, int castleLevel)
{
    userWorkList = std::move(works);
    cur_castle_lv = castleLevel;
    ShowRows(int(userWorkList.size()));
}

void TownWorkWrapContent::UpdateWorkView(int castleLevel)
{
    cur_castle_lv = castleLevel;
    ResetChildItems();
}

void TownWorkWrapContent::itemCustom(Object& row, int realIndex)
{
    if (const size_t place = size_t(std::abs(realIndex)); place < userWorkList.size())
        row.get<TownWorkPrefabScript>()->SetHeroIcon(userWorkList[place], cur_castle_lv);
}

void TownHeroItem::describe(Class<TownHeroItem> c)
{
    using T = TownHeroItem;
    c.fields<&T::portrait, &T::npcNameLabel, &T::npcJopLabel>();
}

void TownHeroItem::Show(const s_UserHeroData& shown)
{
    hero = shown.index;
    portrait->SetHeroIcon(hero);
    npcNameLabel->text = GetCharAllDataByCharIndex(shown.heroIndex).name;
    npcJopLabel->text = GetHeroJobNameByJobIndex(shown.job);
}

void TownHeroItem::on_click()
{
    PlayClick();
    object().getAbove<UIPanelTownMainScript>()->ShowPopupSelHero(hero);
}

void TownHeroSelectWrapContent::SetHeroGroup(UserHeroes shown)
{
    heroes = std::move(shown);
    ShowCells(int(heroes.size()));
}

void TownHeroSelectWrapContent::FillCell(Object& cell, int place)
{
    cell.get<TownHeroItem>()->Show(heroes[size_t(place)]);
}

} // namespace quillhaven
