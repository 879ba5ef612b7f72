/*
 * Tests of the orders that the dragon, the elephants and the whale place with a town: how they are
 * dealt, paid, refused, helped with by friends and replaced. OrdersTest signs in a player whose
 * town settle has furnished, sends requests as the game does, and compares copies of the account
 * from before and after. Most of its tests ask for npcorders first, since that deals the boards
 * that deliver then looks up. Week leaves the server out and plays seven days against the dealing
 * functions, to see whether a town can keep up and what it earns.
 */
#include "server/shops/orders.h"

#include "server/coupons.h"
#include "server/game_tables.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

const Folder tables("content/tables");

const Json& materialOf(int material)
{
    return tableRow(tableRows(tables, "material.json"), "material_index", material);
}

// The table keeps the number as text. A material without a building makes at() throw, so callers
// have to leave those out, as settle does.
int makerOf(int material)
{
    return std::stoi(materialOf(material).at("building").get<std::string>());
}

// The town has the boards and the workshops of that level.
void settle(Account& player, int level)
{
    player.level = level;
    auto& units = townOf(player, tables).units;
    int64_t guid = 9000;
    const auto build = [&](int kind) { units[++guid] = {.guid = guid, .kind = kind}; };
    for (const Json& building : tableRows(tables, "unitshop.json"))
        for (const int board : {dragonBoard + 0, whaleBoard + 0, 301, 302, 303})
            if (building.at("unit_index") == board && building.at("user_lv") <= level)
                build(board);
    // This builds one workshop per material, not per kind: a bakery stands as many times as it has
    // goods of this level. Week counts them, so they also decide how much working time there is.
    for (const Json& material : tableRows(tables, "material.json"))
        if (material.contains("building") && material.at("level") <= level)
            build(makerOf(material.at("material_index")));
}

class OrdersTest : public ServerTest
{
protected:
    explicit OrdersTest(int level = 15)
    {
        me = signIn(beNew()).at(0);
        change([&](Account& player) {
            settle(player, level);
            for (const Json& material : tableRows(tables, "material.json"))
                player.materials[material.at("material_index")] = 100;
        });
    }

    void change(const std::function<void(Account&)>& how) { server.change(me, how); }
    // Returns a copy, so that a test can hold the state from before a request against the one
    // after. It doesn't follow later changes; call it again for those.
    Account player()
    {
        Account now;
        change([&now](Account& account) { now = account; });
        return now;
    }

    // The rest of the request as the game sends it: numbers are texts.
    int64_t send(const std::string& mode, Json values)
    {
        Json data{std::to_string(me)};
        // Only the outermost numbers become texts. What lies inside a nested array goes out as it
        // is, which is why the ways to pay are written with quotes.
        for (const Json& value : values)
            data.push_back(value.is_number() ? Json(value.dump()) : value);
        ask(mode, data);
        return reply.at("retcd");
    }
    // Delivers one row, with the stamp the board bears right now, so the request always fits the
    // present board. The way {"0", "0", "0"} takes the goods from the store; a leading "1" pays
    // with gems or, if the second text names one, with a coupon. An elephant board that hasn't
    // been dealt yet makes at() throw.
    int64_t deliver(int board, int row, const Json& way = {"0", "0", "0"}, int happy = 0)
    {
        const Orders orders = player().part<Orders>();
        const std::string stamp = board == whaleBoard ? orders.whale.stamp : orders.elephants.at(board).stamp;
        return send("npcshoprewardone", {board, row, "", stamp, happy, way});
    }
    Json data() const { return reply.at("data"); }

    int64_t me = 0;
};

