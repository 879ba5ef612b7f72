// What the server is told of heroes at work: in the labs, and for the castle.
#pragma once

#include <string_view>

#include "net/server_modes.h"
#include "net/server_scripts.h"

namespace quillhaven
{

void DBSend_SetLabHero(e_ServerPHPType, int unitIndex, std::string_view unitGuid, int hero);
void DBSend_UnSetLabHero(e_ServerPHPType, int unitIndex, std::string_view unitGuid, int hero);
void DBSend_InstantDoneLabRest(e_ServerPHPType, std::string_view unitGuid); // the answer takes the cash

// Works for the castle gather here, until one request tells of them all.
void Add_TownWorkSend_List(int work, int hero); // 0: nobody
int Get_TownWorkSend_Count();
void Clear_TownWorkSend_list();
void DBSend_SetTownCare(e_ServerPHPType);

// Nobody awaits what these bring: the castle's screen keeps its works itself.
void DBSend_GetTownCare(e_ServerPHPType);
void DBSend_ClearTownCare(e_ServerPHPType, int work);
void DBSend_UpdateTownCareUnlock(e_ServerPHPType, int work, int productCount, int workOpened);

extern const std::vector<ServerMode> labModes;

} // namespace quillhaven
