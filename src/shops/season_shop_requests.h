// Buying in the shop of the seasons. What changes hands does so once the server has agreed, whatever screens have
// closed by then.
#pragma once

#include "core/game.h"
#include "engine/object.h"
#include "shops/season_shop.h"

namespace quillhaven
{

// The item flies from the icon. What its price lacks, of gold or of a material, is bought first, for so much cash.
void BuySeasonShopItem(const s_SeasonShopData&, const Ref<Object>& icon);
void BuySeasonShopItem(const s_SeasonShopData&, const Ref<Object>& icon, int missing, int cash);

void DBSend_SeasonShopHistory(bool load); // what the player has bought; `load`: the open shop stays as it is
int TimesBoughtInSeasonShop(int item);    // as the server has told

} // namespace quillhaven
