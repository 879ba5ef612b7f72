// New levels and what they bring. Each reward is paid once, however often the game asks and whatever it has missed.
#include <algorithm>

#include "server/heroes/expeditions.h"
#include "server/modes.h"
#include "server/quests/levels.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

class Payment
{
public:
    explicit Payment(Account& player) : player_(player) {}

    void add(int kind, int value, int64_t amount)
    {
        credit(player_, e_RewardType(kind), value, amount);
        paid.push_back({kind, value, amount});
    }

    Json paid = Json::array(); // [kind, value, amount]

private:
    Account& player_;
};

// Up to so much experience in the player's level, and up to that mark.
void payMarks(const Request& request, int64_t exp, Payment& payment, size_t last = SIZE_MAX)
{
    const Json marks = levelRow(request.tables, request.player.level).value("midlevel_reward_info", Json::array());
    int& paid = request.player.part<LevelMarks>().paid;
    for (; size_t(paid) < std::min(marks.size(), last) && exp >= marks[size_t(paid)].at("midlevel_xp"); ++paid)
    {
        const Json& mark = marks[size_t(paid)];
        payment.add(mark.at("midlevel_rewardKind"), mark.at("midlevel_rewardValue"), mark.at("midlevel_rewardAmount"));
    }
}

// Before the level-up.
Reply tellLevel(const Request& request)
{
    return {.data = {request.player.level, request.player.exp}};
}

// All levels that are full, at once.
Reply levelUp(const Request& request)
{
    constexpr int noMail = 0;
    Account& player = request.player;
    Payment payment(player);
    const int64_t former = player.level;
    for (Standing next{player.level, player.exp}; rise(next, request.tables); next = {player.level, player.exp})
    {
        payMarks(request, std::exchange(player.exp, next.exp), payment);
        player.part<LevelMarks>().paid = 0;
        player.level = next.level;
        for (const Json& reward : levelRow(request.tables, player.level).value("Reward_info", Json::array()))
            payment.add(reward.at("Reward_kind"), reward.at("Reward_value"), reward.at("Reward_amount"));
    }
    if (player.level > former)
        player.part<Stamina>().fill(player.level);
    return {.data = {player.level, player.exp, 0, Stamina::most(player.level), payment.paid, noMail}};
}

// The game says for which level it asks, as marks of one that is over were paid with the new level, and which marks
// the player has seen.
Reply reachMark(const Request& request)
{
    Payment payment(request.player);
    if (request.data[1].AsInt() == request.player.level)
        payMarks(request, request.player.exp, payment, size_t(std::max<int64_t>(request.data[2].AsInt(), 0)));
    return {.data = payment.paid};
}

// For the developers' panel
Reply setLevel(const Request& request)
{
    request.player.level = request.data[1].AsInt();
    request.player.exp = 0;
    request.player.part<LevelMarks>().paid = 0;
    return {};
}

} // namespace

const Modes levelModes{
    {"checklvlup", tellLevel},
    {"userlevelup", levelUp},
    {"userlevelupmid", reachMark},
    {"testlevelup", setLevel, Mode::Developer},
};

} // namespace quillhaven
