// What the server is asked about the things that heroes are given: weapons to carry, and power items that make them
// stronger. Where a request names an object and a method of it, the method is called once the server has agreed.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/ref.h"

namespace engine
{
class Object;
}

namespace quillhaven
{

// What the player has of them, and nobody carries
void DBSend_GetMyHeroItem();
void DBSend_GetMyStrStone();

void DBSend_SetHeroItem(Ref<Object>, std::string method, int hero, int box, int weapon); // 0: none
void DBSend_SellHeroItem(Ref<Object>, std::string method, int weapon);
void DBSend_UseStrStone(Ref<Object>, std::string method, int hero, int item);

} // namespace quillhaven
