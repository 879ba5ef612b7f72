// The coupons that a player holds. Each finishes one work at once.
#pragma once

#include "server/account.h"

namespace quillhaven
{

struct Coupons
{
    static constexpr auto part = "coupons";

    std::map<int, int64_t> held{{1, 3}}; // by kind; everybody begins with three hourglasses

    // False when there is none.
    bool take(int kind)
    {
        const auto coupon = held.find(kind);
        const bool isHeld = coupon != held.end() && coupon->second > 0;
        if (isHeld)
            --coupon->second;
        return isHeld;
    }

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Coupons, held)
};

} // namespace quillhaven
