// The player's state at sign-in.
#include "net/check_value.h"
#include "server/heroes/expeditions.h"
#include "server/heroes/heroes.h"
#include "server/heroes/inn.h"
#include "server/modes.h"
#include "server/prices.h"
#include "server/quests/deeds.h"
#include "server/quests/lessons.h"
#include "server/quests/levels.h"
#include "server/quests/mastery.h"
#include "server/shops/orders.h"
#include "server/sign_in.h"

namespace quillhaven
{

namespace
{

std::string withShortYear(const std::string& time)
{
    return time.empty() ? time : time.substr(2);
}

const Json happiness{{0, 19, 0}, {20, 39, 5}, {40, 59, 10}, {60, 79, 15}, {80, 100, 20}};

// The game reads it by position. An empty text is a time that is not set. Features that keep what they tell in their
// own part put it in their place below, see ToldAtSignIn.
Reply stateOf(Account& player, const Folder& tables)
{
    const auto none = Json::array();
    const Json unread = 0, byFeature = nullptr;
    auto& stamina = player.part<Stamina>();
    stamina.grow(player.level);
    const auto isBought = [&stamina](int offer) { return int(stamina.isSold(offer)); };
    Json state{
        player.guid,
        player.level,
        player.exp,
        player.gold,
        player.cash,
        player.socialPoint,
        player.lastAccess,
        player.nickname,
        player.part<Heroes>().room(),
        player.part<Heroes>().weaponSlots,
        unread,
        stamina.points,
        stamina.since, // when its next point began to grow
        Stamina::most(player.level),
        45, // room for people: those of the first town, and some more houses
        player.part<Mastery>().steps,
        player.part<LevelMarks>().paid, // presents on the way to the next level
        unread,
        player.part<Lessons>().pending,
        "", // day of the last bonus
        unread,
        unread,
        unread,
        player.part<Orders>().dragonDifficulty,
        unread,
        goldForCash,
        none, // [kind of message, least seconds between two]
        0,    // 1: ask once more for consent to messages
        player.costumeMileage,
        player.profilePicture,
        player.part<Inn>().mileage,
        mostMileage,
        player.created,
        byFeature, // the player's own photo
        byFeature, // last bonus
        std::string(checkText),
        player.signIns,
        0,           // 1: has reviewed the game
        {5.0, 5, 5}, // hints for work: seconds until one comes, up to which level, seconds that it stays
        byFeature,   // starter packages
        "",          // when the first house of offers opens again
        {34},        // what stands in the town for a while: the weekend fair's stall
        byFeature,   // bonuses for newcomers taken
        happiness,   // from, to, and the percent that it adds
        {isBought(0), isBought(1), isBought(2)},            // stamina
        {std::chrono::seconds(Stamina::period).count(), 1}, // in which stamina grows, by how much
        {player.hasChosenNickname ? 1 : 0, player.hasChosenPicture ? 1 : 0},
        4,    // hour at which the day begins
        none, // event buildings that stand in the town
        unread,
        "",        // when the second house of offers opens again
        byFeature, // notices
    };
    Json members = Json::object();
    for (const auto& [place, tell] : ToldAtSignIn::all())
        if (const int* position = std::get_if<int>(&place))
            state.at(size_t(*position)) = tell(player, tables);
        else
            members[std::get<std::string>(place)] = tell(player, tables);
    return {.data = Json::array({state}), .members = members};
}

Reply signIn(const Request& request)
{
    constexpr int withdrawn = 9;
    Account* player = request.accounts.bySocialId(request.data[0].AsText());
    if (!player)
        return {.retcd = Reply::NoAccount};
    if (player->isWithdrawn)
        return {.members = {{"ban", withdrawn}}};

    ++player->signIns;
    player->sessionKey = newKey();
    player->checkNumber = FirstCheckNumber(player->guid);
    evenDeedCounts(*player);
    Reply reply = stateOf(*player, request.tables);
    player->lastAccess = toText(utcNow(), wholeTimeForm);
    reply.data.push_back(player->sessionKey);
    // "ours": the game may ask for what no other server keeps.
    reply.members.update({{"ban", 0}, {"sdata", Json::array({toText(utcNow())})}, {"ours", 1}});
    return reply;
}

// For the player who has to choose between two accounts.
Reply summary(const Request& request)
{
    const Account* player = request.accounts.bySocialId(request.data[0].AsText());
    if (!player)
        return {};
    return {.data = {player->guid, player->level, player->nickname, withShortYear(player->lastAccess), player->exp,
                     player->gold, player->cash}};
}

} // namespace

const Modes userModes{
    {"uinfo", signIn, Mode::Anybody},
    {"socialuserinfo", summary, Mode::Anybody},
    {"checkgoodrv", "[0]"}, // nobody is asked for a review
    {"charstat", "[]"},
};

} // namespace quillhaven
