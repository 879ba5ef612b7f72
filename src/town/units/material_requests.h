// Materials that the player lacks can be bought. Screens gather here what is missing, and one request buys it all. What
// there is too much of can be sold.
#pragma once

#include <string>

#include "core/game.h"
#include "engine/answer.h"
#include "engine/ref.h"

namespace engine
{
class Object;
}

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

// The method is called with the answer's number. Nothing is asked while nothing is missing.
void DBSend_Get_BuyMtrl(Ref<Object> rt_object, std::string rt_func_name, int cash_type, MaterialPrice farm_state,
                        int couponIdx = 0);
void DBCallBack_Get_BuyMtrl(const Answer&);

// Sells what lies in the storehouse. The method is called once the server has agreed.
void DBSend_Get_SellMtrl(Ref<Object> rt_object, std::string rt_func_name, int sell_num, int sell_cnt, int sell_buff);
void DBCallBack_Get_SellMtrl(const Answer&);

} // namespace quillhaven
