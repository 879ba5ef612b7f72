#include "buildings/town_buff_manager.h"

#include <cmath>
#include <numeric>

#include "core/game_time_manager.h"
#include "core/local_push.h"
#include "data/game_data_manager.h"
#include "engine/random.h"
#include "events/season/season_event_manager.h"
#include "guild/hv_guild_manager.h"
#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "heroes/work/buff_lab.h"
#include "town/units/field_unit_manager.h"
#include "town/views/unit_model_script.h"
#include "town/views/unit_parts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

enum SkillType
{
    StageSeconds = 1,
    ProductSeconds = 3,
    DoubleProduct = 4,
    ProductExp = 5,
    StageTimePercent = 6,
    ProductTimePercent = 7,
    StageSuccess = 8,
    ProductExpPercent = 9,
};

enum GuildBuff
{
    GuildDoubleProduct = 5,
    GuildSellPrice = 6,
    GuildProductTime = 7,
    GuildBuildTime = 8,
};

constexpr int any = -1; // instead of a target: whatever the skill is for

std::vector<int> StrengthsOf(int hero, SkillType type, int target)
{
    const s_UserHeroData worker = GetUserHeroDataByUserIndex(hero);
    const size_t grade = size_t(worker.grade - 1);
    std::vector<int> strengths;
    for (const int index : worker.own_skillList)
    {
        const s_SkillData& skill = skillAllData.find(index);
        if (skill.type != type || grade >= skill.grade_data.size())
            continue;
        const auto& [meant, amount] = skill.grade_data[grade]; // meant for 0: for all
        if (target == any || meant == 0 || meant == target)
            strengths.push_back(amount);
    }
    return strengths;
}

int StrengthOf(int hero, SkillType type, int target)
{
    const auto strengths = StrengthsOf(hero, type, target);
    return std::accumulate(strengths.begin(), strengths.end(), 0);
}

int StrengthInDungeon(int hero, SkillType type, int dungeon)
{
    return StrengthOf(hero, type, dungeon < 1 ? any : dungeon);
}

int ResearchOn(int group, SkillType type)
{
    int strength = 0;
    for (const int hero : ResearchersOf(group))
        strength += StrengthOf(hero, type, any);
    return strength;
}

int GuildPercentOf(int value, GuildBuff buff)
{
    return value * HVGuildManager::Instance()->GetGuildBuff(buff) / 100;
}

int SecondsSaved(int hero, int target, int time)
{
    const float percent = float(time) / 100;
    return StrengthOf(hero, ProductSeconds, target) +
           int(percent * float(StrengthOf(hero, ProductTimePercent, target)));
}

int RoundedUpPercent(int exp, int percent)
{
    return percent < 1 ? 0 : int(std::ceil(float(exp) * 0.01f * float(percent)));
}

bool IsFavoured(int heroKind)
{
    return SeasonEventManager::Instance()->IsCurrentSeasonEventBuffChar(heroKind);
}

void Continue(s_UserBuffLabWork& work)
{
    const Instant now = GameTimeManager::Instance()->g_ServerTime;
    work.aniUpdate = true;
    work.rest_time = work.Complete_DateTime - now;
    const bool goesOn = work.rest_time >= Duration::ofSeconds(1);
    if (work.use_hero_user_index < 1)
    {
        work.work_state = goesOn ? LAB_RESTS : LAB_READY;
        if (goesOn)
            AddLocalPushDataForPushType(LAB_REST, work.Complete_DateTime, work.use_unit_guid_s);
        return;
    }
    work.work_state = goesOn ? LAB_WORKING : LAB_FINISHED;
    if (goesOn && work.work_outbraek == OUTBREAK_NONE)
    {
        work.work_outbraek = OUTBREAK_FIRST_CHECK;
        work.outbraek_time = now + Duration::ofSeconds(GameDataManager::Instance()->lab_first_interact_time);
    }
    AddLocalPushDataForPushType(LAB_COMPLETE, work.Complete_DateTime, work.use_unit_guid_s);
}

} // namespace

std::vector<int> ResearchersOf(int group)
{
    std::vector<int> heroes;
    for (const auto& [guid, work] : My<LabWorks>().userBuffLabWorkList)
        if (work.work_state == LAB_WORKING && work.use_hero_user_index > 0 && work.target_buff_group_base < group &&
            group <= work.target_buff_group)
            heroes.push_back(work.use_hero_user_index);
    return heroes;
}

void TownBuffManager::UpdateBuffLabWork()
{
    for (auto& [guid, work] : My<LabWorks>().userBuffLabWorkList)
    {
        Continue(work);
        if (const auto model = PartOf<unit_model_script>(FieldUnitManager::Instance()->FieldUnitByGuid(guid)))
            model->PlayNpcLabDial(work, false);
    }
}

bool TownBuffManager::Is_Active_DoubleProduct(int group, int unit, int hero) const
{
    const int chance = StrengthOf(hero, DoubleProduct, unit) + ResearchOn(group, DoubleProduct) +
                       HVGuildManager::Instance()->GetGuildBuff(GuildDoubleProduct);
    return randomInt(1, 100) < chance;
}

int TownBuffManager::Is_Active_ReduceTime_Pro(int group, int time, int unit, int hero) const
{
    int saved = SecondsSaved(hero, unit, time) + GuildPercentOf(time, GuildProductTime);
    for (const int researcher : ResearchersOf(group))
        saved += SecondsSaved(researcher, any, time);
    return saved;
}

int TownBuffManager::Is_Active_ExpAdd(int group, int unit, int hero, int exp) const
{
    return StrengthOf(hero, ProductExp, unit) + ResearchOn(group, ProductExp) +
           RoundedUpPercent(exp, StrengthOf(hero, ProductExpPercent, unit)) +
           RoundedUpPercent(exp, ResearchOn(group, ProductExpPercent));
}

int TownBuffManager::Is_Active_ReduceTime_Build(int seconds) const
{
    constexpr int shortest = 3;
    return seconds < shortest ? 0 : GuildPercentOf(seconds, GuildBuildTime);
}

int TownBuffManager::Is_Active_SellPriceRate() const
{
    return HVGuildManager::Instance()->GetGuildBuff(GuildSellPrice);
}

int TownBuffManager::Is_Active_ReduceTime_Dungeon(int hero, int dungeon) const
{
    return StrengthInDungeon(hero, StageSeconds, dungeon);
}

int TownBuffManager::Is_Active_ReduceTime_Pro_Dungeon(int hero, int dungeon) const
{
    return StrengthInDungeon(hero, StageTimePercent, dungeon);
}

int TownBuffManager::Is_Active_Success_Pro_Dungeon(int hero, int dungeon) const
{
    return StrengthInDungeon(hero, StageSuccess, dungeon);
}

int TownBuffManager::Is_Active_BattlePointAdd(int hero) const
{
    const auto strengths = StrengthsOf(hero, ProductExp, any);
    return strengths.empty() ? 0 : strengths.front();
}

int TownBuffManager::ADD_Event_HeroPoint(int heroKind, int points) const
{
    return IsFavoured(heroKind) ? points : 0;
}

int TownBuffManager::Get_Event_Hero_Count(const std::vector<s_UserHeroData>& heroes) const
{
    return int(std::ranges::count_if(heroes, IsFavoured, &s_UserHeroData::heroIndex));
}

int TownBuffManager::Get_Event_Hero_Mtrl_Count(int hero) const
{
    return hero > 0 && IsFavoured(GetUserHeroDataByUserIndex(hero).heroIndex) ? 1 : 0;
}

} // namespace quillhaven
