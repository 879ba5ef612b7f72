// Expeditions of heroes: the player's boards and who is on the way, the places in the town that lead there, and what
// comes of it all. The server decides; this keeps what it has told, watches the clock, and tells whoever shows a board.
//
// dungeon_manager.cpp keeps the boards, dungeon_manager_stages.cpp follows a stage from its start to its end,
// dungeon_manager_town.cpp has the way from the town to the boards, and dungeon_manager_rewards.cpp what is won.
#pragma once

#include <map>
#include <memory>
#include <optional>

#include "core/singletons.h"
#include "dungeon/dungeon_records.h"
#include "dungeon/dungeon_tables.h"
#include "engine/ui/sprite.h"

namespace quillhaven
{

class BoardView;
class DGStageTimeScript;
class HVFieldCombatScript;
template <class Record>
class Pending;
enum class e_BoardGauge;
enum class e_DGRewardPopupType;
struct DungeonParty;
struct EnteredStage;
struct s_RewardItemData;
struct s_UserHeroData;

class DungeonManager : public HVSingleton<DungeonManager>
{
public:
    static constexpr int MaxHeroCount = 4; // on one expedition

    Running rewarding;    // the server gives a reward or ends a stage: nothing else of the kind begins
    void ForgetWaiting(); // the session is over: no answer will come

    // What goes on, while touches wait
    bool BossAniPlay = false;         // the boss enters
    bool rewardBoxOpen = false;       // a chest opens
    bool stageMoveAni = false;        // the next floor comes into sight
    bool userGuidePanel = false;      // a floor was given up: its board shows how heroes grow stronger
    bool IsStart_FieldReward = false; // rewards of a fight in the town are shown: quests wait

    // --- Boards and their stages. Where there is none, the record is empty.

    const s_UserDungeonBoardData& GetUserDungeonBoardData(int board) const;
    const s_UserDungeonStageData& GetUserDungeonBoardStageDataBySlotIndex(int board, int slot) const;
    // The first stage of the object's board; else the first one that is over.
    s_UserDungeonStageData GetUserDungeonBoardStageDataByEventObjIndex(int eventObj, bool fieldDungeon) const;
    void AddUserDungeonBoardData(const s_UserDungeonBoardData&); // its stages stay as they are
    void AddUserDungeonStageData(int board, const s_UserDungeonStageData&);
    int GetDungeonIntoCount(int board) const; // how often the player may still enter
    void UserDungeonDataClear(bool destroyBoards);
    bool ForgetSeasonsBoards(); // whether there were any

    const s_DungeonBoardData& GetDungeonBoardDataByEventObjIndex(int eventObj) const;
    e_BoardKind KindOf(const s_DungeonBoardData&) const;

    const s_DungeonRequireData& GetDungeonRequireData(int index) const { return dungeonRequireAllData.find(index); }
    std::string GetRequireText(int index) const;
    bool CheckDungeonRequire(const s_DungeonRequireData&, const s_UserHeroData&) const;
    bool CheckDungeonRequire(e_DungeonRequire, int value, const s_UserHeroData&) const;
    bool StageJobCheck(int job) const; // who has it may go on expeditions

    // --- The way of a stage

    void DungeonStartUIStart(int board, int slot, int requirement); // the player chooses who goes
    // They are on their way to the server; none when they can't go there now.
    std::optional<Pending<EnteredStage>> SendHeroes(int board, int slot, const DungeonParty&);
    void HeroesComeBack(int board, int slot);                           // the server didn't let them in
    void DungeonStagePlayStart(int board, int slot);                    // they set out
    void ServerUserDungeonDataCallBack();                               // new times: somebody has to watch them
    DGStageTimeScript* GetStageTimeDataList(int board, int slot) const; // null: nothing runs there
    void AccidentPlayStartCallBack(int board, int slot, int accident);
    void AccidentTimeOverCallBack(int board, int slot);
    void ServerAccidentCallBack(int board, int slot, const s_RewardItemData&); // what the player's help has brought
    void PlayDungeonEndCallBack(int board, int slot); // the way or the wait is over, by itself or for cash
    void DungeonEndUIStart(int board, int slot, bool givesUp = false);    // the player has seen that it has failed
    void DungeonStagePlayEnd(int board, int slot, bool tellsRequirement); // all is settled: the next stage is there
    void SetBossAniPlayValue(int board, bool isDue) { bossAniCheckValue[board] = isDue; }
    bool GetDungeonBossAniValue(int board) const;
    void DungeonStagePlayEndGageEff(int board, int slot, e_BoardGauge);
    void DungeonBoardGageUpdate(int board);

    // --- The town, and the way to the boards

    void EventDungeonObjectTouch(int eventObj); // as if the player had touched it
    void DungeonBoardUIStart(int board);        // its data is there: it is shown
    void DungeonBoardUIClose(int board);
    void DungeonBoardUICloseByType(int eventType); // 4, 3 or any other: floors, three stages, the main one
    void FieldCombatSetting(int eventObj);         // heroes fight there from now on
    void FieldDungeonObjAddBalloon();
    void ClearFieldBalloonList() { fieldBalloonList.clear(); }
    void ClearDungeonUI();
    void ShortcutCheck() { areNoticesStale = true; } // what the HUD and the balloons tell may have changed
    e_DgNotice NoticeOf(int board) const;
    std::vector<s_DgShortcutData> shortcutData; // of each board that the player has

    // --- What is won

    bool IsBlessed() const;                              // by the guild
    int GetRewardRateIndex(int power, int needed) const; // the rank that a party reaches
    static const char* GetRewardRateName(int rank);
    int GetRewardBoxCheckGuildBless(int board, int slot) const; // the rank of those who are there
    int GetRewardBoxAmount(int board, int rank, int conceptType, bool isSeasonEvent) const;
    std::pair<float, float> GetRewardExpRateList(int board, int rank, int conceptType) const;
    std::pair<int, int> GetRewardRewardRateList(int board, int rank, int conceptType) const;
    // So many of a stage's rewards are given, from the first one on.
    size_t GetRewardCount(const s_UserDungeonStageData&, int board, int rank, int conceptType) const;
    // Each time anew, by chance: how often each line of a stage is given.
    std::vector<std::string> GetRewardRateList(const s_UserDungeonStageData&, int board, int conceptType) const;

    // Flies rewards from where they were shown to the HUD, one after the other. A hero ends the row: the server brings
    // it.
    void StartRewardItemUiEvent(e_DGRewardPopupType, Ref<TextureView>, const std::vector<s_RewardItemData>&);

    void on_update() override;

private:
    s_UserDungeonBoardData* FindBoard(int board);
    BoardView* ViewOf(int board) const; // null: nobody shows it
    Ref<HVFieldCombatScript> ZoneOf(const s_DungeonBoardData&) const;
    void EnterBoss(int board);
    Sequence WaitForTown(int eventObj);
    Sequence ShowBoard(int board);
    void TellNotices();
    const s_DGRewardInfo& RatesOf(int board, int conceptType) const;

    std::vector<s_UserDungeonBoardData> userDungeonData;
    std::vector<std::shared_ptr<DGStageTimeScript>> stageTimeDataScriptList; // of all that is on the way or waits
    std::map<int, bool> bossAniCheckValue;                                   // by board: the boss is about to enter
    std::vector<Ref<Object>> fieldBalloonList;
    bool areNoticesStale = false;
    Running rewardFlights;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::DungeonManager>();
