// Quests, missions and achievements. Whoever lets the player do something that may count reports it here, once the
// server has agreed:
//
//     QuestManager::Instance()->QuestStateChange(eMissionKind::FOG_UNLOCK, 0, 1);
//
// It then counts for all that ask for it. What has changed is shown and told to the server once a frame, so that a
// sweep over a hundred fields costs as much as one field.
//
// Its sources go by subject: quest_manager.cpp has the quests, quest_manager_reports.cpp counts, and the others have
// what their names say.
#pragma once

#include <map>
#include <optional>
#include <set>

#include "core/singletons.h"
#include "net/send_batches.h"
#include "quests/achievements/achievements.h"
#include "quests/mission_kinds.h"
#include "quests/mission_requests.h"
#include "quests/missions.h"
#include "quests/quest_requests.h"
#include "quests/time_attack/time_attack.h"
#include "shops/season_shop.h"

namespace quillhaven
{

class MainQuest;
class UIMain;
struct s_TimeAttackData;

class QuestManager : public NamedManager<QuestManager>
{
public:
    static constexpr const char* objectName = "QuestManager";

    void FirstUse() { Init(); }
    void Init();      // looks once a second what there is to tell the player
    void InitQuest(); // forgets the player
    void on_late_update() override;

    // --- Quests. Each line has one at a time

    std::map<int, s_QuestData> questUseDataList; // offered, under way or done, by line
    std::vector<s_QuestDataServer> questDataServerList;

    void ShowCurrentQuesst(); // those that the server has told
    void QuestListAdd(int questIndex);
    void QuestListAddByServer(const s_QuestDataServer&);
    void QuestListRemove(int questIndex); // its reward was paid
    void OfferWaitingQuests();            // those whose line was taken
    void QuestUseDataRefreshSet();        // see RecountQuest
    bool QuestUseDataListNewCheck() const;
    void QuestQuickComplete(int line); // for cash
    void QuestStateCT();               // each comes on by one, for developers
    Running ending;                    // a quest, until its reward has come

    Ref<quillhaven::MainQuest> MainQuest() const; // on the HUD
    void MainQuestBalloonSetCheck();              // the HUD shows them, and asks the player if one waits for that
    void QuestStateCompute(int /*level*/) { MainQuestBalloonSetCheck(); }
    void QuestListByLevel(int /*level*/) { MainQuestBalloonSetCheck(); }
    bool QusetCompleteChk(bool levelUp) const; // one waits for the player, who does nothing else first
    bool IsActiveQuestBallon() const;
    void MissionLink(int link, int kind, int value); // leads to where the player can do it

    // --- Reports. With `amountSwap` the amount is the whole, else it adds to what was done. With `svCallDelay` the
    // server is told later: with the next report, or by SendReports.

    void QuestStateChange(eMissionKind, int value, int amount, bool amountSwap = false, bool svCallDelay = false);
    void SendReports() { isProgressDue = true; }
    void ArchiveStateChange(e_ArchiveKind, int target, int objValue, int value);

    // --- Achievements

    std::vector<s_UserAchieveData> userArchiveData;
    void SetUserArchiveData(std::vector<s_UserAchieveData>);
    const s_AchieveData& GetArchiveData(int index, int subIndex) const; // one of zeros when there is none
    int GetArchiveCount() const;                                        // steps that can be completed
    int ArchiveCompleteCount() const;                                   // those whose reward was taken
    std::vector<s_UserAchieveData> ArchiveShowList() const;             // the next one of each
    std::vector<s_UserAchieveData> ArchiveCompleteList() const;
    void ArchiveComplete(int index, int subIndex);         // the player takes the reward
    void ActiveArchiveDataChange(int index, int subIndex); // the next step takes its place in the list

    // On the game platform, by achievement. The ids belong to the game's account there.
    std::map<int, std::vector<s_GoogleAchieveData>> googleAchieveKeyListTable;
    std::map<std::string, bool> googleAchieveStateTable; // what is unlocked, by id
    void SetAchieveKeyList();                            // by how far the player has come
    void UpdateGoogleAchieveState(const std::string& id, bool unlocked);
    void ReportGoogleAchieveProgress(const s_UserAchieveData& counter);

