// Small gifts that friends send one another, a few each day. Neighbours return them another day.
#pragma once

#include <algorithm>

#include "server/account.h"

namespace quillhaven
{

struct Gifts
{
    static constexpr auto part = "gifts";

    std::string day;                     // when it ends
    std::set<int64_t> sent;              // on that day, to these
    std::vector<int64_t> waiting;        // from these, in the player's town
    std::map<int64_t, std::string> owed; // neighbours who got one, and the day
    std::string received;                // the day until which neighbours have sent theirs

    int left();                     // to send today
    bool mayGet(int64_t friendOne); // none today yet

    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Gifts, day, sent, waiting, owed, received)
};

// Of what friends have left in the player's town, some of it alike. False: there is none of it.
template <class Left>
bool takeOne(std::vector<Left>& all, const Left& taken)
{
    const auto found = std::ranges::find(all, taken);
    return found != all.end() && (all.erase(found), true);
}

} // namespace quillhaven
