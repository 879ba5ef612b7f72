#include <gtest/gtest.h>

#include "engine/json.h"
#include "engine/report.h"

namespace
{

using namespace engine;

TEST(Json, ARequestIsWrittenCompactInOrderAndInAscii)
{
    const OrderedJson request{
        {"mode", "svrinfo"}, {"data", {"a\"\\/\b\t\n\f\r", "\x01\x7f~ é한🏰\\u00e9"}}, {"ba", nullptr}};
    EXPECT_EQ(writeJson(request), R"({"mode":"svrinfo","data":["a\"\\/\b\t\n\f\r",)"
                                  R"("\u0001\u007F~ \u00E9\uD55C\uD83C\uDFF0\\u00e9"],"ba":null})");
}

TEST(Json, BrokenTextIsReportedWithItsPlace)
{
    takeReports();
    const std::string deep = "[\n" + std::string(100'000, '[');
    struct Case
    {
        std::string text, place, expected;
    };
    const Case cases[] = {
        {"{\"a\": 1,\n  \"b\" 2}", "shop.json: line 2, column 7: ", "expected ':'"},
        {"[1, 2", "shop.json: line 1, column 6: ", "end of input; expected ']'"},
        {"", "shop.json: line 1, column 1: ", "input"}, // of which there is none
        {"[1e999]", "shop.json: ", "number overflow parsing '1e999'"},
        {deep, "shop.json: line 2, column 200: ", "expected at most 200 lists"},
    };
    for (const Case& each : cases)
    {
        EXPECT_FALSE(parseJson(each.text, "shop.json"));
        const auto reports = takeReports();
        ASSERT_EQ(reports.size(), 1u) << each.expected;
        EXPECT_EQ(reports[0].find(each.place), 0u) << reports[0];
        EXPECT_NE(reports[0].find(each.expected), std::string::npos) << reports[0];
    }
}

TEST(Json, BracketsInTextsDoNotNest)
{
    const std::string text = R"(["\")" + std::string(500, '[') + R"(\\", {"b": 1, "a": 2}])";
    EXPECT_EQ(parseOrderedJson(text, "shop.json").value()[1].front(), 1);
}

} // namespace
