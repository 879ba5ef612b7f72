// What game and server must agree on, from settings.json in the content folder.
#pragma once

#include <string>

#include "core/game.h"

namespace quillhaven
{

struct Settings
{
    std::string passphrase; // of requests
};

Settings readSettings(const std::string& contentFolder);

} // namespace quillhaven
