// What the game knows of the machine that it runs on. Plain values, so that a test can play on any machine.
#pragma once

#include <functional>
#include <string>

#include <glm/glm.hpp>

#include "engine/files.h"

namespace engine
{

enum class Network
{
    None,
    Carrier,
    Lan
};

Network currentNetwork();

struct Device
{
    glm::ivec2 screen{0, 0}; // pixels that the game fills; set with the window
    std::string model;
    std::string system;   // name and version, such as "Linux 6.1.0"
    std::string platform; // "Linux", "Windows", "Android", "iOS"
    std::string language; // "ko", "en"
    std::string productName, appVersion;
    std::function<Network()> network = currentNetwork;
    std::string id; // stays the same for as long as the game is installed
    std::string advertisingId;
};

// Reads all that the machine knows. The id is made at the first run and kept in the folder, for the owner only: it is a
// guest's key to the account.
Device readDevice(Folder& playerFiles);

Device& device(); // the one that the game runs on

} // namespace engine
