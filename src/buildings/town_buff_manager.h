// By how much heroes, research and the guild better the town's work: the skills of whoever works in a building, those
// of the heroes in the labs whose research is about it, and the buffs of the guild. Asked anew each time: nothing is
// kept here.
#pragma once

#include "core/singletons.h"
#include "user/records/hero_works.h"
#include "user/records/user_hero.h"

namespace quillhaven
{

class TownBuffManager : public NamedManager<TownBuffManager>
{
public:
    static constexpr const char* objectName = "TownBuffManager";

    std::vector<s_LabLevelGroupUnit> cur_BuffUnitList; // of the lab that its screen showed last, by level

    void UpdateBuffLabWork(); // once the town stands: the labs go on from where they were

    // Products of a building: its group, its kind, and the hero who works there, or 0.
    bool Is_Active_DoubleProduct(int group, int unit, int hero) const;           // chance decides
    int Is_Active_ReduceTime_Pro(int group, int time, int unit, int hero) const; // seconds to take off
    int Is_Active_ExpAdd(int group, int unit, int hero, int exp) const;
    int Is_Active_ReduceCost(int /*group*/, int /*cost*/) const { return 0; } // nothing makes them cheaper

    int Is_Active_ReduceTime_Build(int seconds) const; // to take off a construction
    int Is_Active_SellPriceRate() const;

    // Expeditions of a hero. Dungeon 0 means any.
    int Is_Active_ReduceTime_Dungeon(int hero, int dungeon) const;     // seconds
    int Is_Active_ReduceTime_Pro_Dungeon(int hero, int dungeon) const; // percent
    int Is_Active_Success_Pro_Dungeon(int hero, int dungeon) const;    // percent
    int Is_Active_BattlePointAdd(int hero) const;

    // Heroes whom the event of the season favours
    int ADD_Event_HeroPoint(int heroKind, int points) const;
    int Get_Event_Hero_Count(const std::vector<s_UserHeroData>&) const;
    int Get_Event_Hero_Mtrl_Count(int hero) const; // pieces that the hero adds
};

std::vector<int> ResearchersOf(int group); // the heroes whose research is about these buildings

} // namespace quillhaven
