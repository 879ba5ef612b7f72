// The player's numbers.
#pragma once

#include <cstdint>
#include <string>

namespace quillhaven
{

struct s_UserData
{
    int64_t user_guid = 0;
    int level = 0;
    int64_t exp = 0; // within the level
    int64_t gold = 0, cash = 0, socialPoint = 0, cube = 0;
    int64_t happyPoint = 100;
    int happyPercent = 0;
    int64_t customMileage = 0, gachaMileage = 0, miniGameChip = 0;
    int64_t base_population = 0; // room that the server grants
    int64_t populationLimit = 0; // the people of the town; the next two are room for them
    int64_t publicPopulationLimit = 0, castlePopulationLimit = 0;
    std::string lastconnetday, nickname;
    int current_map = 0, have_map_count = 0;
    int have_Hero_slot_count = 0, have_Weapon_slot_count = 0, have_PowerItem_slot_count = 0;

    // A screen rebuilds its list when the list's flag is set.
    bool isChangeUserHeorList = false, isChangeUserBHeorList = false;
    bool isChangeUserWeaponList = false, isChangeUserPowerItemList = false;
    bool isChangeUserReinHeroList = false, isChangeUserReinHeroBList = false;
    bool isChangeUserGradeList = false, isChangeUserGradeBList = false;
    bool isChangeUserMixList = false, isChangeUserMixBList = false;

    int useHeroPanelType = 0;
    int userLevelupMid = 0, userMidMaxExp = 0;
    int profileIndex = 0;

    void init() { *this = {.base_population = base_population}; }
};

} // namespace quillhaven
