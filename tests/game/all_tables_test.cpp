/*
 * Loads the game data, then loads each table that allTables() lists and lets it search for
 * references that lead nowhere. The search is a second loop, so a key may point to a table that
 * comes later in the list.
 */
#include <gtest/gtest.h>

#include "data/game_data_manager.h"
#include "engine/picture_maker.h"
#include "engine/report.h"
#include "engine/runtime.h"
#include "town/people/figures.h"
#include "tutorial/field_conv_manager.h"

namespace
{

using namespace quillhaven;

TEST(AllTables, EachHasAGoodSampleWhoseKeysAndPicturesAreThere)
{
    Runtime game({});
    pictureMaker = drawFigure;
    // Empties the list of reports, so that the last check sees only what loading and searching
    // bring up.
    takeReports();
    GameDataManager::Instance()->Load_GameData();
    for (const s_ConvArea& talks : GameDataManager::Instance()->convAreaList)
        FieldConvManager::Instance()->FileWith(talks.startConvAreaIndex);
    for (AnyTable* table : allTables())
    {
        SCOPED_TRACE(table->asset());
        EXPECT_TRUE(table->load());
        EXPECT_GT(table->size(), 0u);
    }
    for (AnyTable* table : allTables())
        table->findLost([](const std::string& lost) { ADD_FAILURE() << lost; });
    EXPECT_EQ(takeReports(), std::vector<std::string>());
}

} // namespace
