// What belongs to an installation rather than to the game, from settings.json in the content folder.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/game.h"
#include "engine/files.h"

namespace quillhaven
{

struct Servers
{
    std::string game, content; // addresses, each with "/" at its end
};

struct Settings
{
    std::string passphrase; // of requests, shared with the server
    std::string localKey,
        prefabsKey;                 // passwords of the device's account: of its file, and of the copy that confirms it
    std::map<int, Servers> servers; // by build type
    std::string addressEcho;        // a page that tells the caller's address
    std::string introMovies;        // address of their folder, for builds without a content server

    std::string agreementPage, termsPage, privacyPage; // what the player agrees to, to be read in the browser

    // For the service that learns which advertisement brought a player: the secret's id and its four numbers.
    std::string attributionToken;
    std::vector<int64_t> attributionSecret;
};

Settings readSettings(const Folder& content);

} // namespace quillhaven
