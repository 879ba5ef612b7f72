#include "guild/raid/raid_party.h"

#include <algorithm>
#include <array>
#include <numeric>
#include <span>

#include "core/game_time_manager.h"
#include "dungeon/stage_rules.h"
#include "guild/guild_tables.h"
#include "guild/hv_guild_manager.h"

namespace quillhaven
{

namespace
{

int SecondGradeAt(int fullValue)
{
    return fullValue * 7 / 10;
}

} // namespace

int LowestRaidGrade(int stage)
{
    const auto& byLeague = gGuildRaidStageDataList.find(stage).stageQualification;
    const auto league = size_t(HVGuildManager::Instance()->gGuildRaidLeague);
    return league < byLeague.size() ? byLeague[league] : 1;
}

UserHeroes EligibleForRaid(int stage)
{
    return GetGuildRaidQualificationHeroList(gGuildRaidStageDataList.find(stage).stageClass, LowestRaidGrade(stage));
}

int RaidPowerOf(const s_UserHeroData& hero)
{
    return StrengthOnStage(hero.point_tot, HVGuildManager::Instance()->HeroSkillAttackPercent(hero));
}

int RaidPowerOf(const UserHeroes& party)
{
    return std::accumulate(party.begin(), party.end(), 0,
                           [](int sum, const s_UserHeroData& hero) { return sum + RaidPowerOf(hero); });
}

int RaidSecondsSaved(const UserHeroes& party, int raidTime)
{
    const auto guild = HVGuildManager::Instance();
    int saved = 0, percent = 0;
    for (const s_UserHeroData& hero : party)
    {
        saved += guild->HeroSkillTimeReduceAbsolute(hero);
        percent += guild->HeroSkillTimeReducePercent(hero);
    }
    return TimeSavedOnStage(raidTime, saved, percent, 0);
}

int RaidRestLeft(const s_UserHeroData& hero)
{
    return int(std::max<int64_t>(GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(hero.raidCoolTime), 0));
}

void SortForRaid(UserHeroes& heroes, e_RaidOrder order)
{
    const auto keys = [order](const s_UserHeroData& hero) {
        const int power = RaidPowerOf(hero), rest = RaidRestLeft(hero);
        return order == e_RaidOrder::Grade ? std::array{rest, -hero.grade, -hero.rare, -power}
                                           : std::array{rest, -power, -hero.rare, 0};
    };
    std::ranges::stable_sort(heroes, {}, keys);
}

int RaidGrade(int attack, int fullValue)
{
    return attack <= 0 ? 0 : attack >= fullValue ? 3 : attack >= SecondGradeAt(fullValue) ? 2 : 1;
}

namespace
{

// Of heroes from the weakest on, one whose power is about that.
size_t PlaceOfPower(const std::vector<int>& powers, int wanted)
{
    size_t low = 0, high = powers.size(), middle = 0;
    while (low < high)
    {
        middle = (low + high - 1) / 2;
        if (powers[middle] == wanted)
            break;
        if (powers[middle] < wanted)
            low = middle + 1;
        else
            high = middle;
    }
    return middle;
}

} // namespace

UserHeroes ChooseForRaid(UserHeroes free, size_t places, int fullValue, int reached)
{
    if (free.size() <= places)
        return free;
    std::ranges::stable_sort(free, {},
                             [](const s_UserHeroData& hero) { return std::pair(RaidPowerOf(hero), -hero.rare); });
    std::vector<int> powers;
    for (const s_UserHeroData& hero : free)
        powers.push_back(RaidPowerOf(hero));
    const auto together = [&](size_t first) {
        return std::accumulate(powers.begin() + long(first), powers.begin() + long(first + places), 0);
    };

    const size_t strongest = free.size() - places;
    int needed = fullValue - reached;
    if (together(strongest) < needed)
        needed = SecondGradeAt(fullValue) - reached;
    size_t first = 0;
    if (together(strongest) >= needed)
    {
        const size_t near = PlaceOfPower(powers, needed / int(places));
        first = std::min(near - std::min(near, places / 2), strongest);
        while (first < strongest && together(first) < needed)
            ++first;
    }
    return {free.begin() + long(first), free.begin() + long(first + places)};
}

} // namespace quillhaven
