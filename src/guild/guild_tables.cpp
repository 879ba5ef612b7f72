#include "guild/guild_tables.h"
#include "data/table_reading.h"

#include "heroes/hero_tables.h"

namespace quillhaven
{

void s_GuildNowlevelData::columns(Columns<s_GuildNowlevelData>& c)
{
    c.fields<&s_GuildNowlevelData::wareHouseMax, &s_GuildNowlevelData::oepnFloorMax>();
}

void s_GuildData::columns(Columns<s_GuildData>& c)
{
    c.needsNames();
    c.fields<&s_GuildData::userTypeNameList, &s_GuildData::guildNowlevelData>();
}
Table<s_GuildData> gameGuildData({.asset = "GuildData", .place = {"0", true}});

void s_GuildFloorData::columns(Columns<s_GuildFloorData>& c)
{
    using R = s_GuildFloorData;
    c.field<&R::floorIndex>();
    c.keys<&R::floorCharIndex>(charAllDataTable);
    c.fields<&R::floorImg, &R::floorIcon, &R::floorName, &R::floorDesc>();
    c.pictures<&R::floorImg, &R::floorIcon>();
}
Table<s_GuildFloorData> guildFloorAllDataList({"GuildFloorData", &s_GuildFloorData::floorIndex});

void s_CoworkMissionInfoData::columns(Columns<s_CoworkMissionInfoData>& c)
{
    using R = s_CoworkMissionInfoData;
    c.fields<&R::cm_Index, &R::cm_Title, &R::cm_LimitTime, &R::cm_Level, &R::cm_Icon, &R::cm_Reward, &R::cm_Kind,
             &R::cm_Value, &R::cm_Count>();
    c.pictures<&R::cm_Icon>();
}
Table<s_CoworkMissionInfoData> coworkMissionInfoAllData({"Guild_Swim", &s_CoworkMissionInfoData::cm_Index});

void s_GuildLeagueData::columns(Columns<s_GuildLeagueData>& c)
{
    using R = s_GuildLeagueData;
    c.fields<&R::gl_Rank, &R::gl_Name, &R::gl_M_Count, &R::gl_Key_Count, &R::gl_iconName>();
    c.pictures<&R::gl_iconName>();
}
Table<s_GuildLeagueData> guildLeagueAllData({"league_info", &s_GuildLeagueData::gl_Rank});

void sGuildRaidStageData::columns(Columns<sGuildRaidStageData>& c)
{
    using R = sGuildRaidStageData;
    c.fields<&R::stageNum, &R::stageBossName, &R::bossTexName, &R::backTexName>();
    c.keys<&R::stageClass>(heroJobAllData);
    c.field<&R::stageQualification>();
    c.pictures<&R::bossTexName, &R::backTexName>();
}
Table<sGuildRaidStageData> gGuildRaidStageDataList({"raid_stage", &sGuildRaidStageData::stageNum});

namespace
{

template <class R, class T>
using List = std::vector<T> R::*;

// The columns of a monster or a hero each add an entry to a list of the stage.
template <class R, class T>
auto another(List<R, T> list)
{
    return [list](R& stage) -> T& { return (stage.*list).emplace_back(); };
}

// The cell holds a list of them.
template <class R>
auto each(size_t cell, const Columns<R>& one)
{
    return [=](const Json& row, R& stage) {
        for (size_t i = 0; const Json& item : listOf(row.at(cell)))
            readAt({"item", ++i}, [&] { one.read(item, &stage); });
    };
}

void readSize(const Json& cell, vec3& scale)
{
    readCell(cell, scale.x);
    scale = vec3(scale.x);
}

Columns<sGuildRaidMonsterData> raidMonster()
{
    using R = sGuildRaidMonsterData;
    Columns<R> c;
    c.field("monsterIdx", another(&R::monsterIdxList));
    c.field("monsterName", another(&R::monsterNameList));
    c.field("monsterPos", another(&R::monsterPosList));
    c.at(3).field("idleAni", another(&R::idleAniList), ListItem{0});
    c.at(3).field("attackAni", another(&R::attackAniList), ListItem{1});
    c.at(3).field("deathAni", another(&R::deathAniList), ListItem{2});
    c.field("monsterRot", another(&R::monsterRotList));
    c.field("monsterScale", another(&R::monsterScaleList), readSize);
    c.field("particle", another(&R::particleList));
    c.field("particlePos", another(&R::particlePosList));
    c.field("particleRot", another(&R::particleRotList));
    c.field("particleScale", another(&R::particleScaleList), readSize);
    return c;
}

template <class R>
Columns<R> raidHero(List<R, vec3> pos, List<R, std::string> idleAni, List<R, std::string> attackAni,
                    List<R, std::string> deathAni, List<R, vec3> rot, List<R, vec3> scale)
{
    Columns<R> c;
    c.field("pos", another(pos));
    c.at(1).field("idleAni", another(idleAni), ListItem{0});
    c.at(1).field("attackAni", another(attackAni), ListItem{1});
    c.at(1).field("deathAni", another(deathAni), ListItem{2});
    c.field("rot", another(rot));
    c.field("scale", another(scale), readSize);
    return c;
}

} // namespace

void sGuildRaidMonsterData::columns(Columns<sGuildRaidMonsterData>& c)
{
    using R = sGuildRaidMonsterData;
    c.keys<&R::stageNum>(gGuildRaidStageDataList);
    c.field<&R::uiPos>(flatPoint);
    c.row("monsters", each(2, raidMonster())).leadsTo(charAllDataTable, &R::monsterIdxList);
}
Table<sGuildRaidMonsterData> gGuildRaidMonsterDataList({"raid_monster", &sGuildRaidMonsterData::stageNum});

void sGuildRaidCharacterData::columns(Columns<sGuildRaidCharacterData>& c)
{
    using R = sGuildRaidCharacterData;
    c.keys<&R::stageNum>(gGuildRaidStageDataList);
    c.row("myChars", each(1, raidHero(&R::myCharPosList, &R::myCharIdleAniList, &R::myCharAttackAniList,
                                      &R::myCharDeathAniList, &R::myCharRotList, &R::myCharScaleList)));
    c.row("chars", each(2, raidHero(&R::charPosList, &R::charIdleAniList, &R::charAttackAniList, &R::charDeathAniList,
                                    &R::charRotList, &R::charScaleList)));
}
Table<sGuildRaidCharacterData> gGuildRaidCharacterDataList({"raid_hero", &sGuildRaidCharacterData::stageNum});

void sGuildRaidPersonalHP::columns(Columns<sGuildRaidPersonalHP>& c)
{
    c.fields<&sGuildRaidPersonalHP::idx, &sGuildRaidPersonalHP::hpList>();
}
Table<sGuildRaidPersonalHP> gGuildRaidPersonalHPDataList({"raid_HP", &sGuildRaidPersonalHP::idx});

} // namespace quillhaven
