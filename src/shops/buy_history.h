// How often the player has bought what. UserDataManager keeps it.
#pragma once

#include "core/game.h"
#include "data/packages.h"

namespace quillhaven
{

void DBSend_MyGoodsCnt();        // as the server has it
void DBSend_FirstBuyGoodsInfo(); // each purchase is the first one again

void CountPurchase(int type, int index, int subIndex = 0); // of a good or a package
void CountPurchase(const s_ConditionalPeriodData&);        // of what is offered for a while: once

bool IsBoughtOut(const s_PackageData&);

} // namespace quillhaven
