// What a member asks for, on a floor of the hall and in the list.
#pragma once

#include "core/game.h"
#include "engine/classes.h"
#include "guild/guild_records.h"

namespace quillhaven
{

class MemberTradeItem : public Component
{
public:
    void itemSet(const s_TradeMemberData&) {}
};

} // namespace quillhaven
