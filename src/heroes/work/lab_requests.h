// What the server is told of heroes at work: in the labs, and for the castle.
#pragma once

#include <string_view>

namespace quillhaven
{

void DBSend_SetLabHero(int unitIndex, std::string_view unitGuid, int hero);
void DBSend_UnSetLabHero(int unitIndex, std::string_view unitGuid, int hero);
void DBSend_InstantDoneLabRest(std::string_view unitGuid); // the answer takes the cash

// Works for the castle gather here, until one request tells of them all.
void Add_TownWorkSend_List(int work, int hero); // 0: nobody
int Get_TownWorkSend_Count();
void Clear_TownWorkSend_list();
void DBSend_SetTownCare();

// Nobody awaits what these bring: the castle's screen keeps its works itself.
void DBSend_GetTownCare();
void DBSend_ClearTownCare(int work);
void DBSend_UpdateTownCareUnlock(int work, int productCount, int workOpened);

} // namespace quillhaven
