/*
 * Asks the server to open a finished building or to finish one at once, and applies the answer.
 * The two halves share the unit's Net_Check: a request to finish at once sets it to WAIT_DATA, and
 * the answer completes only a unit that still has that state.
 */
#include "buildings/building_requests.h"

#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "data/reward_item.h"
#include "engine/text.h"
#include "net/db_send_manager.h"
#include "net/server_modes.h"
#include "town/units/field_unit_manager.h"
#include "tutorial/tutorial_manager.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const ServerModes buildingModes{{"verifybuild", Script::Funit, DBCallBack_Get_VerifyBuild}};

namespace
{

void Spend(const Answer& cash, const char* reason, int unitIndex)
{
    const int64_t amount = cash.AsInt();
    if (amount <= 0)
        return;
    SendAnalyticsCustomEventSpendCurrency(e_RewardType::Cash, reason, unitIndex, 0, amount);
    UserDataManager::Instance()->SpendCash(amount);
}

} // namespace

void DBSend_Get_VerifyBuild(FieldUnit& unit, BuildEnd end, eCouponItem coupon)
{
    PostDataMaker data{unit.guid, unit.unit_index, int(end)};
    // The coupon is an extra value at the end, sent only if there is one.
    if (coupon != eCouponItem::NONE)
        data.Add(int(coupon));
    if (end == BuildEnd::AtOnce)
        unit.Net_Check = e_NET_CHECK::WAIT_DATA;
    SendInTurn("verifybuild", data, {.ping = {unit.guid}, .netLock = false});
}

void DBCallBack_Get_VerifyBuild(const Answer& answer)
{
    const Answer& data = answer["data"];
    const FieldUnitPtr unit = FieldUnitManager::Instance()->FieldUnitByGuid(data[0].AsText());
    constexpr int cashWasSpent = 1;
    // Cash is booked even if the unit is no longer found, in which case the report carries index
    // 0.
    if (data[2].AsInt() == cashWasSpent)
        Spend(data[1], "건설 즉시 완료", unit ? unit->unit_index : 0);
    if (unit && unit->Net_Check == e_NET_CHECK::WAIT_DATA) // it was to be finished at once, for cash or a coupon
    {
        unit->Net_Check = e_NET_CHECK::OK_DATA;
        // Moving the end of the work to the server's present time is what makes the wait over.
        unit->CompletTime = GameTimeManager::Instance()->g_ServerTime;
    }
    if (unit)
        TutorialManager::Instance()->TutorialNextStep(toText(unit->unit_index));
    UserDataManager::Instance()->CheckLevelUpContentReward();
}

} // namespace quillhaven
