/*
 * Runs a player's money, points, coupons, stamina, levels, invitations and consents through gtest
 * cases and judges them by getters, public fields and callbacks. One fixture holds a running game
 * whose frames and server clock move when a case asks for it, so long stretches of play need no
 * real waiting. A case usually sets fields or server data first, then calls the manager or lets
 * frames run, then reads the result. The level cases add a recorder of server requests that is
 * emptied by reading it, so the order of those reads matters.
 */
#include <gtest/gtest.h>

#include "user/user_data_manager.h"

#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "dungeon/stamina.h"
#include "engine/runtime.h"
#include "quests/levels/level_goals.h"
#include "quests/levels/level_up_manager.h"
#include "social/friends/invitation.h"
#include "tests/user/asked_server.h"

namespace
{

using namespace quillhaven;

using Requests = std::vector<std::string>;

// gtest builds a new object of this class for each test, so a Runtime is constructed before the
// test body and destroyed after it.
class UserDataTest : public testing::Test
{
protected:
    // Later expectations depend on this id: requests carry it as "12345", and the invite code
    // begins with 12345 + 2020 = 14365.
    UserDataTest() { user->UserGuid() = 12345; }

    // Plays the given number of game seconds in frames of a quarter second, so wait(0.5) runs two
    // frames.
    void wait(double seconds)
    {
        // The loop has no step of its own. It ends because game.frame moves Time::clock, and the
        // end is fixed before the first frame.
        for (const double end = Time::clock + seconds; Time::clock < end;)
        {
            // Server time goes first, so whatever runs inside the frame already reads the new
            // time.
            GameTimeManager::Instance()->g_ServerTime += Duration::ofSeconds(0.25);
            game.frame(0.25);
        }
    }

