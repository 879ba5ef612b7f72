// Bundles: archives of named assets that the content server offers by address and version. A bundle is fetched once,
// kept on the disk until a new version takes its place, and in memory for the whole run.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files.h"

namespace engine
{

class Http;
class Jobs;

using Assets = std::map<std::string, std::string, std::less<>>; // bytes by name

inline constexpr std::string_view bundleExtension = ".bundle";

std::string writeBundle(const Assets&);             // the file that a content server offers
std::optional<Assets> readBundle(std::string_view); // none when it is damaged or no bundle at all

class Bundle
{
public:
    bool done() const { return done_; }
    const std::string& error() const { return error_; } // empty when all went well

    const std::string* find(std::string_view name) const; // an asset's bytes or text

private:
    friend class Bundles;

    void end(Assets, std::string error);

    bool done_ = false;
    std::string error_;
    Assets assets_;
};

class Bundles
{
public:
    // Ready to load at once. The game polls all of them once a frame, as long as it runs.
    Bundles(Http&, Jobs&, Folder cache);
    ~Bundles();

    // From memory, else from the disk, else from the server. One that failed is tried again.
    std::shared_ptr<const Bundle> load(const std::string& address, int version);

    void poll();

private:
    struct Download;

    void unpack(const Download&);

    Http& http_;
    Jobs& jobs_;
    const Folder cache_;
    std::map<std::pair<std::string, int>, std::shared_ptr<Bundle>> bundles_;
    std::vector<Download> downloads_;
};

Bundles& bundles();

} // namespace engine
