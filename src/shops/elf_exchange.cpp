#include "shops/elf_exchange.h"

#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"

namespace quillhaven
{

namespace
{

sElfExchangeData OfferOf(const Answer& row, int slot)
{
    return {.slotIdx = slot,
            .targetMatIdx = int(row[0].AsInt()),
            .sourceMatIdx = int(row[1][0].AsInt()),
            .sourceMatNeedAmount = int(row[1][1].AsInt()),
            .exchangeGold = int(row[2].AsInt())};
}

void DBCallBack_ElfExchangeInfo(const Answer& answer)
{
    const Answer& data = answer["data"];
    const auto screen = FindOpenScreen<UIPanelElfExchange>();
    if (data.empty() || !screen)
        return;
    sElfExchangeInfoData info{.uniqueIdx = int(data[0].AsInt()),
                              .charIdx = int(data[1].AsInt()),
                              .startTime = readInstant(data[2].AsText()),
                              .endTime = readInstant(data[3].AsText())};
    for (const Answer& row : data[4])
        info.exchangeDataList.push_back(OfferOf(row, int(info.exchangeDataList.size())));
    screen->CallBackStartUI(info);
}

void DBCallBack_ElfExchangeTrade(const Answer& answer)
{
    const auto screen = FindOpenScreen<UIPanelElfExchange>();
    if (!answer["data"].empty() && screen)
        screen->ExchangeFinish();
}

} // namespace

const GameScreen<UIPanelElfExchange> elfExchangeScreen{e_UiPanel_ElfExchange, "UIPanelExchange"};

const ServerModes elfExchangeModes{
    {"tradeinfo", Script::Funit, DBCallBack_ElfExchangeInfo},
    {"trademtrl", Script::Funit, DBCallBack_ElfExchangeTrade},
};

void DBSend_ElfExchangeInfo(int unitID)
{
    Send("tradeinfo", {unitID});
}

void DBSend_ElfExchangeTrade(int uniqueIdx, int slotNum, int amount)
{
    Send("trademtrl", {uniqueIdx, slotNum, amount});
}

void UIPanelElfExchange::StartUI(int unitIndex)
{
    DBSend_ElfExchangeInfo(unitIndex);
}

} // namespace quillhaven
