/*
 * Collects what the game wants to know of its machine from the kernel's files, the C library and
 * SDL. readDevice() does so once and returns plain values, while currentNetwork() asks the system
 * anew at each call. The id alone is lasting: it is read from the player's folder, or made and
 * written there when there is none.
 */
#include "engine/device.h"

#include <algorithm>
#include <fstream>
#include <random>

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

#include "engine/report.h"

namespace engine
{

namespace
{

namespace fs = std::filesystem;

// A file that can't be opened gives an empty string.
std::string firstLine(const fs::path& file)
{
    std::string line;
    std::getline(std::ifstream(file), line);
    return line;
}

// Without the build tag after the dash: phones write the level of their programming interface there.
std::string systemText()
{
    // "6.1.0-18-amd64" becomes "6.1.0"; a release without a dash stays whole, since find() then
    // gives npos.
    utsname system{};
    uname(&system);
    const std::string release = system.release;
    return std::string(system.sysname) + " " + release.substr(0, release.find('-'));
}

std::string systemLanguage()
{
    // SDL hands over one block with the most preferred language first, to be released with
    // SDL_free().
    const std::unique_ptr<SDL_Locale, void (*)(void*)> preferred(SDL_GetPreferredLocales(), SDL_free);
    return preferred && preferred->language ? preferred->language : "";
}

std::string randomId()
{
    std::random_device random;
    std::ostringstream id;
    id << std::hex << std::setfill('0');
    // Four numbers of 32 bits make 32 hexadecimal digits. The width holds for one output only and
    // is set each time; with the zeros, 0x2a becomes "0000002a", so the length never varies.
    for (int i = 0; i < 4; i++)
        id << std::setw(8) << random();
    return id.str();
}

// An empty first line counts as no id, so a new one is written over it.
std::string stableId(Folder& folder)
{
    constexpr auto file = "device_id";
    const auto lines = folder.lines(file);
    if (!lines.empty() && !lines.front().empty())
        return lines.front();
    const std::string id = randomId();
    folder.write(file, id);
    return id;
}

} // namespace

Network currentNetwork()
{
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0)
        return Network::None;
    Network best = Network::None;
    for (const ifaddrs* one = all; one; one = one->ifa_next)
    {
        // The list has one entry for each address of an interface, and `ifa_addr` may be null.
        const bool hasAddress =
            one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
        if (!hasAddress || !(one->ifa_flags & IFF_RUNNING) || one->ifa_flags & IFF_LOOPBACK)
            continue;
        const bool modem = std::string_view(one->ifa_name).starts_with("ww");
        // Relies on the order None, Carrier, Lan in the enum: with "wwan0" and "eth0" both
        // running, the answer is Lan. Wi-Fi counts as Lan, too.
        best = std::max(best, modem ? Network::Carrier : Network::Lan);
    }
    freeifaddrs(all);
    return best;
}

// The screen, the product's name and version and the advertising id keep their defaults here.
Device readDevice(Folder& playerFiles)
{
    Device device;
    device.model = firstLine("/sys/class/dmi/id/product_name");
    device.system = systemText();
    device.platform = SDL_GetPlatform();
    device.language = systemLanguage();
    device.id = stableId(playerFiles);
    return device;
}

} // namespace engine
