// The season's pass, the one for levels, the goals on the way up, and the board of the day.
#include "events/passes/ui_battle_pass.h"
#include "events/passes/ui_panel_level_pass.h"
#include "events/passes/ui_panel_level_reward.h"
#include "quests/quest_manager.h"
#include "server/events/battle_pass.h"
#include "server/events/calendar.h"
#include "server/modes.h"
#include "tests/play/bad_day.h"
#include "tests/play/fields.h"
#include "tests/play/last_second.h"
#include "tutorial/tutorial_manager.h"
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

    // So much was done for its first missions, and so many were paid. The others are for friends.
    static void putOnBoard(Account& account, std::array<int, 3> done, int paid = 0)
    {
        const auto mission = [](int kind, int value, int amount, int gold) {
            return Json{{"kind", kind}, {"value", value}, {"amount", amount}, {"gold", gold}};
        };
        Json missions{mission(12, wheat, 30, 100), mission(1, 0, 2, 200), mission(14, 0, 60, 150)};
        Json progress = done, taken = Json::array();
        missions.get_ref<Json::array_t&>().resize(9, mission(69, 0, 3, 150));
        progress.get_ref<Json::array_t&>().resize(9, 0);
        for (int place = 0; place < paid; ++place)
            taken.push_back(place);
        account.parts["missions"].text = Json{
            {"end", nextMidnight()},
            {"missions", missions},
            {"progress", progress},
            {"taken", taken},
            {"isKnown", true}}.dump();
    }

    void buildCottage()
    {
        for (const char* button : {"MenuOpen/Build", "Houses", "Cottage"})
            tap(button);
        placeHeld();
        const FieldUnitPtr site = town()->GetUnitBuildStateByIndex(cottage);
        ASSERT_TRUE(site);
        lookAt({site->pos_x, site->pos_z});
        setUtcNow(utcNow() + 25s);
        player->wait(1);
        tap("BuildOK_HV_Ver/Button");
        player->wait(1);
        closeAll();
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

TEST_F(Passes, ASeasonIsNotGreetedInTheMiddleOfALesson)
{
    constexpr int buildsBoard = 1600;
    comeBackWith([](Account& account) {
        account.tutorial = {TutorialManager::UnderWay, buildsBoard, 1, 0};
        account.parts.erase("start"); // nothing has greeted them yet
    });
    player->wait(5);
    EXPECT_FALSE(IsOpen(e_UiPanel_BattlePassSeasonStart));

    TutorialManager::Instance()->TutorialExit();
    passSeasonsGreeting();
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

// Until the server has told what was taken, the pass would offer all of it again.
TEST_F(Passes, TheLevelsWaitForTheServer)
{
    server.faults.play(silence, "mylevelpass");
    enter();
    EXPECT_FALSE(world().find("gLevelPassBtn"));
    server.faults.end();
    player->wait(1);
    EXPECT_TRUE(world().find("gLevelPassBtn"));
}

// The first three missions lack two fields of wheat and a cottage.
TEST_F(Passes, TheBoardOfTheDayPaysForLines)
{
    comeBackWith([](Account& account) { putOnBoard(account, {26, 1, 58}); });
    harvestTwoFields(*player);
    buildCottage();
    tap("todayMission");
    player->wait(1);
    show("bingo");
    const Purse before = purse();
    for (int time = 0; time < 4; ++time) // three missions, and their line
    {
        tap("takeBtn");
        player->wait(1);
    }
    show("bingo-line");
    EXPECT_EQ(purse(), before + (Purse{.gold = 100 + 200 + 150, .cash = 1}));
    expectAgreement();

    tap("goBtn");
    player->wait(1);
    EXPECT_FALSE(IsOpen(e_UiPanel_DailyBingo)) << "it leads to where the mission is done";
    closeAll();
}

// --- On a bad day

struct Taking // of what waits there
{
    const char *door, *button;
    Purse gain;
};

class PassesOnABadDay : public OnABadDay<Passes>
{
protected:
    // What the player does at last is done. A mission of the pass rests.
    void prepare()
    {
        comeBackWith([this](Account& account) {
            auto& pass = account.part<BattlePass>();
            pass.points = 100;
            pass.lists[1].at(0).isNew = false; // the season was greeted
            for (PassMission& mission : pass.lists[0])
                mission.isCleared = true, mission.next = toText(utcNow() + 50min);
            putOnBoard(account, {30, 2, 60}, day.mode == "daymissionbingoreward" ? 3 : 0);
        });
        player->waitUntil([] { return UiManager::Instance()->GetUiMainScript()->battlePass->activeSelf(); }, 20,
                          "the pass");
    }

    Taking taking() const
    {
        static const std::map<std::string, Taking> all{
            {"missionrefresh", {"battlePass", "refreshBtn", {.cash = -4}}},
            {"rewardpick", {"battlePass", "freeSlot/takeBtn", {.gold = 500}}},
            {"getlevelpass", {"gLevelPassBtn", "freeSlot/takeBtn", {.gold = 500}}},
            {"daymissiononereward", {"todayMission", "takeBtn", {.gold = 100}}},
            {"daymissionbingoreward", {"todayMission", "takeBtn", {.cash = 1}}},
        };
        return all.at(day.mode);
    }
};

TEST_P(PassesOnABadDay, PayAndCostWhatBothSidesKnow)
{
    prepare();
    const auto [door, button, gain] = taking();
    tap(door);
    player->wait(1);
    const Purse before = purse();
    spoil([&, button = button] { tap(button); });
    enter();
    expectAllOrNothing(before, before + gain);
}
INSTANTIATE_TEST_SUITE_P(Asking, PassesOnABadDay,
                         badDaysOf("missionrefresh", "rewardpick", "getlevelpass", "daymissiononereward",
                                   "daymissionbingoreward"));

// --- In the last second

class LastPrizes : public Passes
{
protected:
    void comeShortlyBefore(Instant end, const std::function<void(Account&)>& change)
    {
        setUtcNow(end - 2min);
        comeBackWith(change);
    }

    // All that the player has or finds in the mailbox once the day is over
    int64_t goldInAll()
    {
        setUtcNow(utcNow() + 1min);
        player->wait(3);
        int64_t all = purse().gold;
        for (const Json& good : posted())
            if (good.at(0) == int(e_RewardType::Gold))
                all += good.at(2).get<int64_t>();
        return all;
    }

    void tapIfThere(const std::string& target) // it goes when its time is over
    {
        try
        {
            tap(target);
        }
        catch (const std::exception&)
        {}
    }
};

using LastSecondOfTheBoard = AtTheMoment<LastPrizes>;
TEST_P(LastSecondOfTheBoard, LosesNothing)
{
    const Instant end = readInstant(nextMidnight());
    comeShortlyBefore(end, [](Account& account) { putOnBoard(account, {30, 0, 0}); });
    const int64_t before = goldInAll();
    tap("todayMission");
    player->wait(1);
    press(end, [&] { tap("takeBtn"); });
    EXPECT_FALSE(player->sees("It cost you nothing")) << "it is earned, and comes by post";
    EXPECT_EQ(goldInAll(), before + 100);
    expectAgreement();
}
INSTANTIATE_TEST_SUITE_P(Seconds, LastSecondOfTheBoard, lastSeconds);

using LastSecondOfThePass = AtTheMoment<LastPrizes>;
TEST_P(LastSecondOfThePass, LosesNothing)
{
    const Instant end = passSeasonAt(Folder("content/tables"), utcNow()).end;
    comeShortlyBefore(end, [](Account& account) { account.part<BattlePass>().points = 100; });
    const int64_t before = goldInAll();
    tap("battlePass");
    player->wait(1);
    press(end, [&] { tapIfThere("freeSlot/takeBtn"); });
    EXPECT_EQ(goldInAll(), before + 500);
    expectAgreement();
}
INSTANTIATE_TEST_SUITE_P(Seconds, LastSecondOfThePass, lastSeconds);

} // namespace
