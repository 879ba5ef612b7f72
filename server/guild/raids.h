// The raid of the player's guild: eight monsters that fall and rise again while it runs, and what that brings. The
// table "server/raid" says how strong they are, what they leave behind, and what a place at the end is worth.
//
//     Raid& raid = enterRaid(request);
//     raid.scores[request.player.guid].points;
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "server/guild/hall.h"

namespace quillhaven
{

struct RaidStage
{
    int number = 0;
    int hp = 0; // 0: it has fallen, and rises again when the stage opens
    std::string opens;
    std::map<int64_t, int64_t> attacks; // since then: by whom, and how much
    std::vector<int64_t> heroes;        // the player's, who fight there until `end`
    std::string end;
    bool isOwed = false; // the player has helped to bring it down, and still gets what it had
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(RaidStage, number, hp, opens, attacks, heroes, end, isOwed)

    bool isOpenAt(Instant time) const { return hp > 0 && readInstant(opens) <= time; }
};

struct RaidScore // of a member, since the raid began
{
    int points = 0, heroes = 0, attacks = 0;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(RaidScore, points, heroes, attacks)
};

// What a raid that is over has brought: keys for some of the twelve boxes.
struct RaidResult
{
    int period = -1, league = 1, place = 0, keys = 0;
    std::set<int> opened; // boxes, from 1
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(RaidResult, period, league, place, keys, opened)

    int keysLeft() const { return keys - int(opened.size()); }
};

struct PastRaid // for the hall of fame
{
    int period = 0, points = 0;
    std::string start;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(PastRaid, period, points, start)
};

struct Raid
{
    static constexpr auto part = "raid";
    std::string guild;

    int period = -1, league = 1, points = 0;
    int64_t earlier = 0; // points of the raids before
    std::vector<RaidStage> stages;
    std::map<int64_t, RaidScore> scores; // of all who have taken part, the player too
    std::set<int> stepsTaken;            // for taking part, by the attacks that they ask for
    RaidResult result;                   // of the last one
    std::vector<PastRaid> past;          // the last one last
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Raid, guild, period, league, points, earlier, stages, scores,
                                                stepsTaken, result, past)
};

Raid& enterRaid(const Request&); // as it stands now; without stages where the player is in no guild

inline constexpr int usualRaidPoints = 1400; // what a dozen members gather by themselves
std::vector<Rival> raidRivals(Account& player, const Folder& tables, const GuildPeriod&); // by points, the best first

const Json& raidStageRow(const Folder& tables, int stage);
int fullHp(const Json& stageRow, int league);

struct RaidAttack
{
    int64_t who = 0;
    int power = 0, grade = 0, heroes = 0;
};
void attackStage(Account& player, const Folder& tables, RaidStage&, const RaidAttack&, Instant);

// Heroes rest after a raid, whatever becomes of the guild.
struct RaidHero
{
    int stage = 0;
    std::string end, restsUntil;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(RaidHero, stage, end, restsUntil)
};

struct RaidHeroes
{
    static constexpr auto part = "raidHeroes";
    std::map<int64_t, RaidHero> byNumber;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(RaidHeroes, byNumber)
};

void sendBoxes(Account& player, const Folder& tables); // of the last raid that are still closed: by post

void restHeroes(Account& player, const RaidStage&, Instant from); // the player's, who fight there
void bringHome(Account& player, RaidStage&, Instant);             // before their time is over, if it isn't

} // namespace quillhaven
