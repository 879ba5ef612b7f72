// What players buy for the store's own price, and how often they have bought what. A feature that sells something so
// lists how:
//
//     std::optional<Reply> sellBank(const Request& request, int billingIndex)
//     {
//         if (billingIndex != bank.billing)
//             return {}; // somebody else sells it
//         ...
//         return sold(Json::array({{e_RewardType::Cash, 0, points}}));
//     }
//
//     const StoreSales bankSales{{sellBank}};
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "data/reward_item.h"
#include "server/modes.h"

namespace quillhaven
{

struct CountedPurchase
{
    int type = 0, index = 0, subIndex = 0, count = 0;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(CountedPurchase, type, index, subIndex, count)
};

struct Purchases
{
    static constexpr auto part = "purchases";
    std::vector<CountedPurchase> list;
    std::map<int, std::string> resting; // by billing index: until when
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Purchases, list, resting)

    int& count(int type, int index, int subIndex = 0);

    // What the store sells costs nothing here, so whatever can be had again comes once a day. False: it has come today.
    bool takeToday(int billingIndex);
};

inline const Reply cameToday{.retcd = 1206}; // the game says that there is more tomorrow

struct StoreSale
{
    std::optional<Reply> (*sell)(const Request&, int billingIndex);
};
using StoreSales = Listed<StoreSale>;

// What the player got, and what it has cost where the price is in the game's own money.
Reply sold(const Json& goods, e_RewardType currency = e_RewardType::None, int64_t price = 0);

int textNumber(const Json& cell); // of "@60022"
Json withFreeCash(Json goods, int64_t freeCash);

bool isOffered(const Request&, const Json& offer); // a row of ConditionalPeriod.json or ConditionalType.json

// What a row of the store brings to this player, with the bonus that it promises for now.
int64_t amountOfGood(const Json& row, Account&, const Folder& tables);

} // namespace quillhaven
