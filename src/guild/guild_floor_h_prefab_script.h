// A floor in the guild's hall, with what goes on there.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class GuildFloorHPrefabScript : public Component
{
public:
    int floorIndex = 0; // see GuildFloor

    void StartGuildFloorPrefab(int /*floorIndex*/) {}
    void UpdateFloorMyTradeItem() {} // the player comes back from there
    void UpdateFloorMyCoworkItem() {}
    void UpdateRaidReward() {}
};

} // namespace quillhaven
