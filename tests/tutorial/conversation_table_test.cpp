#include "tutorial/field_conv_manager.h"

#include <gtest/gtest.h>

#include "data/game_data_manager.h"
#include "engine/report.h"
#include "game/start_game.h"

namespace
{

using namespace quillhaven;

TEST(ConversationTable, ALineIsFoundInTheFileThatHasItsNumber)
{
    Runtime game(gameSettings());
    const auto talks = FieldConvManager::Instance();
    GameDataManager::Instance()->convAreaList = {{0, 0}, {1, 99}, {10000, 10099}, {20000, 20099}};
    takeReports();
    ASSERT_TRUE(talks->ConvDataByNum(1));
    EXPECT_EQ(talks->ConvDataByNum(1)->conv_num, 1);
    EXPECT_FALSE(talks->FileWith(10000)->hasRows()) << "nobody has asked for it";
    for (const int missing : {-1, 0, 99, 500})
        EXPECT_FALSE(talks->ConvDataByNum(missing)) << missing;
    EXPECT_EQ(takeReports(), std::vector<std::string>());

    EXPECT_FALSE(talks->ConvDataByNum(20000));
    EXPECT_FALSE(talks->ConvDataByNum(20001));
    EXPECT_EQ(takeReports().size(), 1u) << "a file that is missing is reported once";
}

} // namespace
