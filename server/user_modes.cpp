// The player's state at sign-in, and how far the tutorial has come.
#include "net/check_value.h"
#include "server/levels.h"
#include "server/modes.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

constexpr int staminaMax = 30;

std::string withShortYear(const std::string& time)
{
    return time.empty() ? time : time.substr(2);
}

const Json happiness{{0, 19, 0}, {20, 39, 5}, {40, 59, 10}, {60, 79, 15}, {80, 100, 20}};

// The game reads it by position. An empty text is a time that is not set.
Json stateOf(const Account& player)
{
    const auto none = Json::array();
    return {
        player.guid,
        player.level,
        player.exp,
        player.gold,
        player.cash,
        player.socialPoint,
        player.lastAccess,
        player.nickname,
        10, // slots for heroes
        10, // and for equipment
        0,
        staminaMax,
        withShortYear(player.created), // since when stamina has grown
        staminaMax,
        45, // room for people: those of the first town, and some more houses
        0,  // mastery of gold
        0,  // rewards taken within the level
        0,
        std::vector<int>(12), // steps of the tutorial that are done
        "",                   // day of the last bonus
        0,
        0,
        0,
        0, // how hard the dragon's orders are
        0,
        goldForCash,
        none, // [kind of message, least seconds between two]
        0,    // 1: ask once more for consent to messages
        player.costumeMileage,
        player.profilePicture,
        0,   // hero mileage
        100, // and its most
        player.created,
        "0", // the player's own photo
        0,   // last bonus
        std::string(checkText),
        player.signIns,
        0,           // 1: has reviewed the game
        {5.0, 0, 5}, // hints for work: seconds until one comes, up to which level, seconds that it stays
        none,        // starter packages
        "",          // when the first house of offers opens again
        none,        // offers
        0,           // bonuses for newcomers taken
        happiness,   // from, to, and the percent that it adds
        {0, 0, 0},   // stamina bought today
        {1800, 1},   // seconds in which stamina grows, by how much
        {player.hasChosenNickname ? 1 : 0, player.hasChosenPicture ? 1 : 0},
        4,    // hour at which the day begins
        none, // event buildings that stand in the town
        0,
        "",   // when the second house of offers opens again
        none, // notices
    };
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
    const Json state = stateOf(*player);
    player->lastAccess = toText(utcNow(), wholeTimeForm);
    return {.data = {state, player->sessionKey}, .members = {{"ban", 0}, {"sdata", Json::array({toText(utcNow())})}}};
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

Reply tutorial(const Request& request)
{
    Json data = request.player.tutorial;
    data.push_back(Json::array()); // buildings that wait for their first click
    return {.data = std::move(data)};
}

Reply saveTutorial(const Request& request)
{
    for (const Answer& pair : request.data[1])
        if (const size_t field = size_t(pair[0].AsInt()); field < request.player.tutorial.size())
            request.player.tutorial[field] = int(pair[1].AsInt());
    return {};
}

Reply level(const Request& request)
{
    return {.data = {request.player.level, request.player.exp}};
}

// All levels that are full, at once, with what each brings.
Reply levelUp(const Request& request)
{
    constexpr int noMail = 0;
    Account& player = request.player;
    const Standing standing = standingOf(player, request.tables);
    player.level = standing.level;
    player.exp = standing.exp;
    for (const Json& reward : standing.rewards)
        credit(player, e_RewardType(reward.at(0).get<int>()), reward.at(1), reward.at(2));
    return {.data = {player.level, player.exp, 0, staminaMax, standing.rewards, noMail}};
}

// For the developers' panel
Reply setLevel(const Request& request)
{
    request.player.level = request.data[1].AsInt();
    request.player.exp = 0;
    return {};
}

} // namespace

const Modes userModes{
    {"uinfo", signIn, Mode::Anybody},
    {"socialuserinfo", summary, Mode::Anybody},
    {"gettutorial", tutorial},
    {"settutorial", saveTutorial},
    {"checklvlup", level},
    {"userlevelup", levelUp},
    {"userlevelupmid", "[]"},
    {"testlevelup", setLevel},
    {"checkgoodrv", "[0]"}, // nobody is asked for a review
    {"charstat", "[]"},
};

} // namespace quillhaven
