// The modes by which the server is asked, and what is done with its answers. Each feature lists its own beside their
// requests, and nothing else has to know of them.
//
//     void DBSend_StoreCoupon(std::string_view code)
//     {
//         Send("couponreward", {code}); // behind the player's id
//     }
//
//     void DBCallBack_StoreCoupon(const Answer& answer) // comes only when all went well
//     {
//         ShowCouponResult(answer["data"][0].AsInt());
//     }
//
//     const ServerModes couponModes{{"couponreward", Script::User, DBCallBack_StoreCoupon}};
#pragma once

#include <string_view>
#include <vector>

#include "core/game.h"
#include "engine/answer.h"
#include "engine/listed.h"
#include "net/server_scripts.h"

namespace quillhaven
{

enum FirstId
{
    PlayerId,
    HostId, // the player's or a friend's, whose town is shown
    NoId,
};

// Where "ping" names who waits for the answer, behind the request's own number, and their method that shows it. See
// db_callback_manager.h. The answer's "pong" begins with that number, too: what was sent as `.ping` stands there from 1
// on, and from the target's place on one further.
struct ReturnTarget
{
    size_t place = 0; // 0: the server isn't told
    std::string_view method = "";
};

struct ServerModeRules
{
    // The method gets every answer. Otherwise a return code other than 0 ends the game's session and never reaches it.
    bool judgesItself = false;
    std::vector<int64_t> accepted = {}; // then: any other return code restarts the game
    int textIfEnded = 0;                // what the player hears then, instead of "That has just ended."

    FirstId beginsWith = PlayerId; // what the server is told
    bool beforeSession = false;    // neither an id nor the session's key goes along
    bool isOurs = false;           // other servers don't know it and aren't asked: an empty answer is here at once
    ReturnTarget target = {};
};

struct ServerMode
{
    std::string_view name;
    Script script;
    void (*answered)(const Answer&) = nullptr; // none: what the request changed stands already
    ServerModeRules rules = {};
};

using ServerModes = Listed<ServerMode>;

} // namespace quillhaven
