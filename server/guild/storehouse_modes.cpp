// The guild's storehouse: members put in what they have too much of, and only the player takes something out. So nobody
// is faster than they are.
#include "server/game_tables.h"
#include "server/guild/hall.h"
#include "server/heroes/heroes.h"
#include "server/quests/deeds.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

struct GuildStorehouse
{
    static constexpr auto part = "guildStorehouse";
    std::string guild;

    using Goods = std::map<int, std::map<int, int64_t>>; // by the kind of reward and its number
    Goods goods;
    bool isOpen = false;        // the player has found it as the members had left it
    std::map<int, Goods> known; // those of former guilds, by guild: they are as the player left them
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(GuildStorehouse, guild, goods, isOpen, known)

    void add(e_RewardType kind, int number, int64_t count) { goods[int(kind)][number] += count; }
    bool remove(e_RewardType kind, int number, int64_t count) // false: there is less
    {
        auto& shelf = goods[int(kind)];
        const auto found = shelf.find(number);
        if (found == shelf.end() || found->second < count)
            return false;
        if ((found->second -= count) == 0)
            shelf.erase(found);
        return true;
    }
    int64_t pieces() const
    {
        int64_t all = 0;
        for (const auto& [kind, shelf] : goods)
            for (const auto& [number, count] : shelf)
                all += count;
        return all;
    }
};

GuildStorehouse& storehouseOf(Account& player)
{
    const Guild& guild = player.part<Guild>();
    auto& storehouse = player.part<GuildStorehouse>();
    if (std::exchange(storehouse.guild, guild.joined) == guild.joined)
        return storehouse;
    const auto known = storehouse.known.extract(guild.number);
    storehouse.isOpen = !known.empty();
    storehouse.goods = known.empty() ? GuildStorehouse::Goods() : known.mapped();
    return storehouse;
}

const GuildFarewells storehouseFarewell{{[](Account& player, const Folder&) {
    GuildStorehouse& left = storehouseOf(player);
    if (left.isOpen)
        left.known[player.part<Guild>().number] = left.goods;
    left = {.known = std::move(left.known)}; // also for a guild that begins in the same second
}}};

// Of what they are proudest of, if the player knows it by now.
void bringGood(Account& player, const Folder& tables, int64_t member, Instant at)
{
    const Neighbour* who = findNeighbour(member, tables);
    const uint64_t number = chanceOf(member, at);
    if (!who || who->wares.empty())
        return;
    const int material = who->wares[number % who->wares.size()];
    const Json& good = tableRow(tableRows(tables, "material.json"), "material_index", material);
    if (good.value("level", 0) <= player.level)
        storehouseOf(player).add(e_RewardType::Mater, material, 1 + int64_t(number / 100 % 3));
}

const MemberWorks storehouseWork{{[](Account& player, const Folder& tables, Instant at) {
    constexpr int seldom = 40;     // minutes
    constexpr int64_t enough = 50; // pieces: the rest is room for the player's
    const auto& members = player.part<Guild>().members;
    const uint64_t number = chanceOf(player.guid, at);
    if (number % seldom == 0 && !members.empty() && storehouseOf(player).pieces() < enough)
        bringGood(player, tables, members[number / seldom % members.size()], at);
}}};

Reply listGoods(const Request& request)
{
    const Guild& guild = enterGuild(request);
    GuildStorehouse& storehouse = storehouseOf(request.player);
    if (!std::exchange(storehouse.isOpen, true))
        for (const int64_t member : guild.members)
            bringGood(request.player, request.tables, member, readInstant(guild.joined));
    Json rows = Json::array();
    for (const auto& [kind, shelf] : storehouse.goods)
        for (const auto& [number, count] : shelf)
            rows.push_back({kind, number, count});
    return {.data = std::move(rows)};
}

struct Parcel
{
    e_RewardType kind = e_RewardType::None;
    int number = 0;
    int64_t count = 0;

    bool isSound() const { return count > 0 && (kind == e_RewardType::Mater || count == 1); }
};

Parcel parcelIn(const Request& request)
{
    const Answer& data = request.data;
    const bool isMember = enterGuild(request).number != 0 && data[1].AsInt() == request.player.part<Guild>().number;
    if (!isMember || (data[2].AsText() != "Mater" && data[2].AsText() != "Accessory"))
        return {};
    return {data[2].AsText() == "Mater" ? e_RewardType::Mater : e_RewardType::Accessory, Number(data[3]),
            data[4].AsInt()};
}

Reply takeOut(const Request& request)
{
    const Parcel parcel = parcelIn(request);
    if (!parcel.isSound() || !storehouseOf(request.player).remove(parcel.kind, parcel.number, parcel.count))
        return refused();
    credit(request.player, parcel.kind, parcel.number, parcel.count);
    return {.data = {0, 0, 0, 0}};
}

Reply putIn(const Request& request)
{
    const Parcel parcel = parcelIn(request);
    const bool isGiven =
        parcel.isSound() && (parcel.kind == e_RewardType::Mater ? take(request.player, parcel.number, parcel.count)
                                                                : takeWeapon(heroesOf(request), parcel.number));
    if (!isGiven)
        return refused();
    storehouseOf(request.player).add(parcel.kind, parcel.number, parcel.count);
    return {.data = {0, 0, 0, 0}};
}

// Whoever gives gold for a floor is thanked, and it stands as it stood.
Reply takeGold(const Request& request)
{
    const int64_t gold = request.data[3].AsInt();
    if (enterGuild(request).number == 0 || gold <= 0 || !pay(request.player, e_RewardType::Gold, gold))
        return refused();
    countDeed(request.player, request.tables, {eMissionKind::GUILD_GOLD_DONATION, 0, gold});
    return {};
}

} // namespace

const Modes guildStorehouseModes{
    {"guildwarehouse", listGoods}, {"getguildwarehouseitem", takeOut}, {"putguildwarehouseitem", putIn},
    {"levelupguildfloor", "[]"},   {"donateguild", takeGold},
};

} // namespace quillhaven
