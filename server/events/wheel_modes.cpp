// The wheel of fortune: one turn a day is free, and a video brings another. Whoever has had them pays in cash, or with
// stars, which the wheel gives together with all the gold that has gathered in its pot.
#include <algorithm>

#include "server/ad_gifts.h"
#include "server/chance.h"
#include "server/days.h"
#include "server/game_tables.h"
#include "server/modes.h"
#include "server/quests/deeds.h"
#include "server/rewards.h"

namespace quillhaven
{

namespace
{

enum Column // of a slot
{
    Kind,
    Value,
    Amount,
    Weight,
};

struct Wheel
{
    static constexpr auto part = "wheel";
    static constexpr int emptyPot = 300, potGrows = 50;

    std::string day;                       // when it ends
    int turns = 0, bought = 0, videos = 0; // that are left, and of this day
    int stars = 0;
    int64_t pot = emptyPot;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Wheel, day, turns, bought, videos, stars, pot)

    void turnPage()
    {
        if (beginsAnew(day, turns == 0))
        {
            turns = std::max(turns, 1);
            bought = videos = 0;
        }
    }
};

const Json& rows(const Request& request, const char* what)
{
    return tableRows(request.tables, "server/wheel.json", what);
}

Wheel& wheelOf(const Request& request)
{
    auto& wheel = request.player.part<Wheel>();
    wheel.turnPage();
    return wheel;
}

bool isStar(const Json& slot)
{
    return slot.at(Kind) == int(e_RewardType::RouletteStar);
}

// Without its weight. The star has whatever is in the pot.
Json prizeOf(const Json& slot, const Wheel& wheel)
{
    return {slot.at(Kind), slot.at(Value), isStar(slot) ? Json(wheel.pot) : slot.at(Amount)};
}

Json stateOf(const Request& request, const Wheel& wheel)
{
    constexpr int isOpen = 1, videosADay = 1;
    Json prizes = Json::array();
    for (const Json& slot : rows(request, "slots"))
        prizes.push_back(prizeOf(slot, wheel));
    return {wheel.turns,
            std::move(prizes),
            wheel.stars,
            wheel.pot,
            wheel.bought,
            rows(request, "cashPrices"),
            rows(request, "starPrices"),
            isOpen,
            int(wheel.videos < videosADay),
            wheel.day};
}

Reply tellWheel(const Request& request)
{
    return {.data = stateOf(request, wheelOf(request))};
}

// The last price holds for all later turns.
int64_t priceOf(const Json& prices, int bought)
{
    return prices.at(std::min(size_t(bought), prices.size() - 1));
}

Reply sellTurn(const Request& request)
{
    Wheel& wheel = wheelOf(request);
    const auto currency = e_RewardType(request.data[1].AsInt());
    if (currency == e_RewardType::RouletteStar)
    {
        wheel.stars -= int(priceOf(rows(request, "starPrices"), 0));
        if (wheel.stars < 0)
            return refused();
    }
    else if (currency != e_RewardType::Cash ||
             !pay(request.player, currency, priceOf(rows(request, "cashPrices"), wheel.bought++)))
        return refused();
    ++wheel.turns;
    return {.data = stateOf(request, wheel)};
}

size_t draw(const Json& slots)
{
    int weights = 0;
    for (const Json& slot : slots)
        weights += slot.at(Weight).get<int>();
    int left = chance(weights);
    size_t place = 0;
    while ((left -= slots.at(place).at(Weight).get<int>()) >= 0)
        ++place;
    return place;
}

// [slot, prize, the wheel as it stands now]
Reply turnWheel(const Request& request)
{
    Wheel& wheel = wheelOf(request);
    if (wheel.turns <= 0)
        return refused();
    --wheel.turns;
    const Json& slots = rows(request, "slots");
    const size_t place = draw(slots);
    const Json prize = prizeOf(slots.at(place), wheel);
    credit(request.player, prize);
    countDeed(request.player, request.tables, {eMissionKind::ROULETTE});
    if (!isStar(slots.at(place)))
        wheel.pot += Wheel::potGrows;
    return {.data = {place, prize, stateOf(request, wheel)}};
}

void giveStar(Account& player, int, int64_t gold)
{
    auto& wheel = player.part<Wheel>();
    player.gold += gold;
    ++wheel.stars;
    wheel.pot = Wheel::emptyPot;
}

Reply giveTurn(const Request& request)
{
    Wheel& wheel = wheelOf(request);
    if (wheel.videos++ > 0)
        return refused();
    ++wheel.turns;
    return {};
}

} // namespace

const Modes wheelModes{{"rouletteinfo", tellWheel}, {"roulettecash", sellTurn}, {"roulettereward", turnWheel}};
const Credits wheelCredits{{e_RewardType::RouletteStar, giveStar}};
const AdGifts wheelGifts{{e_AdRewardType::Roulette, giveTurn}};

} // namespace quillhaven
