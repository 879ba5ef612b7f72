/*
 * Shows the guild's shared missions as a board of cells, each either open to take or marked with
 * who took it and how it went. The scroll gathers the indices of the missions to show, and the
 * cells look up their records in HVGuildManager by these. Selection, medals and the player's
 * result belong to the UIPanelGuildCoworkScript above, which cells and scroll reach through their
 * parents. A start or a press on the toggle builds the list anew and then brings the player's own
 * mission into view.
 */
#include "guild/raid/cowork/cowork_mission_scroll.h"

#include <algorithm>

#include "engine/text.h"
#include "engine/ui/tween.h"
#include "guild/hv_guild_manager.h"
#include "guild/raid/cowork/mission_icon.h"
#include "guild/raid/cowork/mission_requests.h"
#include "guild/raid/cowork/ui_panel_guild_cowork_script.h"
#include "social/friends/profile_pictures.h"
#include "ui/number_texts.h"
#include "ui/sound_manager.h"
#include "ui/widgets/countdown.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses missionBoardClasses{classOf<CoworkMissionItem>, classOf<CoworkMissionScroll>};

// --- A mission

void CoworkMissionItem::describe(Class<CoworkMissionItem> c)
{
    using T = CoworkMissionItem;
    c.fields<&T::missionObj, &T::memberObj, &T::checkObj, &T::disableObj, &T::lockObj, &T::successObj, &T::failObj,
             &T::selectObj, &T::missionSprite, &T::missionTexture, &T::memberTexture, &T::missionPoint, &T::memberName,
             &T::lockLv>();
}

void CoworkMissionItem::itemSet(const s_CoworkMissionUserData& shown, bool isSelected)
{
    const auto user = UserDataManager::Instance();
    const s_CoworkMissionInfoData& task = coworkMissionInfoAllData.find(shown.cm_Index);
    const bool isMine = shown.cm_MarkedUserID == user->UserGuid();
    const auto is = [&](MissionStatus status) { return shown.cm_Status == int(status); };
    mission = shown.cm_Index;
    missionPoint->text = toText(task.cm_Reward);
    lockLv->text = LevelText(task.cm_Level);
    missionObj->setActive(is(MissionStatus::Open));
    memberObj->setActive(!is(MissionStatus::Open));
    // Only an open mission can look locked. For a task of level 30 the lock shows at level 29 and
    // is gone at 30.
    lockObj->setActive(is(MissionStatus::Open) && user->UserLevel() < task.cm_Level);
    // While a mission runs, exactly one of these two marks shows: the check for the player's own,
    // the other for somebody else's.
    checkObj->setActive(is(MissionStatus::Running) && isMine);
    disableObj->setActive(is(MissionStatus::Running) && !isMine);
    successObj->setActive(is(MissionStatus::Succeeded));
    failObj->setActive(is(MissionStatus::Failed));
    selectObj->setActive(isSelected);
    if (is(MissionStatus::Open))
        ShowMissionIcon(task, missionSprite, missionTexture);
    else
        ShowTaker(shown);
}

void CoworkMissionItem::ShowTaker(const s_CoworkMissionUserData& shown)
{
    memberTexture->texture = GetProfileTexture(shown.cm_MarkecProfileIndex, shown.cm_MarkedUserID);
    memberName->text = shown.cm_MarkedUserName;
}

void CoworkMissionItem::PlayResult()
{
    // At most one of the two marks is active, as itemSet chose by status. It jumps to double size
    // and shrinks back; for an unfinished mission nothing happens.
    for (const auto& mark : {successObj, failObj})
        if (mark->active())
        {
            mark->setScale(vec3(2));
            ScaleTween::begin(*mark, 0.4, vec3(1));
        }
}

void CoworkMissionItem::on_click()
{
    // Hands on the mission's index and not its place, since places shift when taken missions are
    // hidden.
    object().getAbove<UIPanelGuildCoworkScript>()->MissionItemClick(mission);
}

// --- All of them

void CoworkMissionScroll::describe(Class<CoworkMissionScroll> c)
{
    using T = CoworkMissionScroll;
    c.base<CellScroll>();
    c.fields<&T::gShowGuildMemberSprite, &T::gRemainRefreshTimeLabel>();
    c.method<&T::ShowGuildMemberBtnClick>();
}

UIPanelGuildCoworkScript& CoworkMissionScroll::Race() const
{
    return *object().getAbove<UIPanelGuildCoworkScript>();
}

void CoworkMissionScroll::StartCoworkMissionScroll()
{
    gIsShowGuildMember = true;
    OpenCoworkScroll();
}

void CoworkMissionScroll::OpenCoworkScroll()
{
    const auto guild = HVGuildManager::Instance();
    missions.clear();
    // A cm_MarkedUserID of 0 means nobody has taken the mission. With the toggle off the player's
    // own is left out too. If 2 and 3 of the missions 1 to 4 are taken, the list is 1 and 4, and
    // place 1 shows mission 4.
    for (const s_CoworkMissionUserData& mission : guild->coworkMissionUserDataList)
        if (gIsShowGuildMember || mission.cm_MarkedUserID == 0)
            missions.push_back(mission.cm_Index);
    gShowGuildMemberSprite->spriteName = gIsShowGuildMember ? "toggle_on" : "toggle_off";
    gRemainRefreshTimeLabel->CountTo(guild->coworkMissionData.guildMissionRefreshTime, IntSecondToTimeString);
    // Comes after the list is filled, because FillCell reads missions by place without a check.
    ShowCells(int(missions.size()));
    ShowMine();
}

void CoworkMissionScroll::FillCell(Object& cell, int place)
{
    const int mission = missions[size_t(place)];
    cell.get<CoworkMissionItem>()->itemSet(HVGuildManager::Instance()->GetCoworkUserAllDataByIndex(mission),
                                           mission == Race().SelectedMission());
}

// The player's own comes into view. How it ended is shown once.
void CoworkMissionScroll::ShowMine()
{
    const int mine = HVGuildManager::Instance()->myCoworkMissionUserData.cm_Index;
    const auto found = std::ranges::find(missions, mine);
    // With taken missions hidden the player's own is not found, and the scroll stays where it is.
    if (found != missions.end())
        ShowCell(int(found - missions.begin()), [race = Ref(&Race())](Object& cell) { race->ShowMyResult(cell); });
}

void CoworkMissionScroll::ShowGuildMemberBtnClick()
{
    // While a medal moves the press is ignored, as rebuilding the list would refill the cells
    // meanwhile.
    if (Race().gIsMedalMoving)
        return;
    PlayClick();
    gIsShowGuildMember = !gIsShowGuildMember;
    OpenCoworkScroll();
}

} // namespace quillhaven
