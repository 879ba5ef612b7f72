#include "tests/server/server_test.h"

#include "server/heroes/heroes.h"
#include "server/heroes/inn.h"

namespace
{

using namespace quillhaven;

// A new player: two guards (1 and 2), an archer (3), a farmer (4), a baker (5) and a scholar (6).
class HeroesTest : public ServerTest
{
protected:
    struct Have
    {
        int64_t gold = 0, cash = 0, heroes = 0;
        bool operator==(const Have&) const = default;
        friend void PrintTo(const Have& have, std::ostream* out)
        {
            *out << have.gold << " gold, " << have.cash << " cash, " << have.heroes << " heroes";
        }
    };

    struct Case
    {
        const char *what, *mode, *data;
        Reply::Code code = Reply::Good;
        Have gain; // against the case before
    };

    Have have()
    {
        const Json state = signIn(account);
        return {state.at(3), state.at(4), int64_t(ask("myhero", {"1"}).size())};
    }

    void play(const std::vector<Case>& cases)
    {
        Have before = have();
        for (const auto& [what, mode, data, code, gain] : cases)
        {
            SCOPED_TRACE(what);
            ask(mode, Json::parse(data));
            EXPECT_EQ(reply.at("retcd"), code);
            const Have now = have();
            EXPECT_EQ((Have{now.gold - before.gold, now.cash - before.cash, now.heroes - before.heroes}), gain);
            before = now;
        }
    }

    Json hero(int64_t number)
    {
        for (const Json& row : ask("myhero", {"1"}))
            if (row.at(0) == number)
                return row;
        return {};
    }

    void become(const std::function<void(Account&)>& change) { server.change(signIn(account).at(0), change); }

    // Heroes are the prizes of the week. Then comes the gardener's cart.
    const Instant cartWeek = *toInstant({2027, 3, 8});

