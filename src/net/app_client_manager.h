// Which build this is, which servers it talks to, and how it names itself to them.
#pragma once

#include <map>

#include "core/singletons.h"
#include "net/settings.h"

namespace quillhaven
{

class AppClientManager : public HVSingleton<AppClientManager>
{
public:
    void on_create() override;

    int buildType = 100; // the live one
    std::string gameInfo_Ver = "gameinfo_1";
    std::string marketPlatform = "2";
    std::string serverUrl, cdnUrl, gameInfoJsonUrl, bundleUrl, introMovieUrl; // each ends in "/" or a file
    std::string ChatUrl() const;        // of a build without servers of its own it is the first one's
    bool isZazev = false;               // shown at a fair
    std::string map_area_name = "_110"; // ends the names of the town's map files
    bool isUseGameTerms = false;

    std::map<int, Servers> servers; // by build type

    void StartAppSetting(); // finds the addresses of the build type
    void SetServer(int buildType);
    void SetAssertFolder(const std::string& folder);

    std::string GetServerUrl() const { return serverUrl; }
    std::string GetGameInfoJsonUrl() const { return gameInfoJsonUrl; }
    std::string GetCdnUrl() const { return cdnUrl; }
    std::string GetBundleUrl() const { return bundleUrl; }
    static std::string URLAntiCacheRandomizer(const std::string& address); // so that no cache answers

    std::string OS_Type() const { return "2"; }
    std::string OS_Version() const;
    std::string GetAppVersion() const;
    std::string Market_Type() const { return "2"; }
    std::string BuildTypeStr() const;
    std::string GameInfoNumber() const; // the digits of `gameInfo_Ver`, "0" without any
    std::string GetVersionString() const;
    std::string GetServerName() const;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::AppClientManager>();
