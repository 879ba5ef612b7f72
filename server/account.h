// What the server knows of one player: what most features need, and a part for each feature, which declares it beside
// its answers. Nothing else has to know of it:
//
//     struct Bingo
//     {
//         static constexpr auto part = "bingo"; // its name in the account's file
//         int day = 0;
//         std::set<int> marks;
//         NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Bingo, day, marks)
//     };
//
//     request.player.part<Bingo>().marks.insert(7);
#pragma once

#include <any>
#include <array>
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <string_view>

#include "core/game.h"
#include "engine/json.h"
#include "server/town/town.h"

namespace quillhaven
{

struct AccountPart
{
    std::string text; // as it is stored
    std::any value;   // while a request works with it
    Json (*write)(const std::any&) = nullptr;

    Json stored() const; // or every source of the server would compile the whole parser
};

struct Account
{
    int64_t guid = 0;                             // by which players know each other
    std::string socialId;                         // by which a device knows its account; nobody can guess it
    std::string sessionKey;                       // of the device that signed in last
    std::map<std::string, std::string> platforms; // the player's ids, by the platform's number
    bool isWithdrawn = false;

    std::string nickname;
    bool hasChosenNickname = false;
    int profilePicture = 1;
    bool hasChosenPicture = false;
    std::string country, language;

    int64_t level = 1, exp = 0;
    int64_t gold = 1000, cash = 100, socialPoint = 0, costumeMileage = 0;
    std::map<int, int64_t> materials;
    std::set<int> clearAreas{1, 2}; // of the town, without fog
    Town town;                      // see townOf
    std::array<int, 4> tutorial{};  // run state, step, sub-step, conversation

    std::string created, lastAccess; // "yyyyMMddHHmmss"
    int signIns = 0;
    int checkNumber = 0; // of the next request for a reward

    std::map<std::string, AccountPart> parts;

    // As the player left it, or new. Good until the request is answered.
    template <class Part>
    Part& part()
    {
        AccountPart& kept = parts[Part::part];
        if (!kept.value.has_value())
        {
            kept.value = kept.text.empty() ? Part() : kept.stored().get<Part>();
            kept.write = [](const std::any& value) { return Json(std::any_cast<const Part&>(value)); };
        }
        return std::any_cast<Part&>(kept.value);
    }

    // Calls visit(name, member) for all that is stored besides the parts.
    template <class Visit>
    static void forEachField(const Visit& visit)
    {
        visit("guid", &Account::guid);
        visit("socialId", &Account::socialId);
        visit("sessionKey", &Account::sessionKey);
        visit("platforms", &Account::platforms);
        visit("isWithdrawn", &Account::isWithdrawn);
        visit("nickname", &Account::nickname);
        visit("hasChosenNickname", &Account::hasChosenNickname);
        visit("profilePicture", &Account::profilePicture);
        visit("hasChosenPicture", &Account::hasChosenPicture);
        visit("country", &Account::country);
        visit("language", &Account::language);
        visit("level", &Account::level);
        visit("exp", &Account::exp);
        visit("gold", &Account::gold);
        visit("cash", &Account::cash);
        visit("socialPoint", &Account::socialPoint);
        visit("costumeMileage", &Account::costumeMileage);
        visit("materials", &Account::materials);
        visit("clearAreas", &Account::clearAreas);
        visit("town", &Account::town);
        visit("tutorial", &Account::tutorial);
        visit("created", &Account::created);
        visit("lastAccess", &Account::lastAccess);
        visit("signIns", &Account::signIns);
        visit("checkNumber", &Account::checkNumber);
    }
};

// The text that the game puts before its check number.
inline constexpr std::string_view checkText = "check";

// Whether a request for a reward carries the number that is due. Those that were lost on their way leave a gap.
bool takeCheckValue(Account&, std::string_view value);

// The game has used a number up for what needs none. Requests overtake one another, so those before it may still come.
void hearCheckValue(Account&, std::string_view value);

} // namespace quillhaven
