#include "engine/files.h"

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <system_error>
#include <tuple>

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/report.h"

namespace engine
{

namespace fs = std::filesystem;

namespace
{
// What root writes in a player's folder is the player's, who couldn't read it otherwise.
void giveToOwnerOfFolder(int handle, const fs::path& file)
{
    struct stat folder;
    if (geteuid() == 0 && stat(file.parent_path().c_str(), &folder) == 0)
        std::ignore = fchown(handle, folder.st_uid, folder.st_gid);
}

// Into a new file, as a link would lead root elsewhere. Answers once the disk has it.
bool writeThrough(const fs::path& file, std::string_view bytes)
{
    unlink(file.c_str());
    const int handle = open(file.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (handle < 0)
        return false;
    giveToOwnerOfFolder(handle, file);
    bool good = true;
    while (good && !bytes.empty())
    {
        const ssize_t written = write(handle, bytes.data(), bytes.size());
        good = written > 0;
        bytes.remove_prefix(good ? written : 0);
    }
    good = good && fsync(handle) == 0;
    return close(handle) == 0 && good;
}

void makeForOwner(const fs::path& folder)
{
    std::error_code error; // writing the file tells of it
    if (fs::create_directories(folder, error))
        fs::permissions(folder, fs::perms::owner_all, error);
}
} // namespace

bool Folder::exists(std::string_view name) const
{
    std::error_code error;
    const auto file = path(name);
    return file && fs::is_regular_file(*file, error);
}

std::optional<std::string> Folder::read(std::string_view name) const
{
    if (!exists(name))
        return {};
    std::ifstream file(*path(name), std::ios::binary | std::ios::ate);
    if (!file)
        return {};
    std::string bytes(size_t(file.tellg()), '\0');
    file.seekg(0).read(bytes.data(), std::streamsize(bytes.size()));
    bytes.resize(size_t(file.gcount()));
    return bytes;
}

std::vector<std::string> Folder::lines(std::string_view name) const
{
    std::vector<std::string> lines;
    std::istringstream text(read(name).value_or(""));
    for (std::string line; std::getline(text, line);)
    {
        if (line.ends_with('\r'))
            line.pop_back();
        lines.push_back(line);
    }
    return lines;
}

std::optional<fs::path> Folder::path(std::string_view name) const
{
    if (path_.empty())
        return {};
    const fs::path file(name);
    if (!file.has_filename() || file.is_absolute() || std::ranges::find(file, "..") != file.end())
    {
        report("\"", name, "\" is no name of a file in ", path_.native());
        return {};
    }
    return path_ / file;
}

bool Folder::write(std::string_view name, std::string_view bytes)
{
    const auto file = path(name);
    if (!file)
        return false;
    makeForOwner(path_);
    fs::path partial = *file;
    partial += ".partial";
    // It may be the only key to the player's town, in a copy that root has put back.
    const bool isUnreadable = exists(name) && !std::ifstream(*file);
    const bool done = !isUnreadable && writeThrough(partial, bytes) && std::rename(partial.c_str(), file->c_str()) == 0;
    if (!done)
    {
        const auto advice = errno == EACCES ? ". See that all in this folder is yours, and start again" : "";
        report("Cannot write ", file->native(), ": ", std::strerror(errno), advice);
        unlink(partial.c_str());
    }
    return done;
}

bool Folder::remove(std::string_view name)
{
    std::error_code error;
    const auto file = path(name);
    if (file)
        fs::remove(*file, error);
    return file && !error;
}

fs::path findInRooms(const fs::path& file)
{
    std::error_code error; // what isn't there has no rooms either
    if (fs::exists(file, error))
        return file;
    for (const auto& room : fs::directory_iterator(file.parent_path(), error))
        if (const fs::path inside = room.path() / file.filename(); fs::is_regular_file(inside, error))
            return inside;
    return file;
}

fs::path userDataFolder(std::string_view application)
{
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && fs::path(data).is_absolute())
        return fs::path(data) / application;
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : ".") / ".local/share" / application;
}

} // namespace engine
