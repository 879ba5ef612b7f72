/*
 * Checks that readDevice makes an id of 32 characters, keeps it in the given folder, and names the
 * system without a dash.
 */
#include <gtest/gtest.h>

#include "engine/device.h"

#include "engine/report.h"

namespace
{

using namespace engine;

TEST(Device, KeepsItsIdFromTheFirstRunOn)
{
    const auto path = std::filesystem::path(testing::TempDir()) / "first_run";
    std::filesystem::remove_all(path);
    Folder folder(path);
    const std::string id = readDevice(folder).id;
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(readDevice(folder).id, id);
    std::filesystem::remove_all(path);
    // Once the folder is gone a new id appears, so it cannot be derived from the machine alone.
    EXPECT_NE(readDevice(folder).id, id);
    std::filesystem::remove_all(path);
}

// A dash would announce the level of a phone's programming interface.
TEST(Device, NamesADesktopSystemWithoutADash)
{
    Folder none("");
    const std::string system = readDevice(none).system;
    EXPECT_FALSE(system.empty());
    EXPECT_EQ(system.find('-'), std::string::npos) << system;
}

} // namespace
