#include <gtest/gtest.h>

#include "engine/joined_files.h"

#include "engine/files.h"
#include "engine/report.h"

namespace
{

using namespace engine;

TEST(JoinedFiles, WhatIsGivenTwiceIsToldWithBothPlaces)
{
    const std::string path = testing::TempDir() + "joined_files_test";
    std::filesystem::remove_all(path);
    Folder folder(path);
    folder.write("farm.json", R"({"Town": {"barn": {"height": 1}}, "Icons": {"egg": 1, "milk": 2, "egg": 3}})");
    folder.write("shops.json", R"({"Town": {"shop": {"height": 2}, "barn": {"height": 3}}, "Icons": {"barn": 4}})");
    folder.write("torn.json", "{\n\"Town\": {");
    folder.write("notes.txt", "{\"Town\": 5}");
    takeReports();

    EXPECT_EQ(readJoinedFiles(path, 2).dump(), R"({"Town":{"barn":{"height":1},"shop":{"height":2}},)"
                                               R"("Icons":{"egg":1,"milk":2,"barn":4}})");
    const auto reports = takeReports();
    ASSERT_EQ(reports.size(), 3u);
    EXPECT_EQ(reports[0], path + "/farm.json: Icons/egg is given already, in " + path + "/farm.json");
    EXPECT_EQ(reports[1], path + "/shops.json: Town/barn is given already, in " + path + "/farm.json");
    EXPECT_EQ(reports[2].find(path + "/torn.json: "), 0u);
    EXPECT_NE(reports[2].find("line 2"), std::string::npos);
    EXPECT_TRUE(readJoinedFiles(path + "/none", 1).empty());
}

} // namespace
