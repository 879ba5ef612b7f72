/*
 * Checks how an Answer reads MessagePack bytes: by key, by position, as a number, as text, or as
 * nothing where a value is missing. Most inputs start as Json, go through toMessagePack and come
 * back through decodeAnswer, while raw bytes serve for duplicate keys and damage. Problems land in
 * a list of reports that takeReports hands over and empties, so it is called before the reads it
 * should judge.
 */
#include <gtest/gtest.h>

#include "engine/answer.h"
#include "engine/json.h"
#include "engine/report.h"

namespace
{

using namespace engine;

Answer decode(const Json& value)
{
    return decodeAnswer(toMessagePack(value));
}

TEST(Answer, ReadsByKeyInAnyCaseAndByPosition)
{
    // {"Data": [7], "data": [8]}
    const Answer answer = decodeAnswer("\x82\xa4"
                                       "Data\x91\x07\xa4"
                                       "data\x91\x08");
    // Both keys match when case is ignored, and the first in the bytes wins: 7, not 8.
    EXPECT_EQ(answer["DATA"][0].AsInt(), 7);
    EXPECT_EQ(answer["data"].size(), 1u);
    // The beginning of a key is not a match.
    EXPECT_EQ(answer["dat"].size(), 0u);
}

TEST(Answer, WhatIsMissingReadsAsNothing)
{
    const Answer answer = decode({{"data", {1}}, {"none", nullptr}});
    // Addresses are taken here, so operator[] must return a reference that outlives the expression
    // even for a missing element.
    for (const Answer* missing : {&answer["retcd"], &answer["data"][1], &answer["data"]["key"], &answer[0],
                                  &answer["none"], &answer["data"][0][-1]["x"]})
    {
        EXPECT_EQ(missing->AsInt(), 0);
        EXPECT_EQ(missing->AsText(), "");
        EXPECT_TRUE(missing->empty());
    }
}

TEST(Answer, NumbersAndTextsReadAsEachOther)
{
    struct Case
    {
        Json value;
        int64_t number;
        std::string text;
    };
    // MessagePack's one-byte numbers end at 127 and -32, and the larger ones pass through its
    // wider forms. The fraction -2.75 gives -3, so it is not cut off toward zero; 1e20 lies beyond
    // 64 bits and gives INT64_MIN.
    const Case cases[] = {
        {127, 127, "127"},
        {-32, -32, "-32"},
        {-33, -33, "-33"},
        {200, 200, "200"},
        {-30'000, -30'000, "-30000"},
        {60'000, 60'000, "60000"},
        {3'000'000'000, 3'000'000'000, "3000000000"},
        {-3'000'000'000, -3'000'000'000, "-3000000000"},
        {INT64_MAX, INT64_MAX, "9223372036854775807"},
        {INT64_MIN, INT64_MIN, "-9223372036854775808"},
        {0.5f, 0, "0.5"},
        {-2.75, -3, "-2.75"},
        {1e20, INT64_MIN, "100000000000000000000"},
        {true, 1, "1"},
        {" 1094 ", 1094, " 1094 "},
        {"", 0, ""},
        {std::string(40, '0') + "5", 5, std::string(40, '0') + "5"},
    };
    takeReports();
    for (const Case& each : cases)
    {
        const Answer answer = decode(each.value);
        EXPECT_EQ(answer.AsInt(), each.number) << each.value;
        EXPECT_EQ(answer.AsText(), each.text);
    }
    EXPECT_TRUE(takeReports().empty());

    EXPECT_EQ(decode("12 apples").AsInt(), 12);
    EXPECT_EQ(takeReports(), std::vector<std::string>{"Answer: expected a whole number, found \"12 apples\""});
}

TEST(Answer, ListsAndTextsOfEveryLengthArrive)
{
    // These lengths stand on both sides of the limits where MessagePack changes its header: 15 for
    // lists, 31 and 255 for texts, 65535 for both.
    for (const size_t length : {0, 15, 16, 31, 32, 255, 256, 65'535, 65'536})
    {
        const std::string text(length, 'x');
        const Answer answer = decode({{"list", std::vector<int>(length, -1)}, {"text", text}, {"end", 5}});
        EXPECT_EQ(answer["list"].size(), length);
        for (const Answer& each : answer["list"])
            ASSERT_EQ(each.AsInt(), -1);
        EXPECT_EQ(answer["text"].AsText(), text);
        EXPECT_EQ(answer["end"].AsInt(), 5);
    }
}

TEST(Answer, DamagedBytesGiveNothing)
{
    const std::string whole = toMessagePack({{"mode", "svrinfo"}, {"data", {1.5, 70'000, "text", {{"a", {1}}}}}});
    std::vector<std::string> cases;
    for (size_t length = 0; length < whole.size(); ++length)
        cases.push_back(whole.substr(0, length));
    cases.push_back(whole + '\0');                   // more than one value
    cases.push_back("\xc1");                         // no kind at all
    // A decoder that calls itself for each level without a limit would run out of stack here.
    cases.push_back(std::string(1'000'000, '\x91')); // lists within lists
    std::string greedy;                              // lists that claim four thousand million elements
    for (int depth = 0; depth < 150; ++depth)
        greedy += "\xdd\xff\xff\xff\xff";
    cases.push_back(greedy);

    takeReports();
    for (const std::string& bytes : cases)
    {
        const Answer answer = decodeAnswer(bytes);
        EXPECT_EQ(answer["mode"].AsText(), "");
        EXPECT_TRUE(answer.empty());
        // Taken anew in each round, so one damaged input must give exactly one report, however
        // deep the damage lies.
        EXPECT_EQ(takeReports().size(), 1u);
    }
}

} // namespace
