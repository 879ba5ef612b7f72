// The coupons that a player holds. Each finishes one work at once, or brings the goods that somebody waits for.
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
        ForGoods,
        ForExpeditions = 6,
        ForResidents = 8,
        ForBuildings,
    };
    std::map<int, int64_t> held{{ForAnyWork, 3}}; // for the first ones who can't wait

    // False when there is none, or it is for something else.
    bool take(int kind, Kind work) { return (kind == ForAnyWork || kind == work) && take(kind); }
    bool takeForGoods(int kind) { return (kind == ForGoods || kind == ForResidents) && take(kind); }

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Coupons, held)

private:
    bool take(int kind)
    {
        const auto coupon = held.find(kind);
        if (coupon == held.end() || coupon->second == 0)
            return false;
        --coupon->second;
        return true;
    }
};

} // namespace quillhaven
