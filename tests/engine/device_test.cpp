#include "engine/device.h"

#include "engine/report.h"

namespace
{

using namespace engine;
namespace fs = std::filesystem;

TEST(Device, KeepsItsIdForItsOwnerOnly)
{
    const fs::path folder = fs::path(testing::TempDir()) / "first_run";
    fs::remove_all(folder);
    const std::string id = readDevice(folder).id;
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(readDevice(folder).id, id);
    for (const auto& file : fs::directory_iterator(folder))
        EXPECT_EQ(file.status().permissions(), fs::perms::owner_read | fs::perms::owner_write) << file;

    fs::remove_all(folder);
    EXPECT_NE(readDevice(folder).id, id);
    fs::remove_all(folder);
}

TEST(Device, HasAnIdEvenWhereItCanNotBeKept)
{
    takeReports();
    EXPECT_EQ(readDevice("/dev/null/folder").id.size(), 32u);
    EXPECT_EQ(takeReports().size(), 1u);
}

// A dash would announce the level of a phone's programming interface.
TEST(Device, NamesADesktopSystemWithoutADash)
{
    const std::string system = readDevice("/dev/null/folder").system;
    EXPECT_FALSE(system.empty());
    EXPECT_EQ(system.find('-'), std::string::npos) << system;
}

} // namespace
