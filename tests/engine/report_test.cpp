#include <gtest/gtest.h>

#include "engine/report.h"

namespace
{

using namespace engine;

TEST(Report, AnEscapedExceptionEndsOnlyItsCallback)
{
    takeReports();
    guarded("Shop.Buy", [] { throw std::runtime_error("no such item"); });
    EXPECT_EQ(takeReports(), std::vector<std::string>{"Shop.Buy: no such item"});
}

} // namespace
