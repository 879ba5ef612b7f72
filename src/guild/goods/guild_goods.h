// The guild manager's part for goods: what members ask one another for, and what lies in the storehouse of all.
#pragma once

#include "data/reward_item.h"
#include "engine/object.h"
#include "guild/guild_records.h"
#include "net/pending_answer.h"

namespace quillhaven
{

struct s_GuildMemberHelped
{
    std::string gm_Name;
    int gm_help_Count = 0;
};

// Asks the server what everybody asks for now, and ends once it is known: the player's own first, which the list of all
// begins with.
Sequence HearOffers();

class GuildGoods
{
public:
    s_TradeMemberData userTradeOwnerData; // what the player asks for
    Instant myOrderCompletTime;           // when it may change for free, or once it is collected, a new one may come
    Duration myOrderTimeSpan;             // until then
    bool is_LoadMyTradeData = false;
    PendingAnswer UpdateMyData(int reason); // asks the server; 1: who has helped is shown then
    void UpdateTradeOwnerData();            // as it stands now
    void UpdateMyGuildTradeState(const s_TradeMemberData& agreed);
    void UpdateCollectTradeOwnerData(const std::string& next_askTime); // the player has what they asked for
    void UpdateUserGuildTradeDate();
    void ComputeUserGuildTradeDate(); // each second

    std::vector<s_TradeMemberData> guildTradeMemberList; // the player's own first

    std::vector<s_GuildMemberHelped> guildMemberHelpedList;
    void OpenHelpedPopUI();

    std::vector<s_RewardItemData> guildInvenMaterialAllData; // the storehouse: one line for each thing
    void AddGuildInvenItem(const s_RewardItemData&);
    void DeleteGuildInvenItem(const s_RewardItemData&);
    void GuildInvenGetItem(const s_RewardItemData&); // the player takes it home
    std::vector<s_RewardItemData> GetInvenDataByToggleIndex(int tab) const;

    static constexpr const char* donationPrefab = "Prefabs/Q_UI_Prefabs/UI_Guild/GuildDonationPrefab";
    Ref<Object> uiDonation; // one popup for gold at a time
    void SetUiGuildDonation(Ref<Object>);
};

} // namespace quillhaven
