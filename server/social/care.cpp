#include "server/social/care.h"

#include <algorithm>

#include "server/days.h"
#include "server/game_tables.h"
#include "server/heroes/heroes.h"
#include "server/neighbours.h"
#include "server/quests/deeds.h"
#include "server/rewards.h"
#include "server/social/friends.h"
#include "server/social/gifts.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

Trouble CareVisit::byDay() const
{
    return {care, care == 0 ? Trouble::None : cared < struck ? Trouble::Waits : Trouble::IsOver};
}

Trouble CareVisit::atNight() const
{
    return {night, night == 0 ? Trouble::None : hasPlayed ? Trouble::IsOver : Trouble::Waits};
}

void Care::leaveTrace(const Trace& trace)
{
    traces.push_back(trace);
    if (std::ranges::find(helpers, trace.from) == helpers.end())
        helpers.push_back(trace.from);
}

int Care::videosLeft()
{
    constexpr int most = 3;
    if (beginsAnew(videosDay, videos >= most))
        videos = 0;
    return most - videos;
}

namespace
{

const Json& careRows(const Folder& tables)
{
    return tableRows(tables, "friend_care.json", "friend_care");
}

int workshopsOf(Account& host, const Folder& tables)
{
    std::set<int> workshops;
    for (const Json& kind : tableRows(tables, "fieldunitdata.json", "fieldunit"))
        if (IsFactory(kind.at("unit_type").get<FIELD_UNIT_TYPE>()))
            workshops.insert(kind.at("unit_index").get<int>());
    return int(std::ranges::count_if(townOf(host, tables).units, [&](const auto& entry) {
        return entry.second.built.empty() && workshops.contains(entry.second.kind);
    }));
}

void strike(CareVisit& visit, const Request& request, Account& host, uint64_t chance)
{
    const Json& rows = careRows(request.tables);
    const Json& row = rows.at(chance % rows.size());
    visit.struck = std::min(row.at("care_count").get<int>(), workshopsOf(host, request.tables));
    if (visit.struck > 0)
        visit.care = row.at("care_num");
}

// Only monsters that the player can play with.
void haunt(CareVisit& visit, const Request& request, uint64_t chance)
{
    std::vector<const Json*> nights;
    for (const Json& row : tableRows(request.tables, "NightActionData.json"))
        if (row.at("night_action_level") <= request.player.level)
            nights.push_back(&row);
    if (nights.empty())
        return;
    const Json& row = *nights[chance % nights.size()];
    visit.night = row.at("night_action_index");
    visit.monsters = row.at("event_count");
}

// Of five towns, two need care each day, and another one has a bad night.
CareVisit newVisit(const Request& request, Account& host, const std::string& day)
{
    const Instant midnight = readInstant(day);
    const int64_t turn = (host.guid + (midnight - Instant()).days()) % 5;
    const uint64_t chance = chanceOf(host.guid, midnight);
    CareVisit visit{.day = day};
    if (turn == 0 || turn == 2)
        strike(visit, request, host, chance);
    else if (turn == 3)
        haunt(visit, request, chance);
    return visit;
}

} // namespace

const CareVisit& lookAfter(const Request& request, Account& host)
{
    Care& care = request.player.part<Care>();
    CareVisit& visit = care.visits[host.guid];
    const bool isThere = care.host == host.guid && !visit.day.empty(); // and was told before
    if (const std::string today = nextMidnight(); visit.day != today && !isThere)
        visit = newVisit(request, host, today);
    return visit;
}

