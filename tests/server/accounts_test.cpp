#include "server/accounts.h"

#include "engine/report.h"
#include "net/check_value.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class AccountsTest : public ServerTest
{
protected:
    enum
    {
        Check,
        Connect,
    };
    Json askWhose(const std::string& platform, const std::string& id, int type = Check, int64_t guid = 0)
    {
        return ask("social", {type == Check ? "" : std::to_string(guid), platform, id, std::to_string(type)});
    }

    std::string checkValue(int64_t guid, int lost = 0) const
    {
        int32_t number = FirstCheckNumber(guid);
        while (lost--)
            number = NextCheckNumber(number);
        return std::string(checkText) + std::to_string(number);
    }
};

TEST_F(AccountsTest, ANewDeviceGetsAnAccountAndFindsItAgain)
{
    EXPECT_EQ(askWhose("3", "this device"), Json({0, "", ""}));
    const std::string socialId = ask("newsid", "[]").at(0);
    ask("uinfo", {socialId, "1", "", ""});
    EXPECT_EQ(reply["retcd"], Reply::NoAccount);

    ask("addaccount1", {socialId, "US", "2", "0", {"1", "1", "1", "0"}, "this device"});
    const Json state = signIn(socialId);
    EXPECT_EQ(state.size(), 52u);
    EXPECT_EQ(state[36], 1);
    EXPECT_EQ(state[43][0], Json::parse("[0, 19, 0]")); // unhappy towns have no bonus
    EXPECT_EQ(reply["ban"], 0);
    EXPECT_EQ(reply["sdata"][0].get<std::string>().size(), 12u);
    EXPECT_EQ(askWhose("3", "this device"), Json({0, socialId, state[7]}));
    EXPECT_EQ(signIn(socialId)[36], 2);
}

TEST_F(AccountsTest, AnotherSignInEndsTheSession)
{
    const std::string socialId = beNew();
    signIn(socialId);
    EXPECT_EQ(ask("farea"), Json({1, 2}));
    const std::string firstKey = sessionKey;
    signIn(socialId);
    EXPECT_EQ(ask("farea"), Json({1, 2}));
    for (const std::string& wrong : {firstKey, std::string()})
    {
        sessionKey = wrong;
        EXPECT_EQ(ask("farea"), Json::array());
        EXPECT_EQ(reply["retcd"], Reply::SessionRefused);
    }
}

TEST_F(AccountsTest, APlatformsUserBelongsToOneAccount)
{
    const std::string first = beNew("one"), second = beNew("two");
    const int64_t firstGuid = signIn(first)[0], secondGuid = signIn(second)[0];
    EXPECT_EQ(askWhose("5", "apple", Connect, firstGuid)[1], first);
    EXPECT_EQ(askWhose("5", "apple", Connect, firstGuid).size(), 3u);
    EXPECT_EQ(askWhose("5", "apple", Connect, secondGuid)[3], 1);
    EXPECT_EQ(askWhose("5", "apple")[1], first);
    EXPECT_EQ(ask("socialuserinfo", {first})[0], firstGuid);
}

TEST_F(AccountsTest, TheFirstNewNicknameIsFree)
{
    const std::string other = signIn(beNew("other"))[7], socialId = beNew();
    signIn(socialId);
    EXPECT_EQ(ask("nickswap", {"0", other, "0"}), Json::array());
    EXPECT_EQ(reply["retcd"], Reply::NicknameTaken);
    EXPECT_EQ(ask("nickswap", {"0", "Zoë", "0"}), Json({"Zoë", "0"}));
    EXPECT_EQ(ask("nickswap", {"0", "Ann", "1"}), Json({"Ann", "50"}));
    const Json state = signIn(socialId);
    EXPECT_EQ(state[4], 50);
    EXPECT_EQ(state[7], "Ann");
    EXPECT_EQ(state[46], Json({1, 0}));
}

TEST_F(AccountsTest, AWithdrawnAccountIsGoneForAllDevices)
{
    const std::string socialId = beNew();
    const int64_t guid = signIn(socialId)[0];
    ask("delaccount", {std::to_string(guid), socialId, "check0"});
    EXPECT_EQ(reply["retcd"], Reply::Refused);
    constexpr int lostOnTheirWay = 2;
    ask("delaccount", {std::to_string(guid), socialId, checkValue(guid, lostOnTheirWay)});
    EXPECT_EQ(reply["retcd"], 0);
    EXPECT_EQ(askWhose("3", "this device"), Json({0, "", ""}));
    ask("uinfo", {socialId});
    EXPECT_EQ(reply["ban"], 9);
}

TEST_F(AccountsTest, TheWholeRoadIntoTheTownIsAnswered)
{
    signIn(beNew());
    takeReports();
    for (const char* mode : {"svrinfo",
                             "whiteipcheck",
                             "fbinter",
                             "setlang",
                             "mpackinfo",
                             "ingamenotice",
                             "farea",
                             "eventinfo",
                             "charlist",
                             "mygoodscnt",
                             "myhero",
                             "dungeontimeinfo",
                             "socmyshop",
                             "mytownskin",
                             "eventmap",
                             "map",
                             "inven",
                             "mypeople",
                             "mtrl",
                             "instantitem",
                             "eventbwinfo",
                             "checkstatus",
                             "socscinfo",
                             "gettutorial",
                             "settutorial",
                             "myquest",
                             "adinfo",
                             "mycarelist",
                             "mybank",
                             "myguild",
                             "tradeblockinfo",
                             "inninfo",
                             "herobuylist",
                             "myachv",
                             "herocollection",
                             "npcorders",
                             "postboxstat",
                             "communitystat",
                             "friends",
                             "buffinfo",
                             "rouletteinfo",
                             "surveyinfo",
                             "myta",
                             "dailyadinfo",
                             "seasonshophistory",
                             "guildexchangemy",
                             "userloginhistory",
                             "connectstatus",
                             "applog",
                             "checklvlup",
                             "checkgoodrv",
                             "charstat"})
    {
        ask(mode);
        EXPECT_EQ(reply["retcd"], 0) << mode;
    }
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

// A feature, as another hand adds it.
struct Bingo
{
    static constexpr auto part = "bingo";
    int day = 0;
    std::set<int> marks;
    NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Bingo, day, marks)
};

