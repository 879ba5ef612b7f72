#include "net/send_batches.h"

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

void SendBatches::ProgressLost()
{
    _questdata_buff.Lost();
    _todayMissionData_buff.Lost();
    _battlePassMissionServer.Lost();
    _achieveData_buff.Lost();
}

void SendBatches::ProgressOf(int64_t player)
{
    if (std::exchange(progressOwner, player) == player)
        return;
    _questdata_buff.clear();
    _todayMissionData_buff.clear();
    _battlePassMissionServer.clear();
    _achieveData_buff.clear();
}

} // namespace quillhaven
