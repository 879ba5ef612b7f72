// What the game is told of its player at sign-in: by position, or with a name where no other server tells it. A feature
// lists what it tells:
//
//     Json starterPackages(Account& player, const Folder& tables)
//     {
//         return player.part<Packages>().starters;
//     }
//
//     const ToldAtSignIn packagesTold{{39, starterPackages}};
#pragma once

#include <string>
#include <variant>

#include "engine/listed.h"
#include "server/account.h"

namespace quillhaven
{

struct SignInValue
{
    std::variant<int, std::string> place;
    Json (*tell)(Account&, const Folder& tables);
};

using ToldAtSignIn = Listed<SignInValue>;

} // namespace quillhaven
