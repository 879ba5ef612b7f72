// What features gather between two requests and then send at once.
#pragma once

#include <string_view>
#include <vector>

#include "data/field_unit_type.h"
#include "engine/time_values.h"
#include "net/post_data_maker.h"
#include "net/progress_batch.h"
#include "user/records/materials.h"
#include "user/records/save_activity.h"

namespace quillhaven
{

struct s_QuestDataServer
{
    int quest_index = 0, questState = 0, quest_complete_amount = 0, quest_cash = 0, quest_type = 0;

    bool IsOf(const s_QuestDataServer& other) const { return quest_index == other.quest_index; }
    operator PostValue() const { return {quest_index, questState, quest_complete_amount, quest_cash, quest_type}; }
};

struct s_TodayMissionDataServer
{
    int mission_index = 0, mission_amount_complete = 0;

    bool IsOf(const s_TodayMissionDataServer& other) const { return mission_index == other.mission_index; }
    operator PostValue() const { return {mission_index, mission_amount_complete}; }
};

struct s_BattlePassMissionServer
{
    int mission_type = 0, mission_slot = 0, mission_amount_complete = 0;

    bool IsOf(const s_BattlePassMissionServer& other) const
    {
        return mission_type == other.mission_type && mission_slot == other.mission_slot;
    }
    operator PostValue() const { return {mission_type, mission_slot, 1, mission_amount_complete}; }
};

struct s_AchieveDataServer
{
    int achieveIndex = 0, achieveSubIndex = 0, uiActive = 0;
    int64_t progress = 0;

    bool IsOf(const s_AchieveDataServer& other) const
    {
        return achieveIndex == other.achieveIndex && achieveSubIndex == other.achieveSubIndex;
    }
    operator PostValue() const { return {achieveIndex, achieveSubIndex, progress, uiActive}; }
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
    // See quests/quest_manager.h. They outlive a way back to the title: what the server missed, it is told then.
    ProgressBatch<s_QuestDataServer> _questdata_buff;
    ProgressBatch<s_TodayMissionDataServer> _todayMissionData_buff;
    ProgressBatch<s_BattlePassMissionServer> _battlePassMissionServer;
    ProgressBatch<s_AchieveDataServer> _achieveData_buff;
    int64_t progressOwner = 0;
    void ProgressLost();             // no request that tells of them will be answered any more
    void ProgressOf(int64_t player); // forgets that of another one

    std::vector<s_SendTownWork> _townwork_buff;
    std::vector<s_MaterialInven> _mtrl_buff;
    s_BuyMtrlLogInfo BuyMtrlLogInfo;
};

} // namespace quillhaven
