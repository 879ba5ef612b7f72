#include "engine/desktop_services.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include <gtest/gtest.h>

#include "engine/report.h"

namespace
{

namespace fs = std::filesystem;

TEST(DesktopServices, KeepPicturesAmongThePlayersOwn)
{
    const fs::path folder = fs::temp_directory_path() / "own pictures";
    setenv("XDG_PICTURES_DIR", folder.c_str(), 1);
    const fs::path picture = fs::temp_directory_path() / "town.png";
    std::ofstream(picture) << "a town";

    engine::Services services;
    engine::useDesktop(services);
    int kept = 0, lost = 0;
    const auto count = [&](bool saved) { ++(saved ? kept : lost); };
    services.gallery->save(picture, "Quillhaven", count);
    services.gallery->save(picture, "Quillhaven", count); // once more
    EXPECT_EQ(kept, 2);
    EXPECT_TRUE(fs::exists(folder / "Quillhaven/town.png"));

    fs::remove(picture);
    services.gallery->save(picture, "Quillhaven", count);
    EXPECT_EQ(lost, 1);
    EXPECT_EQ(engine::takeReports().size(), 1u);
    fs::remove_all(folder);
    unsetenv("XDG_PICTURES_DIR");
}

} // namespace
