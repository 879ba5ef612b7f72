// The looks of players' castles. Some can be worn for a while only, which begins when they are worn first.
#include "data/packages.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

struct CastleSkins
{
    struct Copy
    {
        int skin = 0;
        std::string end; // empty: it has not been worn yet; "0": never
        NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Copy, skin, end)
    };

    static constexpr auto part = "castleSkins";
    std::map<int, Copy> copies; // by number
    int worn = 0, next = 1;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(CastleSkins, copies, worn, next)
};

const Json& rowOf(int64_t skin, const Folder& tables)
{
    return tableRow(tableRows(tables, "castle_skin.json", "castleskin"), "index", skin);
}

int secondsOf(int skin, const Folder& tables)
{
    return rowOf(skin, tables).value("use_day", 0);
}

// Others have yet to be worn, or last for ever.
bool isLimited(const CastleSkins::Copy& copy)
{
    return !copy.end.empty() && copy.end != "0";
}

bool isOver(const CastleSkins::Copy& copy)
{
    return isLimited(copy) && isDue(copy.end);
}

// The asker's or those of a friend.
Reply tellCastle(const Request& request)
{
    const auto& skins = request.host().part<CastleSkins>();
    Json rows = Json::array();
    for (const auto& [number, copy] : skins.copies)
        rows.push_back({copy.skin, copy.end, int(number == skins.worn), number, 0});
    return {.data = std::move(rows)};
}

Reply wear(const Request& request)
{
    auto& skins = request.player.part<CastleSkins>();
    const int skin = Number(request.data[1]), number = Number(request.data[2]);
    const auto copy = skins.copies.find(number);
    if (skin != 0 && (copy == skins.copies.end() || copy->second.skin != skin))
        return refused();
    if (skin != 0 && isLimited(copy->second) && hasEnded(copy->second.end))
        return ended;
    skins.worn = skin == 0 ? 0 : number;
    if (skin != 0 && copy->second.end.empty())
        copy->second.end = toText(utcNow() + std::chrono::seconds(secondsOf(skin, request.tables)));
    return {.data = {skin}};
}

// Only what has had its time; the game tells of it a little late, or once more.
Reply drop(const Request& request)
{
    auto& skins = request.player.part<CastleSkins>();
    const int number = Number(request.data[2]);
    const auto copy = skins.copies.find(number);
    if (copy == skins.copies.end() || !isOver(copy->second))
        return {};
    skins.copies.erase(copy);
    if (skins.worn == number)
        skins.worn = 0;
    return {};
}

// The number of the copy; 0 if the player has the look for ever.
int addCopy(CastleSkins& skins, int skin, const Folder& tables)
{
    const bool isForEver = secondsOf(skin, tables) <= 0;
    for (const auto& [number, copy] : skins.copies)
        if (copy.skin == skin && isForEver)
            return 0;
    skins.copies[skins.next] = {skin, isForEver ? "0" : ""};
    return skins.next++;
}

Reply buy(const Request& request)
{
    const Json& skin = rowOf(request.data[1].AsInt(), request.tables);
    const auto currency = e_RewardType(skin.value("pay_type", 0));
    if (skin.value("sale", 0) != 1 || !pay(request.player, currency, skin.value("skin_pay", 0)))
        return refused();
    const int number = addCopy(request.player.part<CastleSkins>(), skin.at("index"), request.tables);
    return number > 0 ? Reply{.data = {0, 0, number}} : refused();
}

int priceOf(const Json& package, Instant now)
{
    const auto time = [&](const char* column) { return readInstant(package.value(column, "")); };
    return s_PackageData{.cost_value = package.value("cost_value", 0),
                         .startSaleTime = time("startSaleTime"),
                         .endSaleTime = time("endSaleTime"),
                         .saleRate = package.value("saleRate", 0)}
        .PriceAt(now);
}

// The player pays what they have seen, also where a sale has just begun or ended. Only what comes back tells of it.
Reply buyPackage(const Request& request)
{
    constexpr int ofCastle = 1;
    Account& player = request.player;
    const Json& package = tableRow(tableRows(request.tables, "packageData.json"), "index", request.data[1].AsInt());
    const int64_t seen = request.ping[2].AsInt();
    if (package.value("package_type", 0) != ofCastle)
        return refused();
    if (seen != priceOf(package, utcNow() - tolerance) && seen != priceOf(package, utcNow() + tolerance))
        return ended;
    if (!pay(player, e_RewardType(package.value("cost_type", 0)), seen))
        return refused();
    int number = 0;
    for (const Json& content : package.at("package_product"))
    {
        const auto kind = e_RewardType(content.at(0).get<int>());
        const int value = content.at(1);
        if (kind == e_RewardType::Castle)
            number = addCopy(player.part<CastleSkins>(), value, request.tables);
        else
            credit(player, content);
    }
    return number > 0 ? Reply{.data = {0, number}} : refused();
}

} // namespace

const Modes castleModes{{"castleinfo", tellCastle},
                        {"castleselect", wear},
                        {"castledel", drop},
                        {"castlebuy", buy},
                        {"castlesetbuy", buyPackage}};

} // namespace quillhaven
