// What the server is asked about the things that heroes are given: weapons to carry, and power items that make them
// stronger. Where a request names an object and a method of it, the method is called once the server has agreed.
#pragma once

#include <string>

#include "engine/ref.h"
#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace engine
{
class Object;
}

namespace quillhaven
{

// What the player has of them, and nobody carries
void DBSend_GetMyHeroItem(e_ServerPHPType);
void DBSend_GetMyStrStone(e_ServerPHPType);

void DBSend_SetHeroItem(e_ServerPHPType, Ref<Object>, std::string method, int hero, int box, int weapon); // 0: none
void DBSend_SellHeroItem(e_ServerPHPType, Ref<Object>, std::string method, int weapon);
void DBSend_UseStrStone(e_ServerPHPType, Ref<Object>, std::string method, int hero, int item);

extern const std::vector<ServerMode> heroItemModes;

} // namespace quillhaven
