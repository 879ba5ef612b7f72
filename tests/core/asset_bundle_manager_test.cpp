#include <gtest/gtest.h>

#include "core/asset_bundle_manager.h"

#include <filesystem>
#include <fstream>

#include "core/video_player_manager.h"
#include "data/local_json_call_manager.h"
#include "engine/json.h"
#include "engine/report.h"
#include "net/app_client_manager.h"
#include "tests/engine/test_server.h"
#include "tests/play/player.h"

namespace
{

using namespace quillhaven;
namespace fs = std::filesystem;

class AssetBundles : public testing::Test
{
protected:
    AssetBundles()
    {
        server.Get("/Bundle/(.*)", [this](const auto& request, auto& response) {
            ++fetched;
            if (isDown)
                response.status = 503;
            else // each holds its own name
                response.set_content(writeBundle({{"price", request.matches[1]}}), "application/octet-stream");
        });
        AppClientManager::Instance()->bundleUrl = "http://" + server.start() + "/Bundle/";
        offer(1);
    }

    void offer(int version)
    {
        AssetBundleList list{.assetBundleVer = version};
        for (const char* name : {"jsondata_kor.bundle", "jsondata_eng.bundle", "fieldobject/building.bundle"})
            list.assetBundleDataTable[name] = {1, version, name};
        store->UseAssetList(list);
    }

    // As the start of the game does. True when the tables came.
    bool download()
    {
        isDone = false;
        store->start(Download(this));
        player.waitUntil([this] { return isDone; });
        return store->IsLoadBundle(LocalJsonCallManager::Instance()->GetJsonAssetbundleName());
    }

    static Sequence Download(AssetBundles* test)
    {
        co_await test->store->DownloadJsonAssetBundle();
        test->isDone = true;
    }

    Player player{{}};
    Ref<HVAssetBundleManager> store = HVAssetBundleManager::Instance();
    TestServer<> server;
    std::atomic<int> fetched = 0;
    std::atomic<bool> isDown = false;
    bool isDone = false;
};

TEST_F(AssetBundles, TablesComeInThePlayersLanguageAndStay)
{
    EXPECT_EQ(store->LoadBundleJsonTostring("price"), "");
    EXPECT_TRUE(download());
    EXPECT_EQ(store->LoadBundleJsonTostring("price"), "jsondata_eng.bundle");
    EXPECT_EQ(store->LoadBundleJsonTostring("Price"), "");
    EXPECT_EQ(LocalJsonCallManager::Instance()->TableText("price"), "jsondata_eng.bundle");
    EXPECT_FALSE(store->IsLoadBundle("jsondata_kor.bundle"));

    offer(2);
    EXPECT_TRUE(download());
    EXPECT_EQ(fetched, 1);

    preferences().set("Language", "Korean");
    EXPECT_TRUE(download());
    EXPECT_EQ(LocalJsonCallManager::Instance()->TableText("price"), "jsondata_kor.bundle");

    store->UseAssetList({}); // which offers none
    EXPECT_FALSE(download());
    EXPECT_EQ(store->LoadBundleJsonTostring("price"), "");
    EXPECT_EQ(fetched, 2);
}

TEST_F(AssetBundles, WhoeverWaitsForTheTablesLearnsThatTheyDidNotComeAndMayTryAgain)
{
    isDown = true;
    takeReports();
    EXPECT_FALSE(download());
    EXPECT_EQ(takeReports(),
              std::vector<std::string>{"The bundle jsondata_eng.bundle didn't arrive: The server answered 503"});
    isDown = false;
    EXPECT_TRUE(download());
}

TEST_F(AssetBundles, TheTownLearnsWhetherItsBundlesCame)
{
    const std::string building = "fieldobject/building.bundle";
    const auto load = [this](const std::string& name) {
        std::optional<bool> isLoaded;
        store->LoadAssertInGame(name, [&](bool loaded) { isLoaded = loaded; });
        player.waitUntil([&] { return isLoaded.has_value(); });
        return *isLoaded;
    };
    EXPECT_TRUE(load("minigame.bundle")) << "what isn't offered came with the game";
    isDown = true;
    takeReports();
    EXPECT_FALSE(load(building));
    EXPECT_EQ(takeReports().size(), 1);
    EXPECT_EQ(store->LoadBundle(building, "price"), nullptr);
    isDown = false;
    EXPECT_TRUE(load(building));
    EXPECT_EQ(*store->LoadBundle(building, "price"), building);
}

TEST(IntroMovie, IsCopiedToThePlayersFilesOnce)
{
    struct Events : Analytics
    {
        std::string& sent;

        explicit Events(std::string& sent) : sent(sent) {}
        void send(std::string_view event, double, const OrderedJson&) override { sent.append(event).append(" "); }
    };
    const fs::path folder = fs::path(testing::TempDir()) / "intro_movie";
    const struct
    {
        const char *packed, *own; // the film as it came with the game, and as it already lies there
        bool hasRoom, isReady;
        const char* events;
    } cases[] = {
        {"new", nullptr, true, true, "Intro_Movie_Check "},
        {"new", "old", true, true, "Intro_Movie_Check "},
        {nullptr, nullptr, true, false, "Intro_Movie_Check "},
        {"new", nullptr, false, false, "Intro_Movie_Check Intro_Movie_Fail "},
    };
    for (const auto& [packed, own, hasRoom, isReady, events] : cases)
    {
        fs::remove_all(folder);
        fs::create_directories(folder / "content");
        fs::create_directories(folder / "player");
        if (packed)
            std::ofstream(folder / "content/film") << packed;
        if (own)
            std::ofstream(folder / "player/film") << own;
        Player player({.contentFolder = folder / "content", .playerFolder = hasRoom ? folder / "player" : fs::path()});
        std::string sent;
        player.game.services.analytics = std::make_unique<Events>(sent);

        HVAssetBundleManager::Instance()->IntroMovieFileCheck("film");
        player.waitUntil([&] { return !player.game.jobs.busy(); });
        player.wait(0.1);
        EXPECT_EQ(VideoPlayerManager::Instance()->videoFileCheck, isReady);
        EXPECT_EQ(playerFiles().read("film").value_or(""), own ? own : isReady ? packed : "");
        EXPECT_EQ(sent, events);
    }
    fs::remove_all(folder);
}

} // namespace
