/*
 * Looks the code from the request up in the table of gift codes, judges whether this player may
 * still use it, and sends its rewards by mail. What was used is kept in the player's own part, so
 * the judgement differs from player to player, and the outcome number is the whole reply.
 */
#include <algorithm>

#include "server/game_tables.h"
#include "server/modes.h"
#include "server/social/mailbox.h"

namespace quillhaven
{

namespace
{

struct UsedCoupons
{
    static constexpr auto part = "usedCoupons";
    std::set<std::string> codes;
    std::set<int> groups; // of which one is enough
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(UsedCoupons, codes, groups)
};

// These numbers go to the game as they are: Paid is 0, Expired 4 and SameGroup 5.
enum Outcome
{
    Paid,
    Wrong,
    Used,
    Expired = 4,
    SameGroup,
};

Outcome judge(const Json& coupon, const UsedCoupons& used)
{
    if (used.codes.contains(coupon.at("code")))
        return Used;
    if (hasEnded(coupon.value("until", "")))
        return Expired;
    // Group 0 means none. It isn't recorded on use, so coupons without a group don't block each
    // other.
    return used.groups.contains(coupon.value("group", 0)) ? SameGroup : Paid;
}

Reply rewardCoupon(const Request& request)
{
    const std::string code = request.data[1].AsText();
    const Json& coupons = tableRows(request.tables, "server/gift_codes.json");
    const auto coupon = std::ranges::find_if(coupons, [&](const Json& row) { return row.at("code") == code; });
    if (coupon == coupons.end())
        return {.data = {Wrong}};
    auto& used = request.player.part<UsedCoupons>();
    if (const Outcome outcome = judge(*coupon, used); outcome != Paid)
        return {.data = {outcome}};
    used.codes.insert(code);
    if (const int group = coupon->value("group", 0))
        used.groups.insert(group);
    sendMail(request.player,
             {.title = 77003, .text = 77004, .goods = coupon->at("rewards"), .kind = ePostKind::COUPON_REWARD});
    return {.data = {Paid}};
}

} // namespace

const Modes couponModes{{"couponreward", rewardCoupon}};

} // namespace quillhaven
