#include "heroes/hero_orders.h"

#include <algorithm>

namespace quillhaven
{

namespace
{

using Hero = s_UserHeroData;

HeroKeys Sort_HeroInfo_grade(const Hero& hero, int)
{
    return {-hero.grade, -hero.rare};
}

HeroKeys Sort_HeroInfo_grade_ascending(const Hero& hero, int)
{
    return {hero.grade, -hero.rare};
}

HeroKeys Sort_HeroInfo_point(const Hero& hero, int)
{
    return {-hero.point};
}

HeroKeys Sort_HeroInfo_rare(const Hero& hero, int)
{
    return {-hero.rare, -hero.grade};
}

HeroKeys Sort_HeroInfo_rare_ascending(const Hero& hero, int)
{
    return {hero.rare, -hero.grade};
}

HeroKeys Sort_HeroInfo_power(const Hero& hero, int job)
{
    return {hero.job != job};
}

HeroKeys Sort_HeroInfo_Available(const Hero& hero, int)
{
    return {hero.raidStageIdx, hero.useHero, hero.grade};
}

// With the new ones first

template <HeroKeys (*keys)(const Hero&, int)>
HeroKeys NewFirst(const Hero& hero, int job)
{
    const auto [first, second, none] = keys(hero, job);
    return {!hero.get_new, first, second};
}

HeroKeys Sort_HeroInfo_rare_new_ascending(const Hero& hero, int)
{
    return {!hero.get_new, hero.rare, hero.grade};
}

HeroKeys Sort_HeroInfo_job_new(const Hero& hero, int)
{
    return {!hero.get_new, hero.sort_id, hero.grade};
}

} // namespace

std::span<const HeroOrder> HeroOrders()
{
    static constexpr HeroOrder orders[] = {
        {HIGHEST_GRADE, NewFirst<Sort_HeroInfo_grade>}, {2039, NewFirst<Sort_HeroInfo_grade_ascending>},
        {53, NewFirst<Sort_HeroInfo_point>, true},      {2040, NewFirst<Sort_HeroInfo_rare>},
        {2041, Sort_HeroInfo_rare_new_ascending},       {1849, Sort_HeroInfo_job_new},
    };
    return orders;
}

std::span<const HeroOrder> MaterialOrders()
{
    static constexpr HeroOrder orders[] = {
        {HIGHEST_GRADE, Sort_HeroInfo_grade}, {2039, Sort_HeroInfo_grade_ascending},
        {53, Sort_HeroInfo_point, true},      {2040, Sort_HeroInfo_rare},
        {2041, Sort_HeroInfo_rare_ascending}, {FREE_FIRST, Sort_HeroInfo_Available},
        {1849, Sort_HeroInfo_job_new},
    };
    return orders;
}

std::span<const HeroOrder> TwinOrders()
{
    static constexpr HeroOrder orders[] = {
        {HIGHEST_GRADE, Sort_HeroInfo_grade}, {2039, Sort_HeroInfo_grade_ascending}, {53, Sort_HeroInfo_point, true},
        {2040, Sort_HeroInfo_rare},           {2041, Sort_HeroInfo_rare_ascending},  {56, Sort_HeroInfo_power},
        {1849, Sort_HeroInfo_job_new},
    };
    return orders;
}

void SortHeroes(UserHeroes& heroes, const HeroOrder& order, int job)
{
    std::ranges::stable_sort(heroes, {}, [&](const Hero& hero) { return order.keys(hero, job); });
}

} // namespace quillhaven
