#include "buildings/upgrades/upgrade_requests.h"

#include "core/analytics.h"
#include "core/lessons.h"
#include "engine/json.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "town/units/field_unit.h"
#include "tutorial/tutorial_manager.h"

namespace quillhaven
{

namespace
{

void DBCallBack_Get_FunitLevelUp(const Answer&)
{
    TutorialManager::Instance()->TutorialNextStep("UpgradeStartButton"_lesson);
}

} // namespace

const ServerModes upgradeModes{
    {"funitlevelup", Script::Funit, DBCallBack_Get_FunitLevelUp, {.target = {1, "FieldUnitUpgradeComplete"}}},
    {"mergehouse", Script::Funit},
};

PendingAnswer DBSend_Get_FunitLevelUp(const FieldUnit& unit, bool isAwaited)
{
    auto values = UserValues();
    values["Building_Index"] = unit.unit_index;
    values["Building_Type"] = unit.unit_att_type;
    values["Building_Level"] = unit.level;
    SendAllAnalyticsCustomEvent("BUILDING_UPGRADE", values);
    return Send("funitlevelup", {unit.guid, int(IsLed())}, {.isAwaited = isAwaited});
}

void DBSend_MergeHouse(const FieldUnit& building, const FieldUnit& house)
{
    Send("mergehouse", {building.unit_index, building.guid, house.unit_index, house.guid});
}

} // namespace quillhaven
