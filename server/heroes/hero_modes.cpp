// The heroes of a player: their list, the training hall and the book. The game has checked who may be used up and who
// is busy; what that costs and brings the server reckons itself.
#include "server/heroes/heroes.h"

#include <algorithm>

#include "heroes/training/lesson_price.h"
#include "server/game_tables.h"
#include "server/guild/raids.h"
#include "server/heroes/expeditions.h"
#include "server/modes.h"
#include "server/quests/deeds.h"
#include "server/quests/talks.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

Hero* find(const Request& request, const Answer& number)
{
    return heroesOf(request).find(number.AsInt());
}

Json skillsOf(const Request& request, int kind)
{
    return heroRow(request.tables, kind).value("skillList", Json::array());
}

// [stage, end, rest until]
Json raidOf(Account& host, int64_t hero)
{
    const auto& raids = host.part<RaidHeroes>().byNumber;
    const auto found = raids.find(hero);
    if (found == raids.end() || readInstant(found->second.restsUntil) <= utcNow())
        return Json::array();
    return {found->second.stage, found->second.end, found->second.restsUntil};
}

Reply list(const Request& request)
{
    Account& host = request.host();
    std::map<int64_t, int64_t> workplaces;
    for (const auto& [guid, unit] : townOf(host, request.tables).units)
        workplaces[unit.hero] = guid;

    closeBoards(host, request.tables);
    const auto& expeditions = host.part<Expeditions>();
    Json rows = Json::array();
    for (const auto& [number, hero] : host.part<Heroes>().owned)
    {
        const auto place = workplaces.find(number);
        rows.push_back({number, hero.kind, hero.grade, pointsOf(hero, request.tables), hero.weapons,
                        int(expeditions.isOnExpedition(number)), 0, hero.restsUntil,
                        std::to_string(place != workplaces.end() ? place->second : 0), skillsOf(request, hero.kind),
                        int(hero.isSeen), int(hero.isLocked), raidOf(host, number)});
    }
    return {.data = std::move(rows)};
}

bool givesHero(const Request& request, int64_t talk, int kind, int grade)
{
    const Json& line = talkLine(talk, request.tables);
    return !line.empty() && line[TalkGift] == int(e_RewardType::Character) && line[TalkGift + 1] == kind &&
           line[TalkGift + 2] == grade;
}

// Hired at the inn, or given: by a line of a conversation, once, or because this one was offered.
Reply giveHero(const Request& request)
{
    const Answer& line = request.data[5];
    const int kind = Number(request.data[1]), grade = Number(request.data[4]);
    const bool isHired = grade == 0;
    const Json& row = heroRow(request.tables, kind);
    if (row.empty() || grade < 0 || (isHired && row.value("employ", 0) != 1))
        return refused();
    if (!line.empty())
    {
        if (!request.accounts.arePlayersDevelopers && !givesHero(request, line[0].AsInt(), kind, grade))
            return refused();
        if (!request.player.part<Talks>().paid.insert(line[0].AsInt()).second)
            return {};
    }
    else if (!isHired && !heroesOf(request).takeOffer(kind, grade))
        return ended;
    const int gold = row.at("employGold"), cash = row.at("employCash");
    const auto payWages = [&] {
        return cash > 0 ? pay(request.player, e_RewardType::Cash, cash) : pay(request.player, e_RewardType::Gold, gold);
    };
    if (isHired && (!heroesOf(request).hasRoomFor(1) || !payWages()))
        return refused();
    const int first = std::max(grade, 1);
    return {.data = {heroesOf(request).add(kind, first), kind, skillsOf(request, kind), first}};
}

Reply seeHeroes(const Request& request)
{
    Json seen = Json::array();
    for (const Answer& number : request.data[1])
        if (Hero* hero = find(request, number))
        {
            hero->isSeen = true;
            seen.push_back(number.AsInt());
        }
    return {.data = Json::array({seen})};
}

// The training hall

Reply lock(const Request& request)
{
    Hero* hero = find(request, request.data[1]);
    if (!hero)
        return refused();
    hero->isLocked = request.data[2].AsInt() == 1;
    return {.data = {0}};
}

// What the hero carried stays, for others.
void dismiss(const Request& request, const Answer& number)
{
    Heroes& heroes = heroesOf(request);
    const Hero* hero = heroes.find(number.AsInt());
    std::ranges::copy_if(hero->weapons, std::back_inserter(heroes.weapons), [](int weapon) { return weapon != 0; });
    heroes.owned.erase(number.AsInt());
}

// Part of what the hero once cost comes back.
Reply fire(const Request& request)
{
    constexpr int part = 10;

    const Hero* hero = find(request, request.data[1]);
    if (!hero)
        return refused();
    request.player.gold += heroRow(request.tables, hero->kind).value("employGold", 0) / part;
    countDeed(request.player, request.tables, {eMissionKind::HERO_FIRED, hero->kind});
    dismiss(request, request.data[1]);
    return {.data = {0}};
}

struct Lesson
{
    int points = 0, gold = 0;
};

