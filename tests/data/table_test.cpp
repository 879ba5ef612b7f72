/*
 * Checks Table, which turns JSON text into rows and finds them by key. A row type describes its
 * cells in a static columns function, and the small structs here try out the kinds of column one
 * by one. Most tests pass a text straight to loadText; the one for the worker also needs a
 * Runtime, for its content folder and its jobs. A text that can't be read is reported, and the
 * rows from before go on answering.
 */
#include <gtest/gtest.h>

#include "data/table.h"
#include "data/table_reading.h"

#include "engine/jobs.h"
#include "engine/report.h"
#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

enum class Season
{
    // A cell holds the number of the value, counted from 0, so "1" in the wheat row is Summer.
    Spring,
    Summer,
};

struct Price
{
    int kind = 0, amount = 0;

    // Lets whole lists of rows be compared. The defaults of 0 matter too: they are what a lacking
    // column leaves and what a look-up without a match returns.
    bool operator==(const Price&) const = default;
    static void columns(Columns<Price>& c) { c.fields<&Price::kind, &Price::amount>(); }
};

struct Crop
{
    int index = 0;
    std::string name;
    Season season = Season::Spring;
    bool isSold = false;
    double growth = 0;
    Instant start, end;
    std::vector<int> fields;
    std::vector<std::vector<Price>> prices;
    vec3 place{0, 0, -5};
    std::array<int, 3> steps{};
    std::string text = "none";
    int total = 0;

    static void columns(Columns<Crop>& c)
    {
        // The order given here is the order of the cells in a row written as a list, so putting a
        // field in between moves those after it.
        c.fields<&Crop::index, &Crop::name, &Crop::season, &Crop::isSold, &Crop::growth, &Crop::start>();
        // With openEnd a "0" means no end and becomes the latest instant.
        c.field<&Crop::end>(openEnd);
        c.field<&Crop::fields>(underscoreList);
        c.field<&Crop::prices>();
        // flatPoint fills x and y and leaves z at its default, so [4, 7] becomes (4, 7, -5).
        c.field<&Crop::place>(flatPoint);
        c.field<&Crop::steps>();
        // After mayEnd a row may stop early. The wheat row has cells 0 to 10, so cell 12 isn't
        // there and text stays "none"; cell 11 is read by no column.
        c.mayEnd().at(12).field<&Crop::text>();
        // This one gets the whole row and not a cell, so total is 11, the number of cells in the
        // row.
        c.row("total", [](const Json& row, Crop& crop) { crop.total = int(row.size()); });
    }
};

constexpr const char* wheat =
    R"([1, "wheat", "1", 1, "0.5", "260102030405", "0", "3_5_8", [[[1, 20], [2, 3]], []], [4, 7], [9]])";

TEST(Table, TheTypeOfAFieldChoosesHowItsCellIsRead)
{
    Table<Crop> crops({"crop", &Crop::index});
    ASSERT_TRUE(crops.loadText("[" + std::string(wheat) + "]"));
    const Crop& crop = crops.find(1);
    EXPECT_EQ(crop.name, "wheat");
    EXPECT_EQ(crop.season, Season::Summer);
    EXPECT_TRUE(crop.isSold);
    EXPECT_EQ(crop.growth, 0.5);
    EXPECT_EQ(toText(crop.start), "260102030405");
    EXPECT_EQ(crop.end, Instant::latest());
    EXPECT_EQ(crop.fields, (std::vector{3, 5, 8}));
    EXPECT_EQ(crop.prices, (std::vector<std::vector<Price>>{{{1, 20}, {2, 3}}, {}}));
    EXPECT_EQ(crop.place, vec3(4, 7, -5));
    // A list shorter than the array leaves the remaining places at 0.
    EXPECT_EQ(crop.steps, (std::array{9, 0, 0}));
    EXPECT_EQ(crop.text, "none");
    EXPECT_EQ(crop.total, 11);
}

TEST(Table, ARowIsAListByPositionOrAnObjectByName)
{
    Table<Price> prices({"price", &Price::kind});
    // The three rows show that names may come in any order, that an unknown name is passed over,
    // that a lacking one keeps its default, and that both forms may be mixed in one text.
    ASSERT_TRUE(prices.loadText(R"([{"amount": "7", "kind": 1, "more": []}, {"kind": 2}, [3, 9]])"));
    EXPECT_EQ(prices.rows(), (std::vector<Price>{{1, 7}, {2, 0}, {3, 9}}));
}

struct Hat
{
    std::string name, feather;
    Price price;

    static void columns(Columns<Hat>& c)
    {
        c.field<&Hat::name>();
        // Because of mayLack, a text in which no row has a feather isn't told as a fault below.
        c.field<&Hat::feather>().mayLack();
        c.field<&Hat::price>();
    }
};

