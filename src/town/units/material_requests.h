// Materials that the player lacks can be bought. Screens gather here what is missing, and one request buys it all. What
// there is too much of can be sold.
#pragma once

#include "engine/answer.h"
#include "net/asker.h"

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

// Who asks hears the answer's number. Nothing is asked while nothing is missing.
void DBSend_Get_BuyMtrl(const Asker&, int cash_type, MaterialPrice farm_state, int couponIdx = 0);
void DBCallBack_Get_BuyMtrl(const Answer&);

// Sells what lies in the storehouse.
void DBSend_Get_SellMtrl(const Asker&, int sell_num, int sell_cnt, int sell_buff);
void DBCallBack_Get_SellMtrl(const Answer&);

} // namespace quillhaven
