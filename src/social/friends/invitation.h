// What players tell others of the game, and what they get for friends who enter their code.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/session.h"
#include "engine/sequence.h"
#include "user/records/small_records.h"

namespace quillhaven
{

struct InviteInfo
{
    s_InviteData InviteData;

    // The server is asked for them once the town runs.
    enum InviteState
    {
        Idle,
        ToAsk,
        Asked,
        Answered,
    };
    int curInviteState = Idle;
    bool isUpdate_InviteInfo = false, isLoad_InviteInfo = false;
    Running Co_InviteInfoCheck;
};

std::string StoreLink(); // where the game can be had, by the store that this one is from
std::optional<int64_t> OwnerOfInviteCode(std::string_view code); // none: it isn't one

} // namespace quillhaven
