#include "server/guild/hall.h"

namespace quillhaven
{

Json ownMission(const Request&)
{
    return Json::array();
}

} // namespace quillhaven
