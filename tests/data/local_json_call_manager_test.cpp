/*
 * Checks where the text of a table comes from and what becomes of the loaded tables when the
 * language changes or a text is broken. A data bundle goes before the texts in the content folder,
 * which depend on the language. Loading runs on while the player waits, so the tests wait for a
 * state before they check it. Bundles are really downloaded, from a server inside the test.
 */
#include <gtest/gtest.h>

#include "data/local_json_call_manager.h"

#include "core/work_state.h"
#include "data/table.h"
#include "engine/json.h"
#include "engine/layout.h"
#include "game/start_game.h"
#include "tests/core/label_texts.h"
#include "tests/engine/test_server.h"
#include "tests/play/player.h"

namespace
{

using namespace quillhaven;

// A data bundle as the content server offers it.
std::shared_ptr<const Bundle> download(Player& player, const Assets& assets)
{
    TestServer<> server;
    // Any path gets the same bytes, so the name in the address below doesn't matter.
    server.Get("/.*", [bytes = writeBundle(assets)](const auto&, auto& response) {
        response.set_content(bytes, "application/octet-stream");
    });
    const auto bundle = player.game.bundles.load("http://" + server.start() + "/data.bundle", 1);
    // The server ends with this function, so the download has to be finished before returning.
    player.waitUntil([&] { return bundle->done(); });
    return bundle;
}

TEST(LocalJsonCallManager, TextsComeInTheLanguageAndFromItsBundleFirst)
{
    Player player({.contentFolder = "tests/data/content"});
    const auto tables = LocalJsonCallManager::Instance();
    EXPECT_EQ(tables->TableText("price"), "[[1, 20], [2, 30]]\n");
    tables->UseLanguage("kor");
    EXPECT_EQ(tables->GetJsonAssetbundleName(), "jsondata_kor.bundle");
    EXPECT_EQ(tables->TableText("price"), "[[1, 21], [2, 31]]\n");

    tables->UseDataBundle(download(player, {{"price", "[[1, 99]]"}}));
    EXPECT_EQ(tables->TableText("price"), "[[1, 99]]");
    EXPECT_EQ(tables->TableText("coins"), "[]\n") << "what the bundle lacks came with the game";
    // Names are told apart by case, and an unknown one gives an empty text.
    EXPECT_EQ(tables->TableText("Price"), "");
}

TEST(LocalJsonCallManager, AnotherLanguageEmptiesEveryTable)
{
    Player player({});
    const auto tables = LocalJsonCallManager::Instance();
    tables->LoadTables();
    player.waitUntil([&] { return tables->AreTablesReady(); });
    for (const AnyTable* table : allTables())
        EXPECT_EQ(table->state(), AnyTable::Loaded) << table->asset();
    // Rows read in the old language must not answer any more, so even tables that had finished
    // loading go back to Empty.
    tables->UseLanguage("kor");
    for (const AnyTable* table : allTables())
        EXPECT_EQ(table->state(), AnyTable::Empty) << table->asset();
}

TEST(LocalJsonCallManager, ABrokenTableLeadsBackToTheTitleInPlaceOfWaitingForEver)
{
    Player player(gameSettings());
    // A bare screen with a camera, so that the message has a place to appear and its button can be
    // tapped.
    instantiate(Layout::parse(R"({"layer": "UI", "UIRoot": {}, "Panel": {},
                                  "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})"),
                "test", {});
    const auto tables = LocalJsonCallManager::Instance();
    // The brackets are never closed, so the text can't be parsed.
    tables->UseDataBundle(download(player, {{"gamedata", R"({"tab_slot_max": [300, 300)"}}));
    tables->LoadTables();
    // Waiting for either outcome lets the test fail at the next line, and not hang, if the broken
    // table were accepted.
    player.waitUntil([&] { return tables->AreTablesReady() || player.sees("The game's data could not be loaded."); });
    EXPECT_FALSE(tables->AreTablesReady());
    player.tap("OK");
    player.waitUntil([] { return world().activeScene() == START_SCENE; });
    EXPECT_FALSE(tables->AreTablesReady());
    EXPECT_FALSE(player.sees("Failed")) << "once is enough";
}

} // namespace
