#include "server/local_server.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/joined_files.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "engine/time_values.h"
#include "server/game_tables.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

class LocalServerTest : public ServerTest
{
};

TEST_F(LocalServerTest, AnswersAModeAndReturnsWhatTheGameCountsBy)
{
    const Json time = ask("svrinfo", "[]", {"7", "12", "fieldmap", ""});
    EXPECT_EQ(status, 200);
    EXPECT_EQ(reply["mode"], "svrinfo");
    EXPECT_EQ(reply["retcd"], 0);
    EXPECT_EQ(reply["pong"], Json({7, 12, "fieldmap", ""}));
    EXPECT_NEAR((*parseInstant(time[0].get<std::string>()) - utcNow()).totalSeconds(), 0, 5);
}

TEST_F(LocalServerTest, HasNothingToTellOfFeaturesThatItDoesNotKnow)
{
    signIn(beNew());
    takeReports();
    EXPECT_EQ(ask("dance", {std::string(100'000, 'x')}), Json::array());
    EXPECT_EQ(reply["mode"], "dance");
    EXPECT_EQ(reply["retcd"], 0);
    EXPECT_EQ(takeReports(), std::vector<std::string>{"Server: nothing to answer to \"dance\" yet"});
}

// Networks repeat what they have lost the answer to.
TEST_F(LocalServerTest, BooksARepeatedRequestOnce)
{
    signIn(beNew());
    const Json before = ask("mtrl");
    const std::string sale =
        writeJson(Json{{"mode", "mtrlsell"}, {"data", {"1", "1", "2"}}, {"ping", {"sale"}}, {"skey", sessionKey}});
    const Json told = post(sale), after = ask("mtrl");
    EXPECT_EQ(told["retcd"], 0);
    EXPECT_NE(after, before);
    EXPECT_EQ(post(sale), told);
    EXPECT_EQ(ask("mtrl"), after);
}

TEST_F(LocalServerTest, AnswersBesideThoseWhoSayNothing)
{
    const sockaddr_in place{
        .sin_family = AF_INET, .sin_port = htons(uint16_t(server.port())), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    std::array<int, 10> silent;
    for (int& line : silent)
    {
        line = socket(AF_INET, SOCK_STREAM, 0);
        ASSERT_EQ(connect(line, reinterpret_cast<const sockaddr*>(&place), sizeof place), 0);
    }
    ask("svrinfo");
    EXPECT_EQ(status, 200);
    std::ranges::for_each(silent, close);
}

TEST_F(LocalServerTest, RefusesWhatItCannotOpen)
{
    const std::string sealed = sealRequest("{}", "another passphrase");
    EXPECT_EQ(client.Post("/user.php", httplib::Params{{"q", sealed}})->status, 400);
    EXPECT_EQ(client.Post("/user.php", "rubbish", "text/plain")->status, 400);
    EXPECT_EQ(client.Put("/user.php", "rubbish", "text/plain")->status, 405);
}

TEST_F(LocalServerTest, RemembersRequestsAsTheyCame)
{
    const std::string json = R"({"mode":"svrinfo","data":"[]","ping":["1"],"os":"2","nick":"Zo\u00EB"})";
    post(json);
    client.Get("/QH_CDN/Live/AOS/BundleList/AssetListData.json?p=12345");
    const auto received = server.takeReceived();
    ASSERT_EQ(received.size(), 2u);
    EXPECT_EQ(received[0].address, "/user.php");
    EXPECT_EQ(received[0].json, json);
    EXPECT_EQ(received[1].address, "/QH_CDN/Live/AOS/BundleList/AssetListData.json?p=12345");
}

TEST_F(LocalServerTest, OffersDownloadsAndNothingElse)
{
    EXPECT_EQ(Json::parse(client.Get("/QH_CDN/Live/AOS/gameinfo/gameinfo_1.json?p=1")->body)[0]["serverType"], "1");
    EXPECT_EQ(client.Head("/QH_CDN/Live/AOS/gameinfo/gameinfo_1.json")->status, 200);
    for (const auto path : {"/settings.json", "/", "/QH_CDN/Live/AOS/", "/QH_CDN/Live/AOS/missing.json",
                            "/QH_CDN/Live/AOS/../settings.json", "/QH_CDN/Live/AOS/%2e%2e/settings.json",
                            "/QH_CDN/Live/AOS/gameinfo/..%2f..%2f..%2fsettings.json", "/QH_CDN/Live/AOS//etc/passwd"})
        EXPECT_EQ(client.Get(path)->status, 404) << path;
}

TEST_F(LocalServerTest, HasThePagesToWhichTextsLead)
{
    const OrderedJson texts = readJoinedFiles("content/texts", 1);
    int pages = 0;
    for (const auto& [number, languages] : texts.items())
        for (const auto& [language, text] : languages.items())
            if (const auto address = text.get<std::string>(); address.starts_with("http://127.0.0.1"))
            {
                const auto page = client.Get(address.substr(address.find("/QH_CDN")));
                EXPECT_EQ(page->status, 200) << address;
                EXPECT_EQ(page->get_header_value("Content-Type"), "text/html") << address;
                ++pages;
            }
    EXPECT_GE(pages, 10);
}

TEST_F(LocalServerTest, TellsWhenThePortIsTaken)
{
    takeReports();
    EXPECT_EQ(LocalServer("content", server.port()).port(), 0);
    const auto reports = takeReports();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_TRUE(reports[0].starts_with("Server: port " + std::to_string(server.port()) + " is taken")) << reports[0];
}

// As while somebody edits it.
TEST(GameTables, OutlastAMistakeAndARequestThatReadsThem)
{
    Folder tables(std::filesystem::path(testing::TempDir()) / "game_tables_test");
    auto save = [&, age = 0h](const char* text) mutable {
        tables.write("coins.json", text);
        std::filesystem::last_write_time(*tables.path("coins.json"), std::filesystem::file_time_type(++age));
    };
    save(R"(["a coin with a long name"])");
    const Json& coins = tableRows(tables, "coins.json");
    save("[");
    EXPECT_EQ(tableRows(tables, "coins.json"), coins);
    save("[2]");
    EXPECT_EQ(tableRows(tables, "coins.json"), Json{2});
    EXPECT_EQ(coins, Json{"a coin with a long name"});
    takeReports();
}

TEST(ContentServer, BundlesTheTablesOfEachLanguageAnewWhenTheyChange)
{
    const auto folder = std::filesystem::path(testing::TempDir()) / "content_server_test";
    std::filesystem::remove_all(folder);
    Folder tables(folder / "tables" / "shops");
    tables.write("coins.json", R"(["@7"])");
    Folder(folder / "tables" / "kor").write("coins.json", "[2]");
    Folder(folder / "texts").write("shops.json", R"({"7": {"eng": "One \"coin\"", "kor": "동전"}})");

    ContentServer content(folder);
    const auto versions = [&] {
        std::map<std::string, int> versions;
        for (const Json& row : Json::parse(*content.file("BundleList/AssetListData.json")))
            versions[row["AssetBundleName"]] = row["AssetBundleVer"];
        return versions;
    };
    const auto before = versions();
    EXPECT_EQ(before, versions());
    const std::string coin = R"("One \"coin\"")";
    EXPECT_EQ(*content.file("Bundle/jsondata_eng.bundle"),
              writeBundle({{"LanguageData", "[[7," + coin + "]]"}, {"coins", "[" + coin + "]"}}));
    EXPECT_EQ(*content.file("Bundle/jsondata_kor.bundle"),
              writeBundle({{"LanguageData", R"([[7,"동전"]])"}, {"coins", "[2]"}}));
    tables.write("coins.json", "[3]");
    const auto after = versions();
    EXPECT_NE(before.at("jsondata_eng.bundle"), after.at("jsondata_eng.bundle"));
    EXPECT_EQ(before.at("jsondata_kor.bundle"), after.at("jsondata_kor.bundle"));
    EXPECT_EQ(*content.file("Bundle/jsondata_eng.bundle"),
              writeBundle({{"LanguageData", "[[7," + coin + "]]"}, {"coins", "[3]"}}));
    const std::string halfWritten = R"(["@7)";
    tables.write("coins.json", halfWritten);
    EXPECT_NE(versions(), after);
    EXPECT_EQ(*content.file("Bundle/jsondata_eng.bundle"),
              writeBundle({{"LanguageData", "[[7," + coin + "]]"}, {"coins", halfWritten}}));
    std::filesystem::remove_all(folder);
}

} // namespace