// What teachers carry strengthens the other one, too.
Lesson lessonOf(const Hero& teacher, const Folder& tables)
{
    const auto atGrade = [place = size_t(teacher.grade) - 1](const std::vector<int>& values) {
        return place < values.size() ? values[place] : 0;
    };
    int points = atGrade(heroRow(tables, teacher.kind).value("ReinforcePointList", std::vector<int>()));
    for (const int weapon : teacher.weapons)
        points += tableRow(tableRows(tables, "AccessoryData.json"), "index", weapon).value("point", 0);
    const LessonPrice price{teacher.grade, atGrade(tableRows(tables, "gamedata.json", "hero_reinforce_point")),
                            atGrade(tableRows(tables, "gamedata.json", "hero_reinforce_value"))};
    return {points, price.For(points)};
}

Reply train(const Request& request)
{
    Lesson lessons;
    for (const Answer& number : request.data[3])
    {
        const Hero* teacher = find(request, number);
        if (!teacher)
            return refused();
        const auto [points, gold] = lessonOf(*teacher, request.tables);
        lessons.points += points;
        lessons.gold += gold;
        heroesOf(request).owned.erase(number.AsInt());
    }
    Hero* hero = find(request, request.data[1]);
    if (!hero || lessons.points == 0 || !learn(*hero, lessons.points, request.tables) ||
        !pay(request.player, e_RewardType::Gold, lessons.gold))
        return refused();
    countDeed(request.player, request.tables, {eMissionKind::HERO_REINFORCE});
    return {.data = {request.data[1].AsInt(), pointsOf(*hero, request.tables), 0, lessons.gold, hero->grade}};
}

// By a twin, who leaves.
Reply raiseHero(const Request& request)
{
    Hero* hero = find(request, request.data[1]);
    const Hero* twin = find(request, request.data[2]);
    const bool areTwins = hero && twin && hero != twin && hero->kind == twin->kind && hero->grade == twin->grade;
    if (!areTwins || hero->grade >= lastGradeOf(*hero, request.tables))
        return refused();
    dismiss(request, request.data[2]);
    ++hero->grade;
    hero->points = 0;
    countDeed(request.player, request.tables, {eMissionKind::HERO_EVOLUTION, hero->grade});
    return {};
}

// Three of a grade become one of the next.
Reply mix(const Request& request)
{
    constexpr int mixed = 3, commonest = 1, rarest = 3;

    const Hero* first = find(request, request.data[1]);
    const int grade = first ? first->grade : 0;
    const int price = tableRows(request.tables, "gamedata.json", "syntehsis_standard_gold");
    if (!first || !pay(request.player, e_RewardType::Gold, grade * mixed * price))
        return refused();
    for (size_t i = 1; i <= mixed; ++i)
    {
        const Hero* each = find(request, request.data[i]);
        if (!each || each->grade != grade)
            return refused();
        dismiss(request, request.data[i]);
    }
    const int kind = anyOf(heroesForHire(request.tables, commonest, rarest));
    const int next = std::min(grade + 1, heroRow(request.tables, kind).value("gradeMax", 1));
    countDeed(request.player, request.tables, {eMissionKind::HERO_SYNTHESIS, next});
    return {.data = {heroesOf(request).add(kind, next), kind, next, skillsOf(request, kind)}};
}

// More room each time, for more cash. The first for power items is free.
Reply expand(const Request& request)
{
    constexpr int forHeroes = 1, forPowerItems = 3;

    const auto constant = [&](const char* name) -> int { return tableRows(request.tables, "gamedata.json", name); };
    Heroes& heroes = heroesOf(request);
    const int64_t use = request.data[1].AsInt();
    int& slots = use == forHeroes ? heroes.slots : use == forPowerItems ? heroes.powerItemSlots : heroes.weaponSlots;
    const int step = constant("slot_expansion_qty"), timesBought = (slots - Heroes::slotsAtFirst) / step;
    const int price = use == forPowerItems ? timesBought * constant("cash_init_cost")
                                           : constant("cash_init_cost") + timesBought * constant("cash_cost");
    if (!pay(request.player, e_RewardType::Cash, price))
        return refused();
    slots += step;
    return {};
}

// The book

Reply book(const Request& request)
{
    const Heroes& heroes = request.host().part<Heroes>();
    return {.data = {heroes.met, heroes.rewarded}};
}

Reply rewardPage(const Request& request)
{
    Heroes& heroes = heroesOf(request);
    const int number = Number(request.data[1]);
    const Json& page = tableRow(tableRows(request.tables, "collection.json"), "index", number);
    const Json kinds = page.value("collection_character", Json::array());
    const bool isFull =
        std::ranges::all_of(kinds, [&](const Json& kind) { return kind == 0 || heroes.met.contains(kind.get<int>()); });
    if (page.empty() || !isFull || !heroes.rewarded.insert(number).second)
        return refused();
    const Json& rewards = page.at("reward_info");
    for (const Json& reward : rewards)
        credit(request.player, reward);
    return {.data = {number, rewards}};
}

} // namespace

const Modes heroModes{
    {"myhero", list},       {"buyhero", giveHero},    {"heronewmark", seeHeroes},           {"herolock", lock},
    {"sellhero", fire},     {"heropointup", train},   {"herogradeup", raiseHero},           {"heromixup", mix},
    {"expandslot", expand}, {"herocollection", book}, {"herocollectionreward", rewardPage}, {"expandstrstone", expand},
};

} // namespace quillhaven
