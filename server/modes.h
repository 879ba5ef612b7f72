// What the server answers to each mode, the name that says what a request asks for. Each feature lists its modes in a
// file of its own, and nothing else has to know of them.
//
//     Reply rewardCoupon(const Request& request)
//     {
//         request.player.cash += 5;
//         return {.data = {5}};
//     }
//
//     const Modes couponModes{
//         {"couponreward", rewardCoupon},
//         {"couponlist", "[[], 0]"}, // always the same
//     };
#pragma once

#include <string_view>
#include <variant>

#include "engine/answer.h"
#include "engine/json.h"
#include "engine/listed.h"
#include "engine/time_values.h"
#include "server/accounts.h"

namespace quillhaven
{

struct Request
{
    const Answer& data; // what the game tells, by position; nothing in it can be missing
    Account& player;    // who asks. What changes in accounts is stored before the answer leaves, or undone when the
                        // mode refuses or fails
    Accounts& accounts;
    const Folder& tables; // of the game
    const Answer& ping;   // what the game wants to hear again; a few modes mean something by it

    Account& host() const; // whose town is asked for: the first number names a friend, or the player
};

struct Reply
{
    enum Code
    {
        Good = 0,
        SessionRefused = 6, // somebody else has signed in since
        NicknameTaken = 11,
        NoAccount = 12,
        Refused = 403,
        Ended = 410, // what was offered is over: the game says so and goes on
        Failed = 500,
    };

    Json data = Json::array();           // the game reads it by position
    int64_t retcd = Good;                // the game shows any code that it does not expect
    Json members = Json::object();       // what no other server tells has a name, and the game can do without it
    const char* file = __builtin_FILE(); // where it was decided
    int line = __builtin_LINE();
};

// A game that offers no such thing asked for it: it begins anew. The log tells which line of the server refused.
inline Reply refused(const char* file = __builtin_FILE(), int line = __builtin_LINE())
{
    return {.retcd = Reply::Refused, .file = file, .line = line};
}
inline const Reply ended{.retcd = Reply::Ended};

struct Mode
{
    enum Asker
    {
        Player,
        Anybody,   // comes before there is a session; who has one is known all the same
        Developer, // a player, where the server is for developers
    };

    std::string_view name;
    std::variant<std::string_view, Reply (*)(const Request&)> reply; // a text is the data itself
    Asker asker = Player;
};

using Modes = Listed<Mode>; // the server answers whatever a feature lists in one

inline constexpr std::string_view wholeTimeForm = "yyyyMMddHHmmss";

// Two clocks never agree, and a request takes its time. So what begins or comes back at a moment may be asked for a
// little earlier, and what is offered until a moment is still given a little later. Who comes later than that is told
// `ended`, never `refused`. Times may be texts as they are stored; an empty one has come, and never ends anything.
inline constexpr auto tolerance = 5s;
bool isDue(Instant);
bool isDue(std::string_view time);
bool hasEnded(Instant);
bool hasEnded(std::string_view time);

inline constexpr int goldLine = 9999; // stands for gold among materials

// When the day's limits end.
std::string nextMidnight(std::string_view form = serverTimeForm);

// The whole answer to a whole request.
Json answer(const Answer& request, Accounts&, const Folder& tables);

} // namespace quillhaven
