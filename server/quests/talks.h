// What people have given the player: each line of a conversation gives once, however often it is heard.
#pragma once

#include <map>
#include <set>

#include "core/game.h"
#include "engine/files.h"
#include "engine/json.h"

namespace quillhaven
{

struct Talks
{
    static constexpr auto part = "talks";
    std::set<int64_t> paid;             // lines
    std::map<int64_t, int64_t> offered; // rewards of which the player takes one: their type, by row
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Talks, paid, offered)
};

// As the conversations' tables have it; empty when nobody says it.
const Json& talkLine(int64_t number, const Folder& tables);

// Whether some conversation ends with this row of event_step_reward.json.
bool isOfferedInTalk(int64_t reward, const Folder& tables);

enum TalkColumn
{
    TalkGift = 20,   // [kind, value, amount] begin there
    TalkAction = 23, // [trigger, kind, value]: what its end brings
    NextInTalk = 26,
};

} // namespace quillhaven
