// What comes of giving a good to a member who asks for it, in the list or in the chat. The server has been asked with
// DBSend_GuildExchaneAccept.
#pragma once

#include "core/game.h"
#include "engine/object.h"
#include "guild/guild_records.h"

namespace quillhaven
{

std::string WhyGiftIsRefused(int code);

// One more is given: the others hear of it, and what the player gives and gets is booked, and flies from there.
void BookTradeGift(s_TradeMemberData& offer, const s_TradeAcceptData&, const Ref<Object>& from);

} // namespace quillhaven
