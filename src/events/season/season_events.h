// The events of the seasons: when they run, what stands in the town for them, how their screens look.
#pragma once

#include <map>

#include "engine/time_values.h"
#include "engine/vectors.h"
#include "events/season/rank_rewards.h"
#include "user/records/level_rewards.h"

namespace quillhaven
{

enum class EventType
{
    Always, // shown in the calendar only
    Season,
    MiniGame,
};

// What the events of a building on the map give at a step.
struct s_EventStep_RewardData
{
    int index = 0;
    int reward_type = 0; // 1 for an event that is over, 2 a look for the town, 3 one hero of those in the list
    std::vector<s_RewardItemData> itemList;
    std::string text;

    void Init() { *this = {}; }

    static void columns(Columns<s_EventStep_RewardData>&);
};

struct s_SeasonEvent_ProductInfo
{
    int bulding_index = 0, mtrl_index = 0; // the building makes it during the event
};

struct s_SeasonEventData
{
    int index = 0;
    Instant start, end;
    int type = -1;
    int dungeon = 0;
    int fieldCharacter = 0;             // a visitor who comes for it
    std::map<int, int> dungeonMtrlData; // step: the material that its dungeon gives
    std::map<int, s_SeasonEvent_ProductInfo> productData;
    std::map<int, s_Reward_Info> rewardData;
    std::string descDungeonHUD;
    RankGroups rankRewardDataList;
    std::vector<int> buffHeroList; // heroes who are better at it
    int level = 0;                 // that the player needs

    void Init() { *this = {}; }

    int GetRankRewardGroupIndex(int rank) const { return RankRewardGroupIndex(rankRewardDataList, rank); }
    std::vector<s_RewardItemData> GetRankRewardList(int rank) const { return RankRewardList(rankRewardDataList, rank); }
    bool IsShowRankTitle(int rank) const { return StartsRankGroup(rankRewardDataList, rank); }

    static void columns(Columns<s_SeasonEventData>&);
};

struct s_SeasonEvent_FieldUnitInfo
{
    int unit_index = 0;
    vec3 position{0};
    std::map<int, int> lookData;

    void Init() { *this = {}; }

    static void columns(Columns<s_SeasonEvent_FieldUnitInfo>&);
};

// What stands in the town during an event.
struct s_SeasonEvent_UnitInfo
{
    int event_type = 0; // 2: a mini-game's
    int index = 0;
    std::vector<s_SeasonEvent_FieldUnitInfo> fieldUnitInfoList;
    int event_unit_index = 0;
    vec3 event_unit_position{0};
    int stageTypeIndex = 0;

    void Init() { *this = {.event_type = event_type}; }

    static void columns(Columns<s_SeasonEvent_UnitInfo>&);
};

struct s_SeasonEvent_StepImageInfo
{
    std::string imageName;
    vec3 position{0};
    std::string tooltipDesc, tooltipTexture;
};

struct s_SeasonEvent_StepRewardItemInfo
{
    std::string imageName, itemName;
    int stepCount = 0;

    static void columns(Columns<s_SeasonEvent_StepRewardItemInfo>&);
};

struct s_SeasonEvent_UIInfo
{
    using Images = std::vector<s_SeasonEvent_StepImageInfo>;

    int index = 0;
    std::string title, back_main, back_help;
    std::map<int, Images> stepInfo;
    std::map<int, s_SeasonEvent_StepImageInfo> rewardInfo;
    std::map<int, Images> achieveStepInfo;
    std::string shortcut_mainUI, shortcut_dg, hud_help, hud_mtrl;
    std::vector<std::string> helpTextList;
    std::string shortcut_mainObj;
    std::map<int, std::vector<s_SeasonEvent_StepRewardItemInfo>> stepItemInfo;
    std::map<int, s_SeasonEvent_StepImageInfo> stepEndInfo;
    std::vector<std::string> rankTitle;
    std::string rankPointImg;
    std::map<int, std::string> mentData, productTitleData;
    std::vector<vec3> stepTitlePositionList, checkBoxPositionList;
    std::string startDesc, startBG, startEff;
    int startConvNum = 0;
    std::string mtrlPopupDesc, mainDeco, dungeonDeco, productDeco, charHelpDeco, folder;

    void Init() { *this = {}; }

    static void columns(Columns<s_SeasonEvent_UIInfo>&);
};

// An event that the server starts and ends by itself.
struct s_OperationalEventData
{
    Instant _startTime, _endTime;
    Duration _start_timespan, _end_timespan; // left until then
    int _mtrl = 0;

    void Init() { *this = {}; }
};

} // namespace quillhaven
