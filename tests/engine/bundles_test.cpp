/*
 * Loads bundles from a local HTTP server and follows them through the cache folder to the lookup
 * of assets. The fixture decides what the server offers and counts the requests. Each GameRun has
 * its own Http, Jobs and Bundles, so two runs on one folder share just the cached files. Loading
 * moves on only while load polls these three parts in turn.
 */
#include <gtest/gtest.h>

#include "engine/bundles.h"

#include "engine/http.h"
#include "engine/jobs.h"
#include "engine/report.h"
#include "tests/engine/test_server.h"

namespace
{

using namespace engine;

namespace fs = std::filesystem;

// A run of the game begins with nothing in memory.
struct GameRun
{
    Http http;
    Jobs jobs;
    // Declared last because it is built from the other two, and so it is also destroyed before
    // them.
    Bundles bundles;

    explicit GameRun(const fs::path& folder) : bundles(http, jobs, Folder(folder)) {}

    std::shared_ptr<const Bundle> load(const std::string& address, int version)
    {
        const auto bundle = bundles.load(address, version);
        // A failed load must reach done() as well, since the tests read error() after this loop.
        while (!bundle->done())
        {
            http.poll();
            jobs.poll();
            bundles.poll();
        }
        return bundle;
    }
};

class BundlesTest : public testing::Test
{
protected:
    BundlesTest()
    {
        fs::remove_all(folder);
        server.Get("/.*", [this](const auto&, auto& response) {
            ++fetched;
            if (cutOff)
                server.sendHalf(response, offered);
            else if (offered.empty())
                response.status = 404;
            else
                response.set_content(offered, "application/octet-stream");
        });
        // The path holds "..", yet the tests find the cached file directly in folder, so the
        // address cannot simply be appended to it.
        address = "http://" + server.start() + "/../jsondata_en.bundle";
    }
    ~BundlesTest() { fs::remove_all(folder); }

    std::shared_ptr<const Bundle> loadAnew(int version) const { return GameRun(folder).load(address, version); }
    // Throws if the folder does not exist, as is the case until a load has succeeded.
    std::vector<fs::path> cached() const { return {fs::directory_iterator(folder), {}}; }

    const fs::path folder = fs::path(testing::TempDir()) / "bundles";
    TestServer<> server;
    std::string address;
    std::string offered = writeBundle({{"SoundData", "[[1]]"}, {"icon", std::string("\0\xff\n", 3)}, {"empty", ""}});
    std::atomic<bool> cutOff = false;
    std::atomic<int> fetched = 0;
};

TEST_F(BundlesTest, GivesAssetsByTheirExactNames)
{
    const auto bundle = loadAnew(1);
    ASSERT_EQ(bundle->error(), "");
    EXPECT_EQ(*bundle->find("SoundData"), "[[1]]");
    EXPECT_EQ(*bundle->find("icon"), std::string("\0\xff\n", 3));
    EXPECT_EQ(*bundle->find("empty"), "");
    EXPECT_EQ(bundle->find("sounddata"), nullptr);
}

TEST_F(BundlesTest, FetchesAVersionOnceAndKeepsOnlyTheNewest)
{
    GameRun run(folder);
    const auto bundle = run.load(address, 1);
    // Within one run the same Bundle object comes back; the next line uses a new run, which has to
    // read the file.
    EXPECT_EQ(run.load(address, 1), bundle);
    EXPECT_EQ(*loadAnew(1)->find("SoundData"), "[[1]]");
    EXPECT_EQ(fetched, 1);

    offered = writeBundle({{"SoundData", "[[2]]"}});
    // Version 12 begins with the digit of version 1, so comparing versions by their first
    // characters would mix them up.
    EXPECT_EQ(*run.load(address, 12)->find("SoundData"), "[[2]]");
    EXPECT_EQ(*loadAnew(12)->find("SoundData"), "[[2]]");
    EXPECT_EQ(fetched, 2);
    EXPECT_EQ(cached().size(), 1);
}

TEST_F(BundlesTest, WhatDidNotArriveWholeIsNeverKeptAndMayBeTriedAgain)
{
    GameRun run(folder);
    const std::string whole = offered;
    cutOff = true;
    EXPECT_EQ(run.load(address, 1)->error(), "Transferred a partial file");
    cutOff = false;

    std::string damaged = whole;
    // One flipped bit leaves the length as it was, so only a check of the content can find it.
    damaged[damaged.size() / 2] ^= 1;
    for (const std::string& bad : {damaged, whole.substr(0, whole.size() - 1), std::string("<html>Sign in</html>")})
    {
        offered = bad;
        EXPECT_EQ(run.load(address, 1)->error(), "The downloaded bundle is damaged");
    }
    offered = "";
    EXPECT_EQ(run.load(address, 1)->error(), "The server answered 404");
    EXPECT_FALSE(fs::exists(folder));

    offered = whole;
    // The same run succeeds at last, so a failed bundle must not be remembered as the answer for
    // its version.
    EXPECT_EQ(run.load(address, 1)->error(), "");
}

TEST_F(BundlesTest, ADamagedFileInTheCacheIsReportedAndFetchedAgain)
{
    loadAnew(1);
    const fs::path file = cached().front();
    fs::resize_file(file, fs::file_size(file) - 1);
    takeReports();

    EXPECT_EQ(*loadAnew(1)->find("SoundData"), "[[1]]");
    EXPECT_EQ(fetched, 2);
    EXPECT_EQ(takeReports().size(), 1);
    // This run finds the file that the previous one put in place of the damaged one, so the count
    // stays at 2.
    loadAnew(1);
    EXPECT_EQ(fetched, 2);
}

} // namespace
