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

    std::map<int, std::map<int, int64_t>> goods; // by the kind of reward and its number
    bool isOpen = false;                         // the player has found it as the members had left it
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(GuildStorehouse, guild, goods, isOpen)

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
        ofGuild<GuildStorehouse>(player).add(e_RewardType::Mater, material, 1 + int64_t(number / 100 % 3));
}

const MemberWorks storehouseWork{{[](Account& player, const Folder& tables, Instant at) {
    constexpr int seldom = 40;     // minutes
    constexpr int64_t enough = 50; // pieces: the rest is room for the player's
    const auto& members = player.part<Guild>().members;
    const uint64_t number = chanceOf(player.guid, at);
    if (number % seldom == 0 && !members.empty() && ofGuild<GuildStorehouse>(player).pieces() < enough)
        bringGood(player, tables, members[number / seldom % members.size()], at);
}}};

Reply listGoods(const Request& request)
{
    const Guild& guild = enterGuild(request);
    GuildStorehouse& storehouse = ofGuild<GuildStorehouse>(request.player);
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
    return {data[2].AsText() == "Mater" ? e_RewardType::Mater : e_RewardType::Accessory, number(data[3]),
            data[4].AsInt()};
}

Reply takeOut(const Request& request)
{
    const Parcel parcel = parcelIn(request);
    if (!parcel.isSound() || !ofGuild<GuildStorehouse>(request.player).remove(parcel.kind, parcel.number, parcel.count))
        return refused;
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
        return refused;
    ofGuild<GuildStorehouse>(request.player).add(parcel.kind, parcel.number, parcel.count);
    return {.data = {0, 0, 0, 0}};
}

// Whoever gives gold for a floor is thanked, and it stands as it stood.
Reply takeGold(const Request& request)
{
    const int64_t gold = request.data[3].AsInt();
    if (enterGuild(request).number == 0 || gold <= 0 || !pay(request.player, e_RewardType::Gold, gold))
        return refused;
    countDeed(request.player, request.tables, {eMissionKind::GUILD_GOLD_DONATION, 0, gold});
    return {};
}

} // namespace

const Modes guildStorehouseModes{
    {"guildwarehouse", listGoods}, {"getguildwarehouseitem", takeOut}, {"putguildwarehouseitem", putIn},
    {"levelupguildfloor", "[]"},   {"donateguild", takeGold},
};

} // namespace quillhaven