TEST_F(OrdersTest, ListAllBoardsOfTheTown)
{
    send("npcorders", Json::array());
    const Json former = data();
    std::vector<std::pair<int, size_t>> boards;
    for (const Json& row : former.at(1))
        boards.emplace_back(row.at(0), row.at(3).size());
    EXPECT_EQ(boards, (std::vector<std::pair<int, size_t>>{{301, 3}, {302, 4}, {303, 6}, {77, 9}}));
    EXPECT_EQ(data().at(0).size(), 5u);
    EXPECT_EQ(data().at(2).size(), 3u);
    EXPECT_EQ(data().at(1).at(0).at(3).at(0).size(), 13u);
    // Asking for one board brings the same list as before: a board that is there isn't dealt again
    // by being looked at.
    send("npcorders", {301});
    EXPECT_EQ(data().at(1), former.at(1));
}

TEST_F(OrdersTest, AreFair)
{
    change([](Account& player) {
        // Dealing is left to chance, so each level gets a hundred tries. At level 3 three goods
        // are asked for, later nine.
        for (int level : {3, 9, 15})
            for (int time = 0; time < 100; ++time)
            {
                player.level = level;
                std::set<int> seen;
                for (const OrderedGoods& goods : dealGoods(player, tables, level < 9 ? 3 : 9, 1))
                {
                    const Json& material = materialOf(goods.material);
                    EXPECT_TRUE(seen.insert(goods.material).second);
                    EXPECT_LE(material.at("level"), level);
                    EXPECT_LE(material.at("category"), 2) << "tools are no fruit, and no bread";
                    EXPECT_GE(goods.amount, 1);
                    EXPECT_LE(goods.amount, 5);
                    // With 1 as its last argument, dealGoods pays exactly the highest price of the
                    // goods and nothing on top.
                    EXPECT_EQ(goods.gold, goods.amount * material.at("max_cost").get<int>());
                    EXPECT_GE(goods.exp, 1);
                }
                // As the set drops repeats, this also proves that as many goods came as were asked
                // for.
                EXPECT_EQ(seen.size(), level < 9 ? 3u : 9u);
            }
    });
}

TEST_F(OrdersTest, AskFirstForWhatTheTownMakes)
{
    constexpr int wheat = 1, egg = 101, bread = 202, cake = 204, henHouse = 42, bakery = 13;
    const std::string finished, inAnHour = toText(utcNow() + 1h);
    // A material goes to the front only if its maker is finished and has the level for it: cake
    // needs a bakery of level 3, so level 2 isn't enough, nor is level 3 while the building still
    // takes an hour.
    const struct
    {
        int material, maker, level;
        std::string built;
        bool isMade;
    } cases[] = {{wheat, 39, 1, finished, true},      {egg, henHouse, 1, finished, true},
                 {egg, henHouse, 1, inAnHour, false}, {bread, bakery, 1, finished, true},
                 {cake, bakery, 2, finished, false},  {cake, bakery, 3, finished, true},
                 {cake, bakery, 3, inAnHour, false}};
    change([&](Account& player) {
        for (const auto& [material, maker, level, built, isMade] : cases)
        {
            // settle has built several of a kind, so all of them are changed; a single finished
            // one could otherwise still make the goods.
            for (auto& [guid, unit] : townOf(player, tables).units)
                if (unit.kind == maker)
                    unit.level = level, unit.built = built;
            constexpr int all = 100;
            // 100 is more than there are, so this brings everything on offer. Without the one
            // material it then serves as the list of goods to put last, which leaves that material
            // as the only new one. It has to come first if the town can make it, and may not be
            // missing if the town can't.
            std::vector<OrderedGoods> others = dealGoods(player, tables, all, 1);
            std::erase_if(others, [one = material](const OrderedGoods& each) { return each.material == one; });
            const std::vector<OrderedGoods> goods = dealGoods(player, tables, all, 1, others);
            EXPECT_EQ(goods.front().material == material, isMade) << material << ", level " << level << built;
            EXPECT_EQ(goods.size(), others.size() + 1) << "none is left out";
        }
    });
}

// --- The dragon

