// What belongs to an installation rather than to the game, from settings.json in the content folder.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/game.h"
#include "engine/files.h"
#include "engine/mail.h"

namespace quillhaven
{

struct Servers
{
    std::string game, content; // addresses, each with "/" at its end
    std::string chat = {};     // the same; without one, guilds have no chat
};

// A partner with whom players earn points. Without addresses there is none.
struct PointService
{
    std::string accounts, pages, log;          // addresses, each with "/" at its end
    int64_t companyNumber = 0, gameNumber = 0; // by which the partner knows us
    std::string accountKey, firstPointKey;     // 32 letters each: of questions for an account, and of the first points
    std::string app, appOfMarket5, store;      // the partner's own app, and where to get it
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
    std::string facebookPage;                          // of the game

    PointService points;

    // For the service that learns which advertisement brought a player: the secret's id and its four numbers.
    std::string attributionToken;
    std::vector<int64_t> attributionSecret;

    bool developer = false; // shows what only developers need
    MailAccount logMail;    // of the developers
};

Settings readSettings(const Folder& content);

} // namespace quillhaven
