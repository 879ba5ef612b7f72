#include <gtest/gtest.h>

#include "server/bundle_cache.h"

#include <cstdlib>

#include "engine/files.h"

namespace
{

using namespace quillhaven;
namespace fs = std::filesystem;

TEST(BundleCache, MakesOnlyWhatHasChangedOrIsDamaged)
{
    const fs::path folder = fs::path(testing::TempDir()) / "bundle_cache_test";
    setenv("XDG_CACHE_HOME", (folder / "cache").c_str(), 1);
    engine::Folder tables(folder / "tables");
    int made = 0;
    const auto next = [&] { // what the next server offers
        return cachedBundle("farm", stateOf({folder / "tables"}), [&] { return "bundle " + std::to_string(++made); });
    };
    tables.write("barn.json", "[1]");
    EXPECT_EQ(next(), "bundle 1");
    EXPECT_EQ(next(), "bundle 1");
    tables.write("barn.json", "[2]");
    EXPECT_EQ(next(), "bundle 2");
    tables.write("mill.json", "[1]");
    EXPECT_EQ(next(), "bundle 3");
    tables.remove("mill.json");
    EXPECT_EQ(next(), "bundle 4");
    EXPECT_EQ(next(), "bundle 4");

    for (const auto& cached : fs::directory_iterator(folder / "cache/quillhaven"))
        fs::resize_file(cached, fs::file_size(cached) - 1);
    EXPECT_EQ(next(), "bundle 5");
    EXPECT_EQ(next(), "bundle 5");
    fs::remove_all(folder / "cache");
    EXPECT_EQ(next(), "bundle 6");
    unsetenv("XDG_CACHE_HOME");
    fs::remove_all(folder);
}

} // namespace