TEST_F(OrdersTest, OfTheDragonFollowOneAnother)
{
    EXPECT_EQ(send("npcaddorder", {47, 1, 0, 1, 2}), 0);
    EXPECT_EQ(data().at(4), 1);
    EXPECT_EQ(send("npcaddorder", {47, 7, 0, 1, 2}), Reply::Refused) << "there are six places at this level";
    const Account before = player();
    // Taken before the order is paid, since the sums below need what it promised.
    const DragonOrder order = player().part<Orders>().dragon.at(1);
    EXPECT_EQ(send("npcrewardorder", {47, 1, 2, 1000}), 0);
    Account now = player();
    EXPECT_EQ(now.gold, before.gold + order.gold);
    // The 1000 sent as happiness counts no further than a fifth, rounded up: 12 points of
    // experience bring (12 + 4) / 5 = 3 more.
    EXPECT_EQ(now.exp, before.exp + order.exp + (order.exp + 4) / 5) << "happiness adds a fifth at most";
    // An order also gives one piece of its food. If that is the very material delivered, the stock
    // falls by one less.
    EXPECT_EQ(now.materials[order.goods[0].material] + order.goods[0].amount - (order.food == order.goods[0].material),
              100);

    EXPECT_EQ(send("npcdelorder", {47, 1, 0}), 0);
    EXPECT_EQ(send("npcrewardorder", {47, 1, 2, 0}), Reply::Refused);
    EXPECT_EQ(send("npcaddorder", {47, 1, 0, 1, 2}), 80);
    // With 1 instead of 0 in third place the same request goes through at once, for a gem.
    EXPECT_EQ(send("npcaddorder", {47, 1, 1, 1, 2}), 0);
    EXPECT_EQ(reply.at("cost"), 1) << "gem";
    EXPECT_EQ(player().cash, before.cash - 1);
    EXPECT_EQ(send("npcaddorder", {47, 1, 1, 1, 2}), 0) << "asked again, it is the same one";
    EXPECT_EQ(player().cash, before.cash - 1);
}

// --- Elephants

TEST_F(OrdersTest, OfElephantsArePaidRowByRow)
{
    send("npcorders", Json::array());
    // The boards were dealt by the request above; without it, at(302) would throw.
    const OrderedGoods goods = player().part<Orders>().elephants.at(302).goods.at(0);
    const Account before = player();
    EXPECT_EQ(deliver(302, 0), 0);
    Account now = player();
    EXPECT_EQ(now.gold, before.gold + goods.gold);
    EXPECT_EQ(now.materials[goods.material], 100 - goods.amount + (goods.food == goods.material));
    EXPECT_EQ(deliver(302, 0), Reply::Ended) << "once";
    // The board of 302 has four rows, so there is no row 9.
    EXPECT_EQ(deliver(302, 9), Reply::Refused);

    const OrderedGoods second = now.part<Orders>().elephants.at(302).goods.at(1);
    change([&](Account& player) { player.materials[second.material] = 0; });
    EXPECT_EQ(deliver(302, 1), Reply::Refused);
    EXPECT_EQ(deliver(302, 1, {"1", "0", "9"}), 0) << "for gems";
    // With nothing in the store, gems pay for the full amount, at the cash price of each piece.
    EXPECT_EQ(player().cash, now.cash - second.amount * materialOf(second.material).at("cash").get<int>());
    // What gems have paid for doesn't pass through the store, so it stays at 0, or at 1 if the
    // food is the same material.
    EXPECT_EQ(player().materials[second.material], second.food == second.material);

    const Account third = player();
    EXPECT_EQ(deliver(302, 2, {"1", std::to_string(Coupons::ForElephants), "9"}), 0);
    EXPECT_EQ(data().at(5), Json::parse("[0, 0, 0, 4]"));
    EXPECT_EQ(player().cash, third.cash);
    // A coupon is good for its own kind of board; one for the whale doesn't help with an elephant.
    EXPECT_EQ(deliver(303, 0, {"1", std::to_string(Coupons::ForWhale), "9"}), Reply::Refused);
}

