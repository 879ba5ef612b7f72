#include "town/units/material_requests.h"

#include "core/analytics.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

const ServerModes materialModes{
    {"buymtrl", Script::Funit, DBCallBack_Get_BuyMtrl},
    {"mtrlsell", Script::Mtrl, DBCallBack_Get_SellMtrl},
};

namespace
{

auto& Missing()
{
    return DBSendManager::Instance()->_mtrl_buff;
}

std::vector<PostValue> TakeMissing()
{
    std::vector<PostValue> rows;
    for (const s_MaterialInven& row : std::exchange(Missing(), {}))
        rows.push_back({row.material_Inven_Index, row.material_Inven_Count});
    return rows;
}

} // namespace

void Add_Mtrl_List(int mtrl_index, int mtrl_count)
{
    Missing().push_back({mtrl_index, mtrl_count});
}

void Clear_Mtrl_list()
{
    Missing().clear();
}

int Get_Mtrl_List_Count()
{
    return int(Missing().size());
}

void DBSend_Get_BuyMtrl(const Asker& asker, int cash_type, MaterialPrice farm_state, int couponIdx)
{
    if (Missing().empty())
        return;
    const auto purpose = std::exchange(DBSendManager::Instance()->BuyMtrlLogInfo, {});
    const bool isNamed = purpose.type != e_SaveActivityType::NONE;
    PostDataMaker data{TakeMissing(), cash_type, farm_state, purpose.type,
                       isNamed ? PostValue{purpose.index, purpose.guid} : PostValue("")};
    if (couponIdx > 0)
        data.Add(couponIdx);
    Send("buymtrl", data, {.ping = {ReturnTarget(asker)}});
}

void DBCallBack_Get_BuyMtrl(const Answer& answer)
{
    TellReturnTarget(answer, int(answer["data"][0].AsInt()));
}

void DBSend_Get_SellMtrl(const Asker& asker, int sell_num, int sell_cnt, int sell_buff)
{
    Send("mtrlsell", {sell_num, sell_cnt, sell_buff}, {.ping = {ReturnTarget(asker), sell_num, sell_cnt}});
}

void DBCallBack_Get_SellMtrl(const Answer& answer)
{
    const Answer& sold = answer["pong"];
    SendAnalyticsCustomEventGetCurrency(e_RewardType::Gold, "창고 재료 판매", int(sold[2].AsInt()),
                                        int(sold[3].AsInt()), answer["data"][1].AsInt());
    TellReturnTarget(answer);
}

void s_BuyMtrlLogInfo::SetInfo(FIELD_UNIT_TYPE kind)
{
    if (const auto unit = FieldUnitManager::Instance()->GetUnitOfType(kind))
        SetInfo(e_SaveActivityType::BUYMTRL_FIELDUNIT, unit->unit_index, unit->guid);
}

} // namespace quillhaven
