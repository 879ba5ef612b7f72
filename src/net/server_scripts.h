// The scripts of the game server, each for one field of the game.
#pragma once

#include <string_view>

namespace quillhaven
{

enum class e_ServerPHPType
{
    Field,
    Dungeon,
    User,
    Funit,
    Mtrl,
    Eobject,
    Farea,
    Hero,
    People,
    Guild,
    Quest,
    TownCare,
    Order,
    Inn,
    achieve,
    npcstore,
    Social,
    roulette,
    TowerGame,
    OrvaneSDK,
    SkinChange,
    Animal,
    Payment,
    Event,
    Daymission,
    Survey,
    Daily,
    Continent,
    Battle,
    Bank,
    Ad,
    TimeSale,
    TimeAttack,
    Eventbw,
    None,
};

using Script = e_ServerPHPType; // as each mode names its own, see server_modes.h

std::string_view ScriptPath(e_ServerPHPType); // below the server's address; empty for None

} // namespace quillhaven
