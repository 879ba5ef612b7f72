/*
 * Keeps the guest book of each town: pages, answers below them, and letters that tell people of
 * answers. Most handlers get the book through guestBookOf, which first drops what is older than
 * thirty days and then writes the visits that neighbours have made since the last look, so no
 * timer is needed. Pages, answers and letters of one book draw their numbers from the same
 * counter, `next`. Notes may carry a time that is still to come; the readers of answers and
 * letters hide them until then.
 */
#include "server/social/guest_book.h"

#include <algorithm>
#include <vector>

#include "server/modes.h"
#include "server/neighbours.h"
#include "server/social/profiles.h"
#include "server/social/written.h"

namespace quillhaven
{

namespace
{

constexpr int daysKept = 30, inPage = 10;
constexpr size_t longest = 400; // bytes
constexpr Duration kept = 24h * daysKept, betweenLookIns = 14h;

bool isWritten(const Note& note, const std::string& now)
{
    return note.time <= now; // in this form, later texts are greater
}

// Each neighbour comes once before anybody comes again.
Note lookIn(const Account& owner, int turn, const std::vector<Neighbour>& all)
{
    // Steps of 7 reach every neighbour in one round as long as their number is not a multiple of
    // 7. With 10 neighbours and an owner id of 3, turns 0, 1 and 2 bring those at index 3, 0 and
    // 7. The line of talk moves on by one after each full round.
    constexpr int step = 7;
    const int count = int(all.size());
    const Neighbour& visitor = all[size_t((owner.guid + int64_t(turn) * step) % count)];
    return {.writer = visitor.guid, .line = turn / count % int(visitor.talk.size())};
}

// Two have been there before the player looks for the first time.
void letNeighboursIn(Account& owner, GuestBook& book, const std::vector<Neighbour>& all)
{
    if (all.empty())
        return;
    const Instant now = utcNow(), founded = std::min(readInstant(owner.created, wholeTimeForm), now);
    // Turn 1 falls on the founding and turn 0 before it; the latter is moved up to the founding
    // below, which gives the two early visits.
    const auto timeOf = [&](int turn) { return founded + Duration((turn - 1) * betweenLookIns.ticks); };
    // The first turn that is still within the thirty days, so a long absence writes no pages that
    // are due to be dropped. For a town 40 days old, 240 hours have lapsed: 240 / 14 = 17, plus 2
    // is 19, and turn 19 falls 252 hours after the founding.
    const int lapsed = int((now - kept - founded).ticks / betweenLookIns.ticks) + 2;
    // `turn` refers to book.lookIns itself, so the loop's progress is stored and no visit is
    // written twice.
    for (int& turn = book.lookIns = std::max(book.lookIns, lapsed); timeOf(turn) <= now; ++turn)
    {
        Note note = lookIn(owner, turn, all);
        note.time = toText(std::max(timeOf(turn), founded));
        // A banned neighbour's turn is used up all the same, so lifting the ban does not bring
        // back missed visits.
        if (note.writer != owner.guid && !book.banned.contains(note.writer))
            book.pages[book.next++] = {.note = std::move(note)};
    }
}

// A neighbour who was spoken to has a word of thanks, a little later.
void letNeighbourAnswer(const Request& request, Account& owner, int page)
{
    GuestBook& book = owner.part<GuestBook>();
    GuestBook::Page& asked = book.pages.at(page);
    // On a page the player wrote, the owner is spoken to; on anybody else's page, its writer is.
    const int64_t writer = asked.note.writer, addressed = writer == request.player.guid ? owner.guid : writer;
    const auto hasAnswered = [&](const auto& answer) { return answer.second.writer == addressed; };
    if (!findNeighbour(addressed, request.tables) || std::ranges::any_of(asked.answers, hasAnswered))
        return;
    // The remainder is at most 54, so the answer comes within 59 minutes. It is stored at once
    // with that later time, and isWritten holds it back until then.
    const auto pause = std::chrono::minutes(5 + chanceOf(addressed, utcNow()) % 55);
    const Note answer{.writer = addressed, .line = Note::thanks, .time = toText(utcNow() + pause)};
    asked.answers[book.next++] = answer;
    GuestBook& own = request.player.part<GuestBook>();
    own.letters[own.next++] = {owner.guid, answer};
}

// --- As the game reads it

std::string textFor(const Account& reader, const Note& note, const Folder& tables)
{
    // Neighbours' notes hold only the number of a line, so each reader gets it in their own
    // language.
    const Neighbour* writer = note.text.empty() ? findNeighbour(note.writer, tables) : nullptr;
    if (!writer)
        return note.text;
    return (note.line == Note::thanks ? writer->thanks : writer->talk.at(size_t(note.line))).in(reader.language);
}

std::string nameIn(const Request& request, int64_t who)
{
    const Account* account = request.accounts.byGuid(who);
    return account ? nameFor(request.player, *account, request.tables) : "";
}

// If the writer's account is gone, the note is still shown, with an empty name, photo "0" and
// level 1. tellLetters picks fields from this row by index.
Json rowOf(const Request& request, int number, const Note& note, int answers)
{
    Account* writer = request.accounts.byGuid(note.writer);
    return {number,
            0,
            note.writer,
            nameIn(request, note.writer),
            writer ? photoNameOf(*writer) : "0",
            textFor(request.player, note, request.tables),
            note.time,
            answers,
            writer ? writer->level : 1};
}

int countWritten(const std::map<int, Note>& answers, const std::string& now)
{
    return int(std::ranges::count_if(answers, [&](const auto& answer) { return isWritten(answer.second, now); }));
}

// --- What it is asked

Account& ownerOf(const Request& request)
{
    return request.host();
}

Reply tellPage(const Request& request)
{
    Account& owner = ownerOf(request);
    GuestBook& book = guestBookOf(owner, request.tables);
    const Neighbour* neighbour = findNeighbour(owner.guid, request.tables);
    const std::string now = toText(utcNow());
    // Only the owner's own look moves `seen`, from which newsOf counts new pages.
    if (&owner == &request.player)
        book.seen = now;

    // Pages are asked for from 1: page 3 starts at place 20, and 0 or less gives the first page.
    const int64_t first = std::max<int64_t>(request.data[1].AsInt() - 1, 0) * inPage;
    Json rows = Json::array();
    int64_t place = 0;
    // Numbers only grow, so going backwards puts the latest pages first.
    for (auto page = book.pages.rbegin(); page != book.pages.rend(); ++page, ++place)
        if (first <= place && place < first + inPage)
            rows.push_back(rowOf(request, page->first, page->second.note, countWritten(page->second.answers, now)));
    return {.data = {book.pages.size(), daysKept,
                     neighbour ? neighbour->greeting.in(request.player.language) : book.intro, std::move(rows)},
            .members = {{"isWithdrawn", int(owner.isWithdrawn)}}};
}

Reply tellAnswers(const Request& request)
{
    const GuestBook& book = guestBookOf(ownerOf(request), request.tables);
    const auto page = book.pages.find(Number(request.data[1]));
    const std::string now = toText(utcNow());
    Json rows = Json::array();
    if (page != book.pages.end())
        for (const auto& [key, answer] : page->second.answers)
            if (isWritten(answer, now))
                rows.push_back(rowOf(request, key, answer, 0));
    return {.data = Json::array({std::move(rows)})};
}

Reply write(const Request& request)
{
    constexpr int64_t isBanned = 1207;
    Account &owner = ownerOf(request), &writer = request.player;
    GuestBook& book = guestBookOf(owner, request.tables);
    const Note note{.writer = writer.guid, .text = readable(request.data[4].AsText()), .time = toText(utcNow())};
    if (note.text.empty() || note.text.size() > longest)
        return refused();
    if (owner.isWithdrawn)
        return ended;
    if (book.banned.contains(writer.guid))
        return {.retcd = isBanned};
    const int answered = Number(request.data[2]), added = book.next++;
    if (answered == 0)
    {
        book.pages[added] = {.note = note};
        letNeighbourAnswer(request, owner, added);
        return {};
    }
    const auto page = book.pages.find(answered);
    if (page == book.pages.end())
        return ended; // torn out meanwhile
    page->second.answers[added] = note;
    // The set makes one reader of an owner who also wrote the page, so they get a single letter.
    // Whoever writes the answer gets none.
    for (const int64_t reader : std::set{owner.guid, page->second.note.writer})
        if (Account* account = reader != writer.guid ? request.accounts.byGuid(reader) : nullptr)
        {
            GuestBook& own = account->part<GuestBook>();
            own.letters[own.next++] = {owner.guid, note};
        }
    letNeighbourAnswer(request, owner, answered);
    return {};
}

// By who wrote it, or whose book it is.
Reply tearOut(const Request& request)
{
    Account& owner = ownerOf(request);
    GuestBook& book = guestBookOf(owner, request.tables);
    const int torn = Number(request.data[1]);
    const auto mayTear = [&](const Note& note) {
        return &owner == &request.player || note.writer == request.player.guid;
    };
    if (const auto page = book.pages.find(torn); page != book.pages.end())
    {
        if (!mayTear(page->second.note))
            return refused();
        book.pages.erase(page);
        return {};
    }
    // Pages and answers share one counter, so a number that is no page can only be an answer, and
    // at most one fits.
    for (auto& [key, page] : book.pages)
        if (const auto answer = page.answers.find(torn); answer != page.answers.end())
        {
            if (!mayTear(answer->second))
                return refused();
            page.answers.erase(answer);
            return {};
        }
    return {}; // it is gone already
}

Reply setIntro(const Request& request)
{
    const std::string intro = readable(request.data[1].AsText());
    if (intro.size() > longest)
        return refused();
    request.player.part<GuestBook>().intro = intro;
    return {};
}

Reply ban(const Request& request)
{
    if (const int64_t writer = request.data[1].AsInt(); writer != request.player.guid)
        request.player.part<GuestBook>().banned.insert(writer);
    return {};
}

Reply tellBanned(const Request& request)
{
    auto& banned = request.player.part<GuestBook>().banned;
    // This request also lifts a ban: the id it carries is taken off before the list is told, and
    // an id that is not banned changes nothing.
    banned.erase(request.data[1].AsInt());
    Json rows = Json::array();
    for (const int64_t who : banned)
        rows.push_back({who, nameIn(request, who)});
    return {.data = std::move(rows)};
}

// --- The letters about it

Reply tellLetters(const Request& request)
{
    const std::string now = toText(utcNow());
    Json rows = Json::array();
    for (const auto& [key, letter] : guestBookOf(request.player, request.tables).letters)
        if (isWritten(letter.note, now))
        {
            const Json row = rowOf(request, key, letter.note, 0);
            rows.push_back({key, row[2], row[3], row[4], row[5], row[6], 0, letter.book});
        }
    return {.data = std::move(rows)};
}

Reply putLetterAway(const Request& request)
{
    request.player.part<GuestBook>().letters.erase(Number(request.data[1]));
    return {};
}

} // namespace

// A page goes by its own age and takes its answers with it, however recent they are. Withdrawn
// owners get no more visits from neighbours.
GuestBook& guestBookOf(Account& owner, const Folder& tables)
{
    GuestBook& book = owner.part<GuestBook>();
    const std::string oldest = toText(utcNow() - kept);
    std::erase_if(book.pages, [&](const auto& page) { return page.second.note.time < oldest; });
    std::erase_if(book.letters, [&](const auto& letter) { return letter.second.note.time < oldest; });
    if (!owner.isWithdrawn)
        letNeighboursIn(owner, book, neighbours(tables));
    return book;
}

void forgetWriter(GuestBook& book, int64_t writer)
{
    const auto isTheirs = [writer](const auto& entry) { return entry.second.note.writer == writer; };
    std::erase_if(book.pages, isTheirs);
    // Letters go if that person wrote them or if they are about that person's book.
    std::erase_if(book.letters, [&](const auto& letter) { return isTheirs(letter) || letter.second.book == writer; });
    for (auto& [key, page] : book.pages)
        std::erase_if(page.answers, [writer](const auto& answer) { return answer.second.writer == writer; });
}

GuestBookNews newsOf(Account& player, const Folder& tables)
{
    const GuestBook& book = guestBookOf(player, tables);
    const std::string now = toText(utcNow());
    const auto isNew = [&](const auto& page) { return page.second.note.time > book.seen; };
    const auto hasCome = [&](const auto& letter) { return isWritten(letter.second.note, now); };
    // Pages count as new until the owner opens the book, but letters count until they are put
    // away.
    return {int(std::ranges::count_if(book.pages, isNew)), int(std::ranges::count_if(book.letters, hasCome))};
}

const Modes guestBookModes{
    {"bbsinfo", tellPage},      {"bbsublist", tellAnswers},  {"bbswrite", write},
    {"bbsdel", tearOut},        {"bbsintro", setIntro},      {"bbsban", ban},
    {"bbsbanlist", tellBanned}, {"bbsaddlist", tellLetters}, {"bbsreadyn", putLetterAway},
};

} // namespace quillhaven
