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
        ForGoods, // of any board or resident
        ForElephants,
        ForWhale,
        ForExpeditions,
        ForResidents = 8,
        ForBuildings,
    };
    // For the first ones who can't wait.
    std::map<int, int64_t> held{{ForAnyWork, 3}, {ForGoods, 2}, {ForElephants, 2}, {ForWhale, 2}};

    // False when there is none, or it is for something else.
    bool take(int kind, Kind work) { return (kind == ForAnyWork || kind == work) && take(kind); }
    bool takeForGoods(int kind, int board); // the building where somebody waits for them; 0: a resident waits

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Coupons, held)

private:
    bool take(int kind);
};

} // namespace quillhaven
