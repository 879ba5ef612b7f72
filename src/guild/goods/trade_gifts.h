// What comes of giving a good to a member who asks for it, in the list or in the chat.
#pragma once

#include "core/game.h"
#include "engine/object.h"
#include "guild/guild_records.h"

namespace quillhaven
{

std::string WhyGiftIsRefused(int code);

void BookTradeGift(s_TradeMemberData offer, const s_TradeAcceptData&); // one more is given: the others hear of it
void ShowTradeGift(const s_TradeAcceptData&,
                   const Ref<Object>& from); // what the player gives falls, what they get flies

} // namespace quillhaven
