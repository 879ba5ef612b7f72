#include "heroes/training/lost_trades.h"

#include <algorithm>
#include <set>

#include "heroes/hero_tables.h"
#include "heroes/user_heroes.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

std::string TellLostTrades(const std::vector<int>& leaving)
{
    constexpr int isTheLast = 56252;
    std::set<int> lost;
    for (const int hero : leaving)
        lost.insert(GetUserHeroDataByUserIndex(hero).job);
    for (const s_UserHeroData& hero : My<HeroList>().userHeroAllData)
        if (std::ranges::find(leaving, hero.index) == leaving.end())
            lost.erase(hero.job);
    std::string lines;
    for (const int job : lost)
        if (const s_HeroJobData& trade = heroJobAllData.find(job); !trade.jobUnitList.empty())
            lines += Text(isTheLast, trade.jobName) + "\n";
    return lines;
}

} // namespace quillhaven
