#include "server/bundle_cache.h"

#include <cstdlib>
#include <set>

#include <sys/stat.h>
#include <unistd.h>

#include "engine/cipher.h"
#include "engine/files.h"

namespace quillhaven
{

namespace
{

namespace fs = std::filesystem;

std::string hashOf(std::string_view bytes)
{
    const auto hash = engine::sha256(bytes);
    return {hash.begin(), hash.end()};
}

fs::path cacheFolder()
{
    const char* cache = std::getenv("XDG_CACHE_HOME");
    const char* home = std::getenv("HOME");
    if (cache && fs::path(cache).is_absolute())
        return fs::path(cache) / "quillhaven";
    return home ? fs::path(home) / ".cache/quillhaven" : fs::temp_directory_path() / "quillhaven-cache";
}

fs::path programFile()
{
    std::error_code none;
    return fs::read_symlink("/proc/self/exe", none);
}

// A few places for all that was ever bundled: the newest takes that of an older one, so nobody has to clean up.
fs::path placeOf(const fs::path& bundle)
{
    constexpr int places = 32;
    const int place = uint8_t(hashOf(bundle.parent_path().native() + programFile().native()).front()) % places;
    return cacheFolder() / (std::to_string(place) + '_' + bundle.filename().native());
}

// What tells without reading it that a file is still the same.
std::string stateOfFile(const fs::path& file)
{
    struct stat now;
    if (stat(file.c_str(), &now) != 0)
        return {};
    std::string state = file.native();
    for (const auto number :
         {int64_t(now.st_ino), int64_t(now.st_size), int64_t(now.st_ctim.tv_sec), int64_t(now.st_ctim.tv_nsec)})
        state += ' ' + std::to_string(number);
    return state + '\n';
}

// Whole or not at all, whoever else writes it. Where it can't be kept, it is made again the next time.
void keep(const fs::path& file, std::string_view bytes)
{
    std::error_code error;
    fs::create_directories(file.parent_path(), error);
    std::string partial = file.native() + ".XXXXXX";
    const int handle = mkstemp(partial.data());
    if (handle < 0)
        return;
    const bool isWhole = ::write(handle, bytes.data(), bytes.size()) == ssize_t(bytes.size());
    close(handle);
    if (isWhole)
        fs::rename(partial, file, error);
    if (!isWhole || error)
        fs::remove(partial, error);
}

} // namespace

std::string stateOf(const std::vector<fs::path>& folders)
{
    std::set<std::string> files;
    std::error_code none;
    for (const fs::path& folder : folders)
        for (const auto& entry : fs::directory_iterator(folder, none))
            if (entry.path().extension() == ".json")
                files.insert(stateOfFile(entry.path()));
    std::string state = stateOfFile(programFile()); // another build may bundle otherwise
    for (const std::string& file : files)
        state += file;
    return state;
}

// A cached file is the hash of all that follows, that of the state, and the bundle.
std::string cachedBundle(const std::string& name, const std::string& state, const std::function<std::string()>& make)
{
    const fs::path file = placeOf(name);
    const std::string stateHash = hashOf(name + state);
    const std::string cached = engine::Folder(file.parent_path()).read(file.filename().native()).value_or("");
    const size_t size = stateHash.size();
    const std::string_view kept = std::string_view(cached).substr(std::min(size, cached.size()));
    if (kept.starts_with(stateHash) && cached.starts_with(hashOf(kept)))
        return std::string(kept.substr(size));

    std::string bundle = make();
    const std::string content = stateHash + bundle;
    keep(file, hashOf(content) + content);
    return bundle;
}

} // namespace quillhaven
