// The modes by which the server is asked, and what is done with its answers. Each folder lists the modes of its
// features beside their requests; server_modes.cpp joins the lists.
//
//     void DBSend_StoreCoupon(std::string_view code)
//     {
//         Send(e_ServerPHPType::User, "couponreward", {UserGuid(), code});
//     }
//
//     void DBCallBack_StoreCoupon(const Answer& answer) // comes only when all went well
//     {
//         ShowCouponResult(answer["data"][0].AsInt());
//     }
//
//     const std::vector<ServerMode> couponModes = {{"couponreward", DBCallBack_StoreCoupon}};
#pragma once

#include <string_view>
#include <vector>

#include "core/game.h"
#include "engine/answer.h"

namespace quillhaven
{

struct ServerMode
{
    enum Judge
    {
        Frame,  // a return code other than 0 ends the game's session and never reaches the method
        Method, // the method gets every answer
    };

    std::string_view name;
    void (*answered)(const Answer&) = nullptr; // none: what the request changed stands already
    Judge judge = Frame;
    std::vector<int64_t> accepted = {}; // with `Method`: any other return code restarts the game
};

const ServerMode* FindServerMode(std::string_view name); // null: the game knows no such mode

} // namespace quillhaven
