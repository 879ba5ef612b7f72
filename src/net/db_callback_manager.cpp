#include "net/db_callback_manager.h"

#include <algorithm>

#include "net/db_send_manager.h"
#include "net/guid_manager.h"
#include "ui/localization_manager.h"

namespace quillhaven
{

bool Asker::Hear(const Argument& argument) const
{
    return who_ && callMethod(*who_, method_, argument);
}

s_RPC_DATA DBCallBackManager::Get_RPC_DATA(int net_id)
{
    const auto found = std::find_if(_rpc_data.begin(), _rpc_data.end(),
                                    [net_id](const s_RPC_DATA& data) { return data.rt_check_id == net_id; });
    if (found == _rpc_data.end())
        return {};
    GuidManager::Instance()->SaveNetLocalGuid(net_id);
    const s_RPC_DATA data = *found;
    _rpc_data.erase(found);
    return data;
}

bool DBCallBackManager::IsAwaited(const Ref<Object>& asker) const
{
    return std::ranges::count(_rpc_data, asker, &s_RPC_DATA::rt_Object) > 0;
}

namespace
{

PostValue Remember(const Ref<Object>& object, const Asker& asker)
{
    if (!object)
        return 0;
    const int id = GuidManager::Instance()->GetNetLocalGuid();
    DBCallBackManager::Instance()->Add_RPC_DATA({id, object, asker});
    return id;
}

} // namespace

PostValue ReturnTarget(const Asker& asker)
{
    return Remember(asker.Who() ? Ref(asker.Who()->object()) : nullptr, asker);
}

PostValue ReturnTarget(const Ref<Object>& object)
{
    return Remember(object, {});
}

s_RPC_DATA TakeReturnTarget(const Answer& answer, size_t place)
{
    return DBCallBackManager::Instance()->Get_RPC_DATA(int(answer["pong"][place].AsInt()));
}

void TellReturnTarget(const Answer& answer, const Argument& value, size_t place)
{
    constexpr int goneWrong = 215;
    if (!TakeReturnTarget(answer, place).Call(value))
        DBSendManager::Instance()->PopupError(Text(goneWrong) + "......");
}

} // namespace quillhaven

template const engine::ClassInfo& engine::classOf<quillhaven::DBCallBackManager>();
