// The works that heroes do for the castle. No table has them: whoever learns of some fills the list.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

namespace quillhaven
{

struct s_TownCareData
{
    int towncare_index = 0;
    std::string name, image, ok_text;
    int time = 0; // seconds
    int cash = 0;
    int character_job = 0, character_grade = 0; // of the heroes who can do it
    std::string character_ani;

    // What opens it
    std::string unlock_name;
    int unlock_kind = 0, unlock_value = 0, unlock_amount = 0;
    int castle = 0; // from this level of the castle on
    int open_gold = 0, open_cash = 0;

    // What it does
    std::string effect_name;
    int effect_kind = 0, effect_value = 0, effect_amount = 0; // percent
};
inline std::vector<s_TownCareData> townCareAllData;

inline s_TownCareData GetTownCareAllDataByCareIndex(int careIndex)
{
    const auto work = std::ranges::find(townCareAllData, careIndex, &s_TownCareData::towncare_index);
    return work == townCareAllData.end() ? s_TownCareData() : *work;
}

} // namespace quillhaven
