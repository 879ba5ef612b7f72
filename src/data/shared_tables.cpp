/*
 * Declares the tables for review pages, notifications, chat pictures and coupons, and the look-ups
 * that need more than a key. Each row type names its columns, by which the table objects read
 * their rows when they are loaded or first asked. Coupons go one step further: their rows are
 * handed on to UserDataManager's couponItemDic, which GetCouponData fills again.
 */
#include "data/shared_tables.h"
#include "data/table_reading.h"

#include <algorithm>

#include "engine/text.h"
#include "net/app_client_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

struct CouponRow : s_couponData
{
    static void columns(Columns<CouponRow>& c)
    {
        c.fields<&CouponRow::couponIndex, &CouponRow::couponName, &CouponRow::couponType, &CouponRow::couponSubType,
                 &CouponRow::couponImage, &CouponRow::couponDesc>();
        c.pictures<&CouponRow::couponImage>();
    }
};

void TakeCoupons(std::vector<CouponRow>& rows)
{
    auto& coupons = UserDataManager::Instance()->couponItemDic;
    // Emptied first, so that coupons of an earlier load that the new rows lack do not stay.
    coupons.clear();
    for (const CouponRow& row : rows)
        coupons.emplace(row.couponIndex, row);
}

Table<CouponRow, eCouponItem> coupons(
    {.asset = "coupon", .key = &CouponRow::couponIndex, .repeated = Repeated::FirstWins, .onLoaded = TakeCoupons});

Table<s_chatEmoticonData> emoticons({.asset = "emoticon"});

bool IsMain(const s_chatEmoticonData& emoticon)
{
    return emoticon.chatEmoticonKind == 1;
}

} // namespace

void s_ReviewLink::columns(Columns<s_ReviewLink>& c)
{
    c.fields<&s_ReviewLink::marketType, &s_ReviewLink::address>();
}

void s_ReviewLinkData::columns(Columns<s_ReviewLinkData>& c)
{
    c.fields<&s_ReviewLinkData::reviewType, &s_ReviewLinkData::links>();
}

// No column fills pushMinSecGroup, which keeps its 0.
void s_LocalPushTableData::columns(Columns<s_LocalPushTableData>& c)
{
    using R = s_LocalPushTableData;
    c.needsNames();
    c.field("type", &R::pushType);
    c.field("type2", &R::pushGroup);
    c.field("push_conv", &R::pushMsg);
    c.field("value", &R::defaultTime);
    c.field("option_text", &R::optionText);
}

void s_chatEmoticonData::columns(Columns<s_chatEmoticonData>& c)
{
    c.fields<&s_chatEmoticonData::chatEmoticonIndex, &s_chatEmoticonData::chatEmoticonName,
             &s_chatEmoticonData::chatEmoticonKind>();
    c.pictures<&s_chatEmoticonData::chatEmoticonName>();
}

Table<s_ReviewLinkData> reviewLinkDataDicInType({"Link", &s_ReviewLinkData::reviewType, Repeated::Malformed});
Table<s_LocalPushTableData, e_LocalPushType>
    localPushTableData({"localpush", &s_LocalPushTableData::pushType, Repeated::LastWins, {"localpush"}});
// Both parts ask IsMain about the same table, so each row is in exactly one of them.
TablePart<s_chatEmoticonData> chatEmoticonMainList(emoticons, IsMain);
TablePart<s_chatEmoticonData> chatEmoticonList(emoticons, [](const auto& emoticon) { return !IsMain(emoticon); });

std::optional<std::string> GetReviewLink(int reviewType)
{
    const auto market = parseNumber<int>(AppClientManager::Instance()->Market_Type());
    // An unknown reviewType finds the row of defaults, whose list is empty, and so ends in nullopt
    // like a market without a link.
    const auto& links = reviewLinkDataDicInType.find(reviewType).links;
    const auto found = std::ranges::find(links, market, &s_ReviewLink::marketType);
    return found != links.end() ? std::optional(found->address) : std::nullopt;
}

std::map<int, std::string> LocalPushOptionTextTable()
{
    std::map<int, std::string> names;
    // Pushes of one group share an entry, in which the text of the last row stays.
    for (const s_LocalPushTableData& push : localPushTableData)
        names[push.pushGroup] = push.optionText;
    return names;
}

void GetCouponData()
{
    // Loads even when the rows are there already, for TakeCoupons runs with a load and not with a
    // look-up.
    coupons.load();
}

} // namespace quillhaven