TEST_F(OrdersTest, OfElephantsFillTheGaugeOfTheChests)
{
    send("npcorders", Json::array());
    // Delivers the three rows of the board and asks for the next one, which is what raises the
    // gauge. As deliver reads the stamp each time, this can be repeated on every new board.
    const auto fill = [&] {
        for (int row = 0; row < 3; ++row)
            EXPECT_EQ(deliver(301, row), 0);
        EXPECT_EQ(send("npcshoprefresh", {301}), 0);
    };
    EXPECT_EQ(send("npcshoprefresh", {301}), 0);
    EXPECT_EQ(player().part<Orders>().fullBoards, 0) << "it wasn't full";
    fill();
    EXPECT_EQ(player().part<Orders>().fullBoards, 1);
    EXPECT_EQ(data().at(1).at(0).at(3).size(), 3u);
    send("npcshoprefresh", {301}); // asked again, as the answer was lost
    EXPECT_EQ(player().part<Orders>().fullBoards, 1);

    const std::string check = std::string(checkText);
    // One full board isn't enough to open a chest.
    EXPECT_EQ(send("npcshoprewardelephant", {301, 1, check + "1"}), Reply::Refused);
    for (int board = 0; board < 10; ++board)
        fill();
    // Eleven boards were filled by now, one before and ten here, but the gauge ends at 10.
    EXPECT_EQ(player().part<Orders>().fullBoards, 10);
    send("npcshoprewardlist", {301});
    EXPECT_EQ(data().size(), 5u);
    change([&](Account& player) {
        // Puts known prizes into the chests, as the dealt ones are left to chance: the first holds
        // five gems. The check number is set to 0 to match the request below.
        player.part<Orders>().chests[301] = Json::parse("[[1, [2, 0, 5]], [2, [1, 0, 50]]]");
        player.checkNumber = 0;
    });
    const int64_t cash = player().cash;
    EXPECT_EQ(send("npcshoprewardelephant", {301, 1, check + "0"}), 0);
    EXPECT_EQ(player().cash, cash + 5);
    EXPECT_EQ(send("npcshoprewardelephant", {301, 1, check + "1"}), Reply::Refused);
}

// --- The whale

TEST_F(OrdersTest, OfTheWhaleAreShippedByTheLine)
{
    send("npcorders", Json::array());
    const int number = player().part<Orders>().whale.number;
    EXPECT_EQ(send("npcshopreward", {77, number, 3, 0}), Reply::Refused) << "no line is full";
    // The nine goods lie in lines of three, and rows 3 to 5 fill one of them, which is enough to
    // send the whale off.
    for (int row = 3; row < 6; ++row)
        EXPECT_EQ(deliver(whaleBoard, row), 0);
    // Read before the whale leaves, while its rewards still belong to the line just filled.
    const Json reward = player().part<Orders>().whaleRewards.at(0).at(0);
    const int64_t gold = player().gold, cash = player().cash;
    EXPECT_EQ(send("npcshopreward", {77, number, 3, 0}), 0);
    EXPECT_EQ(data().at(1).at(1), 0);
    EXPECT_EQ(player().gold, gold + reward.at(2).get<int>());
    EXPECT_EQ(deliver(whaleBoard, 0), Reply::Ended) << "it is away";
    send("npcorderall", {77});
    EXPECT_EQ(data().at(0), number + 1) << "what it wants next";

    // Here the last value is 1: the whale comes back at once, for the gems named as cost in the
    // answer. After that its rows can be filled again, so the same request finds it present and is
    // free.
    EXPECT_EQ(send("npcshopreward", {77, number, 0, 1}), 0);
    EXPECT_EQ(data().at(1).at(1), 1);
    EXPECT_EQ(player().cash, cash - reply.at("cost").get<int>());
    EXPECT_GT(reply.at("cost"), 0);
    EXPECT_EQ(deliver(whaleBoard, 0), 0);
    EXPECT_EQ(send("npcshopreward", {77, number, 0, 1}), 0) << "it costs nothing to call a whale that is there";
    EXPECT_EQ(reply.at("cost"), 0);
}

