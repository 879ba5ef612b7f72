#include <gtest/gtest.h>

#include "data/table_loading.h"
#include "engine/report.h"
#include "engine/runtime.h"

namespace
{

using namespace quillhaven;

TEST(AllTables, EachHasAGoodSampleWhoseKeysLeadSomewhere)
{
    Runtime game({});
    takeReports();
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
