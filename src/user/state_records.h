// Records of the player's state that other features fill.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/reward_item.h"
#include "engine/time_values.h"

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
    int game_flow_count = 0, game_flow_intro = 0, game_flow_stage = 0;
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

struct s_EmployHeroData
{
    int hero_index = 0, level = 0, grade = 0, rank = 0;

    void Init() { *this = {}; }
};

// The heroes whom the inn offers.
struct s_InnCharData
{
    std::vector<int> hero_index;     // their kinds
    std::vector<int> hero_buy_state; // 1: hired
    Instant rest_DateTime;           // until there are others
    int item_state = 0;              // 1 waits, 2 the wait is over
    int rest_time = 0;               // seconds
    int sub_cash = 10;               // for others at once

    void Init() { *this = {}; }
};

// A hero at work in a lab.
struct s_UserBuffLabWork
{
    int use_unit_guid = 0;
    std::string use_unit_guid_s; // the same as text
    int use_hero_user_index = 0; // 0: nobody
    int target_buff_group_base = 0, target_buff_group = 0;
    Instant Complete_DateTime;
    int work_state = 0;
    Duration rest_time;
    int plus_buff = 0;
    bool isUpdate = false, aniUpdate = false;
    int work_outbraek = 0;
    int work_act_kind = 0;
    Instant outbraek_time;

    void Init() { *this = {.use_unit_guid_s = use_unit_guid_s, .target_buff_group_base = target_buff_group_base}; }
};

// How the player's market building looks.
struct s_MapMarketInfo
{
    int shopIndex = 0, npcIndex = 0;
    bool IsLoad = false;

    void Init() { *this = {}; }
};

struct s_UserRoulretteData
{
    int roulretteUseCount = 0;
    std::vector<s_RewardItemData> rewardItemList;
    int roulretteStarCount = 0, roulretteStarTotalGold = 0;
    int roulretteCashUseCount = 0;
    std::vector<int> cashPrice, starPrice;
    int roulretteState = 0;
    int adViewability = 0;
    Instant rouletteResetTime;
};

struct c_GuestBookMessage;

struct s_GuestBookBlockUserInfo
{
    int64_t userGuid = 0;
    std::string nickName;
    int state = 0;

    void Init() { *this = {}; }
};

struct s_GuestBookInfo
{
    int64_t userGuid = 0;
    int userLevel = 0;
    std::string nickName, owner_comments;
    int storageDate = 0;
    std::vector<std::shared_ptr<c_GuestBookMessage>> commentsList;
    std::vector<s_GuestBookBlockUserInfo> blockList;
    int comment_totalCount = 0;
    bool firstON = true, update = true;

    void Init() { *this = {}; }
};

enum class e_LevelUpContentKind
{
    NONE,
    LEVEL,
    EVENT_UNIT,
    FIELD_CHARACTER,
    FIELD_UNIT,
};

// A goal on the way up, and what it brings.
struct s_LevelUpContentReward
{
    int index = 0, step = 0, level = 0;
    std::string content, image;
    s_RewardItemData reward;
    std::vector<std::string> popupImageList;
    std::string popupText;
    int popupRewardIndex = 0;
    e_LevelUpContentKind contentKind = e_LevelUpContentKind::NONE;
    int contentKindIndex = 0; // the event, the visitor or the building
    bool complete = false;

    void Init() { *this = {}; }
};

struct s_LevelUpContentStepReward
{
    int step = 0;
    std::string thumbnail;
    int thumbnailType = 0;
    std::vector<s_RewardItemData> rewardList;

    void Init() { *this = {}; }
};

} // namespace quillhaven
