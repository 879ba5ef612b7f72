// What the server tells of the wheel of fortune.
#include "user/records/roulette.h"

#include <algorithm>

#include "core/session.h"
#include "core/town_news.h"
#include "events/gifts/gift_requests.h"
#include "events/gifts/roulette_requests.h"
#include "events/gifts/ui_panel_roulette.h"
#include "net/db_send_manager.h"
#include "net/number_answers.h"
#include "net/reward_answers.h"
#include "net/server_modes.h"
#include "production/storehouse/inventory.h"
#include "quests/quest_manager.h"
#include "rewards/reward_flights.h"
#include "services/ad_requests.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

int s_UserRoulretteData::CashPrice(int bought) const
{
    return cashPrice.empty() ? 0 : cashPrice[std::min(size_t(bought), cashPrice.size() - 1)];
}

void s_UserRoulretteData::RoulretteUseCount(int count)
{
    roulretteUseCount = count;
    FieldUnitManager::Instance()->ShowRouletteUnitIcon(count > 0);
}

namespace
{

void ReadWheel(const Answer& told)
{
    const auto number = [&told](size_t position) { return Number(told[position]); };
    s_UserRoulretteData& wheel = My<s_UserRoulretteData>();
    wheel.isTold = true;
    wheel.rewardItemList = RewardsIn(told[1]);
    wheel.roulretteStarCount = number(2);
    wheel.roulretteStarTotalGold = number(3);
    wheel.roulretteCashUseCount = number(4);
    wheel.cashPrice = NumbersIn(told[5]);
    wheel.starPrice = NumbersIn(told[6]);
    wheel.roulretteState = number(7);
    wheel.adViewability = number(8);
    wheel.rouletteResetTime = readInstant(told[9].AsText());
    wheel.RoulretteUseCount(number(0));
}

void DBCallBack_RouletteInfo(const Answer& answer)
{
    ReadWheel(answer["data"]);
    TutorialManager::Instance()->TutorialStepCompleteChkForRoulette();
    if (const auto screen = FindOpenScreen<UIPanelRoulette>())
        screen->ShowWheel();
}

// A new day may have begun on the way: then the turn has cost less than the player was told.
void DBCallBack_RouletteCash(const Answer& answer)
{
    ReadWheel(answer["data"]);
    const s_UserRoulretteData& wheel = My<s_UserRoulretteData>();
    if (e_RewardType(answer["pong"][1].AsInt()) == e_RewardType::Cash)
        UserDataManager::Instance()->SpendCash(wheel.CashPrice(wheel.roulretteCashUseCount - 1));
}

// [slot, prize, the wheel as it stands now]
RouletteTurn TurnIn(const Answer& answer)
{
    return {Number(answer["data"][0]), RewardIn(answer["data"][1])};
}

void DBCallBack_RouletteReward(const Answer& answer)
{
    AddInvenItem(TurnIn(answer).prize);
    QuestManager::Instance()->QuestStateChange(eMissionKind::ROULETTE, 0, 1);
    ReadWheel(answer["data"][2]);
}

// The player may have left as the video ended: the turn waits for them.
void GainTurn()
{
    s_UserRoulretteData& wheel = My<s_UserRoulretteData>();
    --wheel.adViewability;
    wheel.RoulretteUseCount(wheel.roulretteUseCount + 1);
}

void CountPrize(const RouletteTurn& turn)
{
    DropCurveSingleEnd(turn.prize);
}

} // namespace

const ServerModes rouletteModes{
    {"rouletteinfo", Script::roulette, DBCallBack_RouletteInfo},
    {"roulettecash", Script::roulette, DBCallBack_RouletteCash},
    {"roulettereward", Script::roulette, DBCallBack_RouletteReward},
};

const TownOpenings rouletteOpens{{DBSend_RouletteInfo}};

void DBSend_RouletteInfo()
{
    Send("rouletteinfo", {UserDataManager::Instance()->UserLevel()}, {.netLock = false});
}

PendingAnswer DBSend_RouletteCash(e_RewardType currency)
{
    return Send("roulettecash", {int(currency)}, {.ping = {int(currency)}});
}

PendingAnswer DBSend_RouletteVideo()
{
    return DBSend_AdReward(e_AdRewardType::Roulette).Then(GainTurn);
}

Pending<RouletteTurn> DBSend_RouletteReward()
{
    return {Send("roulettereward"), TurnIn, CountPrize};
}

} // namespace quillhaven
