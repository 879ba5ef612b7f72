// Coupons in place of cash: one ends a piece of work at once.
#pragma once

#include "server/account.h"

namespace quillhaven
{

struct Coupons
{
    enum Kind
    {
        ForAnyTime = 1,
        ForProducts,
    };

    static constexpr auto part = "coupons";
    std::map<int, int64_t> held{{ForProducts, 3}}; // new players find out with them what they are for
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Coupons, held)
};

inline bool useCoupon(Account& player, int kind) // false: there is none
{
    const auto coupon = player.part<Coupons>().held.find(kind);
    return coupon != player.part<Coupons>().held.end() && --coupon->second >= 0;
}

} // namespace quillhaven
