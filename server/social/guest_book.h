// The guest book of each town. Visitors write, others answer them, and neighbours look in by themselves.
#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/json.h"
#include "server/account.h"

namespace quillhaven
{

struct Note
{
    static constexpr int thanks = -1;

    int64_t writer = 0;
    std::string text; // empty: one of a neighbour's own lines, which everybody reads in their language
    int line = 0;     // of their talk, or `thanks`
    std::string time; // "yyMMddHHmmss". Nobody knows of it before then
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Note, writer, text, line, time)
};

struct GuestBook
{
    static constexpr auto part = "guestBook";

    struct Page
    {
        Note note;
        std::map<int, Note> answers;
        NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Page, note, answers)
    };

    // What somebody answered to the player, here or in another town.
    struct Letter
    {
        int64_t book = 0; // its owner
        Note note;
        NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Letter, book, note)
    };

    std::string intro;
    std::map<int, Page> pages;     // by number, as are the answers; none comes twice
    std::map<int, Letter> letters; // that the player hasn't put away
    int next = 1;
    int lookIns = 0;          // of neighbours
    std::string seen;         // when the owner read it last
    std::set<int64_t> banned; // may not write here any more
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(GuestBook, intro, pages, letters, next, lookIns, seen, banned)
};

// As it is now.
GuestBook& guestBookOf(Account& owner, const Folder& tables);

void forgetWriter(GuestBook&, int64_t writer); // who has left for good

struct GuestBookNews
{
    int notes = 0, answers = 0;
};
GuestBookNews newsOf(Account& player, const Folder& tables);

} // namespace quillhaven
