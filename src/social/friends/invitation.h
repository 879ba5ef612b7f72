// What players tell others of the game, and what they get for friends who enter their code.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/session.h"
#include "data/reward_item.h"
#include "engine/sequence.h"

namespace quillhaven
{

struct s_InviteData
{
    std::string use_code_limite_date; // "yyyyMMddHHmmss": until then the player may enter a friend's code
    int invite_count = 0;             // friends who entered the player's
    int invite_reward_step = 0;       // rewards taken for them
    std::vector<s_RewardItemData> reward_list;
    int use_invite_code = 0; // has entered one
    bool use_invite_code_flag = false;
};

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
