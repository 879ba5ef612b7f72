// Who the player is, and what their clothes earn.
#include <algorithm>

#include "server/game_tables.h"
#include "server/modes.h"
#include "server/rewards.h"
#include "server/wardrobe.h"

namespace quillhaven
{

namespace
{

// A head, a body and a skin from which newcomers may choose.
bool isWholePerson(const Folder& tables, const std::vector<int>& costumes, int sex)
{
    // One bit for each type. Three pieces and three bits together rule out doubles: two heads and
    // a skin are three pieces but leave the body's bit clear.
    int types = 0;
    for (const int kind : costumes)
    {
        const Json& row = costumeRow(tables, kind);
        const int type = row.value("customType", 0);
        // Skins are exempt from the check of the sex but must be presets like the rest.
        if (row.value("customPreset", 0) == 0 || (type != SkinCostume && row["sexType"] != sex))
            return false;
        types |= 1 << type;
    }
    return costumes.size() == 3 && types == (1 << HeadCostume | 1 << BodyCostume | 1 << SkinCostume);
}

Reply makeCharacter(const Request& request)
{
    Wardrobe& wardrobe = request.player.part<Wardrobe>();
    const int sex = Number(request.data[3]);
    std::vector<int> costumes;
    for (const Answer& kind : request.data[2])
        costumes.push_back(Number(kind));
    // A sex other than 0 marks a wardrobe that was begun, so a repeated request is answered
    // without changing it.
    if (wardrobe.sex != 0)
        return {}; // asked twice
    if ((sex != 1 && sex != 2) || !isWholePerson(request.tables, costumes, sex))
        return refused();
    wardrobe.begin(sex, costumes, request.tables);
    return {};
}

Reply firstClothes(const Request&)
{
    return {.data = {firstCostumes(1), firstCostumes(2)}};
}

Reply whatTheyWear(const Request& request)
{
    const Wardrobe& wardrobe = request.host().part<Wardrobe>();
    const bool onlyWorn = Number(request.data[1]) == 0;
    return wardrobe.sex == 0 ? Reply() : Reply{.data = {wardrobe.sex, wardrobe.list(onlyWorn)}};
}

// For whole periods, and for a part of one.
int64_t earned(const Json& row, Costume& costume)
{
    constexpr Duration longest = 24h;
    const int64_t period = row.value("skillTime", 0);
    const int64_t passed = std::min(utcNow() - readInstant(costume.earnsSince), longest).wholeSeconds();
    // A request may come early by the tolerance. A period of 0 or less earns nothing, which also
    // keeps the last line from dividing by zero.
    if (!costume.isWorn || period <= 0 || passed + tolerance.count() < period)
        return 0;
    costume.earnsSince = toText(utcNow());
    // With a period of 3600 s and an amount of 10, 5400 s give 15, while two days count as 86400 s
    // and give 240. An early request is raised to one full period. The division rounds down, and
    // what it drops isn't kept, since earnsSince has restarted.
    return std::max(passed, period) * row.value("skillAmount", 0) / period;
}

Reply payForCostumes(const Request& request)
{
    auto& items = request.player.part<Wardrobe>().items;
    Reply reply;
    for (const Answer& key : request.data[1])
    {
        const auto costume = items.find(key.AsInt());
        if (costume == items.end())
            return refused();
        const Json& row = costumeRow(request.tables, costume->second.kind);
        // Pieces that earn nothing are still answered with 0, so the reply has one pair for each
        // key, in the order of the request.
        const int64_t amount = earned(row, costume->second);
        const int kind = row.value("skillType", 0);
        credit(request.player, e_RewardType(kind), 0, amount);
        reply.data.push_back({kind, amount});
    }
    return reply;
}

} // namespace

const Modes customModes{
    {"chardefault", firstClothes},
    {"charinit", makeCharacter},
    {"charlist", whatTheyWear},
    {"charskillreward", payForCostumes},
};

} // namespace quillhaven
