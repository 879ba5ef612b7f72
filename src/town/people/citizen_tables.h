// Who walks through the town and who works in its buildings, and what they say.
#pragma once

#include <array>

#include "data/table.h"

namespace quillhaven
{

// Who appears in the screen of a building, and how they answer what the player does there.
struct s_UiNpc
{
    static constexpr int forMaterial = 4; // of this kind there is one for each material

    int index = 0, building_index = 0;
    int kind = 0;
    int mtrl_index = 0;
    std::string ani;
    std::string content1, content2, content3; // what they say
    std::string weapon, weapon_right;         // what they hold
    std::vector<std::vector<int>> char_sound; // voices

    static void columns(Columns<s_UiNpc>&);
};
extern Table<s_UiNpc> uiNpcAllData; // by building

const s_UiNpc& UiNpcDataByInteractionKind(int buildNum, int interactionKind, int mtrlNum);
const s_UiNpc& UiNpcDataByAniKind(int interactionKind); // in any building

struct s_CitizenNpcData
{
    int index = 0, type = 0;
    int move_check = 0, loop_time = 0;
    vec3 start_position{0}, end_position{0};
    float spawn_rotation = 0;
    std::vector<int> heroList; // who it may look like
    std::string idle_ani, action_ani;
    int idle_ani_emoticon = 0, action_ani_emoticon = 0;
    std::vector<std::string> mentList; // types 1, 2, 4 and 5 say these one after the other
    std::string ment_complete;         // and then this
    std::string idle_weapon, idle_weapon01, idle_weapon02;
    std::string action_weapon, action_weapon01, action_weapon02;

    static void columns(Columns<s_CitizenNpcData>&);
};
extern Table<s_CitizenNpcData> citizenDataList;

struct s_CitizenMentData
{
    int index = 0;
    int type = 0; // 1: for players of this level
    int level = 0;
    std::string ment;

    static void columns(Columns<s_CitizenMentData>&);
};
extern Table<s_CitizenMentData> citizenMentList;

struct s_ProduceCharAni
{
    std::string type_name, ani_name;
};

// Who works in a workshop. What they hold and do changes with the steps of the work.
struct s_FieldUnitChar
{
    static constexpr int steps = 6;

    int unit_index = 0;
    int char_index = 0;
    std::string char_name;
    std::array<std::string, steps> weapon_name_L, weapon_name_R;
    std::array<s_ProduceCharAni, steps> _ProCharInfo;

    static void columns(Columns<s_FieldUnitChar>&);
};
extern Table<s_FieldUnitChar> fieldUnitCharAllData;

int GetFieldNpcCount(int npc_type_index); // how many of a type walk through the town
int GetFieldNpcRewardGold();              // for the first touch of one

} // namespace quillhaven
