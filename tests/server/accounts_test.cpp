#include "server/accounts.h"

#include <barrier>
#include <thread>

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
        return ask("social", {type == Check ? "" : std::to_string(guid), platform, id, std::to_string(type)},
                   {std::to_string(++lastRequest), platform, "0", sessionKey});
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

// Nobody is asked for their language, and a device tells it once, whoever begins anew on it.
TEST_F(AccountsTest, HaveNeighboursWhoSpeakTheirPlayersLanguage)
{
    for (const auto& [country, quilla] : {std::pair("US", "Quilla"), {"KR", "퀼라"}})
    {
        signIn(beNew(country, country));
        EXPECT_NE(ask("friends", {"0"}).dump().find(quilla), std::string::npos) << country;
    }
}

TEST_F(AccountsTest, APlatformsUserBelongsToOneAccount)
{
    const std::string first = beNew("one"), second = beNew("two");
    const int64_t firstGuid = signIn(first)[0];
    EXPECT_EQ(askWhose("5", "apple", Connect, firstGuid)[1], first);
    EXPECT_EQ(askWhose("5", "apple", Connect, firstGuid).size(), 3u);
    const int64_t secondGuid = signIn(second)[0];
    EXPECT_EQ(askWhose("5", "apple", Connect, secondGuid), Json({1, "", "", 1}));
    EXPECT_EQ(askWhose("5", "apple")[1], first);
    EXPECT_EQ(ask("socialuserinfo", {first})[0], firstGuid);
}

TEST_F(AccountsTest, OnlyTheirPlayerLinksThem)
{
    const int64_t guid = signIn(beNew("one"))[0];
    const std::string other = beNew("two");
    signIn(other);
    for (const std::string& key : {sessionKey, std::string()})
    {
        sessionKey = key;
        EXPECT_EQ(askWhose("1", "thief", Connect, guid), Json::array());
        EXPECT_EQ(reply["retcd"], Reply::SessionRefused);
        EXPECT_EQ(askWhose("1", "thief"), Json({0, "", ""}));
    }
    EXPECT_EQ(askWhose("1", "thief", Connect, 0), Json({1, "", ""})) << "at the start of the game";
    EXPECT_EQ(askWhose("1", "thief"), Json({0, "", ""}));
}

TEST_F(AccountsTest, WhatIsForDevelopersIsRefusedToPlayers)
{
    signIn(beNew());
    for (const char* mode : {"testlevelup", "dailybonusinfotest", "dailynewtest", "caretest"})
        for (const bool areDevelopers : {false, true})
        {
            server.welcomeDevelopers(areDevelopers);
            ask(mode, {"0", "9"});
            EXPECT_EQ(reply["retcd"], areDevelopers ? Reply::Good : Reply::Refused) << mode;
        }
}

TEST_F(AccountsTest, GainsUseCheckNumbersUpAndMayOvertakeRewards)
{
    const std::string socialId = beNew();
    const int64_t guid = signIn(socialId)[0];
    for (int gain = 0; gain < 300; ++gain)
        ask("saveactivity", {"0", "", "0", "", checkValue(guid, gain)});
    ask("delaccount", {"0", socialId, checkValue(guid, 290)});
    EXPECT_EQ(reply["retcd"], Reply::Good);
}

