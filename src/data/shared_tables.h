// Small tables that serve many features: pages for reviews, notifications, the chat's pictures and coupons.
#pragma once

#include <optional>

#include "core/local_push.h"
#include "data/table.h"

namespace quillhaven
{

struct s_ReviewLink
{
    int marketType = 0;
    std::string address;

    static void columns(Columns<s_ReviewLink>&);
};

struct s_ReviewLinkData
{
    int reviewType = 0;
    std::vector<s_ReviewLink> links;

    static void columns(Columns<s_ReviewLinkData>&);
};
extern Table<s_ReviewLinkData> reviewLinkDataDicInType;

std::optional<std::string> GetReviewLink(int reviewType); // in the market that the game came from

// What a notification says, and when it comes unless the game knows better.
struct s_LocalPushTableData
{
    e_LocalPushType pushType{};
    int pushGroup = 0; // players switch whole groups on and off
    std::string pushMsg;
    double defaultTime = 0;
    int pushMinSecGroup = 0;
    std::string optionText; // the group's name in the options

    static void columns(Columns<s_LocalPushTableData>&);
};
extern Table<s_LocalPushTableData, e_LocalPushType> localPushTableData;

std::map<int, std::string> LocalPushOptionTextTable(); // by group

struct s_chatEmoticonData
{
    int chatEmoticonIndex = 0;
    std::string chatEmoticonName; // of its sprite
    int chatEmoticonKind = 0;

    static void columns(Columns<s_chatEmoticonData>&);
};
extern TablePart<s_chatEmoticonData> chatEmoticonMainList, chatEmoticonList; // the first ones, and all others

void GetCouponData(); // makes the player's coupons those of the table, with none in hand

} // namespace quillhaven
