// Letters, which keep their goods until the player takes them:
//
//     sendMail(player, {.title = 61250, .text = 61251, .goods = {{e_RewardType::Cash, 0, 20}}});
#pragma once

#include "server/account.h"

namespace quillhaven
{

struct Letter
{
    int title = 0, text = 0;    // by number, so that everybody reads them in their own language
    Json goods = Json::array(); // [[kind, value, amount], …]
    int64_t from = 0;           // a player; 0: the town hall
    bool isRead = false;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Letter, title, text, goods, from, isRead)
};

struct Mailbox
{
    static constexpr auto part = "mailbox";
    std::map<int, Letter> letters; // by their own numbers, of which none comes twice
    int next = 1;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Mailbox, letters, next)

    int unread() const;
};

void sendMail(Account&, Letter);
bool takeMail(Account&, int number); // with its goods; false: it is gone

// [["EN", [title, "", text]], …]
Json wordsOf(const Letter&, const Folder& tables);

} // namespace quillhaven
