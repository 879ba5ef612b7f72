// An empty UI, and a folder in which the game can keep the device's account.
#pragma once

#include <algorithm>
#include <filesystem>

#include "tests/engine/ui/touch_screen.h"

class SavedGame : public TouchScreen
{
protected:
    SavedGame()
    {
        mkdtemp(folder.data());
        player.game.playerFiles = engine::Folder(folder);
    }
    ~SavedGame() override { std::filesystem::remove_all(folder); }

    std::string folder = std::filesystem::temp_directory_path() / "quillhaven-XXXXXX";
};

// Requests leave together, and arrive in any order.
inline std::vector<std::string> sorted(std::vector<std::string> lines)
{
    std::sort(lines.begin(), lines.end());
    return lines;
}
