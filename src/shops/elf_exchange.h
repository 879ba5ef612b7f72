// The elves' exchange: for a while a building there gives some materials for others and gold.
// Its screen is still to come.
#pragma once

#include "core/game.h"
#include "engine/object.h"
#include "engine/time_values.h"

namespace quillhaven
{

struct sElfExchangeData
{
    int slotIdx = 0;
    int targetMatIdx = 0;                                            // what the player gets,
    int sourceMatIdx = 0, sourceMatNeedAmount = 0, exchangeGold = 0; // and what each piece of it takes
};

struct sElfExchangeInfoData
{
    int uniqueIdx = 0; // the server's
    int charIdx = 0;   // the elf
    Instant startTime, endTime;
    std::vector<sElfExchangeData> exchangeDataList;
};

class UIPanelElfExchange : public Component
{
public:
    void StartUI(int unitIndex); // asks what that building offers
    void CallBackStartUI(const sElfExchangeInfoData&) {}
    void ExchangeFinish() {}
};

void DBSend_ElfExchangeInfo(int unitID);
void DBSend_ElfExchangeTrade(int uniqueIdx, int slotNum, int amount);

} // namespace quillhaven