TEST(Table, ANameThatOnlyColumnsOrOnlyRowsHaveIsTold)
{
    // In the first case each row lacks a column but the other has it, so nothing is told. A
    // misspelt name is told twice, once as a column without rows and once as a name without a
    // column, and this also works inside a nested object.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {R"([{"name": "cap"}, {"price": {"kind": 1, "amount": 2}}])", {}},
        {R"([{"name": "cap", "price": [1, 2]}, ["crown", "", [2, 9]]])", {}},
        {R"([{"name": "cap"}, {"name": "crown", "prise": [1, 2]}])",
         {R"(no row has the column "price")", R"(no column reads "prise")"}},
        {R"([{"name": "cap", "price": {"kind": 1, "amuont": 2}}])",
         {R"(no row has the column "amount")", R"(no column reads "amuont")"}},
    };
    for (const auto& [text, told] : cases)
    {
        std::vector<std::string> faults;
        // The table is loaded within the call, since the names are gathered while the text is
        // being read.
        compareNames([text = text] { Table<Hat>({"hats"}).loadText(text); },
                     [&](std::string fault) { faults.push_back(std::move(fault)); });
        EXPECT_EQ(faults, told) << text;
    }
}

struct Ranks
{
    int lowest = 0;
    std::vector<Price> rewards;

    static void columns(Columns<Ranks>& c)
    {
        c.field<&Ranks::lowest>();
        // rest takes the remaining cells as items of the list, so it has to come last. A row that
        // ends before it gives an empty list.
        c.rest<&Ranks::rewards>();
    }
};

TEST(Table, ARowMayEndInAListOfAnyLength)
{
    Table<Ranks> ranks({"ranks"});
    ASSERT_TRUE(ranks.loadText("[[1, [5, 10], [6, 20]], [2]]"));
    EXPECT_EQ(ranks.rows()[0].rewards, (std::vector<Price>{{5, 10}, {6, 20}}));
    EXPECT_TRUE(ranks.rows()[1].rewards.empty());
}

TEST(Table, RowsMayLieDeeperInTheText)
{
    // place is the path to the rows. "0" takes the first item of a list or the first member of an
    // object, whatever its name, and true says that what is found there is a single row, not a
    // list of them.
    Table<Price> named({.asset = "price", .place = {"price"}}), one({.asset = "price", .place = {"0", true}});
    ASSERT_TRUE(named.loadText(R"({"more": [[7]], "price": [[1, 2], [3, 4]], "end": {}})"));
    EXPECT_EQ(named.size(), 2u);
    ASSERT_TRUE(one.loadText("[[1, 2], [3, 4]]"));
    EXPECT_EQ(one.first(), (Price{1, 2}));
    ASSERT_TRUE(one.loadText(R"({"any": {"kind": 5}, "more": 7})"));
    EXPECT_EQ(one.rows(), (std::vector<Price>{{5, 0}}));
}

TEST(Table, ARepeatedKeyIsTreatedAsTheTableSays)
{
    const auto read = [](Repeated repeated) {
        Table<Price> prices({"price", &Price::kind, repeated});
        prices.loadText("[[5, 1], [7, 2], [5, 3]]");
        return std::pair(prices.rows(), prices.find(5).amount);
    };
    // With Kept all three rows stay, and find answers with the first.
    EXPECT_EQ(read(Repeated::Kept), std::pair(std::vector<Price>{{5, 1}, {7, 2}, {5, 3}}, 1));
    EXPECT_EQ(read(Repeated::FirstWins), std::pair(std::vector<Price>{{5, 1}, {7, 2}}, 1));
    // The later row takes the place of the earlier one, so key 5 still stands before 7.
    EXPECT_EQ(read(Repeated::LastWins), std::pair(std::vector<Price>{{5, 3}, {7, 2}}, 3));

    Table<Price> prices({"price", &Price::kind});
    prices.loadText("[[5, 1], [7, 2], [5, 3], [5, 4]]");
    const auto all = prices.findAll(5);
    ASSERT_EQ(all.size(), 3u);
    EXPECT_EQ(all[2]->amount, 4);
    EXPECT_EQ(prices.findAll(7).size(), 1u);
    EXPECT_TRUE(prices.findAll(6).empty());
    // A key that isn't there gives a default row, so callers can't tell it from a row of zeros.
    EXPECT_EQ(prices.find(6), Price());
}

TEST(Table, TheLastRowThatIsNotAboveServesWhereATableEnds)
{
    Table<Price> prices({"price", &Price::kind});
    // The rows are out of order on purpose: upTo goes by key and not by position. Level 9 gets the
    // row of 5, and level 4, below the lowest key, gets a default row.
    prices.loadText("[[5, 1], [20, 3], [10, 2]]");
    for (const auto& [level, amount] : {std::pair{4, 0}, {5, 1}, {9, 1}, {10, 2}, {20, 3}, {35, 3}})
        EXPECT_EQ(prices.upTo(level).amount, amount) << "at " << level;
}