// --- Help

TEST_F(OrdersTest, CanBeMetByFriends)
{
    send("npcorders", Json::array());
    const Orders orders = player().part<Orders>();
    const OrderedGoods goods = orders.elephants.at(301).goods.at(1);
    EXPECT_EQ(send("npcshophelp", {301, orders.elephants.at(301).number, 1}), 0);
    // Signing in the helper replaces the session, so the asker's key is kept to come back to
    // later.
    const std::string mine = sessionKey, stamp = orders.elephants.at(301).stamp;
    const int64_t asker = me;

    // From here on me is the helper, and player(), change() and send() speak of that account.
    me = signIn(beNew("another device")).at(0);
    change([&](Account& helper) { helper.materials[goods.material] = goods.amount; });
    send("addfriend", {asker});
    send("friends", {0});
    EXPECT_EQ(data().at(4).at(0).at(0), asker);
    EXPECT_EQ(data().at(4).at(0).at(4).at(0).at(0), 301) << "where they lack it";
    const int64_t gold = player().gold;
    const Json way{"0", "0", "0"};
    EXPECT_EQ(send("npcshoprewardone", {301, 0, asker, stamp, 0, way}), Reply::Refused) << "nobody asked for that";
    EXPECT_EQ(send("npcshoprewardone", {301, 1, asker, stamp, 0, way}), 0);
    // The helper gets the gold that the order promised its owner.
    EXPECT_EQ(player().gold, gold + goods.gold);
    EXPECT_EQ(player().socialPoint, 5);
    send("friends", {0});
    EXPECT_TRUE(data().at(4).empty());
    const int64_t helper = me;

    // Both have to be put back: me chooses the account that is looked at, sessionKey the one that
    // sends.
    me = asker;
    sessionKey = mine;
    // The owner's late delivery isn't an error. It is answered with 0, and the data says that a
    // friend was first and who it was.
    EXPECT_EQ(deliver(301, 1), 0);
    EXPECT_EQ(data().at(0), 1) << "a friend was first";
    EXPECT_EQ(data().at(2).at(0), helper);
    send("npcorders", Json::array());
    EXPECT_EQ(data().at(1).at(0).at(3).at(1).at(12), 1) << "to be thanked";
    // The request names 303, and the thanks due at 301 are cleared by it as well.
    send("orderhelperpopclear", {303});
    send("npcorders", Json::array());
    EXPECT_EQ(data().at(1).at(0).at(3).at(1).at(12), 0);
}

// --- A week of play: six visits a day, with what the workshops have made meanwhile

struct Income
{
    int orders = 0, gold = 0, exp = 0;
    int atStall = 0; // what the goods would have brought there at best
};

// Plays a week on a bare account. Time isn't measured with a clock: every kind of building has a
// store of working seconds that visits fill and orders use up. The town is counted once, in the
// constructor, so settle has to come before, and the account has to outlive this object.
class Week
{
public:
    explicit Week(Account& player) : player(player)
    {
        for (const auto& [guid, unit] : townOf(player, tables).units)
            ++buildings[unit.kind];
    }

    void play()
    {
        constexpr int visits = 7 * 6, hours = 3;
        for (int visit = 0; visit < visits; ++visit)
        {
            // Two bakeries gain 2 * 10800 = 21600 seconds a visit and keep at most a day's work,
            // 172800, which is eight visits' worth.
            for (const auto& [kind, count] : buildings) // some of it lies in the storehouse
                seconds[kind] = std::min(seconds[kind] + hours * 3600 * count, 24 * 3600 * count);
            deliverAll(visit);
        }
    }