    // Declared before user because members are built in this order: the runtime exists when
    // Instance() is called, and the reference is released before the runtime goes.
    Runtime game{{}};
    Ref<UserDataManager> user = UserDataManager::Instance();
};

TEST_F(UserDataTest, GoldAndCashAreNotSpentBeyondWhatThereIs)
{
    user->AddGold(499, false, false);
    user->AddCash(5, false, false);
    // One more than the balance is refused outright and leaves the amount as it was, while
    // spending exactly 499 below is allowed and ends at 0.
    EXPECT_FALSE(user->AddGold(-500, true, false));
    EXPECT_FALSE(user->AddCash(-6, true, false));
    EXPECT_EQ(user->GetGold(), 499);
    EXPECT_EQ(user->GetCash(), 5);
    EXPECT_TRUE(user->AddGold(-499, true, false));
    EXPECT_EQ(user->GetGold(), 0);
    // With the last flag true the amount replaces the balance instead of adding to it: 70 and then
    // 30 leave 30, not 100.
    EXPECT_TRUE(user->AddGold(70, true, true));
    EXPECT_TRUE(user->AddGold(30, true, true));
    EXPECT_EQ(user->GetGold(), 30);
}

TEST_F(UserDataTest, AnOpenScreenHearsOfNewAmounts)
{
    std::vector<int64_t> heard;
    user->GoldLabelCallBack = [&](int64_t gold) { heard.push_back(gold); };
    user->AddGold(7, true, false);
    user->AddGold(3, false, false); // flies to the HUD first
    // Delivers the amount held back above, so the listener hears 7 + 3 = 10. The cash added next
    // must not call the gold listener again.
    user->UiUpdate(true);
    user->AddCash(1, true, false);
    EXPECT_EQ(heard, (std::vector<int64_t>{7, 10}));
}

TEST_F(UserDataTest, PointsKeepTheirLimits)
{
    user->AddGachaMileage(90, false, true);
    EXPECT_FALSE(user->IsGachaMileageFull());
    // Here a true last flag adds, unlike in AddGold: 90 + 30 = 120, which is cut to the limit of
    // 100.
    user->AddGachaMileage(30, false, true);
    EXPECT_EQ(user->GetGachaMileage(), 100);
    user->AddGachaMileage(250, false, false);
    EXPECT_EQ(user->GetGachaMileage(), 100);
    EXPECT_TRUE(user->IsGachaMileageFull());

    // The maximum has to be set first, since points are cut to it: 8 + 8 = 16 becomes 10.
    user->gPiggyBankData.maximum = 10;
    user->AddPiggyBankPoint(8);
    user->AddPiggyBankPoint(8);
    EXPECT_EQ(user->gPiggyBankData.currentPoint, 10);

    // While the player is in a friend's field, the loss of 40 is not applied and the points stay
    // at 100.
    StateManager::Instance()->curRunFieldState = RUN_FRIEND_FIELD;
    user->AddHappyPoint(-40, true, false);
    EXPECT_EQ(user->GetHappyPoint(), 100);

    user->cur_UserData.happyPercent = 15;
    // The bonus is rounded up: 15 percent of 7 is 1.05, which gives 2. At 0 percent nothing is
    // added.
    EXPECT_EQ(user->GetHappyExp(7), 2);
    user->cur_UserData.happyPercent = 0;
    EXPECT_EQ(user->GetHappyExp(7), 0);
}

TEST_F(UserDataTest, CouponsAreThoseOfTheTable)
{
    // The table has no entry for this coupon yet, so these 2 are dropped. They do not turn up
    // later either: the total below is 2 + 1 = 3.
    user->AddCoupon(eCouponItem::MTRL, 2, false);
    EXPECT_EQ(user->GetAvailableCoupon(eCouponItem::MTRL).couponIndex, eCouponItem::NONE);
    user->couponItemDic[eCouponItem::MTRL].couponIndex = eCouponItem::MTRL;
    user->AddCoupon(eCouponItem::MTRL, 2, false);
    user->AddCoupon(eCouponItem::MTRL, 1, false);
    EXPECT_EQ(user->GetAvailableCoupon(eCouponItem::MTRL).couponAmount, 3);
    // The last flag replaces the amount, so this sets it to 0, and a coupon with none left is
    // reported as NONE.
    user->AddCoupon(eCouponItem::MTRL, 0, true);
    EXPECT_EQ(user->GetAvailableCoupon(eCouponItem::MTRL).couponIndex, eCouponItem::NONE);
}

// Stamina

TEST_F(UserDataTest, StaminaHasGrownWhileThePlayerWasAway)
{
    StaminaGauge& stamina = My<StaminaGauge>();
    struct Case
    {
        int now, max, seconds;
        int then;
        float left;
    };
    // Whole periods of 1800 seconds are turned into points and the rest stays on the clock: 3700
    // is two periods and 100 seconds, so 10 becomes 12 with 1700 left. A period that is just full
    // has not paid out yet, and a negative time counts as 0. A gauge above its maximum keeps its
    // 35, and fifty periods still stop at 30.
    for (const Case& one : {Case{10, 30, 3700, 12, 1700},
                            {10, 30, 1800, 10, 0},
                            {10, 30, -5, 10, 1800},
                            {35, 30, 3700, 35, 1700},
                            {29, 30, 90000, 30, 1800}})
    {
        SCOPED_TRACE(one.seconds);
        // The second number is 2, yet two periods away add 2 points and not 4. It shows in play
        // instead, where one period lifts 27 to 29.
        stamina.SetServerHealthResetData(1800, 2);
        stamina.SetServerHealthGageDefult(one.now, one.max, one.seconds);
        EXPECT_EQ(stamina.userNowHealthGage, one.then);
        EXPECT_NEAR(stamina.GetHealthTime(), 1800 - one.left, 0.1);
        EXPECT_FALSE(stamina.healthCheckTimeUpdate);
    }
}

TEST_F(UserDataTest, StaminaGrowsWhileTheDeviceSleeps)
{
    StaminaGauge& stamina = My<StaminaGauge>();
    stamina.SetServerHealthResetData(1800, 1);
    stamina.SetServerHealthGageDefult(10, 30, 600);
    stamina.StartHealthGage();
    // Server time leaps while a single short frame runs, so growth must come from the server clock
    // and not from summed frame times. 600 + 4000 = 4600 seconds is two periods and 1000 seconds.
    GameTimeManager::Instance()->g_ServerTime += 4000s;
    game.frame(0.25);
    EXPECT_EQ(stamina.userNowHealthGage, 12);
    EXPECT_NEAR(stamina.GetHealthTime(), 1000, 0.1);
}

TEST_F(UserDataTest, StaminaGrowsWhileThePlayerPlays)
{
    StaminaGauge& stamina = My<StaminaGauge>();
    std::vector<int> shown;
    stamina.HealthGageLabelCallBack = [&](int now, int) { shown.push_back(now); };
    stamina.SetServerHealthResetData(10, 2);
    stamina.SetServerHealthGageDefult(27, 30, 4);
    // With the 4 seconds already run this makes 9 of 10. The next second completes the period, but
    // the scene change holds the point back until it is over.
    wait(5);
    EXPECT_EQ(stamina.userNowHealthGage, 27) << "the town is not there yet";
    stamina.StartHealthGage();
    StateManager::Instance()->activeChangeScene = true;
    wait(1);
    EXPECT_EQ(stamina.userNowHealthGage, 27);
    StateManager::Instance()->activeChangeScene = false;
    wait(0.5);
    EXPECT_EQ(stamina.userNowHealthGage, 29);
    wait(60);
    // The last period would give 29 + 2 = 31 and is cut to 30. Once full, the label is not called
    // again during the rest of the minute.
    EXPECT_EQ(shown, (std::vector<int>{27, 29, 30}));
}

TEST_F(UserDataTest, StaminaIsSpentAndTheServerHearsHowLongThePeriodHasRun)
{
    StaminaGauge& stamina = My<StaminaGauge>();
    // Both a gauge exactly at its maximum and one above it count as full. Spending 20 brings them
    // to 10 and 15, below 30, and the 500 seconds passed in are discarded.
    for (const int full : {30, 35})
    {
        stamina.SetServerHealthGageDefult(full, 30, 500);
        stamina.AddUserHealthGage(-20);
        EXPECT_EQ(stamina.GetHealthTime(), 0) << "it was full, so a period begins now";
    }
    GameTimeManager::Instance()->g_ServerTime += 800s;
    // The gauge was already below its maximum, so the running period goes on and keeps its 800
    // seconds. 15 - 20 stops at 0.
    stamina.AddUserHealthGage(-20);
    EXPECT_EQ(stamina.userNowHealthGage, 0);
    EXPECT_EQ(stamina.GetHealthTime(), 800);
    // Added stamina may exceed the maximum of 30, and raising that maximum to 32 leaves the 70
    // untouched.
    stamina.AddUserHealthGage(70);
    EXPECT_EQ(stamina.userNowHealthGage, 70);
    EXPECT_FALSE(stamina.healthCheckTimeUpdate);
    stamina.SetServerLevelUpMaxHealthGage(32);
    EXPECT_EQ(stamina.GetUserHealthGage(), (std::array{70, 32}));
}

TEST_F(UserDataTest, TheDayOfTheStaminaShopBeginsAtItsHour)
{
    StaminaGauge& stamina = My<StaminaGauge>();
    stamina.healthUpdateHour = 9;
    // The result is the next reset strictly after now: a second before nine gives the same day,
    // nine itself gives the following day, here across the year's end.
    for (const auto& [now, reset] : {std::pair{"241231085959", "241231090000"},
                                     {"241231090000", "250101090000"},
                                     {"241231230000", "250101090000"}})
    {
        GameTimeManager::Instance()->g_ServerTime = *parseInstant(now);
        stamina.SetHealthUpdateTime();
        EXPECT_EQ(toText(stamina.healthCoolTime), reset);
    }
}

// Levels

class LevelTest : public UserDataTest
{
protected:
    LevelTest()
    {
        // The top level agrees with the last row of the table. A row holds the experience needed
        // to leave its level, so 100 + 200 + 300 + 400 = 1000 leads from level 1 to 5.
        GameDataManager::Instance()->user_max_level = 5;
        _LevelUp_Data_DB.loadText(R"({"levelup": [{"user_lvl": 1, "lvl_xp": 100}, {"user_lvl": 2, "lvl_xp": 200},
            {"user_lvl": 3, "lvl_xp": 300}, {"user_lvl": 4, "lvl_xp": 400}, {"user_lvl": 5, "lvl_xp": 500}]})");
    }

    // Built after the base fixture and destroyed before it, so the runtime is there for its whole
    // life.
    AskedServer server;
};

