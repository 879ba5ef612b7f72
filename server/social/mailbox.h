// Letters, which keep their goods until the player takes them:
//
//     sendMail(player, {.title = 61250, .text = 61251, .goods = {{e_RewardType::Cash, 0, 20}}});
#pragma once

#include "engine/listed.h"
#include "server/account.h"
#include "social/mail/mail_records.h"

namespace quillhaven
{

struct Letter
{
    static constexpr int postwoman = 1104;

    int title = 0, text = 0;    // by number, so that everybody reads them in their own language
    Json goods = Json::array(); // [[kind, value, amount], …]
    int64_t from = 0;           // a player; 0: the town hall
    bool isRead = false;
    ePostKind kind = ePostKind::NORMAL;
    int subtitle = 77000;
    int bringer = postwoman; // a character, where no player has sent it
    std::string until;       // "yyMMddHHmmss"; empty: a month from when it is sent
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Letter, title, text, goods, from, isRead, kind, subtitle, bringer,
                                                until)
};

struct Mailbox
{
    static constexpr auto part = "mailbox";
    std::map<int, Letter> letters; // by their own numbers, of which none comes twice
    int next = 1;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Mailbox, letters, next)

    int unread() const; // without those that pay for a video
};

void sendMail(Account&, Letter);
void sendUntaken(Account&, Letter);  // unless it would be empty
bool takeMail(Account&, int number); // with its goods; false: it is gone

// What was won and stands there with "Collect" comes by post when its time is over. Who keeps such things lists what
// closes their books, and may call it whenever they are opened; the mailbox does so before it tells of its letters.
//
//     void closeDay(Account& player, const Folder& tables)
//     {
//         auto& day = player.part<Day>();
//         if (hasEnded(day.end))
//             sendUntaken(player, {.title = 61260, .text = 61261, .goods = std::exchange(day, {}).wonGoods(tables)});
//     }
//     const BooksToClose dayBooks{{closeDay}};
struct Books
{
    void (*close)(Account&, const Folder& tables);
};
using BooksToClose = Listed<Books>;

// [["EN", [text, …]], …]
Json inEachLanguage(const std::vector<int>& texts, const Folder& tables);

} // namespace quillhaven
