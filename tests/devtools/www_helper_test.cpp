/*
 * Checks WWWHelper against a small server of its own, first alone and then through the component
 * JsonTest. A request goes out with a number, and its answer comes back to all listeners in
 * OnHttpRequest while the player waits. Since answers arrive later, each test waits for a
 * condition before it compares anything.
 */
#include "devtools/testscenes/www_helper.h"

#include <set>

#include <gtest/gtest.h>

#include "core/log_manager.h"
#include "engine/layout.h"
#include "tests/engine/test_server.h"
#include "tests/play/player.h"

namespace
{

using namespace quillhaven;

TEST(WWWHelper, TellsEverybodyOfEachDocument)
{
    Player player({});
    TestServer<> server;
    server.Get("/units", [](const auto&, auto& response) { response.set_content("a barn", "text/plain"); });
    server.Post("/names", [](const auto& request, auto& response) {
        response.set_content("for " + request.get_param_value("who"), "text/plain");
    });
    const std::string address = "http://" + server.start();

    // Answers may come in any order, so the lines are kept sorted, and a multiset also shows one
    // that came twice. Three requests for two listeners make the 6 that are waited for.
    std::multiset<std::string> told;
    const auto helper = WWWHelper::Instance();
    for (const char* listener : {"map", "people"})
        helper->OnHttpRequest[listener] = [&told, listener](int id, const WebRequest& request) {
            told.insert(listener + (" " + std::to_string(id)) + ": " +
                        (request.error().empty() ? request.body() : "failed"));
        };
    helper->get(105, address + "/units");
    helper->post(106, address + "/names", {{"who", "Otto"}});
    helper->get(101, address + "/nowhere");
    player.waitUntil([&] { return told.size() == 6; });
    EXPECT_EQ(told, (std::multiset<std::string>{"map 101: failed", "map 105: a barn", "map 106: for Otto",
                                                "people 101: failed", "people 105: a barn", "people 106: for Otto"}));
}

TEST(JsonTest, TellsOfItsItems)
{
    Player player({});
    TestServer<> server;
    server.Get("/items", [](const auto&, auto& response) {
        response.set_content(R"({"item": [{"name": "plum", "url": "plum.png", "price": 7}]})", "application/json");
    });
    const std::string layout = R"({"JsonTest": {"url": "http://)" + server.start() + R"(/items"}})";
    const auto test = instantiate(parseLayout(layout, "test"), world().create("Tests"));
    const auto log = LogManager::Instance();
    player.waitUntil([&] { return log->GUILog().find("plum") != std::string::npos; });
    // The server sends the plum only; the apple is JsonTest's own.
    EXPECT_EQ(log->GUILog(), "Item [name=apple, url=item.png, price=11]\nItem [name=plum, url=plum.png, price=7]\n");
    // The component has to take its listener away with it, or later answers would call on a
    // destroyed object.
    test->destroy();
    EXPECT_TRUE(WWWHelper::Instance()->OnHttpRequest.empty());
}

} // namespace
