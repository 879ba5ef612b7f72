// The looks that players have for their buildings, and those that the town wears.
#include <algorithm>

#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/levels.h"
#include "server/rewards.h"
#include "server/town/event_objects.h"

namespace quillhaven
{

namespace
{

struct TownSkins
{
    static constexpr auto part = "townSkins";
    std::set<int> owned;
    std::vector<int> worn; // on buildings of several kinds, the last one hides those before

    void putOn(int skin, const Folder& tables);
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(TownSkins, owned, worn)
};

// [index, name, group, unit type, thumbnail, model, [unit, …], currency, price, bundle, sale, order, level, …]
struct Skin
{
    Skin(const Folder& tables, int64_t index)
    {
        for (const Json& row : tableRows(tables, "townskin.json"))
            if (row.at(0) == index)
            {
                units = row.at(6).get<std::set<int>>();
                currency = e_RewardType(row.at(7).get<int>());
                price = row.at(8);
                isOnSale = row.at(10) == 1;
                level = row.at(12);
            }
    }

    std::set<int> units; // none: there is no such look
    e_RewardType currency = e_RewardType::None;
    int64_t price = 0, level = 0;
    bool isOnSale = false;
};

void TownSkins::putOn(int skin, const Folder& tables)
{
    std::erase(worn, skin);
    worn.push_back(skin);
    std::set<int> dressed;
    for (auto each = worn.end(); each != worn.begin();)
    {
        const size_t before = dressed.size();
        dressed.merge(Skin(tables, *--each).units);
        if (dressed.size() == before)
            each = worn.erase(each); // nobody sees it any more
    }
}

// The asker's or those of a friend.
Reply tellSkins(const Request& request)
{
    const auto& skins = request.host().part<TownSkins>();
    Json rows = Json::array();
    for (const int skin : skins.owned)
        if (!std::ranges::count(skins.worn, skin))
            rows.push_back({skin, 0});
    for (const int skin : skins.worn)
        rows.push_back({skin, 1});
    return {.data = std::move(rows), .members = {{"paysForSecond", 1}}};
}

// The player has chosen it as a reward.
bool isWon(const Request& request, int skin)
{
    return request.accounts.arePlayersDevelopers ||
           takeChosen(request.player, request.tables, e_RewardType::TownSkin, skin);
}

Reply buySkin(const Request& request)
{
    Account& player = request.player;
    auto& skins = player.part<TownSkins>();
    const int index = Number(request.data[1]);
    const Skin skin(request.tables, index);
    const auto isBought = [&] {
        return skin.isOnSale && standingOf(player, request.tables).level >= skin.level &&
               pay(player, skin.currency, skin.price);
    };
    const bool isReward = request.data[3].AsInt() == 1;
    if (skin.units.empty() || !skins.owned.insert(index).second || !(isReward ? isWon(request, index) : isBought()))
        return refused();
    skins.putOn(index, request.tables);
    return {.data = {index, int(skin.currency), skin.price}};
}

// Who has won one that they have already gets what it costs.
Reply swapSkin(const Request& request)
{
    const int index = Number(request.data[1]);
    if (!request.player.part<TownSkins>().owned.contains(index) || !isWon(request, index))
        return refused();
    const Skin skin(request.tables, index);
    credit(request.player, skin.currency, 0, skin.price);
    return {};
}

Reply change(const Request& request)
{
    auto& skins = request.player.part<TownSkins>();
    const int index = Number(request.data[1]), before = Number(request.data[2]);
    if (index == 0)
        std::erase(skins.worn, before);
    else if (skins.owned.contains(index))
        skins.putOn(index, request.tables);
    else
        return refused();
    return {.data = {index, before}};
}

} // namespace

const Modes skinModes{
    {"mytownskin", tellSkins}, {"buytownskin", buySkin}, {"swaptownskin", swapSkin}, {"changetownskin", change}};

} // namespace quillhaven
