// The coupons that a player holds. Each finishes one work at once.
#pragma once

#include "server/account.h"

namespace quillhaven
{

struct Coupons
{
    static constexpr auto part = "coupons";

    enum Kind
    {
        ForAnyWork = 1,
        ForProducts,
        ForBuildings = 9,
    };
    std::map<int, int64_t> held{{ForAnyWork, 3}}; // for the first ones who can't wait

    // False when there is none, or it is for other work.
    bool take(int kind, Kind work)
    {
        const auto coupon = held.find(kind);
        const bool fits = kind == ForAnyWork || kind == work;
        if (!fits || coupon == held.end() || coupon->second == 0)
            return false;
        --coupon->second;
        return true;
    }

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Coupons, held)
};

} // namespace quillhaven