TEST(Table, AFaultTellsAssetRowAndColumnAndKeepsTheOldRows)
{
    // One list deeper than the limit of 200 named in the last fault.
    const std::string deep = std::string(201, '[') + std::string(201, ']');
    // In these texts rows are counted from 1 but cells from 0, so "cell 1" is the second cell, the
    // amount. A repeated key is a fault here because the table is made with Repeated::Malformed.
    const std::pair<std::string, std::string> cases[] = {
        {"", "price: there is no such table"},
        {"[[1, 2], [3", "price: line 1, column 12: syntax error while parsing array - unexpected end of input; "
                        "expected ']'"},
        {"[[1, 2], [3, 12.5]]", "price: row 2, amount: expected a whole number, found 12.5"},
        {R"([["a", 2]])", R"(price: row 1, kind: expected a whole number, found "a")"},
        {"[[1, 3000000000]]", "price: row 1, amount: expected a whole number that fits, found 3000000000"},
        {"[[1]]", "price: row 1, amount: the row ends before cell 1"},
        {"[[1, 2], [1, 3]]", "price: row 2: an earlier row has the key 1"},
        {"{}", "price: expected a list of rows, found an object"},
        {"[{}]", "price: row 1: expected one of the columns, found {}"},
        {"[7]", "price: row 1, kind: expected a list or an object, found 7"},
        {deep, "price: expected at most 200 lists within each other"},
    };
    for (const auto& [text, fault] : cases)
    {
        Table<Price> prices({"price", &Price::kind, Repeated::Malformed});
        // This row has to outlive the failed load; its amount is checked at the end of the loop.
        prices.loadText("[[8, 9]]");
        // Reports left from before are taken away, so the comparison below sees just the one
        // fault.
        takeReports();
        EXPECT_FALSE(prices.loadText(text));
        // An empty text counts as a table that doesn't exist, which is a state apart from one that
        // can't be read.
        EXPECT_EQ(prices.state(), text.empty() ? AnyTable::Missing : AnyTable::Failed);
        EXPECT_EQ(takeReports(), std::vector{fault});
        EXPECT_EQ(prices.find(8).amount, 9);
    }
}

TEST(Table, AWorkerReadsWhileTheOldRowsAnswer)
{
    Runtime game({.contentFolder = "tests/data/content"});
    Table<Price> prices({"price", &Price::kind});
    EXPECT_EQ(prices.find(1).amount, 20) << "the first look-up loads the table";
    prices.loadText("[[1, 10]]");

    const auto job = prices.loadOnWorker();
    EXPECT_EQ(prices.state(), AnyTable::Loading);
    EXPECT_EQ(prices.find(1).amount, 10);
    // No frames run in this test, so the loop has to poll the jobs itself.
    while (!job->done())
        game.jobs.poll();
    EXPECT_EQ(prices.state(), AnyTable::Loaded);
    EXPECT_EQ(prices.find(1).amount, 20);

    // This job would bring the 20 from the content folder. The table is cleared and filled anew
    // before it ends, so its result has to be dropped, or it would overwrite the 30.
    const auto late = prices.loadOnWorker();
    prices.clear();
    prices.loadText("[[1, 30]]");
    while (!late->done())
        game.jobs.poll();
    EXPECT_EQ(prices.find(1).amount, 30) << "what was asked for earlier comes too late";
}

TEST(Table, APartFollowsItsTable)
{
    Table<Price> prices({"price", &Price::kind});
    // The part is made while the table is still empty and follows both loads. It gives out
    // pointers to rows, so don't keep them across a new load.
    TablePart<Price> dear(prices, [](const Price& price) { return price.amount > 10; });
    prices.loadText("[[1, 5], [2, 20], [3, 30]]");
    EXPECT_EQ(dear.size(), 2u);
    EXPECT_EQ(dear.rows()[0]->kind, 2);
    prices.loadText("[[1, 50]]");
    EXPECT_EQ(dear.size(), 1u);
}

// No table of the game: it is there for the tests that ask for it.
Table<Price>& priceList()
{
    // Made at the first call, so it exists whenever Offer::columns asks for it, in whatever order
    // the statics of the program are set up.
    static Table<Price> prices({"price", &Price::kind});
    return prices;
}

struct Offer
{
    int price = 0;
    std::vector<int> others;

    static void columns(Columns<Offer>& c) { c.keys<&Offer::price, &Offer::others>(priceList()); }
};

struct Shop
{
    std::vector<Offer> offers;

    static void columns(Columns<Shop>& c) { c.field<&Shop::offers>(); }
};

TEST(Table, KeysThatLeadNowhereAreTold)
{
    priceList().loadText("[[1, 5], [2, 20]]");
    Table<Shop> shops({"shop"});
    // The keys 0 and -1 in the first row stand for none and aren't looked for. In the second row 3
    // and 4 have no price and are told, one from the single key and one from the list.
    ASSERT_TRUE(shops.loadText("[[[[1, [2, 0, -1]]]], [[[1, []], [3, [1, 4]]]]]"));
    std::vector<std::string> lost;
    shops.findLost([&](std::string text) { lost.push_back(std::move(text)); });
    EXPECT_EQ(lost,
              (std::vector<std::string>{"shop: row 2: there is no 3 in price", "shop: row 2: there is no 4 in price"}));
}

} // namespace