TEST_F(LevelTest, RiseAtOnceAndAskTheServer)
{
    user->AddExp(99, true, false);
    EXPECT_EQ(server.asked(), Requests{});
    user->AddExp(1, true, false);
    EXPECT_EQ(std::pair(user->UserLevel(), user->GetExp()), std::pair(2, int64_t(0)));
    EXPECT_EQ(server.asked(), Requests{R"(checklvlup ["12345"])"});
    wait(0.5); // the next one leaves once this is answered
    // One gain may cross several levels: 200 leaves level 2, 300 leaves level 3, and 7 remain. The
    // two steps still cost one request.
    user->AddExp(200 + 300 + 7, true, false);
    EXPECT_EQ(std::pair(user->UserLevel(), user->GetExp()), std::pair(4, int64_t(7)));
    EXPECT_EQ(server.asked(), Requests{R"(checklvlup ["12345"])"});

    // The server's answer overwrites what was computed locally, even when that lowers the level
    // from 4 to 3.
    user->CallBackComputeLevelUp(3, 20); // the server knows better
    EXPECT_EQ(std::pair(user->UserLevel(), user->GetExp()), std::pair(3, int64_t(20)));
}

TEST_F(LevelTest, AreCheckedOnceNothingElseIsUnderWay)
{
    // A count above zero holds the check back. Both rises happen meanwhile and are covered by one
    // request once it returns to zero.
    DBSendManager::Instance()->exp_call_count = 1;
    user->AddExp(100, true, false);
    wait(2);
    user->AddExp(200, true, false);
    wait(2);
    EXPECT_EQ(server.asked(), Requests{});
    DBSendManager::Instance()->exp_call_count = 0;
    wait(0.5);
    EXPECT_EQ(server.asked(), Requests{R"(checklvlup ["12345"])"});
}

