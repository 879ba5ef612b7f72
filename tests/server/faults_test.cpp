#include "server/faults.h"

#include "engine/answer.h"
#include "tests/play/player.h"
#include "tests/server/server_test.h"

namespace
{

using namespace quillhaven;

// As the game meets them.
class FaultsTest : public ServerTest
{
protected:
    Http::Request finish(const Http::Request& request)
    {
        while (!request->done())
        {
            game.http.poll();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return request;
    }

    Http::Request askTime()
    {
        const std::string json = R"({"mode":"svrinfo","data":"[]","ping":["1"]})";
        return game.http.post(server.address() + "user.php", {{"q", sealRequest(json, passphrase)}});
    }

    Runtime game{{}};
};

TEST_F(FaultsTest, EachComesOnceWhenAskedFor)
{
    struct Case
    {
        Fault fault;
        std::string error, mode;
        int64_t retcd;
    };
    for (const auto& [fault, error, mode, retcd] : std::vector<Case>{
             {serverError, "The server answered 500", "", 0},
             {noSuchFile, "The server answered 404", "", 0},
             {errorPage, "The server answered 502 and <html>", "", 0},
             {halfBody, "Transferred a partial file", "", 0},
             {signInPage, "", "", 0},
             {garbage, "", "", 0},
             {wrongSessionKey, "", "svrinfo", 6},
             {returnCode(5), "", "svrinfo", 5},
             {unknownMode, "", "dance", 0},
         })
    {
        SCOPED_TRACE(error + mode + std::to_string(retcd));
        server.faults.play(fault, "svrinfo", 1);
        ask("newsid");
        EXPECT_EQ(reply["retcd"], 0);
        const auto answer = finish(askTime());
        EXPECT_EQ(answer->error(), error);
        if (error.empty())
        {
            EXPECT_EQ(decodeAnswer(answer->body())["mode"].AsText(), mode);
            EXPECT_EQ(decodeAnswer(answer->body())["retcd"].AsInt(), retcd);
        }
        EXPECT_FALSE(decodeAnswer(finish(askTime())->body())["data"].empty());
    }
}

TEST_F(FaultsTest, GameInfoTellsOfMaintenanceUntilItEnds)
{
    const std::string address = server.contentAddress() + "AOS/gameinfo/gameinfo_1.json";
    const auto serverType = [&] { return Json::parse(finish(game.http.get(address))->body())[0]["serverType"]; };
    server.faults.play(maintenance, "gameinfo_1.json");
    EXPECT_EQ(serverType(), "2");
    EXPECT_EQ(serverType(), "2");
    server.faults.end();
    EXPECT_EQ(serverType(), "1");
}

TEST_F(FaultsTest, SilenceLastsUntilItEnds)
{
    server.faults.play(silence);
    const auto answer = askTime();
    for (int polls = 0; polls < 50; ++polls)
    {
        game.http.poll();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_FALSE(answer->done());
    server.faults.end();
    EXPECT_EQ(finish(answer)->error(), "");
    server.faults.play(silence);
    askTime(); // still waits when the server ends
    game.http.poll();
}

TEST_F(FaultsTest, TheServerGoesAwayAndComesBack)
{
    const std::string socialId = beNew();
    server.goAway();
    EXPECT_EQ(finish(askTime())->error(), "Couldn't connect");
    server.comeBack();
    EXPECT_EQ(finish(askTime())->error(), "");
    EXPECT_EQ(signIn(socialId).size(), 52u);
}

TEST(FaultsInPlay, ThePlayersClockRunsOnWhileTheServerIsSilent)
{
    LocalServer server("content");
    Player player({});
    server.faults.play(silence);
    const auto answer = player.game.http.get(server.contentAddress() + "AOS/gameinfo/gameinfo_1.json");
    player.wait(20); // or it would never end
    EXPECT_FALSE(answer->done());
    server.faults.end();
    player.waitUntil([&] { return answer->done(); });
    EXPECT_EQ(answer->error(), "");
}

} // namespace
