#include "shops/piggy_bank_requests.h"

#include "core/new_day.h"
#include "core/town_news.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "ui/ui_main.h"
#include "ui/ui_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// [[row, start, end, level, for the dragon, an elephant, the whale, least, most], [points]]
void DBCallBack_PiggyBankData(const Answer& answer)
{
    const Answer& told = answer["data"][0];
    const auto number = [&](size_t place) { return Number(told[place]); };
    UserDataManager::Instance()->gPiggyBankData = {.idx = number(0),
                                                   .showLV = number(3),
                                                   .currentPoint = Number(answer["data"][1][0]),
                                                   .minimum = number(7),
                                                   .maximum = number(8),
                                                   .dragonBank = number(4),
                                                   .elephantBank = number(5),
                                                   .whaleBank = number(6),
                                                   .startTime = readInstant(told[1].AsText()),
                                                   .endTime = readInstant(told[2].AsText())};
    if (const auto hud = UserDataManager::Instance()->FindMainUILabel())
        hud->LeftIconSort();
}

} // namespace

const ServerModes piggyBankModes{{"mybank", Script::Bank, DBCallBack_PiggyBankData}};

const NewDays newBank{{DBSend_PiggyBankData}};
const TownNews bankNews{{.mode = "mybank", .ask = [] { return Send("mybank"); }}};

PendingAnswer DBSend_PiggyBankData()
{
    return Send("mybank", {}, {.netLock = false});
}

void ReceivePiggyBank(int64_t cash)
{
    UserDataManager::Instance()->gPiggyBankData.currentPoint = int(cash);
    UiManager::Instance()->GetUiMainScript()->BuyPiggyBank();
}

} // namespace quillhaven
