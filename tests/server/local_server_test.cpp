#include "server/local_server.h"

#include <httplib.h>

#include "engine/answer.h"
#include "engine/json.h"
#include "engine/report.h"
#include "net/envelope.h"
#include "net/settings.h"

namespace
{

using namespace quillhaven;

class LocalServerTest : public testing::Test
{
protected:
    const LocalServer server{"content"};
    httplib::Client client{"127.0.0.1", server.port()};

    int post(const std::string& sealed)
    {
        const auto result = client.Post("/user.php", httplib::Params{{"q", sealed}});
        reply = result ? decodeAnswer(result->body) : Answer{};
        return result ? result->status : 0;
    }

    int ask(const OrderedJson& request)
    {
        return post(sealRequest(writeJson(request), readSettings(Folder("content")).passphrase));
    }

    Answer reply;
};

TEST_F(LocalServerTest, AnswersAModeAndReturnsTheNumbersOfWhoAsked)
{
    EXPECT_EQ(ask({{"mode", "svrinfo"}, {"data", "[]"}, {"ping", {"7", "12"}}}), 200);
    EXPECT_EQ(reply["mode"].AsText(), "svrinfo");
    EXPECT_EQ(reply["retcd"].AsInt(), 0);
    EXPECT_EQ(reply["pong"][0].AsInt(), 7);
    EXPECT_EQ(reply["pong"][1].AsInt(), 12);

    std::tm time{};
    const std::string text = reply["data"][0].AsText();
    ASSERT_EQ(strptime(text.c_str(), "%y%m%d%H%M%S", &time), text.c_str() + 12);
    EXPECT_NEAR(timegm(&time), std::time(nullptr), 5);
}

TEST_F(LocalServerTest, RefusesAnUnknownModeWithACode)
{
    takeReports();
    EXPECT_EQ(ask({{"mode", "dance"}, {"data", {std::string(100'000, 'x')}}, {"ping", {"8"}}}), 200);
    EXPECT_EQ(reply["mode"].AsText(), "dance");
    EXPECT_EQ(reply["pong"][0].AsInt(), 8);
    EXPECT_NE(reply["retcd"].AsInt(), 0);
    EXPECT_EQ(takeReports(), std::vector<std::string>{"Server: no such mode: \"dance\""});
}

TEST_F(LocalServerTest, RefusesWhatItCannotOpen)
{
    EXPECT_EQ(post(sealRequest("{}", "another passphrase")), 400);
    EXPECT_EQ(client.Post("/user.php", "rubbish", "text/plain")->status, 400);
}

TEST_F(LocalServerTest, ServesTheContentFolderAndNothingElse)
{
    EXPECT_NE(client.Get("/settings.json")->body.find("passphrase"), std::string::npos);
    for (const auto path : {"/../CMakeLists.txt", "/%2e%2e/CMakeLists.txt", "/..%2fCMakeLists.txt",
                            "/layouts/../../CMakeLists.txt", "//etc/passwd", "/missing.json", "/"})
        EXPECT_EQ(client.Get(path)->status, 404) << path;
}

TEST_F(LocalServerTest, TellsWhenThePortIsTaken)
{
    takeReports();
    EXPECT_EQ(LocalServer("content", server.port()).port(), 0);
    EXPECT_EQ(takeReports(), std::vector<std::string>{"Server: port " + std::to_string(server.port()) + " is taken"});
}

} // namespace
