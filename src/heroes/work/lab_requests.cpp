#include "heroes/work/lab_requests.h"

#include <utility>

#include "core/analytics.h"
#include "core/local_push.h"
#include "data/reward_item.h"
#include "heroes/work/buff_lab.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "town/units/field_unit_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// The labs. Where one has been removed meanwhile, there is nothing to change.

s_UserBuffLabWork WorkOf(const Answer& answer)
{
    return GetUserBuffLabWorkListByUnitGuid(answer["data"][0].AsText());
}

void SetEnd(s_UserBuffLabWork work, const Answer& answer, e_LocalPushType call)
{
    work.Complete_DateTime = readInstant(answer["data"][2].AsText());
    if (UpdateUserBuffLabWork(work) && work.Complete_DateTime.isSet())
        AddLocalPushDataForPushType(call, work.Complete_DateTime, work.use_unit_guid_s);
}

void DBCallBack_SetLabHero(const Answer& answer)
{
    SetEnd(WorkOf(answer), answer, LAB_COMPLETE);
}

void DBCallBack_UnSetLabHero(const Answer& answer)
{
    s_UserBuffLabWork work = WorkOf(answer);
    work.use_hero_user_index = 0;
    SetEnd(std::move(work), answer, LAB_REST);
}

void DBCallBack_InstantDoneLabRest(const Answer& answer)
{
    const std::string lab = answer["data"][0].AsText();
    const int64_t price = answer["data"][1].AsInt();
    const FieldUnitPtr unit = FieldUnitManager::Instance()->FieldUnitByGuid(lab);
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, "연구소 휴식 즉시 완료", unit ? unit->unit_index : 0, 0,
                                          price);
    UserDataManager::Instance()->SpendCash(price);
    RemoveLocalPushDataForPushType(LAB_REST, lab);
}

std::vector<PostValue> townWorks; // each [work, hero]

} // namespace

const ServerModes labModes{
    {"setlabhero", Script::Funit, DBCallBack_SetLabHero},
    {"unsetlabhero", Script::Funit, DBCallBack_UnSetLabHero},
    {"instantdonelabrest", Script::Funit, DBCallBack_InstantDoneLabRest},
    {"settowncare", Script::TownCare},
    {"towncareli", Script::TownCare},
    {"cleartowncare", Script::TownCare},
    {"updatetowncareunlock", Script::TownCare},
};

void DBSend_SetLabHero(int unitIndex, std::string_view unitGuid, int hero)
{
    Send("setlabhero", {unitIndex, unitGuid, hero});
}

void DBSend_UnSetLabHero(int unitIndex, std::string_view unitGuid, int hero)
{
    Send("unsetlabhero", {unitIndex, unitGuid, hero});
}

void DBSend_InstantDoneLabRest(std::string_view unitGuid)
{
    Send("instantdonelabrest", {unitGuid});
}

// Works for the castle

void Add_TownWorkSend_List(int work, int hero)
{
    townWorks.push_back({work, hero});
}

int Get_TownWorkSend_Count()
{
    return int(townWorks.size());
}

void Clear_TownWorkSend_list()
{
    townWorks.clear();
}

void DBSend_SetTownCare()
{
    if (Get_TownWorkSend_Count() > 0)
        Send("settowncare", {townWorks});
    Clear_TownWorkSend_list();
}

void DBSend_GetTownCare()
{
    Send("towncareli");
}

void DBSend_ClearTownCare(int work)
{
    Send("cleartowncare", {work});
}

void DBSend_UpdateTownCareUnlock(int work, int productCount, int workOpened)
{
    Send("updatetowncareunlock", {work, productCount, workOpened});
}

} // namespace quillhaven
