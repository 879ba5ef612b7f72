// What the game downloads at its start: the files of content/download, and the game's tables and texts, in a bundle for
// each language. A bundle has a new version whenever one of them has changed.
#pragma once

#include <filesystem>
#include <map>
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
    void bundleTables();
    std::string bundleList() const;

    const std::filesystem::path content_;
    const Folder files_;
    std::map<std::string, std::string> bundles_; // by name
};

} // namespace quillhaven
