#include "server/social/mailbox.h"

#include <algorithm>

#include "engine/joined_files.h"
#include "server/modes.h"
#include "server/rewards.h"

namespace quillhaven
{

int Mailbox::unread() const
{
    return int(std::ranges::count_if(letters, [](const auto& letter) { return !letter.second.isRead; }));
}

void sendMail(Account& player, Letter letter)
{
    auto& mailbox = player.part<Mailbox>();
    mailbox.letters[mailbox.next++] = std::move(letter);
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

Json wordsOf(const Letter& letter, const Folder& tables)
{
    static std::map<std::filesystem::path, OrderedJson> known;
    const auto folder = tables.path("any").value().parent_path().parent_path() / "texts"; // beside the tables
    OrderedJson& texts = known[folder];
    if (texts.empty())
        texts = readJoinedFiles(folder, 1);
    Json words = Json::array();
    for (const auto& [code, language] : {std::pair("EN", "eng"), std::pair("KO", "kor")})
    {
        const auto text = [&, language = language](int number) {
            return texts.at(std::to_string(number)).at(language).get<std::string>();
        };
        words.push_back({code, {text(letter.title), "", text(letter.text)}});
    }
    return words;
}

namespace
{

Reply countMail(const Request& request)
{
    constexpr int newInGuestBook = 0, newReplies = 0;
    return {.data = {request.player.part<Mailbox>().unread(), newInGuestBook, newReplies}};
}

} // namespace

const Modes mailboxModes{
    {"postboxstat", countMail},
    {"communitystat", "[0, 0, 0, 0]"},
};

} // namespace quillhaven
