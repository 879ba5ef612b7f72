#include <gtest/gtest.h>

#include "engine/services.h"

#include <filesystem>
#include <fstream>
#include <thread>

#include <SDL.h>

#include "engine/report.h"

namespace
{

using namespace engine;
namespace fs = std::filesystem;

// A stand-in for the desktop's own opener writes down what it was given.
TEST(OpenAddress, GivesTheBrowserTheAddressAsItStands)
{
    const fs::path folder = fs::path(testing::TempDir()) / "opener";
    const fs::path opener = folder / "xdg-open", opened = folder / "opened";
    fs::remove_all(folder);
    fs::create_directories(folder);
    std::ofstream(opener) << "#!/bin/sh\ncd '" << folder.string() << "'\n"
                          << "printf '%s|' $# \"$@\" > draft\nmv draft opened\n";
    fs::permissions(opener, fs::perms::owner_all);
    const std::string path = std::getenv("PATH");
    setenv("PATH", (folder.string() + ":" + path).c_str(), 1);

    const std::string address = "HTTPS://example.org/?a=$(reboot)&b='; reboot #";
    Services().openAddress(address);
    for (int tries = 0; tries < 500 && !fs::exists(opened); tries++)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    std::string given;
    std::getline(std::ifstream(opened), given);
    EXPECT_EQ(given, "1|" + address + "|");

    setenv("PATH", path.c_str(), 1);
    fs::remove_all(folder);
}

TEST(OpenAddress, RefusesWhatIsNoPageOrLetter)
{
    const std::vector<std::string> refused = {"file:///etc/passwd", "javascript:alert(1)", "--help", "http:/", ""};
    takeReports();
    for (const std::string& address : refused)
    {
        openAddress(address);
        EXPECT_EQ(takeReports().size(), 1u) << address;
    }
}

TEST(Services, WorkWithTheDesktop)
{
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
    Services services;

    services.clipboard->setText("초대 K7Q2");
    EXPECT_EQ(services.clipboard->text(), "초대 K7Q2");

    SDL_FlushEvent(SDL_QUIT);
    services.quit();
    EXPECT_TRUE(SDL_HasEvent(SDL_QUIT));
    SDL_FlushEvent(SDL_QUIT);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

} // namespace
