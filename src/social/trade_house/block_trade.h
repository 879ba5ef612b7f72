// Trade in kind at the block-trade building, deliveries on their way, and what else the town's trade looks up.
#pragma once

#include "social/market/market_records.h"

namespace quillhaven
{

// --- Trade in kind: slots with offers, each followed by another after a while.

void BlockTradeChangeSlot(const sBlockTradeSlotData&);
void BlockTradeRefresh(const sBlockTradeSlotData&); // it is the offer that was to come
void BlockTradeTime();                              // waits for new offers, and shows when one can be met
void StopBlockTradeCoroutine();

// --- Deliveries. None sets out, and the answer is false, while the carrier is still on its way.

bool StartDragonShipping();
float GetShippingRate();                           // how far it has come, up to 1
bool StartWhaleShipping(float end, float elapsed); // seconds
float GetWhaleShippingRate();
bool StartElephantShipping(int board);    // in the own town only
float GetElephantShippingRate(int board); // seconds left

// --- The market's maps

void AddMarketMapData(const s_UserMarketMapData&); // or replaces it
s_UserMarketMapData GetMarketMapDataByMapIndex(int map);

// --- Looked up

int WareMaterialRestCount(); // room in the storehouse, below 0 when it is overfull
int UserMasteryGold();
int UserTowerLookFloorLevel(); // how the tower of bricks stands in the town
int UserTowerLookLevel();      // from 1 to 5

} // namespace quillhaven
