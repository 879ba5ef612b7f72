// The guild manager's part for goods: what members ask one another for, and what lies in the storehouse of all.
#pragma once

#include <functional>

#include "data/reward_item.h"
#include "engine/object.h"
#include "guild/guild_records.h"

namespace quillhaven
{

struct s_GuildMemberHelped
{
    std::string gm_Name;
    int gm_help_Count = 0;
};

class GuildGoods
{
public:
    s_TradeMemberData userTradeOwnerData; // what the player asks for
    Instant myOrderCompletTime;
    Duration myOrderTimeSpan;
    bool is_LoadMyTradeData = false;
    std::function<void()> MyTradeCallBack; // told of each answer about it
    void UpdateMyData(int reason);         // asks the server; 1: who has helped is shown then
    void UpdateTradeOwnerData();           // as it stands now
    void ComputeUserGuildTradeDate();      // each second

    std::vector<s_TradeMemberData> guildTradeMemberList; // the player's own first
    bool is_LoadTradeMList = false;

    std::vector<s_GuildMemberHelped> guildMemberHelpedList;
    void OpenHelpedPopUI();

    std::vector<s_RewardItemData> guildInvenMaterialAllData; // the storehouse

    void SetUiGuildDonation(Ref<Object>); // one popup for gold at a time
};

} // namespace quillhaven
