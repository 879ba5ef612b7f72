#include "minigames/towerstack/tower_game_requests.h"

#include "core/session.h"
#include "core/town_news.h"
#include "minigames/towerstack/ui_panel_tower_game.h"
#include "minigames/towerstack/ui_panel_tower_game_ranking.h"
#include "net/db_send_manager.h"
#include "net/number_answers.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "ui/open_screen.h"
#include "user/records/tower_game.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

const SendOptions inPlay{.netLock = false}; // its cover would hold off touches

s_UserTowerGameData TowerIn(const Answer& data)
{
    const auto number = [&](size_t place) { return Number(data[place]); };
    return {.playCount = number(0),
            .floorLevel = number(2),
            .rewardServerIndex = number(3),
            .replayCount = number(4),
            .continuCount = number(5),
            .replayGoldPrice = NumbersIn(data[6]),
            .continuCashPrice = NumbersIn(data[7]),
            .blockSpeed = number(8),
            .blockAlpha = number(9),
            .saveFloorStep = number(10),
            .todayTopFloor = number(11),
            .fieldUnitFloor = number(12),
            .rewardItemList = RewardsIn(data[13]),
            .adViewability = number(14) == 1,
            .gameResetTime = readInstant(data[15].AsText())};
}

void DBCallBack_UserTowerGameData(const Answer& answer)
{
    if (answer["data"].empty())
        return;
    My<s_UserTowerGameData>() = TowerIn(answer["data"]);
    if (TowerNews(answer["pong"][1].AsInt()) != TowerNews::OpenGame)
        return;
    const auto open = FindOpenScreen<UIPanelTowerGame>(); // others may stand before it as its day ends
    (open ? open : OpenScreen<UIPanelTowerGame>())->UserTowerGameDataServerCallback();
}

void DBCallBack_TowerGameReward(const Answer& answer)
{
    for (const s_RewardItemData& reward : RewardsIn(answer["data"]))
        AddInvenItem(reward, {.IsNetLock = true});
    UserDataManager::Instance()->UiUpdate(false);
}

s_TowerGameRankData TowerRankIn(const Answer& row)
{
    return {Number(row[0]), Number(row[2]), row[1].AsText(), Number(row[3])};
}

} // namespace

TowerRanking TowerRankingIn(const Answer& answer)
{
    TowerRanking ranking{.own = TowerRankIn(answer["data"][1])};
    for (const Answer& row : answer["data"][0])
        ranking.everybody.push_back(TowerRankIn(row));
    return ranking;
}

const ServerModes towerGameModes{
    {"minigameinfo", Script::TowerGame, DBCallBack_UserTowerGameData},
    {"minigamesave", Script::TowerGame},
    {"minigamecfloor", Script::TowerGame},
    {"minigamereward", Script::TowerGame, DBCallBack_TowerGameReward},
    {"minigamecash", Script::TowerGame},
    {"minigamesrank", Script::TowerGame},
    {"minigameallrank", Script::TowerGame},
};

const TownNews towerNews{{.mode = "minigameinfo", .ask = [] { return DBSend_TowerGameInfo(TowerNews::LoadTown); }}};

// In turn: a floor is paid for once it is known to stand.

PendingAnswer DBSend_TowerGameInfo(TowerNews news)
{
    return Send("minigameinfo", {}, {.ping = {int(news)}});
}

void DBSend_TowerGameSaveTodayFloor(int floorLevel, int floor, int playUseCount)
{
    SendInTurn("minigamesave", {floorLevel, floor, playUseCount}, inPlay);
}

void DBSend_TowerGameSaveUnitFloor(int unitFloor)
{
    SendInTurn("minigamecfloor", {unitFloor}, inPlay);
}

void DBSend_TowerGameReward(const std::vector<int>& rewardServerIndexList)
{
    SendInTurn("minigamereward", {PostValue(rewardServerIndexList)});
}

void DBSend_TowerGameReplay(TowerPurchase purchase, int cashIndex)
{
    SendInTurn("minigamecash", {int(purchase), cashIndex});
}

PendingAnswer DBSend_GetTowerGameSocialRank()
{
    return Send("minigamesrank");
}

PendingAnswer DBSend_GetTowerGameAllRank()
{
    return Send("minigameallrank");
}

} // namespace quillhaven