TEST_F(AccountsTest, TheFirstNewNicknameIsFree)
{
    const std::string other = signIn(beNew("other"))[7], socialId = beNew();
    signIn(socialId);
    EXPECT_EQ(ask("nickswap", {"0", other, "0"}), Json::array());
    EXPECT_EQ(reply["retcd"], Reply::NicknameTaken);
    for (const char* quilla : {"quilla", "퀼라"}) // she writes it with a capital, and Koreans read her in their letters
    {
        EXPECT_EQ(ask("nickswap", {"0", quilla, "0"}), Json::array());
        EXPECT_EQ(reply["retcd"], Reply::NicknameTaken) << quilla;
    }
    EXPECT_EQ(ask("nickswap", {"0", "", "0"}), Json::array());
    EXPECT_NE(reply["retcd"], Reply::NicknameTaken) << "nobody is called nothing";
    EXPECT_EQ(ask("nickswap", {"0", "Zoë", "0"}), Json({"Zoë", "0"}));
    EXPECT_EQ(ask("nickswap", {"0", "Ann", "1"}), Json({"Ann", "50"}));
    EXPECT_EQ(ask("nickswap", {"0", "Ben", "1"}), Json({"Ben", "50"})) << "the last diamond counts";
    const Json state = signIn(socialId);
    EXPECT_EQ(state[4], 0);
    EXPECT_EQ(state[7], "Ben");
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
    request.player.part<Bingo>().marks.insert(Number(request.data[0]));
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

AccountTexts storedOf(const std::filesystem::path& folder, int64_t guid)
{
    return AccountStore(folder).read()[guid];
}

class StoredAccounts : public testing::Test
{
protected:
    StoredAccounts() { takeReports(); }
    ~StoredAccounts() override { std::filesystem::remove_all(folder); }

    // What a player reads whose towns can't be kept there
    static std::string adviceAt(const std::filesystem::path& folder)
    {
        EXPECT_FALSE(Accounts(folder).areSafe());
        const std::string advice = takeReports().back(), beginning = "Server: " + folder.native() + ": ";
        EXPECT_TRUE(advice.starts_with(beginning)) << advice;
        return advice.substr(beginning.size());
    }

    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "accounts_test";
};

TEST_F(StoredAccounts, TakeOverTheFilesOfBefore)
{
    // A hundred as servers stored them, the first one before features had parts.
    constexpr int count = 100;
    Folder files(folder);
    files.write("1001.json", R"({"guid":1001,"socialId":"1","gold":70,"agreements":[1,0,1,0],"clearAreas":[1,2,3]})");
    const std::string first = *files.read("1001.json");
    Town town;
    for (int i = 2; i <= count; ++i)
    {
        Accounts accounts{{}};
        Account& account = accounts.add(std::to_string(i));
        account.gold = i;
        town = townOf(account, Folder("content/tables"));
        Json file{{"bingo", {{"day", i}, {"marks", {4, 5}}}}};
        Account::forEachField([&](const char* name, auto field) { file[name] = account.*field; });
        file["guid"] = 1000 + i;
        files.write(std::to_string(1000 + i) + ".json", file.dump());
    }
    const std::string second = *files.read("1002.json");
    files.write("1002.json", second.substr(0, 10));
    EXPECT_EQ(adviceAt(folder).substr(0, 22), "some towns are damaged");
    EXPECT_EQ(files.read("1001.json"), first) << "whole or not at all";

    files.write("1002.json", second);
    for (int start = 0; start < 2; ++start)
    {
        Accounts accounts(folder);
        EXPECT_TRUE(accounts.areSafe());
        EXPECT_EQ(accounts.bySocialId("1")->gold, 70);
        EXPECT_EQ(accounts.bySocialId("1")->clearAreas, (std::set{1, 2, 3}));
        for (int i = 2; i <= count; ++i)
        {
            Account& account = *accounts.bySocialId(std::to_string(i));
            EXPECT_EQ(account.guid, 1000 + i);
            EXPECT_EQ(account.gold, i);
            EXPECT_EQ(account.town, town);
            EXPECT_EQ(account.part<Bingo>().day, i);
            EXPECT_EQ(account.part<Bingo>().marks, (std::set{4, 5}));
        }
        EXPECT_FALSE(files.exists("1001.json"));
        EXPECT_EQ(files.read("before_the_database/1001.json"), first);
        EXPECT_EQ(accounts.add("new").guid, 1001 + count);
    }
    EXPECT_EQ(storedOf(folder, 1001)["agreements"], "[1,0,1,0]");
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
}

TEST_F(StoredAccounts, LieInTheirFileAloneAndComeBackFromAnOlderCopy)
{
    const std::filesystem::path older = folder / "older.db", killed = folder / "killed";
    Accounts accounts(folder);
    accounts.add("one");
    EXPECT_TRUE(accounts.save());
    std::filesystem::copy_file(folder / "accounts.db", older); // while somebody plays
    accounts.add("two");
    EXPECT_TRUE(accounts.save());
    std::filesystem::create_directory(killed); // as a power cut leaves all of it
    for (const auto& file : std::filesystem::directory_iterator(folder))
        if (file.path().stem() == "accounts")
            std::filesystem::copy_file(file, killed / file.path().filename());

    for (const bool isOlder : {false, true})
    {
        if (isOlder)
            std::filesystem::copy_file(older, killed / "accounts.db",
                                       std::filesystem::copy_options::overwrite_existing);
        Accounts next(killed);
        EXPECT_TRUE(next.areSafe());
        EXPECT_TRUE(next.bySocialId("one"));
        EXPECT_EQ(next.bySocialId("two") == nullptr, isOlder);
    }
}

TEST_F(StoredAccounts, BelongToOneOfTwoServersThatStartAtOnce)
{
    for (int start = 0; start < 30; ++start)
    {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directory(folder); // their log is there by then
        std::atomic<int> good = 0;
        std::barrier together(2);
        const auto serve = [&] {
            together.arrive_and_wait();
            const Accounts accounts(folder);
            good += accounts.areSafe();
            together.arrive_and_wait();
        };
        std::jthread other(serve);
        serve();
        other.join();
        ASSERT_EQ(good, 1);
    }
}

TEST_F(StoredAccounts, ChangeTogetherOrNotAtAll)
{
    {
        Accounts accounts(folder);
        accounts.add("one").part<Bingo>() = {3, {4, 5}};
        accounts.add("two").part<Bingo>();
        EXPECT_TRUE(accounts.save());
        accounts.bySocialId("one")->gold = 0;
        accounts.bySocialId("one")->part<Bingo>().day = 0;
        accounts.bySocialId("two")->parts.clear();
        accounts.undo();
        EXPECT_EQ(accounts.bySocialId("one")->part<Bingo>().day, 3);
        accounts.bySocialId("one")->gold = 71;
        accounts.bySocialId("two")->parts.clear();
        EXPECT_TRUE(accounts.save());
        EXPECT_EQ(adviceAt(folder).substr(0, 23), "Quillhaven runs already") << "another server has them";
    }
    {
        Accounts accounts(folder);
        Account& one = *accounts.bySocialId("one");
        EXPECT_EQ(one.gold, 71);
        EXPECT_EQ(one.part<Bingo>().day, 3);
        EXPECT_EQ(one.part<Bingo>().marks, (std::set{4, 5}));
    }
    EXPECT_FALSE(storedOf(folder, 1002).contains("bingo"));
}

TEST_F(StoredAccounts, OutliveTheServer)
{
    const Folder tables("content/tables");
    Town townBefore;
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
    EXPECT_TRUE(AccountStore(folder).write({{1002, {{"town", "{\"guid\": 10"}}}}));
    EXPECT_EQ(takeReports(), std::vector<std::string>{});
    EXPECT_EQ(LocalServer("content", 0, folder).port(), 0);
    takeReports();
    {
        Accounts accounts(folder);
        EXPECT_EQ(takeReports().size(), 2u); // which one, and what to do
        EXPECT_FALSE(accounts.areSafe());
        EXPECT_EQ(accounts.byPlatform("3", "this device")->socialId, "one");
        EXPECT_EQ(accounts.bySocialId("three")->tutorial[1], 20);
        EXPECT_EQ(townOf(*accounts.bySocialId("three"), tables), townBefore);
        EXPECT_EQ(accounts.add("four").guid, 1004);
        EXPECT_TRUE(accounts.save());
    }
    EXPECT_EQ(storedOf(folder, 1002)["town"], "{\"guid\": 10");

    Folder(folder).write("accounts.db", "no database, but long enough to be one: " + std::string(5000, '.'));
    EXPECT_EQ(adviceAt(folder).substr(0, 35), "accounts.db is no file of this game");
    EXPECT_EQ(adviceAt(folder / "accounts.db").substr(0, 27), "nothing can be written here");
}

} // namespace
