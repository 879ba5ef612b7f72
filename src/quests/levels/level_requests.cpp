#include "quests/levels/level_requests.h"

#include <algorithm>

#include "buildings/three_day_tree.h"
#include "buildings/town_skin_manager.h"
#include "core/analytics.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "data/game_data_manager.h"
#include "dungeon/stamina.h"
#include "engine/json.h"
#include "events/gifts/gift_requests.h"
#include "events/season/season_event_manager.h"
#include "net/db_send_manager.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/product_manager.h"
#include "production/storehouse/inventory.h"
#include "quests/levels/level_up_manager.h"
#include "quests/mission_requests.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "quests/time_attack/time_attack_requests.h"
#include "services/offerwall.h"
#include "shops/orders/order_requests.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes levelModes{
    {"checklvlup", Script::User, DBCallBack_Get_UserLevelCkeck},
    {"userlevelup", Script::User, DBCallBack_Get_UserLevelUp},
    {"userlevelupmid", Script::User, DBCallBack_Get_UserLevelUpMid},
    {"testlevelup", Script::User, DBCallBack_Get_UserTestLevelUp},
    {"gettutorial", Script::User, DBCallBack_Get_Tutorial},
    {"settutorial", Script::User, nullptr, {.judgesItself = true}}, // the next step tells the whole place again
    {"checkgoodrv", Script::User, DBCallBack_CheckGoodRv},
};

namespace
{

void TakeRewards(const Answer& rewards)
{
    for (const Answer& reward : rewards)
        AddInvenItem(RewardIn(reward));
}

} // namespace

// Level-ups. What has brought the experience may still be under way, so each of these leaves in turn.

void DBSend_Get_UserLevelCheck()
{
    SendInTurn("checklvlup");
}

void DBCallBack_Get_UserLevelCkeck(const Answer& answer)
{
    const Answer& data = answer["data"];
    UserDataManager::Instance()->CallBackComputeLevelUp(Number(data[0]), data[1].AsInt());
}

void DBSend_Get_UserLevelUp()
{
    if (std::exchange(LevelUpManager::Instance()->Is_Cheat_LV, false))
        return DBSend_SurveyInfo(); // the server knows nothing of this level
    StateManager::Instance()->isReloadUserInfo = true;
    SendInTurn("userlevelup");
}

namespace
{

// The contents that a level opens.
void AskForNewContents(int level)
{
    const auto units = FieldUnitManager::Instance();
    for (const FIELD_UNIT_TYPE board : {FIELD_ELEPHANT_BOARD_1, FIELD_ELEPHANT_BOARD_2, FIELD_ELEPHANT_BOARD_3})
    {
        const auto unit = units->GetUnitOfType(board);
        if (unit && units->elephantshop_DB.contains(unit->unit_index))
            DBSend_GetNpcShopRewardList(unit->unit_index);
    }
    ProductManager::Instance()->FarmProductDataLevelSet();
    SeasonEventManager::Instance()->CheckActiveEventScheduleByLevelup(level);

    const auto hud = UserDataManager::Instance()->FindMainUILabel();
    if (level == 3 && hud)
        hud->CheckOptionNewTag();
    if (level > 7)
        DBSend_DayMission(0);
    const auto quests = QuestManager::Instance();
    if (level >= quests->battlePassData.active_level)
        DBSend_MyBattle();
    if (IsTimeAttackOpen(level))
        DBSend_TimeAttackInfo();
    if (level == GameDataManager::threeDayActiveLevel)
        DBSend_ThreeEvent();
    DBSend_SurveyInfo();
}

void TellAnalytics(int level)
{
    const auto user = UserDataManager::Instance();
    const OrderedJson values{
        {"User_Level", level}, {"User_Current_Gold", user->GetGold()}, {"User_Current_Cash", user->GetCash()}};
    SetOfferwallUserLevel(level);
    SendAllAnalyticsCustomEvent("USER_LEVEL_UP", values);
    if (level < 36 || (level <= 120 && level % 5 == 0))
        SendAllAnalyticsCustomEvent("USER_LEVEL_UP_" + std::to_string(level), values);
}

void RefreshHud(UIMain& hud)
{
    hud.SetShotcutFBInterBtnState(true);
    hud.SetShortcutStarterPackage();
    hud.StartSwapNickNameAlarm();
    if (IsOwnTown())
        hud.ShowHappyPoint();
}

} // namespace