    // An entry appears as soon as a board's goods are tried, even if they can't be made, so the
    // size tells how many boards the town has.
    std::map<int, Income> incomes; // by board

private:
    // Makes all the goods or none. The time is taken from a copy that replaces the real store only
    // when everything fits, so a failed try costs nothing. Goods from the same maker add up, and a
    // maker the town lacks starts at 0 and fails at once. With no goods at all it would succeed
    // and count an order, so callers have to deal first.
    bool make(const std::vector<OrderedGoods>& goods, Income& income)
    {
        std::map<int, int> left = seconds;
        for (const OrderedGoods& each : goods)
            if ((left[makerOf(each.material)] -= timeOf(each)) < 0)
                return false;
        seconds = left;
        for (const OrderedGoods& each : goods)
        {
            income.gold += each.gold;
            income.exp += each.exp;
            income.atStall += each.amount * materialOf(each.material).at("max_cost").get<int>();
        }
        ++income.orders;
        return true;
    }

    // Counts in whole harvests, rounded up: 5 pieces at 2 a harvest take (5 + 2 - 1) / 2 = 3 times
    // the production time.
    static int timeOf(const OrderedGoods& goods)
    {
        const Json& material = materialOf(goods.material);
        const int atOnce = material.value("farmHarvestAmount", 1);
        return (goods.amount + atOnce - 1) / atOnce * material.at("farmProductTime").get<int>();
    }

    // Tries each board once per visit and replaces an order as soon as it is filled. The boards
    // draw on the same working time one after another, so the dragon is served first and the whale
    // gets what is left.
    void deliverAll(int visit)
    {
        auto& orders = player.part<Orders>();
        for (int place = 1; place <= 3; ++place)
        {
            if (orders.dragon[place].goods.empty())
                dealDragonOrder(player, tables, place, visit % 3);
            if (make(orders.dragon[place].goods, incomes[dragonBoard]))
                dealDragonOrder(player, tables, place, visit % 3);
        }
        for (const int board : {301, 302, 303})
            if (buildings.contains(board))
            {
                if (!orders.elephants.contains(board))
                    dealElephantOrder(player, tables, board);
                // A board counts as one order here: its rows are filled together or not at all.
                if (make(orders.elephants[board].goods, incomes[board]))
                    dealElephantOrder(player, tables, board);
            }
        // Number 0 means that no whale has been dealt yet. It is tested first, so that make
        // doesn't count empty goods as an order.
        if (buildings.contains(whaleBoard) &&
            (orders.whale.number == 0 || make(orders.whale.goods, incomes[whaleBoard])))
            dealWhaleOrder(player, tables);
    }

    Account& player;
    // Both go by the kind of building: how many stand, and the working time not used yet.
    std::map<int, int> buildings, seconds;
};

TEST(OrdersForAWeek, CanBeFilledAndAreNoGoldMine)
{
    constexpr int field = 39;
    for (const int level : {3, 9, 15})
    {
        Account player;
        settle(player, level);
        Week week(player);
        week.play();
        // The dragon and one elephant at level 3, one more board at level 9, and at level 15 all
        // three elephants and the whale too.
        EXPECT_EQ(week.incomes.size(), level == 3 ? 2u : level == 9 ? 3u : 5u);
        const auto& easiest = player.part<Orders>().dragon[1].goods;
        EXPECT_EQ(easiest.size(), 1u);
        EXPECT_EQ(makerOf(easiest.front().material), field) << "there is always one that only needs a crop";
        for (const auto& [board, income] : week.incomes)
        {
            // At least one order a day for each board, or the town couldn't keep up.
            EXPECT_GE(income.orders, 7) << "level " << level << ", board " << board;
            EXPECT_GE(income.gold, income.atStall) << "level " << level << ", board " << board;
            // Orders have to pay no less than the stall and at most half as much again: goods
            // worth 1000 there bring from 1000 to 1500.
            EXPECT_LE(income.gold, income.atStall * 3 / 2) << "level " << level << ", board " << board;
        }
    }
}

} // namespace
