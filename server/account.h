// What the server knows of one player.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <string_view>

#include "core/game.h"
#include "server/town.h"

namespace quillhaven
{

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
    std::array<int, 4> agreements{}; // to the game's terms, to the use of data, to messages, to messages at night

    int64_t level = 1, exp = 0;
    int64_t gold = 1000, cash = 100, socialPoint = 0;
    std::map<int, int64_t> materials;
    std::set<int> clearAreas{1, 2};          // of the town, without fog
    Town town;                               // see townOf
    std::array<int, 4> tutorial{2, 0, 0, 0}; // run state, step, sub-step, conversation

    std::string created, lastAccess; // "yyyyMMddHHmmss"
    int signIns = 0;
    int checkNumber = 0; // of the next request for a reward

    // Calls visit(name, field) for all that is stored.
    template <class AnyAccount, class Visit>
    static void forEachField(AnyAccount& account, const Visit& visit)
    {
        visit("guid", account.guid);
        visit("socialId", account.socialId);
        visit("sessionKey", account.sessionKey);
        visit("platforms", account.platforms);
        visit("isWithdrawn", account.isWithdrawn);
        visit("nickname", account.nickname);
        visit("hasChosenNickname", account.hasChosenNickname);
        visit("profilePicture", account.profilePicture);
        visit("hasChosenPicture", account.hasChosenPicture);
        visit("country", account.country);
        visit("language", account.language);
        visit("agreements", account.agreements);
        visit("level", account.level);
        visit("exp", account.exp);
        visit("gold", account.gold);
        visit("cash", account.cash);
        visit("socialPoint", account.socialPoint);
        visit("materials", account.materials);
        visit("clearAreas", account.clearAreas);
        visit("town", account.town);
        visit("tutorial", account.tutorial);
        visit("created", account.created);
        visit("lastAccess", account.lastAccess);
        visit("signIns", account.signIns);
        visit("checkNumber", account.checkNumber);
    }
};

// The text that the game puts before its check number.
inline constexpr std::string_view checkText = "check";

// Whether a request for a reward carries the number that is due. Those that were lost on their way leave a gap.
bool takeCheckValue(Account&, std::string_view value);

} // namespace quillhaven
