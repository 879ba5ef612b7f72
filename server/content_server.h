// What the game downloads at its start: the files of content/download, and the game's tables and texts, in a bundle for
// each language. A bundle has a new version whenever one of them has changed.
#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "core/game.h"
#include "engine/files.h"

namespace quillhaven
{

class ContentServer
{
public:
    explicit ContentServer(const std::filesystem::path& contentFolder);

    // None when there is no such file. Names are those that stand behind the content server's address.
    std::optional<std::string> file(const std::string& name);

private:
    struct Bundled
    {
        std::string state;                          // of the files that it was made of
        std::map<std::string, std::string> bundles; // by name
        std::string list;
    };

    void bundleTables();
    Bundled bundleAll(const std::string& state) const;

    const std::filesystem::path content_;
    const Folder files_;
    std::shared_ptr<const Bundled> bundled_;
};

} // namespace quillhaven
