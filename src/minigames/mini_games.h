// The mini-games: their events and tickets, and how a street to cross is laid out.
#pragma once

#include <map>

#include "engine/time_values.h"
#include "engine/vectors.h"
#include "events/season/rank_rewards.h"

namespace quillhaven
{

enum class eMiniItem
{
    NONE,
    REBIRTH,
    TIME_PLUS,
    DOUBLE_CLOVER,
    BINARY_TIME_PLUS,
    BOOM,
    HOMING,
    ADDITIONAL_LIFE,
    TAIL_CUT,
    RAND,
    SHOW,
    MAX,
};

enum class eMiniItemKind
{
    ADD = 1,
    MUL,
    SUB,
    DIV,
};

// Something that helps in a play.
struct s_MiniGameItem
{
    eMiniItem itemEnum = eMiniItem::NONE;
    std::string itemName, itemTex, itemDes;
    int itemPrice = 0;
    eMiniItemKind itemKind{}; // how it changes a number of the game, and by how much
    int itemKindValue = 0;

    // The player's
    int itemHaveCount = 0;
    bool isUse = false; // taken along into the next play

    static void columns(Columns<s_MiniGameItem>&);
};

struct s_MiniGameEventData
{
    int index = 0;
    Instant start, end;
    int type = 0;
    int ticket_count = 0;
    std::string title, back_img;
    vec3 enterBtnPos{0};
    std::string back_img_ticket_make, shortcut_main, shortcut_manage, shortcut_make;
    std::string upgrade_icon, ranking_icon;
    int conv_reapetReward = 0, conv_ticket = 0, conv_alarm = 0, conv_start = 0; // what is said then
    std::string make_name;
    int ticket_index = 0;
    std::string make_button, make_complete;
    int start_tuto = 0, end_tuto = 0;

    std::vector<int> stepPointList;
    int repeatPoint = 0;
    std::map<int, std::vector<s_RewardItemData>> rewardItemData; // by step
    std::vector<s_RewardItemData> repeatRewardItemList;
    RankGroups rankRewardList;
    std::vector<eMiniItem> itemIndexList;
    std::string startDesc, startBG, startEff;
    std::vector<std::string> rankTitleList;

    // Where tickets are made
    std::string ticketFrame = "TicketFrame_001";
    std::string ticketFrameIdle = "TicketFrame_001_Idle01", ticketFrameAction = "TicketFrame_001_Action01";
    vec3 ticketFramePos{-459, -310, -500}, ticketFrameRot{13.67f, 150.71f, -8.03f};
    std::string ticketChar = "C_hu_warrior_t001_002";
    std::string ticketCharHello = "Type001_None_Hello", ticketCharIdle = "Type001_None_Idle01";
    std::string ticketCharAction = "Type001_None_MakeTicket";
    vec3 ticketCharPos{-478, -322, -250}, ticketCharRot{3.12f, 150.23f, -1.72f};

    int level = 0;
    std::string folder;
    int Detailed_Index = 0;

    void Init() { *this = {}; }

    int GetRankRewardGroupIndex(int rank) const { return RankRewardGroupIndex(rankRewardList, rank); }
    std::vector<s_RewardItemData> GetRankRewardList(int rank) const { return RankRewardList(rankRewardList, rank); }
    bool IsShowRankTitle(int rank) const { return StartsRankGroup(rankRewardList, rank); }

    static void columns(Columns<s_MiniGameEventData>&);
};

struct s_MiniGameBuyTicket
{
    s_RewardItemData itemData;
    int itemPrice = 0;

    void Init() { *this = {}; }

    static void columns(Columns<s_MiniGameBuyTicket>&);
};

struct s_MiniGameBuyTicketData
{
    int index = 0, minigameIndex = 0;
    std::vector<s_MiniGameBuyTicket> itemList;

    void Init() { *this = {}; }

    static void columns(Columns<s_MiniGameBuyTicketData>&);
};

// A place where tickets are made.
struct s_MiniGameTicketMakeData
{
    static constexpr int forVideo = 9999; // in place of materials: a video brings the tickets

    int slot_index = 0;
    std::vector<int> mtrlIndexList, mtrlAmountList; // what it takes
    int ticketAmount = 0;
    int makeTimeSecond = 0;
    Instant endTime; // not set: it is idle

    bool IsForVideo() const { return !mtrlIndexList.empty() && mtrlIndexList.front() == forVideo; }
};

// What is paid back for the tickets and clovers that are left when an event ends.
struct s_MiniGameRefundData
{
    int index = 0;
    int ticketIndex = 0, ticketAmount = 0, cloverAmount = 0;
    std::vector<s_RewardItemData> itemList;
    int refundGold = 0;

    void Init() { *this = {}; }
};

// What moves on a row of the street. Each list has an entry for each model.
struct s_CrossMapTileData
{
    std::vector<std::string> modelObjNameArr;
    std::vector<vec3> modelLeftQuaArr, modelRightQuaArr; // how it is turned on its way
    std::vector<int> modelMinMakeCountArr, modelMaxMakeCountArr;
    std::vector<float> modelMinSpeedArr, modelMaxSpeedArr;
    std::vector<float> modelPlayerYOffsetArr;
    std::vector<vec3> npcToLeftRotArr, npcToRightRotArr;
    std::vector<float> cloverYOffsetArr;

    void Init(size_t models);
};

// Between these steps, the ground is made of these tiles.
struct s_CrossMapTileVariation
{
    int gameMinStep = 0, gameMaxStep = 0;
    std::vector<std::string> tileNameArr;

    void Init(size_t tiles) { tileNameArr.assign(tiles, {}); }

    static void columns(Columns<s_CrossMapTileVariation>&);
};

// How the street grows harder. Each list has an entry for each level.
struct s_miniGameLevel
{
    std::vector<int> gameMinStepCheckArr, gameMaxStepCheckArr;
    std::vector<float> levelDifferValueArr; // more and quicker
    std::vector<int> stopObjLevelMaxArr;

    void Init(size_t levels);
};

} // namespace quillhaven
