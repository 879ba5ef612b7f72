// Materials that the player lacks can be bought. Screens gather here what is missing, and one request buys it all. What
// there is too much of can be sold.
#pragma once

#include "net/pending_answer.h"

namespace quillhaven
{

void Add_Mtrl_List(int mtrl_index, int mtrl_count);
void Clear_Mtrl_list();
int Get_Mtrl_List_Count();

enum class MaterialPrice
{
    InCash,
    InGold,
};

PendingAnswer DBSend_Get_BuyMtrl(int cash_type, MaterialPrice farm_state, int couponIdx = 0);

PendingAnswer DBSend_Get_SellMtrl(int material, int count); // that lies in the storehouse

} // namespace quillhaven
