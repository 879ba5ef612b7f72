// The season's pass, the one for levels, the goals on the way up, and the board of the day.
#include "events/passes/ui_battle_pass.h"
#include "events/passes/ui_panel_level_pass.h"
#include "events/passes/ui_panel_level_reward.h"
#include "quests/quest_manager.h"
#include "server/events/battle_pass.h"
#include "tests/play/bad_day.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

class Passes : public InTown
{
protected:
    Passes()
        : InTown([](Account& account) {
              account.level = 12;
              account.part<BattlePass>().greeted = "000101000000"; // long ago
          })
    {}

    void comeBackWith(const std::function<void(Account&)>& change)
    {
        changeAccount(change);
        enter();
        UiManager::Instance()->SetStartPopupFlag(e_StartPopupType_PERIOD_PACKAGE);
    }

    // The first mission of either kind is done, and the first reward a few points away.
    void workForPass()
    {
        comeBackWith([](Account& account) {
            auto& pass = account.part<BattlePass>();
            pass.points = 90;
            for (auto& missions : pass.lists)
                missions.at(0).progress = 1000000;
        });
    }

    void passSeasonsGreeting()
    {
        player->waitToSee("Let's begin!", 30);
        player->wait(1);
        show("pass-season");
        tap("okBtn");
        player->wait(1);
    }

    static int64_t gems() { return UserDataManager::Instance()->GetCash(); }
};

TEST_F(Passes, ASeasonIsGreetedAndPaysForMissions)
{
    passSeasonsGreeting();
    show("pass-button");
    tap("battlePass");
    player->wait(1);
    show("pass-new");
    closeAll();
    workForPass();
    player->wait(5);
    EXPECT_FALSE(IsOpen(e_UiPanel_BattlePassSeasonStart)) << "it was greeted";

    tap("battlePass");
    player->wait(1);
    show("pass");
    tap("clearBtn");
    player->wait(1);
    EXPECT_EQ(QuestManager::Instance()->battlePassData.battle_pass_point, 110);
    int64_t before = gold();
    tap("freeSlot/takeBtn");
    player->wait(2);
    EXPECT_EQ(gold(), before + 500);

    tap("buyBtn");
    player->wait(1);
    show("pass-rewards");
    tap("purchaseBtn");
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_BattlePassRewardPop));
    before = gems();
    tap("paidSlot/takeBtn");
    player->wait(2);
    EXPECT_EQ(gems(), before + 10);
    show("pass-bought");

    const int64_t price = 1; // at least
    tap("refreshBtn");
    player->wait(1);
    EXPECT_LE(gems(), before + 10 - price) << "another mission at once";
    EXPECT_EQ(QuestManager::Instance()->battlePassData.normal_mission_list.at(0).mission_time_str, "0");
    tap("OfSeason");
    show("pass-of-season");
    expectAgreement();
    closeAll();
    EXPECT_EQ(QuestManager::Instance()->BattlePassRewardCount(), 0);
}

TEST_F(Passes, LevelsPayMoreWithTheirPass)
{
    passSeasonsGreeting();
    tap("gLevelPassBtn");
    player->wait(1);
    show("level-pass");
    int64_t before = gold();
    tap("freeSlot/takeBtn");
    player->wait(2);
    EXPECT_EQ(gold(), before + 500);
    tap("buyBtn");
    player->wait(1);
    show("level-pass-offer");
    tap("gPurchaseBtn");
    player->wait(4);
    tap("bottomBtn"); // what it has brought
    player->wait(3);
    before = gems();
    tap("paidSlot/takeBtn");
    player->wait(2);
    EXPECT_EQ(gems(), before + 5);
    show("level-pass-bought");
    expectAgreement();
    closeAll();

    tap("gMotivation");
    player->wait(1);
    show("level-rewards");
    before = gold();
    tap("takeBtn");
    player->wait(4);
    tap("bottomBtn");
    player->wait(3);
    EXPECT_EQ(gold(), before + 100);
    tap("Step 3");
    tap("infoBtn");
    player->wait(1);
    show("level-reward");
    expectAgreement();
    closeAll();
}

TEST_F(Passes, TheBoardOfTheDayPaysForLines)
{
    passSeasonsGreeting();
    for (size_t place = 0; place < 3; ++place)
    {
        const auto& mission = QuestManager::Instance()->todayMissionData.mission_list.at(place);
        QuestManager::Instance()->QuestStateChange(eMissionKind(mission.mission_kind), mission.mission_value,
                                                   mission.mission_amount, false, false);
    }
    player->wait(1);
    tap("todayMission");
    player->wait(1);
    show("bingo");
    const int64_t before = gems();
    for (int time = 0; time < 4; ++time) // three missions, and their line
    {
        tap("takeBtn");
        player->wait(1);
    }
    show("bingo-line");
    EXPECT_EQ(gems(), before + 1);
    expectAgreement();

    tap("goBtn");
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_DailyBingo)) << "it leads to where the mission is done";
    closeAll();
}

// --- On a bad day

std::vector<BadDay> worstDaysOf(const std::vector<std::string>& modes)
{
    std::vector<BadDay> days = listBadDays(modes);
    std::erase_if(days,
                  [](const BadDay& day) { return day.name != "unanswered" && day.name != "killed while it waits"; });
    return days;
}

using PassesOnABadDay = OnABadDay<Passes>;
TEST_P(PassesOnABadDay, PayAndCostWhatBothSidesKnow)
{
    comeBackWith([](Account& account) {
        auto& pass = account.part<BattlePass>();
        pass.points = 100;
        pass.lists[1].at(0).isNew = false; // the season was greeted
        for (PassMission& mission : pass.lists[0])
            mission.isCleared = true, mission.next = toText(utcNow() + 1h);
    });
    player->waitUntil([] { return UiManager::Instance()->GetUiMainScript()->battlePass->activeSelf(); }, 20,
                      "the pass");
    tap(day.mode == "getlevelpass" ? "gLevelPassBtn" : "battlePass");
    player->wait(1);
    spoil([&] { tap(day.mode == "missionrefresh" ? "refreshBtn" : "freeSlot/takeBtn"); });
    enter();
    expectAgreement();
}
INSTANTIATE_TEST_SUITE_P(Asking, PassesOnABadDay,
                         testing::ValuesIn(worstDaysOf({"missionrefresh", "rewardpick", "getlevelpass"})));

} // namespace
