#include "dungeon/party_choice.h"

#include <algorithm>
#include <array>
#include <numeric>
#include <span>

#include "buildings/town_buff_manager.h"
#include "core/game_time_manager.h"
#include "dungeon/dungeon_tables.h"
#include "dungeon/stage_rules.h"
#include "events/season/season_event_manager.h"

namespace quillhaven
{

int PowerFor(const StageTask& task, const s_UserHeroData& hero)
{
    const auto buffs = TownBuffManager::Instance();
    return StrengthOnStage(hero.point_tot, buffs->Is_Active_Success_Pro_Dungeon(hero.index, task.board)) +
           (task.isSeason ? buffs->ADD_Event_HeroPoint(hero.heroIndex, hero.point_tot) : 0);
}

int SecondsSaved(const StageTask& task, const s_UserHeroData& hero, int byOthers)
{
    const auto buffs = TownBuffManager::Instance();
    return TimeSavedOnStage(task.seconds, buffs->Is_Active_ReduceTime_Dungeon(hero.index, task.board),
                            buffs->Is_Active_ReduceTime_Pro_Dungeon(hero.index, task.board), byOthers);
}

int RestLeft(const s_UserHeroData& hero)
{
    return int(std::max<int64_t>(GameTimeManager::Instance()->RemainSeccondFromSystemDateTime(hero.cool_end_time), 0));
}

bool IsTrailOver(int board)
{
    const auto season = SeasonEventManager::Instance();
    const Duration way = std::chrono::seconds(season->EventDungeonStageTime);
    return dungeonBoardAllDataTable.find(board).isOfSeason() && season->IsActiveSeasonEvent() &&
           GameTimeManager::Instance()->g_ServerTime + way > season->CurrentEventEnd;
}

// Orders

namespace
{

using Keys = std::array<int, 5>; // compared one after the other: the lowest comes first

Keys KeysOf(const s_UserHeroData& hero, e_PartyOrder order, const StageTask& task)
{
    const auto buffs = TownBuffManager::Instance();
    const int rest = RestLeft(hero);
    if (order == e_PartyOrder::Grade)
        return {rest, -hero.grade, -hero.rare};
    if (order == e_PartyOrder::Time)
        return {rest, rest ? 0 : -buffs->Is_Active_ReduceTime_Pro_Dungeon(hero.index, task.board), -hero.point_tot,
                -hero.rare};
    const bool isFavoured = task.isSeason && buffs->Get_Event_Hero_Count({hero}) > 0;
    return {rest, rest ? 0 : -isFavoured, -PowerFor(task, hero), -hero.rare};
}

void SortBy(UserHeroes& heroes, auto keysOf)
{
    std::vector<std::pair<Keys, s_UserHeroData>> keyed;
    for (s_UserHeroData& hero : heroes)
        keyed.emplace_back(keysOf(hero), std::move(hero));
    std::ranges::stable_sort(keyed, {}, &std::pair<Keys, s_UserHeroData>::first);
    std::ranges::transform(keyed, heroes.begin(), [](auto& one) { return std::move(one.second); });
}

} // namespace

void SortForStage(UserHeroes& heroes, e_PartyOrder order, const StageTask& task)
{
    SortBy(heroes, [&](const s_UserHeroData& hero) { return KeysOf(hero, order, task); });
}

// The choice

namespace
{

int TotalOf(std::span<const s_UserHeroData> heroes)
{
    return std::accumulate(heroes.begin(), heroes.end(), 0,
                           [](int sum, const s_UserHeroData& hero) { return sum + hero.point_tot; });
}

} // namespace

// Of neighbours by power, the weakest who reach the goal; then whoever isn't needed stays at home, and so does the
// first where somebody weaker will do.
UserHeroes ChooseParty(UserHeroes free, const PartyGoal& goal, const StageTask& task)
{
    for (s_UserHeroData& hero : free)
        hero.point_tot = PowerFor(task, hero);
    SortBy(free, [](const s_UserHeroData& hero) { return Keys{hero.point_tot, -hero.rare}; });

    const std::span all(free);
    const size_t size = std::min(goal.places, all.size());
    size_t first = 0;
    int wanted = goal.power;
    if (size < all.size())
    {
        const int strongest = TotalOf(all.last(size));
        if (strongest < wanted)
            wanted = goal.least;
        if (strongest < wanted)
            return {free.begin(), free.begin() + long(size)};
        while (TotalOf(all.subspan(first, size)) < wanted)
            ++first;
    }

    UserHeroes party(free.begin() + long(first), free.begin() + long(first + size));
    int spare = TotalOf(party) - wanted;
    for (size_t i = party.size(); i-- > 0;)
        if (party[i].point_tot <= spare)
        {
            spare -= party[i].point_tot;
            party.erase(party.begin() + long(i));
        }
    if (party.empty() || spare <= 0)
        return party;
    const int needed = party.front().point_tot - spare;
    const auto weaker =
        std::ranges::find_if(all.first(first), [=](const s_UserHeroData& hero) { return hero.point_tot >= needed; });
    if (weaker != all.first(first).end())
        party.front() = *weaker;
    return party;
}

} // namespace quillhaven
