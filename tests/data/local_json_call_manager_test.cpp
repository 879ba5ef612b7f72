#include "data/local_json_call_manager.h"

#include "data/table_loading.h"
#include "engine/jobs.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "tests/engine/test_server.h"

namespace
{

using namespace quillhaven;

constexpr const char* testContent = "tests/data/content";

void waitUntil(Runtime& game, const std::function<bool()>& holds)
{
    for (int frame = 0; frame < 1000 && !holds(); ++frame)
    {
        game.frame(0.01);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

TEST(LocalJsonCallManager, TextsComeInTheLanguageAndFromItsBundleFirst)
{
    TestServer<> server;
    server.Get("/.*", [](const auto&, auto& response) {
        response.set_content(writeBundle({{"price", "[[1, 99]]"}}), "application/octet-stream");
    });
    Runtime game({.contentFolder = testContent});
    const auto tables = LocalJsonCallManager::Instance();
    EXPECT_EQ(tables->TableText("price"), "[[1, 20], [2, 30]]\n");
    tables->UseLanguage("kor");
    EXPECT_EQ(tables->GetJsonAssetbundleName(), "jsondata_kor.bundle");
    EXPECT_EQ(tables->TableText("price"), "[[1, 21], [2, 31]]\n");

    const auto bundle = game.bundles.load("http://" + server.start() + "/jsondata_kor.bundle", 1);
    waitUntil(game, [&] { return bundle->done(); });
    tables->UseDataBundle(bundle);
    EXPECT_EQ(tables->TableText("price"), "[[1, 99]]");
    EXPECT_NE(tables->TableText("gamedata"), "") << "what the bundle lacks came with the game";
    EXPECT_EQ(tables->TableText("Price"), "");
}

TEST(LocalJsonCallManager, AnotherLanguageEmptiesEveryTable)
{
    Runtime game({});
    const auto tables = LocalJsonCallManager::Instance();
    tables->LoadTables();
    waitUntil(game, [&] { return tables->AreTablesReady(); });
    for (const AnyTable* table : allTables())
        EXPECT_EQ(table->state(), AnyTable::Loaded) << table->asset();
    tables->UseLanguage("kor");
    for (const AnyTable* table : allTables())
        EXPECT_EQ(table->state(), AnyTable::Empty) << table->asset();
}

TEST(LocalJsonCallManager, ABrokenTableEndsTheLoadingWithAnErrorInPlaceOfWaitingForEver)
{
    Runtime game({.contentFolder = testContent});
    const auto tables = LocalJsonCallManager::Instance();
    const auto isTold = [&] {
        EXPECT_FALSE(tables->AreTablesReady());
        const auto reports = takeReports();
        return std::ranges::any_of(reports, [](const auto& text) { return text.find("can't go on") != text.npos; });
    };
    for (const char* attempt : {"first", "second"})
    {
        SCOPED_TRACE(attempt);
        bool wasTold = false;
        tables->LoadTables();
        waitUntil(game, [&] { return wasTold = isTold(); });
        EXPECT_TRUE(wasTold);
        EXPECT_FALSE(isTold()) << "once is enough";
    }
}

} // namespace
