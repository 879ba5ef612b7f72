#include "guild/ranks/rank_requests.h"

#include "core/analytics.h"
#include "engine/json.h"
#include "guild/hv_guild_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "net/told_cost.h"
#include "production/storehouse/inventory.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

int RankedGuild()
{
    return HVGuildManager::Instance()->userGuildData.guildIndex;
}

// --- Gifts

s_GuildDonationData ReadDonations(const Answer& data)
{
    s_GuildDonationData gifts{.guildDonationCount = Number(data[1][1]),
                              .guildDonationNextCount = Number(data[1][0]),
                              .isDonationMaxLevel = data[1][4].AsInt() == 1,
                              .donationPercent = Number(data[1][2]),
                              .nextDonationPercent = Number(data[1][3]),
                              .donationEndTime = readInstant(data[0][3].AsText())};
    for (int slot = 1; const Answer& row : data[2])
        gifts.donationItemDataList.push_back({.slot = slot++,
                                              .idx = Number(row[0]),
                                              .donationCount = Number(row[2]),
                                              .needDonationCount = Number(row[1]),
                                              .nextDonationTime = parseInstant(row[3].AsText()).value_or(Instant())});
    for (int rank = 1; const Answer& row : data[3])
        gifts.donationMemberDataList.push_back({rank++, row[0].AsText(), Number(row[1])});
    for (const Answer& row : data[4])
        gifts.donationGuildDataList.push_back({Number(row[0]), row[1].AsText(), Number(row[2])});
    return gifts;
}

void DBCallBack_GuildDonateInfo(const Answer& answer)
{
    const auto guild = HVGuildManager::Instance();
    guild->gGuildDonationData = ReadDonations(answer["data"]);
    guild->gGuildDonationPercent = guild->gGuildDonationData.donationPercent;
}

void DBCallBack_GuildDonateSlot(const Answer& answer)
{
    const int slot = Number(answer["pong"][1]);
    const auto& items = HVGuildManager::Instance()->gGuildDonationData.donationItemDataList;
    const int given = size_t(slot - 1) < items.size() ? items[size_t(slot - 1)].idx : 0;
    DBCallBack_GuildDonateInfo(answer);
    DeleteMaterialInven(given, 1);
}

void DBCallBack_GuildInstantDonate(const Answer& answer)
{
    UserDataManager::Instance()->SpendCash(CashTaken(answer["pong"][1].AsInt(), answer));
}

// --- Rankings

std::vector<s_GuildListData> RankedGuildsIn(const Answer& answer)
{
    std::vector<s_GuildListData> guilds;
    for (const Answer& row : answer["data"])
        guilds.push_back({.id = row[2].AsInt(),
                          .rank = Number(row[0]),
                          .beforeRank = Number(row[1]),
                          .totalMember = Number(row[7]),
                          .nowMember = Number(row[6]),
                          .guildPoint = Number(row[3]),
                          .guildMarkNum = Number(row[5]),
                          .name = row[4].AsText()});
    return guilds;
}

std::vector<s_GuildListData> RankedMembersIn(const Answer& answer)
{
    std::vector<s_GuildListData> members;
    for (const Answer& row : answer["data"])
        members.push_back({.id = row[3].AsInt(),
                           .level = Number(row[7]),
                           .rank = Number(row[0]),
                           .beforeRank = Number(row[2]),
                           .grade = Number(row[6]),
                           .afterDay = Number(row[5]),
                           .guildPoint = Number(row[1]),
                           .name = row[4].AsText()});
    return members;
}

} // namespace

PendingAnswer DBSend_GuildDonateInfo()
{
    return Send("donateinfo", {RankedGuild()});
}

PendingAnswer DBSend_GuildDonateSlot(int slot)
{
    OrderedJson values = UserValues();
    values["Donate_Slot"] = slot;
    SendAllAnalyticsCustomEvent("GUILD_DONATION", values);
    return Send("donate", {RankedGuild(), slot}, {.ping = {slot}});
}

PendingAnswer DBSend_GuildInstantDonate(int slot, int price)
{
    return Send("instantdonate", {slot}, {.ping = {price}});
}

Pending<std::vector<s_GuildListData>> DBSend_GuildRank()
{
    return {Send("guildrank", {RankedGuild()}), RankedGuildsIn};
}

Pending<std::vector<s_GuildListData>> DBSend_GuildMemberRank(bool forRanking)
{
    return {Send("guildmrank", {RankedGuild()}, {.ping = {int(forRanking)}}), RankedMembersIn};
}

PendingAnswer DBSend_GuildRankItemPopup(RankedGame game)
{
    return Send("guildmrankreward", {game});
}

const ServerModes rankModes{
    {"donateinfo", Script::Guild, DBCallBack_GuildDonateInfo},
    {"donate", Script::Guild, DBCallBack_GuildDonateSlot},
    {"instantdonate", Script::Guild, DBCallBack_GuildInstantDonate},
    {"guildrank", Script::Guild},
    {"guildmrank", Script::Guild, nullptr, {.beginsWith = NoId}},
    {"guildmrankreward", Script::Guild, nullptr, {.beginsWith = NoId}},
};

} // namespace quillhaven