template <int code>
Reply markBingo(const Request& request)
{
    request.player.part<Bingo>().marks.insert(int(request.data[0].AsInt()));
    request.player.gold -= 10;
    request.player.town.nextGuid += 5;
    if (code == Reply::Failed)
        throw std::runtime_error("torn card");
    return {.data = request.player.part<Bingo>().marks, .retcd = code};
}

const Modes bingoModes{
    {"bingo", markBingo<Reply::Good>},
    {"bingorefused", markBingo<Reply::Refused>},
    {"bingofailed", markBingo<Reply::Failed>},
};

TEST_F(AccountsTest, WhatIsRefusedOrFailsChangesNothing)
{
    const std::string socialId = beNew();
    const int64_t gold = signIn(socialId)[3];
    EXPECT_EQ(ask("bingo", {7}), Json({7}));
    for (const char* mode : {"bingorefused", "bingofailed"})
    {
        ask(mode, {8});
        EXPECT_NE(reply["retcd"], Reply::Good) << mode;
    }
    EXPECT_EQ(ask("bingo", {9}), Json({7, 9}));
    EXPECT_EQ(signIn(socialId)[3], gold - 20);
}

TEST(Accounts, AreStoredWhenTheyChangeOneByOne)
{
    const auto path = std::filesystem::path(testing::TempDir()) / "changed_accounts_test";
    std::filesystem::remove_all(path);
    Folder folder(path);
    // As servers stored them before features had parts.
    folder.write("1001.json",
                 R"({"guid":1001,"socialId":"one","gold":70,"agreements":[1,0,1,0],"clearAreas":[1,2,3]})");
    folder.write("1002.json", R"({"guid":1002,"socialId":"two"})");
    const std::string two = *folder.read("1002.json");
    {
        Accounts accounts(path);
        accounts.bySocialId("two");
        accounts.bySocialId("one")->part<Bingo>() = {3, {4, 5}};
        EXPECT_TRUE(accounts.save());
        EXPECT_EQ(folder.read("1002.json"), two);

        folder.remove("1001.json");
        accounts.bySocialId("one");
        EXPECT_TRUE(accounts.save());
        EXPECT_FALSE(folder.exists("1001.json")) << "nothing was new";
        ++accounts.bySocialId("one")->gold;
        EXPECT_TRUE(accounts.save());

        std::filesystem::create_directory(path / "1001.json.partial"); // so that nothing can be written
        accounts.bySocialId("one")->gold = 0;
        accounts.bySocialId("one")->part<Bingo>().day = 0;
        EXPECT_FALSE(accounts.save());
        EXPECT_EQ(accounts.bySocialId("one")->gold, 71);
    }
    Accounts accounts(path);
    Account& one = *accounts.bySocialId("one");
    EXPECT_EQ(one.gold, 71);
    EXPECT_EQ(one.clearAreas, (std::set{1, 2, 3}));
    EXPECT_EQ(one.part<Bingo>().day, 3);
    EXPECT_EQ(one.part<Bingo>().marks, (std::set{4, 5}));
    EXPECT_NE(folder.read("1001.json")->find(R"("agreements": [1,0,1,0])"), std::string::npos);
    std::filesystem::remove_all(path);
    takeReports();
}

TEST(Accounts, OutliveTheServer)
{
    const auto folder = std::filesystem::path(testing::TempDir()) / "accounts_test";
    const Folder tables("content/tables");
    Town townBefore;
    std::filesystem::remove_all(folder);
    {
        Accounts accounts(folder);
        accounts.add("one").platforms["3"] = "this device";
        accounts.add("damaged");
        Account& three = accounts.add("three");
        three.tutorial = {1, 20, 3, 4};
        townBefore = townOf(three, tables);
        townBefore.units.erase(1);
        townBefore.stored[1] = 70;
        three.town = townBefore;
        EXPECT_TRUE(accounts.save());
    }
    Folder(folder).write("1002.json", "{\"guid\": 10");
    takeReports();
    Accounts accounts(folder);
    EXPECT_EQ(takeReports().size(), 1u);
    EXPECT_FALSE(accounts.areSafe());
    EXPECT_EQ(LocalServer("content", 0, folder).port(), 0);
    EXPECT_EQ(accounts.byPlatform("3", "this device")->socialId, "one");
    EXPECT_EQ(accounts.bySocialId("three")->tutorial[1], 20);
    EXPECT_EQ(townOf(*accounts.bySocialId("three"), tables), townBefore);
    EXPECT_EQ(accounts.add("four").guid, 1004);
    EXPECT_TRUE(accounts.save());
    EXPECT_EQ(Folder(folder).read("1002.json"), "{\"guid\": 10");
    std::filesystem::remove_all(folder);
}

} // namespace
