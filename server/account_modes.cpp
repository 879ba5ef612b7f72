// How a device comes to its account, and what the account says of its owner.
#include "engine/text.h"
#include "server/events/daily_gifts.h"
#include "server/heroes/heroes.h"
#include "server/modes.h"
#include "server/neighbours.h"
#include "server/prices.h"
#include "server/social/friends.h"
#include "server/social/guest_book.h"
#include "server/social/mailbox.h"
#include "server/social/written.h"
#include "server/town/first_town.h"
#include "server/wardrobe.h"

namespace quillhaven
{

namespace
{

const Letter welcome{
    .title = 77001, .text = 77002, .goods = {{e_RewardType::Gold, 0, 300}, {e_RewardType::Mater, 1, 5}}};

// To the game's terms, to the use of data, to messages, to messages at night.
struct Agreements
{
    static constexpr auto part = "agreements";
    std::array<int, 4> given{};

    friend void to_json(Json& file, const Agreements& agreements) { file = agreements.given; }
    friend void from_json(const Json& file, Agreements& agreements) { file.get_to(agreements.given); }
};

Reply newSocialId(const Request&)
{
    return {.data = Json::array({newKey()})};
}

// The device's own id is linked at once, so that a player who loses the game's files finds the account again.
Reply addAccount(const Request& request)
{
    constexpr auto guest = "3";
    const auto& [data, nobody, accounts, tables, ping] = request;
    const std::string socialId = data[0].AsText(), device = data[5].AsText();
    if (socialId.empty())
        return refused();
    if (accounts.bySocialId(socialId))
        return {}; // asked twice
    const bool isDeviceKnown = accounts.byPlatform(guest, device);
    Account& account = accounts.add(socialId);
    account.country = data[1].AsText();
    account.language = account.country == "KR" ? "KO" : "EN"; // until the game tells the player's choice
    account.nickname = (account.country == "KR" ? "새내기" : "Settler") + std::to_string(account.guid);
    auto& agreements = account.part<Agreements>().given;
    for (size_t i = 0; i < agreements.size(); ++i)
        agreements[i] = Number(data[4][i]);
    account.created = account.lastAccess = toText(utcNow(), wholeTimeForm);
    account.materials = firstGoods;
    for (const int kind : firstHeroes)
        account.part<Heroes>().add(kind, 1, true);
    sendMail(account, welcome);
    if (accounts.areNewPlayersDressed) // and have settled in: no gifts greet them any more
    {
        account.part<Wardrobe>().begin(1, firstCostumes(1), tables);
        account.part<DailyGifts>() = {.day = "991231235959", .newcomersGifts = DailyGifts::newcomersDays};
    }
    if (!isDeviceKnown)
        account.platforms[guest] = device;
    if (const auto prepare = std::exchange(accounts.prepareNewPlayer, {}))
    {
        townOf(account, tables); // stands already
        prepare(account);
    }
    return {};
}

// Only its key stays, to tell the player's other devices. What they have written to others goes, too.
Reply withdraw(const Request& request)
{
    Account& player = request.player;
    if (request.data[1].AsText() != player.socialId || !takeCheckValue(player, request.data[2].AsText()))
        return refused();
    player = {.guid = player.guid, .socialId = player.socialId, .isWithdrawn = true};
    request.accounts.forEach([&player](Account& other) {
        if (&other == &player)
            return;
        forgetWriter(other.part<GuestBook>(), player.guid);
        forgetPerson(other.part<Friends>(), player.guid);
    });
    return {};
}

// Which account belongs to a platform's user? Their id there shows that it is theirs, and they are told its key. Or,
// when asked to connect, link them to the player's own account unless another one has that user. The request may come
// before there is a session, so its key stands in "ping".
Reply social(const Request& request)
{
    enum
    {
        Check,
        Connect,
    };
    const auto& [data, nobody, accounts, tables, ping] = request;
    const std::string platform = data[1].AsText(), id = data[2].AsText();
    const Account* owner = accounts.byPlatform(platform, id);
    const int64_t asker = data[0].AsInt(), type = data[3].AsInt();
    if (type != Connect)
        return {.data = {type, owner ? owner->socialId : "", owner ? owner->nickname : ""}};
    if (asker == 0)
        return {.data = {type, "", ""}};
    Account* player = accounts.bySession(ping[3].AsText());
    if (!player || player->guid != asker)
        return {.retcd = Reply::SessionRefused};
    if (owner && owner != player)
        return {.data = {type, "", "", 1}};
    if (!id.empty())
        player->platforms[platform] = id;
    return {.data = {type, player->socialId, player->nickname}};
}

// Neighbours have a name in each language.
bool isNicknameTaken(const Request& request, const std::string& nickname)
{
    const Account* owner = request.accounts.byNickname(nickname);
    return (owner && owner != &request.player) ||
           std::ranges::any_of(neighbours(request.tables),
                               [&](const Neighbour& who) { return who.name.kor == nickname; });
}

// The first change is free.
Reply changeNickname(const Request& request)
{
    Account& player = request.player;
    constexpr size_t shortest = 2, longest = 12;
    constexpr int forbidden = 35;
    const std::string nickname = readableName(request.data[1].AsText());
    const int price = player.hasChosenNickname ? nicknamePrice : 0;
    if (textLength(nickname) < shortest)
        return {.retcd = forbidden};
    if (isNicknameTaken(request, nickname))
        return {.retcd = Reply::NicknameTaken};
    if (textLength(nickname) > longest || player.cash < price)
        return refused();
    player.cash -= price;
    player.nickname = nickname;
    player.hasChosenNickname = true;
    return {.data = {nickname, std::to_string(price)}};
}

Reply setPicture(const Request& request)
{
    request.player.profilePicture = Number(request.data[1]);
    request.player.hasChosenPicture = true;
    return {};
}

Reply setLanguage(const Request& request)
{
    request.player.language = request.data[1].AsText();
    return {};
}

Reply agreeToMessages(const Request& request)
{
    auto& agreements = request.player.part<Agreements>().given;
    agreements[2] = Number(request.data[1]);
    agreements[3] = Number(request.data[2]);
    return {};
}

} // namespace

const Modes accountModes{
    {"newsid", newSocialId, Mode::Anybody},
    {"addaccount1", addAccount, Mode::Anybody},
    {"delaccount", withdraw},
    {"social", social, Mode::Anybody},
    {"fbinter", "[0, 0, 0]"},
    {"nickswap", changeNickname},
    {"setphoto", setPicture},
    {"setlang", setLanguage},
    {"updateterms", agreeToMessages},
};

} // namespace quillhaven