void DBCallBack_Get_UserLevelUp(const Answer& answer)
{
    const Answer& data = answer["data"];
    const auto user = UserDataManager::Instance();
    const auto hud = user->FindMainUILabel();

    const int level = Number(data[0]);
    My<StaminaGauge>().SetServerLevelUpMaxHealthGage(Number(data[3]));
    user->UserLevel() = level;
    user->UserLevelupMid() = 0; // before the experience is counted against the marks on the way
    user->UpdateMidMaxExp();
    const bool isCounted = DBSendManager::Instance()->exp_call_count <= 0; // else the game knows of more experience
    user->AddExp(isCounted ? data[1].AsInt() : 0, true, isCounted);
    TownSkinManager::Instance()->CheckTownSkinNewStateForLevelUp();
    TakeRewards(data[4]);
    if (data[5].AsInt() == 1 && hud && hud->postNewTag)
        hud->postNewTag->setActive(true);
    user->UiUpdate(false);

    AskForNewContents(level);
    TellAnalytics(level);
    StateManager::Instance()->isReloadUserInfo = false;
    user->CheckLevelUpContentReward();
    if (hud)
        RefreshHud(*hud);
}

void DBSend_Get_UserLevelMidReward()
{
    const auto user = UserDataManager::Instance();
    StateManager::Instance()->isReloadUserInfo = true;
    SendInTurn("userlevelupmid", {user->UserLevel(), user->UserLevelupMid()});
}

void DBCallBack_Get_UserLevelUpMid(const Answer& answer)
{
    TakeRewards(answer["data"]);
    StateManager::Instance()->isReloadUserInfo = false;
    const auto user = UserDataManager::Instance();
    user->UpdateMidMaxExp();
    user->UiUpdate(false);
}

void DBSend_Get_UserTestLevelUp(int level)
{
    Send("testlevelup", {level});
}

void DBCallBack_Get_UserTestLevelUp(const Answer&)
{
    const auto user = UserDataManager::Instance();
    user->UserLevelupMid() = 0;
    user->UpdateMidMaxExp();
    const auto hud = user->FindMainUILabel();
    if (!hud || !IsOwnTown())
        return;
    hud->SetHappyPoint();
    hud->ShowHappyPoint();
}

// The place in the tutorial

const TownNews tutorialNews{
    {.mode = "gettutorial", .ask = [] { return DBSend_Get_Tutorial(false); }, .of = TownOf::Player}};

PendingAnswer DBSend_Get_Tutorial(bool netLock)
{
    TutorialManager::Instance()->TutorialInit();
    return Send("gettutorial", {}, {.netLock = netLock});
}

void DBCallBack_Get_Tutorial(const Answer& answer)
{
    const Answer& data = answer["data"];
    const auto tutorial = TutorialManager::Instance();
    tutorial->tutorialRunState = Number(data[0]);
    tutorial->tutorialStep = Number(data[1]);
    tutorial->tutorialSubStep = Number(data[2]);
    tutorial->tutorialConvSave = Number(data[3]);
    tutorial->tutorialFieldUnitFirstClickInfo.clear();
    for (const Answer& click : data[4])
        tutorial->tutorialFieldUnitFirstClickInfo.push_back({click[0].AsText(), Number(click[1])});
}

void DBSend_Set_Tutorial()
{
    const auto tutorial = TutorialManager::Instance();
    SendInTurn("settutorial", {{{0, tutorial->tutorialRunState},
                                {1, tutorial->tutorialStep},
                                {2, tutorial->tutorialSubStep},
                                {3, tutorial->tutorialConv}}});
}

// The question for a review in the store

void DBSend_CheckGoodRv(int conversation, int state, int stage, bool firstCheck)
{
    std::vector<PostValue> ping{stage};
    if (firstCheck)
        ping.insert(ping.end(), {conversation, state});
    Send("checkgoodrv", {conversation, state, stage}, {.ping = ping});
}

void DBCallBack_CheckGoodRv(const Answer& answer)
{
    if (answer["data"][0].AsInt() != 1)
        return;
    const Answer& asked = answer["pong"];
    if (asked[1].AsInt() == 1)
        UserDataManager::Instance()->reviewLinkState = 1;
    if (asked.size() <= 2)
        return;
    const int state = Number(asked[3]);
    if (state < 0 || state > 2)
        return;
    if (state == 0)
        UiManager::Instance()->CloseUiPanelType(e_UiPanel_Post);
    if (const auto question = OpenTalk(Number(asked[2])))
        question->reviewState = state;
}

} // namespace quillhaven
