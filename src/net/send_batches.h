// What features gather between two requests and then send at once.
#pragma once

#include <string_view>
#include <vector>

#include "data/field_unit_type.h"
#include "engine/time_values.h"
#include "user/records/materials.h"
#include "user/records/save_activity.h"

namespace quillhaven
{

struct s_QuestDataServer
{
    int quest_index = 0, questState = 0, quest_complete_amount = 0, quest_cash = 0, quest_type = 0;
};

struct s_TodayMissionDataServer
{
    int mission_index = 0, mission_amount_complete = 0;
};

struct s_BattlePassMissionServer
{
    int mission_type = 0, mission_slot = 0, mission_amount_complete = 0;
};

struct s_SendTownWork
{
    int work_index = 0, hero_index = 0;
    Instant rest_DateTime;
};

// What the next purchase of materials is for.
struct s_BuyMtrlLogInfo
{
    e_SaveActivityType type = e_SaveActivityType::NONE;
    int index = 0;
    int64_t guid = 0;

    void Init() { *this = {}; }
    void SetInfo(e_SaveActivityType, int index, int64_t guid);
    void SetInfo(e_SaveActivityType, int index, std::string_view guid);
    void SetInfo(FIELD_UNIT_TYPE); // the first one in the town
};

struct SendBatches
{
    std::vector<s_QuestDataServer> _questdata_buff;
    std::vector<s_TodayMissionDataServer> _todayMissionData_buff;
    std::vector<s_BattlePassMissionServer> _battlePassMissionServer;
    std::vector<s_SendTownWork> _townwork_buff;
    std::vector<s_MaterialInven> _mtrl_buff;
    s_BuyMtrlLogInfo BuyMtrlLogInfo;

    void Add_BpMissionSend_List(int slot, int amount, int type); // the latest amount of a mission counts
};

} // namespace quillhaven
