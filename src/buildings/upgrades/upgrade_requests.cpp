#include "buildings/upgrades/upgrade_requests.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "engine/json.h"
#include "net/db_callback_manager.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "town/units/field_unit.h"
#include "tutorial/tutorial_manager.h"

namespace quillhaven
{

const ServerModes upgradeModes{
    {"funitlevelup", Script::Funit, DBCallBack_Get_FunitLevelUp},
    {"mergehouse", Script::Funit, DBCallBack_MergeHouse},
};

void DBSend_Get_FunitLevelUp(const FieldUnit& unit, const Asker& asker)
{
    auto values = UserValues();
    values["Building_Index"] = unit.unit_index;
    values["Building_Type"] = unit.unit_att_type;
    values["Building_Level"] = unit.level;
    SendAllAnalyticsCustomEvent("BUILDING_UPGRADE", values);
    Send("funitlevelup", {unit.guid, int(IsLed())}, {.ping = {ReturnTarget(asker)}});
}

void DBCallBack_Get_FunitLevelUp(const Answer& answer)
{
    TakeReturnTarget(answer).Call();
    TutorialManager::Instance()->TutorialNextStep("UpgradeStartButton"_lesson);
}

void DBSend_MergeHouse(const FieldUnit& building, const FieldUnit& house, const Asker& asker)
{
    Send("mergehouse", {building.unit_index, building.guid, house.unit_index, house.guid},
         {.ping = {ReturnTarget(asker)}});
}

void DBCallBack_MergeHouse(const Answer& answer)
{
    TakeReturnTarget(answer).Call();
}

} // namespace quillhaven
