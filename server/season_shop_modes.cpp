#include <algorithm>

#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

struct SeasonShopping
{
    static constexpr auto part = "seasonShop";
    std::map<int, int> bought; // how often, by item
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(SeasonShopping, bought)
};

// [item, product, price, description, how often, kind, start, end, order, tab]
const Json* itemOf(const Folder& tables, int64_t item)
{
    const Json& rows = tableRows(tables, "seasonshop.json");
    const auto row = std::ranges::find_if(rows, [=](const Json& row) { return row.at(0) == item; });
    return row != rows.end() ? &*row : nullptr;
}

bool isSoldNow(const Json& item)
{
    const std::string start = item.at(6), end = item.at(7);
    return (start == "0" || readInstant(start) <= utcNow() + tolerance) &&
           (end == "0" || utcNow() - tolerance < readInstant(end));
}

bool payPrice(Account& player, const Json& line)
{
    const auto kind = line.at(0).get<e_RewardType>();
    const int64_t amount = line.at(2);
    return amount == 0 || (kind == e_RewardType::Mater ? take(player, line.at(1), amount) : pay(player, kind, amount));
}

template <bool ofEvent>
Reply buy(const Request& request)
{
    constexpr int eventTab = 4;
    const Json* item = itemOf(request.tables, request.data[1].AsInt());
    if (!item || (item->at(9) == eventTab) != ofEvent || !isSoldNow(*item))
        return {.retcd = Reply::Refused};
    int& bought = request.player.part<SeasonShopping>().bought[item->at(0)];
    const int most = item->at(4);
    if ((most > 0 && bought >= most) || !payPrice(request.player, item->at(2)))
        return {.retcd = Reply::Refused};
    ++bought;
    credit(request.player, item->at(1));
    return {.data = {1, item->at(0), item->at(1), item->at(2), item->at(5)}};
}

} // namespace

const Modes seasonShopModes{{"buyseasonshop", buy<false>}, {"buyeventbw", buy<true>}};

} // namespace quillhaven
