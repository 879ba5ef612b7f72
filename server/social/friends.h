// Who is whose friend. Neighbours add players by themselves, each in their own time.
#pragma once

#include "server/modes.h"

namespace quillhaven
{

struct Friends
{
    static constexpr auto part = "friends";

    std::set<int64_t> added;      // by the player
    std::set<int64_t> followers;  // other players who have added this one
    std::set<int64_t> viaNetwork; // of those added: friends on a social network
    int visits = 0;               // of others to the town
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Friends, added, followers, viaNetwork, visits)
};

const std::set<int64_t>& friendsOf(Account& player); // whom the player has added
void forgetPerson(Friends&, int64_t gone);           // who has left for good
void enterTown(const Request&, Account& host);       // where the player is from now on

// As the player who asks sees it: neighbours are in the player's guild, or in one that stands without them.
struct GuildOnCard
{
    int number = 0, mark = 0; // 0: in none
    std::string name;
};
GuildOnCard guildOf(const Request&, Account& who);

// As lists of people begin: [id, level, nickname, picture, photo]
Json personRow(const Request&, Account& who);

} // namespace quillhaven
