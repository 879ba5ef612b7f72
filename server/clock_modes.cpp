#include <ctime>

#include "server/modes.h"

namespace quillhaven
{

namespace
{

Reply serverTime(const Request&)
{
    const std::time_t now = std::time(nullptr);
    std::tm parts;
    gmtime_r(&now, &parts);
    char text[13];
    std::strftime(text, sizeof text, "%y%m%d%H%M%S", &parts);
    return {.data = Json::array({text})};
}

} // namespace

const std::vector<Mode> clockModes{
    {"svrinfo", serverTime},
};

} // namespace quillhaven
