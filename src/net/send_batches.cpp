#include "net/send_batches.h"

#include <algorithm>

#include "engine/text.h"

namespace quillhaven
{

void s_BuyMtrlLogInfo::SetInfo(e_SaveActivityType purpose, int what, int64_t which)
{
    type = purpose;
    index = what;
    guid = which;
}

void s_BuyMtrlLogInfo::SetInfo(e_SaveActivityType purpose, int what, std::string_view which)
{
    SetInfo(purpose, what, readNumber<int64_t>(which));
}

void SendBatches::Add_BpMissionSend_List(int slot, int amount, int type)
{
    const auto same = std::ranges::find_if(_battlePassMissionServer, [&](const s_BattlePassMissionServer& mission) {
        return mission.mission_type == type && mission.mission_slot == slot;
    });
    if (same != _battlePassMissionServer.end())
        same->mission_amount_complete = amount;
    else
        _battlePassMissionServer.push_back({type, slot, amount});
}

} // namespace quillhaven
