// Files by name in one folder: the player's own data, or what came with the game.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

// No name leads out of the folder: such a file does not exist and cannot be written. A folder without a path is empty
// and stays so.
class Folder
{
public:
    explicit Folder(std::filesystem::path path) : path_(std::move(path)) {}

    bool exists(std::string_view name) const;
    std::optional<std::string> read(std::string_view name) const;
    std::vector<std::string> lines(std::string_view name) const; // none of a missing file
    std::optional<std::filesystem::path> path(std::string_view name) const;

    // Whole or not at all, whenever the game ends, and readable for the owner only, as is the folder if this makes it.
    bool write(std::string_view name, std::string_view bytes);
    bool remove(std::string_view name); // true when the file is gone, also if there was none

private:
    std::filesystem::path path_;
};

// A folder may sort its files into rooms, the folders in it, of which nobody else has to know. This is the file itself,
// if it is there, or the one of its name in a room.
std::filesystem::path findInRooms(const std::filesystem::path& file);

// Where this system keeps what an application stores for its user.
std::filesystem::path userDataFolder(std::string_view application);

// Those of the running game.
Folder& playerFiles();
const Folder& packageFiles();

} // namespace engine
