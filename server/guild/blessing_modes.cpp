// The chapel: members give what it asks for, and each gift brings the next blessing nearer.
#include <algorithm>

#include "server/game_tables.h"
#include "server/guild/hall.h"
#include "server/prices.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

struct AskedGood
{
    int material = 0, asked = 0, taken = 0;
    std::string ready; // for the player's next one
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(AskedGood, material, asked, taken, ready)
};

struct Chapel
{
    static constexpr auto part = "chapel";
    std::string guild;

    int period = -1;
    int blessing = 0; // a row of the table
    int gifts = 0;    // towards the next one
    std::vector<AskedGood> goods;
    int renewals = 0;                  // of the goods
    std::map<int64_t, int> giftsByWho; // in this period
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Chapel, guild, period, blessing, gifts, goods, renewals, giftsByWho)
};

const Json& blessings(const Folder& tables)
{
    return tableRows(tables, "server/chapel.json", "blessings");
}

bool isHighest(const Chapel& chapel, const Folder& tables)
{
    return chapel.blessing + 1 >= int(blessings(tables).size());
}

AskedGood nextGood(Chapel& chapel, const Folder& tables)
{
    const Json& goods = tableRows(tables, "server/chapel.json", "goods");
    const Json& row = goods.at(size_t(chapel.renewals++) % goods.size());
    return {.material = row.at("material"), .asked = row.at("asked")};
}

// Each new period begins a step lower.
Chapel& chapelAt(Account& player, const Folder& tables, Instant now)
{
    constexpr size_t shown = 4;
    const Guild& guild = player.part<Guild>();
    Chapel& chapel = ofGuild<Chapel>(player);
    if (guild.number == 0)
        return chapel;
    const int period = guildPeriodAt(guild, now).number;
    if (chapel.period != period)
    {
        chapel.blessing = std::max(0, chapel.blessing - std::max(0, period - chapel.period));
        chapel.period = period;
        chapel.gifts = 0;
        chapel.giftsByWho.clear();
    }
    while (chapel.goods.size() < shown)
        chapel.goods.push_back(nextGood(chapel, tables));
    return chapel;
}

void giveToChapel(Account& player, const Folder& tables, Chapel& chapel, AskedGood& good, int64_t who)
{
    ++good.taken;
    ++chapel.giftsByWho[who];
    ++player.part<Guild>().deedOf(who).gifts;
    if (isHighest(chapel, tables) ||
        ++chapel.gifts < blessings(tables)[size_t(chapel.blessing) + 1].at("gifts").get<int>())
        return;
    ++chapel.blessing;
    chapel.gifts = 0;
}

// Some members come by three times a day, others once.
void visitByHabit(Account& player, const Folder& tables, Instant minute)
{
    constexpr uint64_t day = 24 * 60;
    const Guild& guild = player.part<Guild>();
    Chapel& chapel = chapelAt(player, tables, minute);
    for (const int64_t member : guild.members)
    {
        const uint64_t chance = chanceOf(member, minute);
        if (chance % day <= uint64_t(member) % 3 && !isHighest(chapel, tables))
            giveToChapel(player, tables, chapel, chapel.goods[chance / day % chapel.goods.size()], member);
    }
}
const MemberWorks chapelVisits{{visitByHabit}};

std::pair<int, int> tellFloor(const Request& request)
{
    const Chapel& chapel = chapelAt(request.player, request.tables, utcNow());
    return {1, blessings(request.tables)[size_t(chapel.blessing)].at("percent")};
}
const FloorsNews chapelNews{{GuildFloor::Blessing, tellFloor}};

// --- What the game is told

// The player gives what they see. So something else is asked for only when they hear of it.
Json tellGoods(Chapel& chapel, const Folder& tables)
{
    Json rows = Json::array();
    for (AskedGood& good : chapel.goods)
    {
        if (good.taken >= good.asked)
        {
            const std::string ready = good.ready;
            good = nextGood(chapel, tables);
            good.ready = ready;
        }
        rows.push_back({good.material, good.asked, good.taken, isDue(good.ready) ? Json(0) : Json(good.ready)});
    }
    return rows;
}

Json tellGivers(const Request& request, const Chapel& chapel)
{
    std::vector<std::pair<int, int64_t>> givers;
    for (const auto& [who, gifts] : chapel.giftsByWho)
        givers.emplace_back(gifts, who);
    std::ranges::sort(givers, std::greater());
    Json rows = Json::array();
    for (const auto& [gifts, who] : givers)
        rows.push_back({nameOfMember(request, who), gifts});
    return rows;
}

Json tellRivals(const Request& request, const Chapel& chapel, const GuildPeriod& period)
{
    constexpr int usual = 60; // gifts in a period
    int own = 0;
    for (const auto& [who, gifts] : chapel.giftsByWho)
        own += gifts;
    Json rows = Json::array();
    for (const Rival& guild :
         rivalsAt(request.player, request.tables, GuildFloor::Blessing, period, utcNow(), usual, own))
        rows.push_back({rows.size() + 1, guild.name, guild.points});
    return rows;
}

Json tellChapel(const Request& request)
{
    Chapel& chapel = chapelAt(request.player, request.tables, utcNow());
    const GuildPeriod period = guildPeriodAt(request.player.part<Guild>(), utcNow());
    const Json& rows = blessings(request.tables);
    const bool isBest = isHighest(chapel, request.tables);
    const Json &now = rows[size_t(chapel.blessing)], &next = rows[size_t(chapel.blessing) + (isBest ? 0 : 1)];
    return {{0, 0, 0, toText(period.nextStart)},
            {next.at("gifts"), chapel.gifts, now.at("percent"), next.at("percent"), int(isBest)},
            tellGoods(chapel, request.tables),
            tellGivers(request, chapel),
            tellRivals(request, chapel, period)};
}

// --- What it asks for

Reply tellGifts(const Request& request)
{
    if (enterGuild(request).number == 0)
        return refused();
    return {.data = tellChapel(request)};
}

AskedGood* goodAt(const Request& request, const Answer& place)
{
    Chapel& chapel = chapelAt(request.player, request.tables, utcNow());
    const auto slot = size_t(place.AsInt() - 1);
    return slot < chapel.goods.size() ? &chapel.goods[slot] : nullptr;
}

Reply takeGift(const Request& request)
{
    constexpr auto between = 30min;
    Account& player = request.player;
    const Guild& guild = enterGuild(request);
    AskedGood* good = goodAt(request, request.data[2]);
    Chapel& chapel = ofGuild<Chapel>(player);
    if (guild.number == 0 || !good || !isDue(good->ready) || !take(player, good->material, 1))
        return refused();
    giveToChapel(player, request.tables, chapel, *good, player.guid);
    good->ready = toText(utcNow() + between);
    return {.data = tellChapel(request)};
}

// Answers what it has cost.
Reply hurry(const Request& request)
{
    const Guild& guild = enterGuild(request);
    AskedGood* good = goodAt(request, request.data[1]);
    if (guild.number == 0 || !good || good->ready.empty())
        return refused();
    const int64_t price = isDue(good->ready) ? 0 : cashForTime(readInstant(good->ready) - utcNow(), request.tables);
    if (!pay(request.player, e_RewardType::Cash, price))
        return refused();
    good->ready.clear();
    return {.members = {{"cost", price}}};
}

} // namespace

const Modes blessingModes{
    {"donateinfo", tellGifts},
    {"donate", takeGift},
    {"instantdonate", hurry},
};

} // namespace quillhaven
