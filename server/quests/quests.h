// The quests that a player was offered, and how far they have come.
#pragma once

#include "server/account.h"

namespace quillhaven
{

struct Quests
{
    static constexpr auto part = "quests";

    enum State
    {
        Begun,
        Offered,
        UnderWay,
        Done,
    };
    struct Progress
    {
        int state = Offered;
        int64_t amount = 0, booked = 0; // as the game tells it, and as the server has counted, see deeds.h
        NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Progress, state, amount, booked)
    };

    bool hasBegun = false; // the first ones were offered
    std::map<int, Progress> known;
    std::set<int> rewarded; // they never come again

    void offer(int quest)
    {
        if (!rewarded.contains(quest))
            known.try_emplace(quest);
    }

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Quests, hasBegun, known, rewarded)
};

} // namespace quillhaven