    // --- Missions of the day and of the battle pass

    s_TodayMissionData todayMissionData;
    bool MissionListFirstLoadState = false; // the player has not seen the board of the day yet
    void MissionIconAction();               // shows on the HUD whether there is something to do

    s_BattlePassData battlePassData;
    Running refreshing;                // another mission of the pass is on its way
    int bpMissionCallCount = 0;        // reports about them that are still to be answered
    int BpIconChk();                   // the same; 1: a mission, 2: a reward, 3: both
    int BattlePassRewardCount() const; // that can be taken
    void BpMissionNewStateInit();      // the player has seen them
    void BattlePassFingerActive();

    // --- Missions against the clock

    s_TimeAttackSeasonData _timeAttackSeasonData;
    s_TimeAttackMissionData _timeAttackMissionData;                  // the one that the player has taken
    std::vector<s_TimeAttackMissionData> _timeAttackMissionDataList; // those that can be taken
    s_TimeAttackMissionServer _timeAttackMissionServerData;          // what the server is told next
    bool IsActiveTimeAttack() const;                                 // there is a season
    const s_TimeAttackData& CurrentTimeAttackData() const;

    void UpdateMyMissionUI(int mission_Kind, int mission_Value, int plus_Amount); // something counts for the mission
    void StartTimeAttackTimeCheck();      // what the server has told is shown on the HUD from now on
    void StartTimeAttackFirstTimeCheck(); // greets the season when it begins
    void StopTimeAttackCoroutine();
    void TimeAttackListClear();
    void TimeAttackFingerActive();
    void TimeAttackFingerFollowed();

    // --- The season's shop

    std::vector<s_SeasonShopTapData>& SeasonShopTabs(); // in their order
    void AddSeasonShopTab();                            // that of the event that is on
    void SubSeasonShopTab();
    std::vector<s_SeasonShopServer> _SeasonShopServerList; // what the player has bought
    void SeasonShopListClear();

private:
    struct Report
    {
        eMissionKind kind;
        int value, amount;
        bool isWhole;

        bool IsFor(int wantedKind, int wantedValue) const;
        int Count(int done) const { return isWhole ? amount : done + amount; }
        bool Advances(auto& mission) const;
    };

    static bool IsCounting(const s_QuestData&);
    void Advance(s_QuestData&, int amount);
    void CountForQuests(const Report&);
    void CountForTimeAttack(const Report&);
    void CountForToday(const Report&);
    void CountForBattlePass(const Report&);
    void TellServer();

    void ShowChangedQuests();
    void ShowMainQuest();
    Sequence MainQuestBalloonSetCheckCor();
    Sequence QuestStateCheck();
    void ShowReachedAchievement();

    bool IsTimeAttackWindowOpen() const; // the player has time for the mission
    Sequence ShowTimeAttack(Ref<UIMain>);
    Sequence ShowTimeAttackMission(Ref<UIMain>);
    Sequence GreetTimeAttackSeason();
    static Ref<Object> PointAtButton(const Ref<Object>& place); // with a finger that belongs to it

    Running questCoroutione, questBalloonSetCheckCo, gCoTimeAttackCheck, gCoTimeAttackFirstCheck;
    std::vector<s_SeasonShopTapData> seasonShopTabs;
    Ref<Object> timeAttackFinger;
    std::set<int> changedLines;                               // what the HUD has yet to show
    bool isTodayChanged = false, isBattlePassChanged = false; // the same
    bool isProgressDue = false;                               // what the server has yet to be told
};

// What a quest or mission asks of the town as it is now, rather than of what the player does: how much of it there is.
// None for other kinds.
std::optional<int> CountInTown(eMissionKind, int value, int needed);

// The same for a quest: it may be done now, or no longer. With `keepState` only its amount changes.
void RecountQuest(s_QuestData&, bool keepState = false);

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::QuestManager>();
