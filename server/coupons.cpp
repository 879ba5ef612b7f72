/*
 * Maps the place where somebody waits to the kind of coupon that fits, and adds coupons to the
 * player's counts or takes them one at a time, refusing at zero.
 */
#include "server/coupons.h"

#include "server/rewards.h"

namespace quillhaven
{

namespace
{

int couponFor(int board)
{
    switch (board)
    {
    case 0:
        return Coupons::ForResidents;
    case 77:
        return Coupons::ForWhale;
    case 301:
    case 302:
    case 303:
        return Coupons::ForElephants;
    default:
        return Coupons::ForGoods;
    }
}

void addCoupons(Account& player, int kind, int64_t count)
{
    player.part<Coupons>().held[kind] += count;
}

} // namespace

// ForGoods fits everywhere; another kind must match the board, so board 302 takes ForElephants but
// not ForWhale.
bool Coupons::takeForGoods(int kind, int board)
{
    return (kind == ForGoods || kind == couponFor(board)) && take(kind);
}

bool Coupons::take(int kind)
{
    const auto coupon = held.find(kind);
    if (coupon == held.end() || coupon->second == 0)
        return false;
    --coupon->second;
    return true;
}

const Credits couponCredits{{e_RewardType::Coupon, addCoupons}};

} // namespace quillhaven
