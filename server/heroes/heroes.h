// Who serves a player, whom they have met, and what is known of heroes at all.
#pragma once

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "core/game.h"
#include "engine/files.h"
#include "engine/json.h"

namespace quillhaven
{

struct Request;

struct Hero
{
    int kind = 0, grade = 1;
    int points = 0; // of power; 0: those with which its grade begins
    bool isSeen = false, isLocked = false;
    std::array<int, 3> weapons{}; // that it carries; 0: none
    std::string restsUntil;       // "yyMMddHHmmss", after an expedition
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Hero, kind, grade, points, isSeen, isLocked, weapons, restsUntil)
};

struct Heroes
{
    static constexpr auto part = "heroes";
    static constexpr int slotsAtFirst = 10; // of each kind; the others are bought

    std::map<int64_t, Hero> owned; // by their own numbers, which nobody gets a second time
    int64_t next = 1;
    std::set<int> met;                      // kinds, for the book
    std::set<int> rewarded;                 // its pages
    std::vector<int> weapons;               // that nobody carries
    std::map<int, int> powerItems;          // how many of each
    std::vector<std::map<int, int>> offers; // the player takes one of each: grades by kinds
    int slots = slotsAtFirst, weaponSlots = slotsAtFirst, powerItemSlots = slotsAtFirst;

    Hero* find(int64_t number);
    int64_t add(int kind, int grade, bool isSeen = false);
    void offer(const Json& rewards); // the heroes among these, whom the game then asks for: [[kind, value, amount], …]
    bool takeOffer(int kind, int grade);
    int room() const { return slots + 10; } // ten come with the inn
    bool hasRoomFor(int newcomers) const { return int(owned.size()) + newcomers <= room(); }
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Heroes, owned, next, met, rewarded, weapons, powerItems, offers, slots,
                                                weaponSlots, powerItemSlots)
};

Heroes& heroesOf(const Request&);         // of who asks
bool takeWeapon(Heroes&, int64_t weapon); // false: nobody has laid one down

// What the game's table says of a kind.
const Json& heroRow(const Folder& tables, int kind);
int pointsOf(const Hero&, const Folder& tables);
int lastGradeOf(const Hero&, const Folder& tables);

// False: the hero has all the points of its grade, and only a twin can bring more, or its last grade already.
bool learn(Hero&, int points, const Folder& tables);      // from others; what the grade doesn't hold goes to the next
bool strengthen(Hero&, int points, const Folder& tables); // as much as the grade holds

// Those who look for work, of these rarities.
std::vector<int> heroesForHire(const Folder& tables, int commonest, int rarest);

int anyOf(const std::vector<int>&);

} // namespace quillhaven
