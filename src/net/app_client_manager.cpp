/*
 * Works out the server addresses and version strings from the build type and the packaged
 * settings. on_create reads the settings and calls StartAppSetting, which SetServer runs again
 * after changing the build type. SetAssertFolder extends the content address and has to come after
 * these, since StartAppSetting builds that address anew and drops any added folder.
 */
#include "net/app_client_manager.h"

#include <algorithm>
#include <cctype>

#include "engine/device.h"
#include "engine/random.h"
#include "engine/text.h"

namespace quillhaven
{

namespace
{

std::string PlatformFolder()
{
    const std::string& platform = device().platform;
    // Any platform other than the two named gets the "AOS/" folder.
    return platform == "iOS" ? "IOS/" : platform == "Windows" ? "WINDOW/" : "AOS/";
}

} // namespace

void AppClientManager::on_create()
{
    HVSingleton::on_create();
    if (!lives())
        return;
    const Settings settings = readSettings(packageFiles());
    servers = settings.servers;
    introMovieUrl = settings.introMovies;
    StartAppSetting();
}

void AppClientManager::StartAppSetting()
{
    const auto chosen = servers.find(buildType);
    // A build type without an entry leaves all addresses as they were.
    if (chosen == servers.end())
        return;
    serverUrl = chosen->second.game;
    cdnUrl = chosen->second.content + PlatformFolder();
    bundleUrl = cdnUrl + "Bundle/";
    gameInfoJsonUrl = cdnUrl + "gameinfo/" + gameInfo_Ver + ".json";
    // These build types take the films from the content server instead of the address read from
    // the settings.
    if (buildType == 3 || buildType == 30 || buildType == 100)
        introMovieUrl = cdnUrl + "gameinfo/";
}

std::string AppClientManager::ChatUrl() const
{
    // Falls back to the entry of build type 0, and to an empty address if that is missing too.
    const auto own = servers.find(buildType), chosen = own != servers.end() ? own : servers.find(0);
    return chosen != servers.end() ? chosen->second.chat : "";
}

void AppClientManager::SetServer(int build)
{
    buildType = build;
    StartAppSetting();
}

void AppClientManager::SetAssertFolder(const std::string& folder)
{
    if (folder.empty())
        return;
    // Each call adds to the last: "a" and then "b" end the address in "a/b/". The bundle address
    // is derived again to follow it, while gameInfoJsonUrl stays as it was.
    cdnUrl += folder + "/";
    bundleUrl = cdnUrl + "Bundle/";
}

std::string AppClientManager::URLAntiCacheRandomizer(const std::string& address)
{
    // The range keeps each number at seven digits, so the query is fourteen digits long.
    const auto number = [] { return std::to_string(randomInt(1000000, 8000000)); };
    return address + "?p=" + number() + number();
}

// A phone names its system like "Android OS 13.1 / API-33".
std::string AppClientManager::OS_Version() const
{
    constexpr std::string_view name = "Android OS ";
    const std::string& system = device().system;
    const size_t at = system.find(name);
    if (at == system.npos)
        return "0.0";
    const size_t start = at + name.size();
    // Takes digits and dots up to the first other character, so the example above gives "13.1". If
    // nothing follows the number, the length is larger than what remains and substr stops at the
    // end of the text.
    return system.substr(start, system.find_first_not_of("0123456789.", start) - start);
}

std::string AppClientManager::GetAppVersion() const
{
    return device().appVersion;
}

std::string AppClientManager::BuildTypeStr() const
{
    static const std::map<int, std::string> letters = {{0, "D"},  {1, "A"},  {3, "DF"}, {4, "B"},
                                                       {10, "W"}, {30, "I"}, {50, "S"}, {100, "L"}};
    const auto letter = letters.find(buildType);
    return letter != letters.end() ? letter->second : "E";
}

std::string AppClientManager::GameInfoNumber() const
{
    std::string digits = gameInfo_Ver;
    std::erase_if(digits, [](char c) { return c < '0' || c > '9'; });
    return digits.empty() ? "0" : digits;
}

std::string AppClientManager::GetVersionString() const
{
    std::string version = GetAppVersion() + "." + std::to_string(readNumber<int>(GameInfoNumber()));
    if (buildType != 100)
        for (const char letter : BuildTypeStr())
            version += char(std::tolower(letter));
    return version;
}

std::string AppClientManager::GetServerName() const
{
    static const std::map<int, std::string> names = {
        {0, "dev server"},         {1, "alpha server"},          {3, "dev server, Lang CDN"},
        {4, "beta server"},        {10, "W-alpha server Alpha"}, {30, "IOS Check server IOS Check"},
        {50, "live server stage"}, {100, "live server live"}};
    const auto name = names.find(buildType);
    return name != names.end() ? name->second : "No Named Server";
}

} // namespace quillhaven

// The one instantiation that the extern declaration in the header relies on; without it, its users
// wouldn't link.
template const engine::ClassInfo& engine::classOf<quillhaven::AppClientManager>();