namespace
{

// --- In another town

const Json noNews{0, 0, 0, 0};

CareVisit* visitAsked(const Request& request)
{
    auto& visits = request.player.part<Care>().visits;
    const auto known = visits.find(request.data[1].AsInt());
    return known != visits.end() ? &known->second : nullptr;
}

// Players find it at once. Neighbours return it.
void leaveTrace(const Request& request, bool atNight)
{
    const int64_t host = request.data[1].AsInt();
    if (findNeighbour(host, request.tables))
        request.player.part<Care>().owed[host] = nextMidnight();
    else if (Account* owner = request.accounts.byGuid(host))
        owner->part<Care>().leaveTrace({request.player.guid, atNight});
}

Reply beginVisit(const Request& request)
{
    const CareVisit* visit = visitAsked(request);
    if (!visit)
        return {};
    const bool atNight = request.data[2].AsInt() == 1;
    return {.data = {0, request.data[1].AsInt(), atNight ? visit->drivenOff : visit->cared}};
}

// The game asks for a hero by itself, in their first grade.
void reward(Account& player, const Json& gift)
{
    if (gift.at(0) == int(e_RewardType::Character))
        player.part<Heroes>().offer({{gift.at(0), gift.at(1), 1}});
    else
        credit(player, gift);
}

Reply doubleReward(Account& player, CareVisit& visit, const Json& gift)
{
    Care& care = player.part<Care>();
    if (visit.byDay().state != Trouble::IsOver || visit.isDoubled || care.videosLeft() < 1)
        return refused();
    visit.isDoubled = true;
    ++care.videos;
    reward(player, gift);
    return {.data = noNews};
}

// A workshop is well again. The last one brings a reward.
Reply careForOne(const Request& request)
{
    Account& player = request.player;
    CareVisit* visit = visitAsked(request);
    const Json& row = tableRow(careRows(request.tables), "care_num", visit ? visit->care : 0);
    if (row.empty())
        return visit ? ended : refused(); // a new day has begun
    const Json gift{row.at("care_reward_kind"), row.at("care_reward_value"), row.at("care_reward_amount")};
    if (request.data[3].AsInt() == 1)
        return doubleReward(player, *visit, gift);
    if (visit->byDay().state != Trouble::Waits)
        return refused();
    ++visit->cared;
    credit(player, e_RewardType::Gold, 0, row.at("care_step_gold"));
    credit(player, e_RewardType::SocialPoint, 0, row.at("care_step_social_point"));
    countDeed(player, request.tables, {eMissionKind::HELP_FRIEND_FIELD, row.at("care_type")});
    if (visit->byDay().state == Trouble::IsOver)
    {
        reward(player, gift);
        leaveTrace(request, false);
    }
    return {.data = noNews};
}

Reply driveOff(const Request& request)
{
    CareVisit* visit = visitAsked(request);
    const int monsters = Number(request.data[2]);
    if (!visit || monsters < 1)
        return refused();
    if (visit->drivenOff + monsters > visit->monsters)
        return ended;
    visit->drivenOff += monsters;
    credit(request.player, e_RewardType::SocialPoint, 0, monsters);
    return {.data = {0, monsters}};
}

// The game tells by itself what that brings.
Reply playAtNight(const Request& request)
{
    CareVisit* visit = visitAsked(request);
    if (!visit || visit->atNight().state != Trouble::Waits)
        return {};
    visit->hasPlayed = true;
    leaveTrace(request, true);
    return {};
}

// --- At home

// Once a day: those who owe it, and now and then another friend.
void letNeighboursCome(const Request& request)
{
    Account& player = request.player;
    Care& care = player.part<Care>();
    const std::string today = nextMidnight();
    if (care.day == today)
        return;
    const Instant midnight = readInstant(today);
    for (const int64_t one : friendsOf(player))
        if (findNeighbour(one, request.tables) && chanceOf(one + player.guid, midnight) % 5 == 0)
            care.owed.emplace(one, care.day);
    for (const auto& [one, helped] : care.owed)
        if (helped != today)
            care.leaveTrace({one, chanceOf(one, midnight) % 3 == 0});
    std::erase_if(care.owed, [&](const auto& debt) { return debt.second != today; });
    care.day = today;
}

Reply listTraces(const Request& request)
{
    letNeighboursCome(request);
    Json rows = Json::array();
    for (const auto& [from, atNight] : request.player.part<Care>().traces)
        if (const Account* helper = request.accounts.byGuid(from))
            rows.push_back({from, "0", nameFor(request.player, *helper, request.tables), "0", int(atNight)});
    return {.data = std::move(rows)};
}

Reply takeTrace(const Request& request)
{
    constexpr int gold = 20;
    const Trace trace{request.data[1].AsInt(), request.data[2].AsInt() == 1};
    if (!takeOne(request.player.part<Care>().traces, trace))
        return refused();
    credit(request.player, e_RewardType::Gold, 0, gold);
    return {.data = {0, 0, gold}};
}

Reply thankFriend(const Request& request)
{
    constexpr int points = 2;
    if (std::erase(request.player.part<Care>().helpers, request.data[1].AsInt()) == 0)
        return refused();
    credit(request.player, e_RewardType::SocialPoint, 0, points);
    return {.data = Json::array({{0, 0, points}})};
}

// For tests: the day begins anew.
Reply forgetDay(const Request& request)
{
    Care& care = request.player.part<Care>();
    care.visits.clear();
    care.day.clear();
    care.videosDay.clear();
    return {};
}

} // namespace

const Modes careModes{
    {"careinfo", beginVisit},        {"carecnt", careForOne},
    {"unexpectcnt", driveOff},       {"caredone", playAtNight},
    {"mycarelist", listTraces},      {"mycarereward", takeTrace},
    {"helpreturnpost", thankFriend}, {"caretest", forgetDay, Mode::Developer},
};

} // namespace quillhaven
