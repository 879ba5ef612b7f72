// Quests, missions and achievements: everything the player does is reported here and counts for those that ask for it.
// The feature itself is still to come.
#pragma once

#include "core/singletons.h"
#include "quests/quest_tables.h"
#include "quests/time_attack.h"

namespace quillhaven
{

class MainQuest;

// What missions and quests can ask for.
enum class eMissionKind
{
    BUILDING_BUILD_COUNT = 1,
    BUILDING_HAVE_COUNT = 2,
    BUILDING_SPECIAL_HAVE_COUNT = 3,
    BUILDING_SPECIAL_LEVEL = 6,
    EIGHT = 8,
    ACQUIRE_GOLD = 9,
    SPEND_GOLD_FOR_BUILD = 10,
    HARVESTING_SPECIAL_COUNT = 12,
    PRODUCTION_COUNT = 13,
    HARVESTING_COUNT = 14,
    SPECIAL_BUILDING_PRODUCTION_COUNT = 15,
    SPECIAL_BUILDING_HARVESTING_COUNT = 16,
    DRAGON_TRADE = 19,
    HERO_REINFORCE = 21,
    TWENTY_SIX = 26,
    ACQUIRE_HERO = 27,
    STAGE_CLEAR = 28,
    STAGE_REWARD_COUNT = 32,
    STAGE_BOSS = 33,
    WARE_MAT_SELL = 34,
    WARE_MAT_SELL_GOLD = 35,
    WARE_CAPACITY = 36,
    POPULATION_COUNT = 38,
    FOG_UNLOCK = 39,
    LAB_RESEARCH_COUNT = 41,
    LAB_NIGHT_ACTION = 42,
    MARKET_MAP_REGISTER = 46,
    MARKET_MAP_BUY = 47,
    PRODUCTION_SPECIAL_COUNT = 54,
    NPC_SHOP = 55,
    LAB_NIGHT_ACTION_GOLD = 62,
    CRAFTING_COUNT = 73,
    WHALE_ITEM_CARRY_COUNT = 78,
    ELEPHANT_ITEM_CARRY_COUNT = 81,
    SECOND_PRODUCTION_SLOT_ADD = 85,
};

// What achievements count.
enum e_ArchiveKind
{
    ARCHIVE_FieldUnitGet = 1,
    ARCHIVE_FieldUnitHave = 2,
    ARCHIVE_FieldUnitUpgrade = 3,
    ARCHIVE_FieldUnitUpgradeLevel = 4,
    ARCHIVE_FieldUnitUpgradeLevelCategory = 5,
    ARCHIVE_GoldGet = 10,
    ARCHIVE_MtrlProduct = 11,
    ARCHIVE_Craft = 13,
    ARCHIVE_HeroGetByJob = 15,
    ARCHIVE_DungeonBossKill = 21,
};

struct s_BattlePassData
{
    int active_level = 0; // from which the player takes part
    int newSeason = 0;    // 1: one has begun and the player has not seen it yet
    int season_mission_index = 0;
    int bettle_pass_buy_state = 0; // 1: bought
    Instant season_mission_end_timedate;
};

// A step of an achievement that the player is at.
struct s_UserAchieveData
{
    int64_t progress = 0;
    int achieveRewardComplete = 0; // 1: the reward has been taken
    s_AchieveData achieveDBData;
};

class QuestManager : public NamedManager<QuestManager>
{
public:
    static constexpr const char* objectName = "QuestManager";

    bool isLoadMyQuest = false;

    s_BattlePassData battlePassData;
    bool missionTaskState = false; // a mission of the pass is being settled
    int bpMissionCallCount = 0;    // questions about them that are still to be answered
    int BattlePassRewardCount() const { return 0; }
    void BpIconChk() {}

    std::vector<s_UserAchieveData> userArchiveData;
    s_TimeAttackMissionData timeAttackMissionData;
    s_TimeAttackSeasonData _timeAttackSeasonData;

    void Init() {}
    void InitQuest() {}
    void ShowCurrentQuesst() {}
    void QuestListByLevel(int /*level*/) {}
    Ref<quillhaven::MainQuest> MainQuest() const { return {}; } // on the HUD
    bool QusetCompleteChk(bool /*complete*/) { return false; }  // one is done, and its balloon comes first
    void MissionLink(int /*link*/, int /*kind*/, int /*value*/) {}

    void QuestStateChange(eMissionKind, int /*value*/, int /*amount*/, bool /*amountSwap*/, bool /*svCallDelay*/) {}
    const s_AchieveData& GetArchiveData(int index, int subIndex) const; // one of zeros when there is none
    int GetArchiveCount() const;                                        // steps that can be completed
    void ArchiveStateChange(e_ArchiveKind, int /*target*/, int /*objValue*/, int /*value*/) {}
    void UpdateGoogleAchieveState(std::string_view /*id*/, bool /*completed*/) {}

    void TimeAttackListClear() {}
    void StartTimeAttackFirstTimeCheck() {}
    void SeasonShopListClear() {}
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::QuestManager>();