    const std::string account = beNew();
};

TEST_F(HeroesTest, TheHallTakesWhatItShows)
{
    play({
        {"train the guard with the baker, whatever the game would pay",
         "heropointup",
         R"(["1", "1", "880", ["5"], "0"])",
         Reply::Good,
         {-50, 0, -1}},
        {"with somebody who is gone", "heropointup", R"(["1", "1", "40", ["5"], "50"])", Reply::Refused},
        {"with the guard himself", "heropointup", R"(["1", "1", "40", ["1"], "50"])", Reply::Refused},
        {"with nobody", "heropointup", R"(["1", "1", "880", "", "0"])", Reply::Refused},
        {"raise him with the archer", "herogradeup", R"(["1", "1", "3"])", Reply::Refused},
        {"with himself", "herogradeup", R"(["1", "1", "1"])", Reply::Refused},
        {"with his twin", "herogradeup", R"(["1", "1", "2"])", Reply::Good, {0, 0, -1}},
        {"lock him", "herolock", R"(["1", "1", "1"])"},
        {"mix too few", "heromixup", R"(["1", "3", "4", "4", "300"])", Reply::Refused},
        {"mix him with those below him", "heromixup", R"(["1", "1", "3", "4", "300"])", Reply::Refused},
        {"fire the archer", "sellhero", R"(["1", "3"])", Reply::Good, {60, 0, -1}},
        {"room for more", "expandslot", R"(["1", "1", "1"])", Reply::Good, {0, -10, 0}},
        {"and more", "expandslot", R"(["1", "1", "0"])", Reply::Good, {0, -15, 0}},
    });
    const Json guard = hero(1);
    EXPECT_EQ(guard.at(2), 2);  // his grade
    EXPECT_EQ(guard.at(3), 80); // and the power with which it begins
    EXPECT_EQ(guard.at(11), 1);
    EXPECT_EQ(signIn(account).at(8), 30);
}

TEST_F(HeroesTest, NobodyComesForNothingUnlessTheyWereOffered)
{
    play({
        {"chosen from no offer", "buyhero", R"(["1", "2", "-1", "1", "3", "", "1"])", Reply::Ended},
        {"given by a line that gives nobody", "buyhero", R"(["1", "2", "-1", "0", "3", ["1"], "0"])", Reply::Refused},
        {"who doesn't look for work", "buyhero", R"(["1", "106", "0", "1"])", Reply::Refused},
    });
}

TEST_F(HeroesTest, GearIsGivenOnceAndToOnesOwnHeroes)
{
    become([](Account& player) {
        player.part<Heroes>().weapons = {1, 2};
        player.part<Heroes>().powerItems = {{1, 1}, {4, 2}};
    });
    play({
        {"the guard carries a shield", "sethitem", R"(["1", "1", "0", "1"])"},
        {"nobody else can", "sethitem", R"(["1", "2", "0", "1"])", Reply::Refused},
        {"he has no fourth hand", "sethitem", R"(["1", "1", "3", "2"])", Reply::Refused},
        {"somebody else's hero", "sethitem", R"(["1", "77", "0", "2"])", Reply::Refused},
        {"a bow in its place", "sethitem", R"(["1", "1", "0", "2"])"},
        {"sell the shield", "sellhitem", R"(["1", "1"])", Reply::Good, {30, 0, 0}},
        {"but not what he carries", "sellhitem", R"(["1", "2"])", Reply::Refused},
        {"soup", "usestrstone", R"(["1", "1", "1"])"},
        {"the pot is empty", "usestrstone", R"(["1", "1", "1"])", Reply::Refused},
        {"the first room for more is free", "expandstrstone", R"(["1", "3", "1"])"},
        {"the next isn't", "expandstrstone", R"(["1", "3", "0"])", Reply::Good, {0, -10, 0}},
    });
    EXPECT_EQ(hero(1).at(3), 30);
    EXPECT_EQ(hero(1).at(4), Json({2, 0, 0}));
    EXPECT_EQ(ask("myhitem", {"1"}), Json::array());
    EXPECT_EQ(ask("mystrstone", {"1"}), Json::parse("[[4, 2]]"));
    EXPECT_EQ(reply.at("slots"), 20);
}

// A guard's stars begin with 20, 80, 180, 340 and 580 points.
TEST_F(HeroesTest, WhatAStarDoesNotHoldCarriesOnInTheNextUpToTheLast)
{
    constexpr int baker = 4, champion = 7, shield = 1, apple = 4;
    const Hero beginner{.kind = baker}, master{.kind = champion, .grade = 5, .weapons = {shield}}; // 10 and 345 points
    const struct
    {
        const char* what;
        Hero guard, teacher;
        int price;
        Json taught, strengthened; // points and stars, the second with an apple of 120 points, which end with the star
    } cases[] = {
        {"not enough for the next star", {.grade = 1, .points = 69}, beginner, 50, {79, 1}, {80, 1}},
        {"just enough", {.grade = 1, .points = 70}, beginner, 50, {80, 2}, {80, 1}},
        {"three stars at once", {.grade = 1}, master, 8625, {365, 4}, {80, 1}},
        {"just enough for the last star", {.grade = 4, .points = 570}, beginner, 50, {580, 5}, {580, 4}},
        {"more than the last star takes", {.grade = 4, .points = 570}, master, 8625, {580, 5}, {580, 4}},
        {"who needs a twin", {.grade = 1, .points = 80}, beginner, 0, Json(), Json()},
        {"who has the last star", {.grade = 5}, beginner, 0, Json(), Json()},
    };
    for (const auto& [what, guard, teacher, price, taught, strengthened] : cases)
    {
        SCOPED_TRACE(what);
        const auto begin = [&, guard = guard, teacher = teacher] {
            become([=](Account& player) {
                player.gold = 10'000;
                auto& heroes = player.part<Heroes>();
                heroes.owned = {{1, guard}, {2, teacher}};
                heroes.owned.at(1).kind = 1;
                heroes.powerItems = {{apple, 1}};
            });
            signIn(account);
        };
        const auto state = [this] { return Json{hero(1).at(3), hero(1).at(2)}; };
        begin();
        const Json answer = ask("heropointup", {"1", "1", "1", {"2"}, "1"});
        const bool isTaught = !taught.is_null();
        EXPECT_EQ(reply.at("retcd"), isTaught ? Reply::Good : Reply::Refused);
        EXPECT_EQ(have(), (Have{10'000 - price, 100, 2 - isTaught}));
        if (isTaught)
        {
            EXPECT_EQ(answer, Json({1, taught[0], 0, price, taught[1]}));
            EXPECT_EQ(state(), taught);
        }
        begin();
        ask("usestrstone", {"1", "1", std::to_string(apple)});
        EXPECT_EQ(reply.at("retcd"), isTaught ? Reply::Good : Reply::Refused);
        if (isTaught)
            EXPECT_EQ(state(), strengthened);
    }
}

TEST_F(HeroesTest, ThreeOfAGradeBecomeOneOfTheNext)
{
    for (const int grade : {1, 2, 4})
    {
        SCOPED_TRACE(grade);
        const int price = 900 * grade;
        become([=](Account& player) {
            player.gold = price + 899;
            player.part<Heroes>().owned.clear();
            for (int i = 0; i < 6; ++i)
                player.part<Heroes>().owned[i + 1] = {.kind = 1, .grade = grade};
        });
        signIn(account);
        const Json mixed = ask("heromixup", {"1", "1", "2", "3", "0"});
        EXPECT_EQ(mixed.at(2), grade + 1);
        EXPECT_EQ(hero(mixed.at(0)).at(1), mixed.at(1));
        EXPECT_EQ(have(), (Have{899, 100, 4}));
        ask("heromixup", {"1", "4", "5", "6", "0"}); // too little money left
        EXPECT_EQ(reply.at("retcd"), Reply::Refused);
        EXPECT_EQ(have(), (Have{899, 100, 4}));
    }
}

TEST_F(HeroesTest, DrawsCostWhatTheInnTells)
{
    const Json prices = (signIn(account), ask("inninfo", {"1", {"1", "2", "3"}}).at(1));
    const int64_t gold = prices.at(0), goldFive = prices.at(1).get<int>() * (100 - prices.at(11).get<int>()) / 100;
    const int64_t cash = prices.at(2), cashFive = prices.at(3);
    const int64_t first = cashFive * (100 - prices.at(12).get<int>()) / 100;
    const int64_t later = cashFive * (100 - prices.at(10).get<int>()) / 100;
    become([](Account& player) {
        player.cash = 1000;
        player.part<Heroes>().slots = 30;
    });
    play({
        {"one for gold", "buygacha", R"(["1", "1", "1", "0", "0"])", Reply::Good, {-gold, 0, 1}},
        {"five", "buygacha", R"(["1", "1", "5", "0", "0"])", Reply::Good, {-goldFive, 0, 5}},
        {"free", "buygacha", R"(["1", "1", "1", "1", "0"])", Reply::Good, {0, 0, 1}},
        {"free again at once", "buygacha", R"(["1", "1", "1", "1", "0"])", Reply::Refused},
        {"one for cash", "buygacha", R"(["1", "2", "1", "0", "0"])", Reply::Good, {0, -cash, 1}},
        {"the first five", "buygacha", R"(["1", "2", "5", "0", "0"])", Reply::Good, {0, -first, 5}},
        {"five more", "buygacha", R"(["1", "2", "5", "0", "0"])", Reply::Good, {0, -later, 5}},
        {"too little mileage", "buygacha", R"(["1", "3", "1", "0", "0"])", Reply::Refused},
        {"three at once", "buygacha", R"(["1", "1", "3", "0", "0"])", Reply::Refused},
        {"of an event", "buygachaevent", R"(["1", "1", "5", "0"])", Reply::Good, {0, -120, 5}},
    });
    EXPECT_EQ(signIn(account).at(30), 80); // mileage
    become([](Account& player) { player.part<Inn>().mileage = mostMileage; });
    play({{"for mileage", "buygacha", R"(["1", "3", "1", "0", "0"])", Reply::Good, {0, 0, 1}}});
    EXPECT_EQ(signIn(account).at(30), 0);
}

TEST_F(HeroesTest, ADrawIsFreeOnceADayAlsoAtMidnight)
{
    const Instant midnight = *toInstant({2027, 3, 4});
    become([](Account& player) { player.part<Heroes>().slots = 30; });
    const auto drawAt = [&](const std::vector<std::chrono::seconds>& times) {
        std::string drawn;
        for (const auto time : times)
        {
            setUtcNow(midnight + time);
            signIn(account);
            ask("buygacha", {"1", "2", "1", "1", "0"});
            drawn += reply.at("retcd") == Reply::Good ? '*' : '-';
        }
        return drawn;
    };
    EXPECT_EQ(drawAt({-12h, -4h, -3s, -2s, 0s, 1s, 12h, 24h + 1s}), "*-*----*") << "the game's clock may be ahead";
    setUtcNow(midnight + 48h + 1h);
    signIn(account);
    ask("inninfo", {"1", {"1", "2", "3"}});
    EXPECT_EQ(drawAt({72h + 2s, 72h + 3s, 72h + 4s}), "**-") << "or behind";
}

TEST_F(HeroesTest, EventsAreDrawnFromUntilTheirWeekIsOver)
{
    become([](Account& player) {
        player.cash = 1000;
        player.part<Heroes>().slots = 30;
    });
    for (const auto& [time, ofHeroes, ofCart] : {std::tuple{cartWeek - 1s, Reply::Good, Reply::Ended},
                                                 {cartWeek + 2s, Reply::Good, Reply::Good},
                                                 {cartWeek + 10s, Reply::Ended, Reply::Good}})
    {
        setUtcNow(time);
        play({
            {"heroes", "buygachaevent", R"(["1", "1", "1", "0"])", ofHeroes, {0, ofHeroes ? 0 : -30, !ofHeroes}},
            {"the cart", "buygachaevent", R"(["1", "2", "1", "0"])", ofCart, {0, ofCart ? 0 : -30, 0}},
        });
    }
}

TEST_F(HeroesTest, DrawsAndHiresAskForNoRoom)
{
    become([](Account& player) {
        player.gold = player.cash = 100'000;
        player.part<Heroes>().slots = 0;
        player.part<Inn>().sale = {{.kind = 3}, {.kind = 4}};
        player.part<Inn>().saleEnd = toText(utcNow() + 4h);
    });
    while (have().heroes < 10)
        ask("buygacha", {"1", "1", "1", "0", "0"});
    play({
        {"the hire panel", "buyhero", R"(["1", "3", "0", "1", "0"])", Reply::Refused},
        {"five for gold", "buygacha", R"(["1", "1", "5", "0", "0"])", Reply::Good, {-750, 0, 5}},
        {"a free one", "buygacha", R"(["1", "1", "1", "1", "0"])", Reply::Good, {0, 0, 1}},
        {"five of an event", "buygachaevent", R"(["1", "1", "5", "0"])", Reply::Good, {0, -120, 5}},
        {"one who looks for work", "herobuyone", R"(["1", "0"])", Reply::Good, {-500, 0, 1}},
    });
}

TEST_F(HeroesTest, DrawsBringNewFaces)
{
    become([](Account& player) {
        player.cash = 100'000;
        player.part<Heroes>().slots = 1000;
    });
    signIn(account);
    const Json gift = ask("buygacha", {"1", "1", "1", "1", "0"}).at(1);
    EXPECT_GT(gift.at(0).at(2), 6) << "the player knows the others";
    for (int draw = 0; draw < 20; ++draw)
    {
        std::set<Json> drawn, prizes;
        const Json heroes = ask("buygacha", {"1", "2", "5", "0", "0"});
        for (const Json& hero : heroes.at(1))
            drawn.insert(hero.at(2));
        const Json event = ask("buygachaevent", {"1", "1", "5", "0"});
        for (const Json& prize : event.at(2))
            prizes.insert(prize);
        EXPECT_GE(drawn.size(), 3u);
        EXPECT_GE(prizes.size(), 2u);
    }
}

TEST_F(HeroesTest, EveryTenthDrawOfAnEventIsItsBest)
{
    setUtcNow(cartWeek + 12h);
    become([](Account& player) { player.cash = 1000; });
    signIn(account);
    const Json five = {"1", "2", "5", "0"};
    ask("buygachaevent", five);
    EXPECT_EQ(ask("buygachaevent", five).at(2).at(4), Json({7, 70, 1})); // a fountain
    EXPECT_GE(ask("inven", {"1"}).size(), 10);
}

TEST_F(HeroesTest, TheInnSellsEachHeroOnce)
{
    become([](Account& player) { player.gold = player.cash = 100'000; });
    signIn(account);
    const Json time = {"1", "0"}, cash = {"1", "1"};
    const Json sale = ask("herobuylist", time);
    ASSERT_EQ(sale.at(2).size(), 4);
    const int64_t gold = sale.at(2).at(1).at(3), gems = sale.at(2).at(1).at(4); // either
    play({
        {"buy", "herobuyone", R"(["1", "1"])", Reply::Good, {-gold, -gems, 1}},
        {"buy again", "herobuyone", R"(["1", "1"])", Reply::Refused},
        {"who isn't there", "herobuyone", R"(["1", "4"])", Reply::Refused},
    });
    const Json same = ask("herobuylist", time);
    EXPECT_EQ(same.at(2).at(0), sale.at(2).at(0));
    EXPECT_EQ(same.at(2).at(1).at(5), 1); // sold
    const int64_t before = have().cash, paid = ask("herobuylist", cash).at(0);
    EXPECT_GT(paid, 0);
    EXPECT_EQ(have().cash, before - paid);
}

TEST_F(HeroesTest, VideosCallOthersThreeTimesADayWithAPause)
{
    std::string called;
    for (const auto wait : {0min, 1min, 10min, 20min, 30min, 24h + 0min})
    {
        setUtcNow(*toInstant({2027, 3, 3, 12}) + wait);
        signIn(account);
        ask("herobuylist", {"1", "2"});
        called += reply.at("retcd") == Reply::Good ? '*' : '-';
    }
    EXPECT_EQ(called, "*-**-*");
}

TEST_F(HeroesTest, OthersOnTheHirePanelHaveTheirPriceWhateverTheGameNames)
{
    become([](Account& player) { player.cash = 25; });
    play({
        {"others", "guildupdate", R"(["1", "10", "301231000000", ["1", "2", "3"]])", Reply::Good, {0, -10, 0}},
        {"for nothing", "guildupdate", R"(["1", "0", "301231000000", ["1", "2", "3"]])", Reply::Good, {0, -10, 0}},
        {"with too little", "guildupdate", R"(["1", "5", "301231000000", ["1", "2", "3"]])", Reply::Refused},
    });
}

TEST_F(HeroesTest, APageOfTheBookPaysOnceAllHaveBeenMet)
{
    play({
        {"adventurers, some of them unknown", "herocollectionreward", R"(["1", "2"])", Reply::Refused},
        {"guard and archer", "herocollectionreward", R"(["1", "1"])", Reply::Good, {60, 0, 0}},
        {"again", "herocollectionreward", R"(["1", "1"])", Reply::Refused},
    });
    EXPECT_EQ(ask("herocollection", {"1"}), Json::parse("[[1, 2, 3, 4, 5, 6], [1]]"));
}

TEST_F(HeroesTest, ALabHasItsHeroAndThenRests)
{
    signIn(account);
    std::string lab;
    for (const Json& unit : ask("map", {"1"}))
        if (unit.at(1) == 177)
            lab = unit.at(0).dump();
    ask("setlabhero", {"1", "177", lab, "6"});
    EXPECT_EQ(hero(6).at(8), lab);
    ask("unsetlabhero", {"1", "177", lab, "6"});
    EXPECT_EQ(hero(6).at(8), "0");
    EXPECT_EQ(ask("instantdonelabrest", {"1", lab}), Json({std::stoll(lab), 2}));
    EXPECT_EQ(have().cash, 98);
}

} // namespace
