#include "guild/raid/guild_raids.h"

#include <algorithm>

#include "core/game_time_manager.h"
#include "core/session.h"
#include "guild/guild_tables.h"
#include "guild/hv_guild_manager.h"
#include "heroes/hero_tables.h"
#include "ui/game_alert_manager.h"
#include "ui/localization_manager.h"
#include "ui/ui_manager.h"
#include "user/records/user_hero.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum RaidSkill // by the type in the table of skills
{
    SecondsFaster = 1,
    PercentFaster = 6,
    PercentStronger = 8,
};

// Skills for certain boards of expeditions don't help here.
int StrengthInRaid(const s_UserHeroData& hero, RaidSkill type)
{
    const size_t grade = size_t(hero.grade - 1);
    int strength = 0;
    for (const int index : hero.own_skillList)
        if (const s_SkillData& skill = skillAllData.find(index);
            skill.type == type && grade < skill.grade_data.size() && skill.grade_data[grade].value == 0)
            strength += skill.grade_data[grade].amount;
    return strength;
}

s_UserGuildFloorData RaidFloor()
{
    return HVGuildManager::Instance()->FloorOf(GuildFloor::Raid);
}

bool HasPassed(const std::string& time)
{
    return readInstant(time) <= GameTimeManager::Instance()->g_ServerTime;
}

} // namespace

const sGuildRaidStageServerData& GuildRaids::GetRaidStageServerData(int stage) const
{
    static const sGuildRaidStageServerData none;
    const auto& stages = gGuildRaidStageServerDataList;
    const auto found = std::ranges::find(stages, stage, &sGuildRaidStageServerData::stageNum);
    return found != stages.end() ? *found : none;
}

void GuildRaids::RaiseMonster(int stage)
{
    for (sGuildRaidStageServerData& one : gGuildRaidStageServerDataList)
        if (one.stageNum == stage && std::exchange(one.clearData.myClearCheck, 0) != 0 && one.remainHP <= 0)
        {
            one.remainHP = one.maxHP;
            one.myGuildPeople = 0;
            one.guildCharIdxList.clear();
            one.stageTop3DataList.clear();
        }
}

void GuildRaids::EndAttack(int stage)
{
    for (sGuildRaidStageServerData& one : gGuildRaidStageServerDataList)
        if (one.stageNum == stage)
            one.myCharIdxList.clear();
}

const SessionEnds raidsEnd{{[] { HVGuildManager::Instance()->AllRaidListClear(); }}};

void GuildRaids::AllRaidListClear()
{
    gGuildRaidStageServerDataList.clear();
}

bool GuildRaids::RaidEndTimeCheck() const
{
    return HasPassed(RaidFloor().nowPlayEndTime);
}

bool GuildRaids::RaidNextStartTimeCheck() const
{
    const std::string next = RaidFloor().nextPlayStartTime;
    return !next.empty() && HasPassed(next);
}

bool GuildRaids::IsGuildRaidCalculating(bool isShowUI)
{
    const bool isSettling = HVGuildManager::Instance()->IsFloorSettling(RaidFloor());
    if (isSettling)
        RaidMainClose(isShowUI);
    return isSettling;
}

void GuildRaids::RaidMainClose(bool isShowUI)
{
    constexpr int pointsAreCounted = 1872;
    for (const e_UiPanel screen : {e_UiPanel_GuildRaidEnter, e_UiPanel_GuildRaidLobby, e_UiPanel_GuildRaid})
        UiManager::Instance()->CloseUiPanelType(screen);
    if (isShowUI)
        TellOfRaid(pointsAreCounted);
}

int GuildRaids::GetGuildRaidPersonalHP() const
{
    const auto& byLeague = gGuildRaidPersonalHPDataList.upTo(int(UserDataManager::Instance()->UserLevel())).hpList;
    return size_t(gGuildRaidLeague) < byLeague.size() ? byLeague[size_t(gGuildRaidLeague)] : 0;
}

int GuildRaids::HeroSkillTimeReducePercent(const s_UserHeroData& hero) const
{
    return StrengthInRaid(hero, PercentFaster);
}

int GuildRaids::HeroSkillTimeReduceAbsolute(const s_UserHeroData& hero) const
{
    return StrengthInRaid(hero, SecondsFaster);
}

int GuildRaids::HeroSkillAttackPercent(const s_UserHeroData& hero) const
{
    return StrengthInRaid(hero, PercentStronger);
}

void GuildRaids::OpenRewardBox(int box)
{
    --gGuildRaidRewardData.remainKeyCount;
    for (sGuildRaidRewardBoxData& one : gGuildRaidRewardData.rewardBoxDataList)
        if (one.boxIdx == box)
            one.openCheck = 1;
}

void TellOfRaid(int text)
{
    GameAlertManager::Instance()->StartGameAlert(SLIDE_RIGHT, Text(text), 1, 50, 9500);
}

} // namespace quillhaven
