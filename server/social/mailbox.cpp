#include "server/social/mailbox.h"

#include <algorithm>

#include "engine/joined_files.h"
#include "server/heroes/heroes.h"
#include "server/modes.h"
#include "server/neighbours.h"
#include "server/rewards.h"
#include "server/social/guest_book.h"
#include "server/social/profiles.h"

namespace quillhaven
{

int Mailbox::unread() const
{
    return int(std::ranges::count_if(
        letters, [](const auto& entry) { return !entry.second.isRead && entry.second.kind != ePostKind::AD; }));
}

void sendMail(Account& player, Letter letter)
{
    constexpr Duration month = 24h * 30;
    auto& mailbox = player.part<Mailbox>();
    if (letter.until.empty())
        letter.until = toText(utcNow() + month);
    mailbox.letters[mailbox.next++] = std::move(letter);
}

static Json addUp(const Json& goods) // those of the same kind
{
    Json sums = Json::array();
    for (const Json& good : goods)
    {
        const auto isSame = [&good](const Json& sum) { return sum.at(0) == good.at(0) && sum.at(1) == good.at(1); };
        if (const auto sum = std::ranges::find_if(sums, isSame); sum == sums.end())
            sums.push_back(good);
        else
            sum->at(2) = sum->at(2).get<int64_t>() + good.at(2).get<int64_t>();
    }
    return sums;
}

// The prizes of a whole season are more than a letter shows.
void sendUntaken(Account& player, Letter letter)
{
    constexpr size_t mostShown = 5;
    const Json goods = letter.goods.size() > mostShown ? addUp(letter.goods) : letter.goods;
    for (size_t first = 0; first < goods.size(); first += mostShown)
    {
        const size_t end = std::min(first + mostShown, goods.size());
        letter.goods = Json(goods.begin() + std::ptrdiff_t(first), goods.begin() + std::ptrdiff_t(end));
        sendMail(player, letter);
    }
}

bool takeMail(Account& player, int number)
{
    const auto letter = player.part<Mailbox>().letters.extract(number);
    if (letter.empty())
        return false;
    for (const Json& good : letter.mapped().goods)
        credit(player, good);
    return true;
}

Json inEachLanguage(const std::vector<int>& numbers, const Folder& tables)
{
    static std::map<std::filesystem::path, OrderedJson> known;
    const auto folder = tables.path("any").value().parent_path().parent_path() / "texts"; // beside the tables
    OrderedJson& texts = known[folder];
    if (texts.empty())
        texts = readJoinedFiles(folder, 1);
    Json words = Json::array();
    for (const auto& [code, language] : {std::pair("EN", "eng"), std::pair("KO", "kor")})
    {
        Json read = Json::array();
        for (const int number : numbers)
            read.push_back(texts.at(std::to_string(number)).at(language).get<std::string>());
        words.push_back({code, std::move(read)});
    }
    return words;
}

namespace
{

// What nobody has taken in time is gone.
Mailbox& mailboxOf(const Request& request)
{
    for (const Books& books : BooksToClose::all())
        books.close(request.player, request.tables);
    Mailbox& mailbox = request.player.part<Mailbox>();
    std::erase_if(mailbox.letters,
                  [](const auto& entry) { return !IsPermanent(entry.second.kind) && hasEnded(entry.second.until); });
    return mailbox;
}

Reply countMail(const Request& request)
{
    const GuestBookNews news = newsOf(request.player, request.tables);
    return {.data = {mailboxOf(request).unread(), news.notes, news.answers}};
}

Reply listMail(const Request& request)
{
    Json rows = Json::array();
    for (const auto& [number, letter] : mailboxOf(request).letters)
    {
        Account* sender = request.accounts.byGuid(letter.from);
        rows.push_back({0, std::to_string(letter.from), letter.until, letter.kind, letter.goods,
                        inEachLanguage({letter.title, letter.subtitle, letter.text}, request.tables),
                        int(letter.isRead), 0, sender ? photoNameOf(*sender) : std::to_string(letter.bringer), number,
                        0, sender ? nameFor(request.player, *sender, request.tables) : ""});
    }
    return {.data = std::move(rows)};
}

// Those who hear a bell come at once. The better it is, the rarer they are.
Json summon(const Request& request, const Json& goods)
{
    Json heroes = Json::array();
    for (const Json& good : goods)
        for (int rung = 0; good.at(0) == int(e_RewardType::Summon) && rung < good.at(2).get<int>(); ++rung)
        {
            const int bell = good.at(1), kind = anyOf(heroesForHire(request.tables, bell, bell + 1));
            heroesOf(request).add(kind, 1);
            heroes.push_back({int(e_RewardType::Character), kind, 1, 1});
        }
    return heroes;
}

Reply openOrTake(const Request& request)
{
    constexpr int opened = 1;
    Mailbox& mailbox = mailboxOf(request);
    const auto letter = mailbox.letters.find(Number(request.data[1]));
    if (Number(request.data[2]) == opened)
    {
        if (letter != mailbox.letters.end())
            letter->second.isRead = true;
        return {};
    }
    if (letter == mailbox.letters.end())
        return refused();
    const Json heroes = summon(request, letter->second.goods);
    takeMail(request.player, letter->first);
    return {.data = heroes.empty() ? Json::array() : Json{0, Json::array({heroes})}};
}

Reply throwAway(const Request& request)
{
    mailboxOf(request).letters.erase(Number(request.data[1]));
    return {};
}

} // namespace

const Modes mailboxModes{
    {"postboxstat", countMail},
    {"postboxlist", listMail},
    {"postboxreward", openOrTake},
    {"postboxdel", throwAway},
};

} // namespace quillhaven
