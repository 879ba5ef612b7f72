#include "town/units/material_requests.h"

#include "core/analytics.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

const ServerModes materialModes{
    {"buymtrl", Script::Funit, nullptr, {.target = {1}}},
    {"mtrlsell", Script::Mtrl, nullptr, {.target = {1}}},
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

PendingAnswer DBSend_Get_BuyMtrl(int cash_type, MaterialPrice farm_state, int couponIdx)
{
    const auto purpose = std::exchange(DBSendManager::Instance()->BuyMtrlLogInfo, {});
    const bool isNamed = purpose.type != e_SaveActivityType::NONE;
    PostDataMaker data{TakeMissing(), cash_type, farm_state, purpose.type,
                       isNamed ? PostValue{purpose.index, purpose.guid} : PostValue("")};
    if (couponIdx > 0)
        data.Add(couponIdx);
    return Send("buymtrl", data);
}

PendingAnswer DBSend_Get_SellMtrl(int material, int count)
{
    constexpr int noBuff = 0;
    return Send("mtrlsell", {material, count, noBuff}, {.ping = {material, count}}).Then([=](const Answer& answer) {
        SendAnalyticsCustomEventGetCurrency(e_RewardType::Gold, "창고 재료 판매", material, count,
                                            answer["data"][1].AsInt());
    });
}

void s_BuyMtrlLogInfo::SetInfo(FIELD_UNIT_TYPE kind)
{
    if (const auto unit = FieldUnitManager::Instance()->GetUnitOfType(kind))
        SetInfo(e_SaveActivityType::BUYMTRL_FIELDUNIT, unit->unit_index, unit->guid);
}

} // namespace quillhaven