TEST_F(LevelTest, EndAtTheTop)
{
    user->AddExp(100'000, true, false);
    EXPECT_EQ(user->UserLevel(), 5);
    EXPECT_EQ(server.asked().size(), 1u);
    // At the top level more experience neither raises the level nor asks the server, even when the
    // computation is called directly.
    user->AddExp(100'000, true, false);
    user->ComputeLevelupAll();
    EXPECT_EQ(user->UserLevel(), 5);
    EXPECT_EQ(server.asked(), Requests{});
}

TEST_F(LevelTest, HaveGoalsThatAreRewardedOnce)
{
    const auto goal = [&](int index, int step, int level, int gold) {
        My<LevelUpGoals>().LevelUpContentRewardData[index] = {.index = index,
                                                              .step = step,
                                                              .level = level,
                                                              .reward = {e_RewardType::Gold, 0, gold},
                                                              .contentKind = e_LevelUpContentKind::LEVEL};
    };
    // Step 1 mixes a goal within reach with one at level 9, so it stays open. Step 2 has a single
    // goal and can be finished.
    goal(1, 1, 2, 10);
    goal(2, 1, 9, 20);
    goal(3, 2, 3, 30);
    My<LevelUpGoals>().LevelUpContentStepRewardData[2] = {.step = 2, .rewardList = {{e_RewardType::Cash, 0, 5}}};

    // Level 4 already passes goals 1 and 3, yet the rewards screen stays hidden until level 5.
    user->UserLevel() = 4;
    EXPECT_FALSE(user->IsShowLevelRewardUI());
    user->UserLevel() = 5;
    EXPECT_TRUE(user->IsShowLevelRewardUI());
    user->SetCompletedLevelUpContent();
    EXPECT_TRUE(user->GetLevelUpContentReward(1).complete);
    EXPECT_FALSE(user->GetLevelUpContentReward(2).complete);
    EXPECT_EQ(user->GetLevelUpContentRewardList(1).size(), 2u);

    // The first round pays 30 gold and then marks the goal as rewarded, so the second round pays
    // nothing.
    for (int times = 0; times < 2; ++times)
    {
        user->GiveLevelUpContentReward(3, {});
        user->AddRewardedLevelupContent(3);
    }
    EXPECT_EQ(user->GetGold(), 30);
    EXPECT_FALSE(user->CheckCompletedLevelUpContentStep(1));
    EXPECT_TRUE(user->CheckCompletedLevelUpContentStep(2));
    // Set before the step reward is given, because the request and the ping sent along with it
    // both carry this number.
    GameDataManager::Instance()->lvRewardReviewConv = 77;
    user->GiveLevelUpContentStepReward(2, {});
    EXPECT_EQ(user->GetCash(), 5);
    EXPECT_EQ(server.asked(), Requests{R"(checkgoodrv ["12345","77","2","0"])"})
        << "who has come so far likes the game";
    EXPECT_EQ(server.lastPings, Requests{R"(["1","0","77","2"])"});
}

// Friends

TEST_F(UserDataTest, InviteCodesCarryTheirOwner)
{
    const std::string code = user->GetInviteCode();
    EXPECT_EQ(code.substr(0, 5), "14365");
    EXPECT_EQ(code.size(), 7u);
    EXPECT_TRUE(user->Is_MyInviteCode("  " + code + " "));
    // The digits before the last two characters must exceed 2020, the offset added to the owner's
    // id: 2021 stands for owner 1. Missing or mixed digits and a number too long for 64 bits are
    // refused without an error.
    for (const auto& [typed, good] : {std::pair{"2020ab", false},
                                      {"2021ab", true},
                                      {"ab", false},
                                      {"", false},
                                      {"   ", false},
                                      {"14x65ab", false},
                                      {"99999999999999999999ab", false}})
    {
        EXPECT_EQ(user->Is_OkInviteCode(typed), good) << typed;
        EXPECT_FALSE(user->Is_MyInviteCode(typed));
    }
}

TEST_F(UserDataTest, InvitedFriendsBringRewardsStepByStep)
{
    GameDataManager::Instance()->invite_reward_steps = {1, 3, 5};
    My<InviteInfo>().InviteData.invite_count = 4;
    // Four friends satisfy the steps that need 1 and 3 but not the one that needs 5. The fourth
    // round lies past the end of the list and must also say no.
    for (const bool canHave : {true, true, false, false})
    {
        EXPECT_EQ(user->Can_InviteReward(), canHave);
        ++My<InviteInfo>().InviteData.invite_reward_step;
    }
}

TEST_F(UserDataTest, InvitationsAreLookedUpOnceTheTownRuns)
{
    const auto state = StateManager::Instance();
    My<InviteInfo>().curInviteState = InviteInfo::ToAsk;
    My<InviteInfo>().isUpdate_InviteInfo = true;
    wait(10);
    EXPECT_EQ(My<InviteInfo>().curInviteState, InviteInfo::ToAsk);
    state->SetLevel_2_State(L2_PLAY_FIELD_GAME);
    wait(10);
    EXPECT_EQ(My<InviteInfo>().curInviteState, InviteInfo::Asked);
    // The test sets the answered state itself. The next frames take it back to Idle and mark the
    // information as loaded.
    My<InviteInfo>().curInviteState = InviteInfo::Answered;
    wait(2);
    EXPECT_EQ(My<InviteInfo>().curInviteState, InviteInfo::Idle);
    EXPECT_TRUE(My<InviteInfo>().isLoad_InviteInfo);
}

TEST_F(UserDataTest, ConsentsAreKept)
{
    EXPECT_TRUE(user->PushTerms());
    EXPECT_FALSE(user->GameTerms() || user->PersnalTerms() || user->NightPushTerms());
    user->SetPushTerms(false);
    EXPECT_FALSE(user->PushTerms());
    // Accepting the terms also turns push consent back on after it was withdrawn, but leaves the
    // one for night pushes off.
    user->SavePassGameTerms();
    EXPECT_TRUE(user->PushTerms() && user->GameTerms() && user->PersnalTerms());
    EXPECT_FALSE(user->NightPushTerms());
    EXPECT_EQ(preferences().number("TermsAgree"), 1);
}

TEST_F(UserDataTest, EachRequestForARewardCarriesAnotherValue)
{
    user->cvc_mst = "ab";
    user->CVC_make();
    // Copied now because the value changes with use: the first GetData still carries it, later
    // calls must not.
    const int first = user->cvc_sub;
    EXPECT_EQ(user->GetData(), "ab" + std::to_string(first));
    EXPECT_NE(user->GetCVC(), first);
    EXPECT_NE(user->GetData(), "ab" + std::to_string(first));
}

} // namespace
